#pragma once
#include <string>
#include <vector>

// What can be read on a web page, block by block. Takes pages that are written as XML.
struct PageText {
    struct Block {
        std::string text;
        bool isHeading = false;
    };
    static std::vector<Block> read(const std::string& html);
};
