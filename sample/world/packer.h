#pragma once
#include <filesystem>
#include <string>
#include <vector>

#include "engine/records/json_value.h"

// Turns the readable sources of the sample world into the files that the program and its servers read.
struct WorldPacker {
    std::filesystem::path sample, painted, out;

    void packShipped() const;  // out/shipped: resources by path
    void packTables() const;   // out/content/table/clientData.zip: enciphered tables
    void packServer() const;   // out/server: what only the stand-in server knows
    void packStories() const;  // out/stories: scripts, to go into bundles
    void packBundles() const;  // out/content/android, and copies of some in out/shipped/android

private:
    using Captions = Map<Text, Map<Text, Text>>;
    void addCaptions(const std::string& folder, Captions& to) const;
    Captions captions(bool systemOnly) const;
};
