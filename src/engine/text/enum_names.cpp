/*
 * Cuts the compiler's list of enumeration values into names and translates by position: entry i
 * belongs to the value i + kFirst.
 */
#include "engine/text/enum_names.h"

#include <algorithm>

#include "engine/text/number.h"
#include "engine/text/text_tools.h"

// The listing ends in "<Scope::NONE, (Scope)1, ...>]": members by name, other values in parentheses.
EnumNames::EnumNames(std::string_view listing) {
    listing = listing.substr(listing.rfind('<') + 1);
    listing = listing.substr(0, listing.rfind('>'));
    while (!listing.empty()) {
        const std::string_view item = listing.substr(0, listing.find(','));
        // "Scope::NONE" is cut behind its last colon; in "(Scope)1" the parenthesis comes last, so
        // it has no name.
        const size_t before = item.find_last_of(":)");
        const bool isMember = before == item.npos || item[before] == ':';
        // The entries are views, so the listing must outlive them. A nameless value gets an empty
        // one to keep the positions right.
        names_.push_back(isMember ? item.substr(before + 1) : std::string_view());
        listing.remove_prefix(std::min(item.size() + 2, listing.size()));
    }
}

std::string_view EnumNames::name(int64_t value) const {
    const bool isKnown = value >= kFirst && value - kFirst < int64_t(names_.size());
    return isKnown ? names_[size_t(value - kFirst)] : std::string_view();
}

bool EnumNames::parse(std::string_view text, int64_t& value) const {
    text = trim(text);
    // An empty text would match the nameless entries.
    for (size_t i = 0; i < names_.size() && !text.empty(); i++)
        if (names_[i] == text) return value = int64_t(i) + kFirst, true;
    int32_t number = 0;
    return parseNumber(text, number) && (value = number, true);
}
