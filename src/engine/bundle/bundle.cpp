/*
 * Serves the entries of a zip archive as the files of an asset source, and keeps a table of open
 * bundles by lower-case name. The constructor enters the bundle, the destructor takes it out, and
 * find() and allOpen() read the table.
 */
#include "engine/bundle/bundle.h"

#include <unordered_map>

#include "engine/text/text_tools.h"

namespace {
// Never freed: bundles may outlive any static.
std::unordered_map<std::string, const Bundle*>& openBundles() {
    static auto& bundles = *new std::unordered_map<std::string, const Bundle*>();
    return bundles;
}
}  // namespace

Bundle::Bundle(std::string_view name, const std::string& path)
    : AssetSource("bundle " + std::string(name), true), name(name), archive_(path) {
    // A newer bundle of the same name takes the place of the older one, which stays usable for its
    // holders. If the archive cannot be opened, the constructor has thrown before this line and
    // the table is unchanged.
    openBundles()[lowerCase(name)] = this;
}

Bundle::~Bundle() {
    // A newer version may have been opened before this one was let go.
    std::erase_if(openBundles(), [this](const auto& entry) { return entry.second == this; });
}

const Bundle* Bundle::find(std::string_view name) {
    const auto found = openBundles().find(lowerCase(name));
    return found == openBundles().end() ? nullptr : found->second;
}

std::vector<const Bundle*> Bundle::allOpen() {
    std::vector<const Bundle*> all;
    for (const auto& [name, bundle] : openBundles()) all.push_back(bundle);
    return all;
}

std::vector<std::string> Bundle::files() const {
    std::vector<std::string> files;
    for (int i = 0; i < archive_.count(); i++) files.push_back(archive_.name(i));
    return files;
}

Text Bundle::read(const std::string& file) const {
    const int entry = archive_.find(file);
    return entry < 0 ? Text() : Text(archive_.read(entry));
}
