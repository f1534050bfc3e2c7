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

    // Reads a record or dictionary from its JSON file, which stays as it is. Only what was read and makes no sense is
    // damaged: what cannot be read now may be there later.
    enum class Found { Nothing, Whole, Damaged, Unreadable };
    template <class T>
    Found look(std::string_view fileName, bool needDecrypt, T& to) const {
        T value{};
        const Found found = look(*typeOf<T>, &value, fileName, needDecrypt);
        if (found == Found::Whole) to = std::move(value);
        return found;
    }
    // Renames a damaged file, so that neither a fresh one nor a later damage overwrites what may yet be saved from it.
    void putAside(std::string_view fileName) const;
    // Both at once; none when there is nothing to read.
    template <class T>
    T loadJson(std::string_view fileName, bool needDecrypt) const {
        T value{};
        if (look(fileName, needDecrypt, value) == Found::Damaged) putAside(fileName);
        return value;
    }

private:
    Found look(const Type& type, void* to, std::string_view fileName, bool needDecrypt) const;
    std::string pathOf(std::string_view fileName) const;
};
