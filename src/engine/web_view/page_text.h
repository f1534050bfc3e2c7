#pragma once
#include <string>
#include <vector>

// What can be read on a web page, block by block. Nothing of pages that are not written as XML.
struct PageText {
    struct Block {
        std::string text;
        bool isHeading = false;
    };
    static std::vector<Block> read(const std::string& html);
};
