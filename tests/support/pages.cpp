#include "tests/support/pages.h"

#include <filesystem>
#include <fstream>
#include <sstream>

std::vector<Page> readPages(const std::string& path) {
    const std::filesystem::path build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    std::vector<Page> all;
    std::ifstream file(build.parent_path() / path);
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line.substr(0, line.find('#')));
        Page page;
        if (!(words >> page.name)) continue;
        for (std::string what, value; words >> what >> value;) page.steps.emplace_back(what.substr(2), value);
        all.push_back(page);
    }
    return all;
}
