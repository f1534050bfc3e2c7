/*
 * Checks which readable text PageText takes from HTML, and where it divides it into blocks.
 */
#include "engine/web_view/page_text.h"

#include <gtest/gtest.h>

// Puts "# " before a heading and "|" after each block, so one string shows text, kind and borders:
// a heading Terms becomes "# Terms|". No blocks give an empty string.
static std::string written(const std::string& html) {
    std::string text;
    for (const auto& block : PageText::read(html)) text += (block.isHeading ? "# " : "") + block.text + "|";
    return text;
}

TEST(PageText, GivesWhatCanBeReadBlockByBlock) {
    const std::pair<const char*, const char*> cases[] = {
        {"<!DOCTYPE html><html><head><title>no</title></head><body><h1>Terms</h1>\n<p>Be kind.</p></body></html>",
         "# Terms|Be kind.|"},
        {"<p>Words   stand\n  <b>one</b> blank <i>apart</i>.</p>", "Words stand one blank apart.|"},
        {"<p>First<br/> second &amp; last</p><script>no()</script>", "First\nsecond & last|"},
        {"<ul><li>fox</li><li>owl</li></ul>", "• fox|• owl|"},
        {"<div>outer<p>inner</p>rest</div>", "outer|inner|rest|"},
        {"<p>cut o", ""},
        {"", ""},
    };
    for (const auto& [html, text] : cases) EXPECT_EQ(written(html), text) << html;
}
