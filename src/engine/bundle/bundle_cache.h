#pragma once
#include <string>
#include <string_view>

class Manifest;

// Bundles that were fetched before, by name and hash; only the latest version of each is kept.
namespace bundleCache {

std::string path(std::string_view name, std::string_view hash);
void store(std::string_view name, std::string_view hash, std::string_view bytes);
// Bundles that left with their event, or that the package has by now, take no room on the device for ever.
void forgetAllBut(const Manifest& used);
// False when something could not be deleted.
bool clear();

}  // namespace bundleCache
