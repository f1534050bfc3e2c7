#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A part of the program that reads what comes from outside. A GameError that leaves it is a clear message; anything
// worse is a fault.
struct Reader {
    std::string name;
    std::vector<std::string> examples;  // whole ones; the fuzzer changes them
    std::function<void(const std::string& input)> read;
};

std::vector<Reader> textReaders();
std::vector<Reader> fileReaders();
std::vector<Reader> assetReaders();
std::vector<Reader> tableReaders();
std::vector<Reader> replyReaders();

// Ends the program with the message unless it holds.
void expect(bool holds, std::string_view message);

// The sample world's small files with this ending, below a folder of build/world; the smallest ones first.
std::vector<std::string> worldFiles(std::string_view folder, std::string_view ending);
std::string world();
