#pragma once
#include <string>
#include <utility>
#include <vector>

// A line of tests/pages/pages.txt: what Steps does to get there from the hall.
struct Page {
    std::string name;
    std::vector<std::pair<std::string, std::string>> steps;
};

// The path begins at the repository. ONLY=name,name in the environment leaves the others out.
std::vector<Page> readPages(const std::string& file);
