/*
 * Goes through the list line by line and keeps the pages that ONLY names, or all of them when it
 * is unset or empty.
 */
#include "tests/support/pages.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/text/text_tools.h"

std::vector<Page> readPages(const std::string& path) {
    const char* const only = std::getenv("ONLY");
    const List<Text> wanted = only && *only ? split(only, ",") : List<Text>();
    std::vector<Page> all;
    const std::filesystem::path build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    std::ifstream file(build.parent_path() / path);
    for (std::string line; std::getline(file, line);) {
        // Without a '#', find gives npos and the whole line stays.
        std::istringstream words(line.substr(0, line.find('#')));
        Page page;
        if (!(words >> page.name) || (!wanted.empty() && !wanted.contains(page.name))) continue;
        // Drops two leading characters: "--tab 3" becomes {"tab", "3"}.
        for (std::string what, value; words >> what >> value;) page.steps.emplace_back(what.substr(2), value);
        all.push_back(page);
    }
    return all;
}
