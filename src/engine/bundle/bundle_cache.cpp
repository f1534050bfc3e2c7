#include "engine/bundle/bundle_cache.h"

#include <filesystem>
#include <unordered_set>

#include "engine/bundle/manifest.h"
#include "engine/crypto/hash.h"
#include "engine/files/files.h"
#include "engine/text/text_tools.h"

namespace {
std::string cacheFolder() { return files::folders().persistent + "/bundles"; }

// Names come from a server, so they are hashed before they become part of a path.
std::string folderOf(std::string_view name) { return cacheFolder() + "/" + md5(lowerCase(name)); }
}  // namespace

std::string bundleCache::path(std::string_view name, std::string_view hash) { return folderOf(name) + "/" + md5(hash); }

void bundleCache::store(std::string_view name, std::string_view hash, std::string_view bytes) {
    // The old version makes room; but what is there already has to stay, since a full disk would not take it again.
    if (!files::exists(path(name, hash))) files::remove(folderOf(name));
    files::writeCache(path(name, hash), bytes);
}

void bundleCache::forgetAllBut(const Manifest& used) {
    std::unordered_set<std::string> kept;
    for (const Text& name : used.bundles())
        if (files::exists(path(name, used.hash(name)))) kept.insert(folderOf(name));
    std::error_code none;
    for (const auto& folder : std::filesystem::directory_iterator(cacheFolder(), none))
        if (!kept.contains(folder.path())) files::tryRemove(folder.path().string());
}

bool bundleCache::clear() { return files::tryRemove(cacheFolder()); }
