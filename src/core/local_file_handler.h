#pragma once
#include <string>
#include <string_view>

#include "engine/base/callback.h"
#include "engine/base/shared.h"
#include "engine/base/text.h"
#include "engine/records/type.h"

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
    // For what counts in memory as long as the program runs. A failure is only logged. It does not wait for the disk,
    // as a slider that saves while it is dragged needs it: the last change may be lost when the device fails right
    // after.
    void saveIfPossible(std::string_view data, std::string_view fileName, bool needEncrypt) const;

    using CachedImageDownloadCallback = Callback<Shared<Texture>>;
    // Hands the picture to the callback, or none when the file is missing or no picture; tells which.
    bool LoadLocalCachedImage(std::string_view fileName, const CachedImageDownloadCallback& callback) const;

    // A record or dictionary from its JSON file; none when it is missing. A damaged file counts as missing too, and is
    // renamed, so that neither a fresh one nor a later damage overwrites what may yet be saved from it.
    template <class T>
    T loadJson(std::string_view fileName, bool needDecrypt) const {
        T value{};
        return loadJson(*typeOf<T>, &value, fileName, needDecrypt) ? value : T{};
    }

private:
    bool loadJson(const Type& type, void* to, std::string_view fileName, bool needDecrypt) const;
    std::string pathOf(std::string_view fileName) const;
};
