/*
 * Turns the text of a manifest into a list of names in line order and a table for lookups by
 * lower-case name. The constructor throws at the first bad line, so a manifest that exists has
 * passed all checks.
 */
#include "engine/bundle/manifest.h"

#include "engine/base/error.h"
#include "engine/base/utf8.h"
#include "engine/bundle/asset_type.h"
#include "engine/text/text_tools.h"

static const AssetLoader<Manifest> loader({"manifest"}, [](AssetFile file) {
    return New<Manifest>(textFromUtf8(std::move(file.bytes)));
});

namespace {
bool isHash(std::string_view text) {
    // Upper-case digits are refused.
    return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == std::string_view::npos;
}

// Names become parts of paths and addresses.
bool isName(std::string_view text) {
    // "ui/../shop" fails on its middle part, so a name cannot climb out of its folder.
    for (const Text& part : split(text, "/"))
        if (part.empty() || part == "." || part == "..") return false;
    return true;
}
}  // namespace

Manifest::Manifest(std::string_view text) {
    int number = 0;
    for (const Text& line : split(text, "\n")) {
        // Blank lines count too, so that the number in the error fits the text.
        number++;
        if (trim(line).empty()) continue;
        const List<Text> names = split(trim(line), " ");
        const Text hash = names.front();
        names.removeAt(0);
        if (!isHash(hash) || names.empty() || names.any([](const Text& name) { return !isName(name); }))
            throw FormatError("line " + std::to_string(number) + ": expected a hash and names of bundles");
        // With the hash gone, the bundle's own name is first; once it is removed as well, the
        // dependencies are left.
        const Text name = names.front();
        names.removeAt(0);
        bundles_.add(name);
        // A repeated name replaces the earlier entry, while the list keeps both.
        entries_[lowerCase(name)] = {hash, names};
    }
}

const Manifest::Entry* Manifest::find(std::string_view bundle) const {
    const auto found = entries_.find(lowerCase(bundle));
    return found == entries_.end() ? nullptr : &found->second;
}

Text Manifest::hash(std::string_view bundle) const {
    const Entry* const entry = find(bundle);
    return entry ? entry->hash : Text();
}

List<Text> Manifest::dependencies(std::string_view bundle) const {
    const Entry* const entry = find(bundle);
    // A List can be changed even through const, as the constructor does with names, so callers get
    // a copy.
    return entry ? entry->dependencies.copy() : List<Text>();
}

List<Text> Manifest::bundlesWithVariant() const {
    List<Text> result;
    for (const Text& name : bundles_)
        if (name.find('.') != std::string::npos) result.add(name);
    return result;
}
