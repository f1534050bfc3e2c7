#pragma once
#include <string>
#include <string_view>

#include "engine/base/callback.h"
#include "engine/base/shared.h"
#include "engine/base/text.h"

class Texture;

// The small files in the persistent folder, plain or enciphered as a whole.
class LocalFileHandler {
public:
    static LocalFileHandler* const instance;

    std::string dir() const;
    bool FileExsist(std::string_view fileName) const;

    // Empty when the file is missing, none when it cannot be deciphered; raises a FormatError when an enciphered file
    // is not even Base64. A plain JSON object that should be enciphered is enciphered in place.
    Text Load(std::string_view fileName, bool needDecrypt) const;
    void Save(std::string_view data, std::string_view fileName, bool needEncrypt) const;
    void Save(std::string_view bytes, std::string_view fileName) const;

    using CachedImageDownloadCallback = Callback<Shared<Texture>>;
    // Hands the picture to the callback, or none when the file is missing or no picture; tells which.
    bool LoadLocalCachedImage(std::string_view fileName, const CachedImageDownloadCallback& callback) const;

    // Like Load, but a damaged file is put aside and counts as missing: empty.
    std::string loadIntact(std::string_view fileName, bool needDecrypt) const;
    // Renames a damaged file, so that a fresh one does not overwrite what may yet be saved from it.
    void putAside(std::string_view fileName) const;

private:
    std::string pathOf(std::string_view fileName) const;
};
