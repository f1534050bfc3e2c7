/*
 * Loads assets by reading a file and passing its bytes to the loader of the wanted type. Each
 * source remembers its results by type and name, so a second request is answered without reading.
 * Sources join a common list when built and leave it when destroyed, which lets releaseUnused()
 * reach them all.
 */
#include "engine/bundle/asset_source.h"

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/text/text_tools.h"

namespace {
// Never freed: sources may outlive any static.
std::vector<AssetSource*>& sources() {
    static auto& sources = *new std::vector<AssetSource*>();
    return sources;
}
}  // namespace

AssetSource::AssetSource(std::string title, bool matchesCase) : title_(std::move(title)), matchesCase_(matchesCase) {
    sources().push_back(this);
}
AssetSource::~AssetSource() { std::erase(sources(), this); }

std::shared_ptr<void> AssetSource::load(const AssetType* type, std::string_view name) const {
    if (!type) throw GameError("asked " + title_ + " for an asset of a type without a loader");
    if (name.empty()) return nullptr;
    // Where case does not matter, "2D/sky" and "2d/sky" share one entry.
    std::pair key(type, matchesCase_ ? std::string(name) : lowerCase(name));
    if (const auto known = loaded_.find(key); known != loaded_.end()) return known->second;

    // The first extension with a file decides: if that file is broken, the later ones are not
    // tried.
    for (const std::string& extension : type->extensions) {
        const std::string file = std::string(name) + "." + extension;
        std::shared_ptr<void> asset;
        try {
            Text bytes = read(file);
            if (bytes == nullptr) continue;
            asset = type->load({*this, std::string(name), std::move(bytes)});
        } catch (const GameError& e) {
            logError(title_ + ": cannot load " + file + ": " + e.what());
        }
        return loaded_[std::move(key)] = asset;  // a broken one too, so that it is reported once
    }
    return nullptr;
}

void AssetSource::releaseUnused() {
    // A count of 1 means that only the map holds the asset. Broken ones count 0 and go too, so the
    // next load tries them again.
    for (AssetSource* source : sources()) {
        // Again, since an asset may have been the last one to hold another.
        while (std::erase_if(source->loaded_, [](const auto& entry) { return entry.second.use_count() <= 1; })) {
        }
    }
}
