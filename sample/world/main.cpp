// Packs the sample world: what ships with the program, and what its content server hands out.
//   pack_world <sample folder> <painted folder> <output folder>
#include <cstdio>
#include <exception>

#include "sample/world/packer.h"

int main(int argc, char** argv) {
    if (argc != 4) {
        std::fprintf(stderr, "usage: pack_world <sample folder> <painted folder> <output folder>\n");
        return 2;
    }
    try {
        WorldPacker packer{argv[1], argv[2], argv[3]};
        packer.packShipped();
        packer.packTables();
        packer.packServer();
        packer.packStories();
        packer.packBundles();
        return 0;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "pack_world: %s\n", e.what());
        return 1;
    }
}
