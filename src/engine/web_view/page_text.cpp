/*
 * Parses a page as XML and walks its tree in document order, adding words to the last block of a
 * list. Tags that form blocks start a new one before and after their content; inline tags just
 * continue the current one.
 */
#include "engine/web_view/page_text.h"

#include <algorithm>
#include <pugixml.hpp>
#include <string_view>

namespace {

using Blocks = std::vector<PageText::Block>;

template <class... Tags>
bool isAnyOf(std::string_view tag, Tags... tags) {
    return ((tag == tags) || ...);
}

// Blanks and line ends of the source say nothing: words stand one blank apart.
void addWords(std::string& text, std::string_view words) {
    for (const char c : words) {
        if (std::string_view(" \n\t\r").find(c) == std::string_view::npos)
            text += c;
        else if (!text.empty() && text.back() != ' ' && text.back() != '\n')
            text += ' ';
    }
}

void startBlock(Blocks& blocks) {
    // An empty last block is used again, so nested tags do not pile up empty ones. The list must
    // hold at least one block.
    if (!blocks.back().text.empty()) blocks.emplace_back();
}

void addText(Blocks& blocks, const pugi::xml_node& parent) {
    for (const pugi::xml_node& node : parent.children()) {
        const std::string_view tag = node.name();
        const bool isHeading = isAnyOf(tag, "h1", "h2", "h3", "h4");
        const bool isBlock = isHeading || isAnyOf(tag, "p", "li", "div", "ul", "ol", "tr");
        if (isAnyOf(tag, "head", "script", "style")) continue;
        if (isBlock) startBlock(blocks);
        if (isHeading) blocks.back().isHeading = true;
        if (tag == "li") blocks.back().text = "• ";
        if (tag == "br") blocks.back().text += '\n';
        // Elements have an empty value here; the words come from their text nodes, one level down.
        addWords(blocks.back().text, node.value());
        addText(blocks, node);
        if (isBlock) startBlock(blocks);
    }
}

}  // namespace

std::vector<PageText::Block> PageText::read(const std::string& html) {
    pugi::xml_document page;
    // Blanks between two tags are kept as nodes; without them "<b>a</b> <b>b</b>" would read "ab".
    if (!page.load_buffer(html.data(), html.size(), pugi::parse_default | pugi::parse_ws_pcdata)) return {};
    Blocks blocks(1);
    addText(blocks, page);
    std::erase_if(blocks, [](const Block& block) { return block.text.empty(); });
    return blocks;
}
