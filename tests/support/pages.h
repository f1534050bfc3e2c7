#pragma once
#include <string>
#include <utility>
#include <vector>

// A page of the game, and the steps that lead there from the lobby's hall.
struct Page {
    std::string name;
    std::vector<std::pair<std::string, std::string>> steps;
};

// From a list such as tests/pages/pages.txt; the path begins at the repository.
std::vector<Page> readPages(const std::string& path);
