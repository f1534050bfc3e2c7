/*
 * Reads marks in square brackets and keeps the look they lead to. take hands the inside to apply
 * and moves past the bracket only if apply knows it; otherwise the text stays untouched.
 */
#include "engine/text_print/markup.h"

bool Markup::take(std::string_view& rest) {
    if (!rest.starts_with('[')) return false;
    const size_t end = rest.find(']');
    if (end == std::string_view::npos || !apply(rest.substr(1, end - 1))) return false;
    rest.remove_prefix(end + 1);
    return true;
}

bool Markup::apply(std::string_view mark) {
    // Ends the innermost colour; with none open there is no colour.
    if (mark == "-") {
        marks_.color = outerColors_.empty() ? std::nullopt : outerColors_.back();
        if (!outerColors_.empty()) outerColors_.pop_back();
        return true;
    }
    if (const auto color = Color::parseHex(mark)) {
        // The colour so far is kept for the "[-]": in "[FF0000]a[00FF00]b[-]c" the c is red again.
        outerColors_.push_back(marks_.color);
        marks_.color = color;
        return true;
    }
    if (mark.starts_with("url=")) return marks_.link = mark.substr(4), true;
    if (mark == "/url") return marks_.link.clear(), true;

    const bool on = !mark.starts_with('/');
    const std::string_view name = on ? mark : mark.substr(1);
    if (name == "b")
        marks_.bold = on;
    else if (name == "i")
        marks_.italic = on;
    else if (name == "u")
        marks_.underline = on;
    else if (name == "s")
        marks_.strike = on;
    else if (name == "sub")
        marks_.script = on ? TextMarks::Lower : TextMarks::Normal;
    else if (name == "sup")
        marks_.script = on ? TextMarks::Upper : TextMarks::Normal;
    else
        return false;
    return true;
}
