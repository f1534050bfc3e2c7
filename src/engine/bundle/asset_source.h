#pragma once
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/text.h"
#include "engine/bundle/asset_type.h"

// Holds files and gives them out as assets, by name and type. An asset is loaded once and then shared; it outlives
// its source as long as somebody holds it.
class AssetSource {
public:
    virtual ~AssetSource();
    AssetSource(const AssetSource&) = delete;
    AssetSource& operator=(const AssetSource&) = delete;

    // None when there is no asset of that name and type, or when it is broken, which is logged.
    template <class T>
    Shared<T> load(std::string_view name) const {
        return std::static_pointer_cast<T>(load(assetType<T>, name));
    }
    std::shared_ptr<void> load(const AssetType* type, std::string_view name) const;

    virtual std::vector<std::string> files() const = 0;

    // Lets go of all sources' assets that nobody else holds.
    static void releaseUnused();

protected:
    AssetSource(std::string title, bool matchesCase);
    // None when there is no such file.
    virtual Text read(const std::string& file) const = 0;

private:
    const std::string title_;  // for messages
    const bool matchesCase_;   // tells "2D/sky" from "2d/sky"
    mutable std::map<std::pair<const AssetType*, std::string>, std::shared_ptr<void>> loaded_;
};
