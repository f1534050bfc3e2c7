/*
 * Serves the files below the shipped folder as one asset source that ignores case. The folder is
 * walked once, when the source is built, and lookups then use the resulting table, so a file added
 * later is not found until the source is built anew. That happens on the first use after a reset
 * or when the folder setting has changed.
 */
#include "engine/bundle/shipped.h"

#include <filesystem>
#include <unordered_map>

#include "engine/base/reset.h"
#include "engine/files/files.h"
#include "engine/text/text_tools.h"

namespace fs = std::filesystem;

namespace {

class ShippedResources : public AssetSource {
public:
    explicit ShippedResources(const std::string& folder) : AssetSource("shipped resources", false), folder(folder) {
        std::error_code none;  // an absent folder is an empty one
        // With an error code, a failing step ends the walk instead of throwing.
        for (auto entry = fs::recursive_directory_iterator(folder, none); entry != fs::recursive_directory_iterator();
             entry.increment(none))
            if (entry->is_regular_file(none))
                files_.emplace(lowerCase(entry->path().lexically_relative(folder).native()), entry->path().native());
    }

    Text find(std::string_view file) const {
        const auto found = files_.find(lowerCase(file));
        return found == files_.end() ? Text() : Text(found->second);
    }

    std::vector<std::string> files() const override {
        std::vector<std::string> files;
        // The keys are in lower case, so the names are derived from the real paths to keep their
        // spelling.
        for (const auto& [file, path] : files_) files.push_back(fs::path(path).lexically_relative(folder).native());
        return files;
    }

    const std::string folder;

protected:
    Text read(const std::string& file) const override {
        const Text path = find(file);
        return path == nullptr ? path : Text(files::read(path));
    }

private:
    // Of two paths that differ only in case, the one met first stays, since emplace does not
    // overwrite.
    std::unordered_map<std::string, std::string> files_;  // lower-case path below the folder -> where it lies
};

Shared<ShippedResources> resources() {
    static Shared<ShippedResources> resources;
    static const ResetStep reset([] { resources = nullptr; });  // its templates' objects go with the world
    const std::string& folder = files::folders().shipped;
    // Whoever still holds the former source keeps it alive; new callers get the new one.
    if (!resources || resources->folder != folder) resources = New<ShippedResources>(folder);
    return resources;
}

}  // namespace

Shared<AssetSource> shippedResources() { return resources(); }
Text shippedFile(std::string_view pathWithExtension) { return resources()->find(pathWithExtension); }
