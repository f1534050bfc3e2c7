/*
 * Checks the texts of the errors that Options::read throws for bad command lines; `complaint`
 * returns that text, or an empty one when the words are accepted.
 */
#include "app/options.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"

TEST(Options, AWrongValueIsNamed) {
    const auto complaint = [](std::vector<std::string> words) -> std::string {
        // The program's name goes in first, as in argv. No word is added afterwards, so the
        // pointers into the strings stay valid.
        std::vector<char*> arguments{words.emplace(words.begin(), "client")->data()};
        for (size_t i = 1; i < words.size(); i++) arguments.push_back(words[i].data());
        try {
            Options::read(int(arguments.size()), arguments.data());
            return "";
        } catch (const GameError& e) {
            return e.what();
        }
    };
    EXPECT_EQ(complaint({"--later", "abc"}), "--later needs a number, not \"abc\"");
    EXPECT_EQ(complaint({"--seed", "x"}), "--seed needs a number, not \"x\"");
    EXPECT_EQ(complaint({"--wait", "hall", "--seconds", "soon"}), "--seconds needs a number, not \"soon\"");
    EXPECT_EQ(complaint({"--data"}), "--data needs a value");
    EXPECT_EQ(complaint({"--daten", "x"}), "unknown option --daten");
    EXPECT_EQ(complaint({"--later", "-3600.5", "--seed", "7", "--size", "800x600", "--click", "abc"}), "");
}
