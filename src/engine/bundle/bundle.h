#pragma once
#include <string>
#include <string_view>

#include "engine/archive/zip_reader.h"
#include "engine/base/list.h"
#include "engine/bundle/asset_source.h"

// An archive of assets: a zip file whose entries are named like the asset, with the extension that tells the type.
// It is open as long as somebody holds it; assets taken from it stay usable.
class Bundle : public AssetSource {
public:
    // Raises a FormatError when the file is no bundle.
    Bundle(std::string_view name, const std::string& path);
    ~Bundle() override;

    const std::string name;

    // The open bundle of that name, whatever its case; nullptr when there is none.
    static const Bundle* find(std::string_view name);
    static std::vector<const Bundle*> allOpen();

    std::vector<std::string> files() const override;

protected:
    Text read(const std::string& file) const override;

private:
    const ZipReader archive_;
};
