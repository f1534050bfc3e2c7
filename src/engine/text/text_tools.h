#pragma once
#include <string>
#include <string_view>

#include "engine/base/list.h"
#include "engine/base/text.h"

// Without the blanks around it.
std::string_view trim(std::string_view text);
// The pieces between the separators, empty ones included; an empty text is one empty piece.
List<Text> split(std::string_view text, std::string_view separator);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view by);
// Every match of a regular expression; "$1" in `by` stands for the first group. FormatError when it is none.
std::string replaceMatches(const std::string& text, const std::string& expression, const std::string& by);

// These change or ignore the case of a to z only.
std::string lowerCase(std::string_view text);
std::string upperCase(std::string_view text);
bool equalsIgnoreCase(std::string_view a, std::string_view b);
