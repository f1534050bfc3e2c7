#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/list.h"
#include "engine/base/text.h"

// What a release consists of: its bundles in a fixed order, each with its hash and all that it depends on. An asset of
// type "manifest" with a line for each bundle:
//     <MD5 of the bundle's file> <name> <dependency> <dependency> ...
// Names are "folder/name" or "folder/name.variant", without blanks; they match whatever their case.
class Manifest {
public:
    // Raises a FormatError that names the line.
    explicit Manifest(std::string_view text);

    const List<Text>& bundles() const { return bundles_; }
    Text hash(std::string_view bundle) const;  // none for an unknown bundle
    List<Text> dependencies(std::string_view bundle) const;
    List<Text> bundlesWithVariant() const;

private:
    struct Entry {
        Text hash;
        List<Text> dependencies;
    };
    const Entry* find(std::string_view bundle) const;

    List<Text> bundles_;
    std::unordered_map<std::string, Entry> entries_;  // by lower-case name
};
