/*
 * Reads and writes small files in the persistent folder, enciphering the whole content on request.
 * JSON files go through look, which tells a missing file from a damaged and an unreadable one;
 * loadJson puts aside only the damaged. Save lets errors reach the caller, while saveIfPossible
 * logs each GameError and goes on.
 */
#include "core/local_file_handler.h"

#include "core/de_encode.h"
#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/draw/texture.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "engine/text/number.h"

namespace {
LocalFileHandler handler;

// The first name that no earlier damage has taken.
std::string placeForDamaged(const std::string& path) {
    // For a.json the names are a.json.damaged, then a.json.damaged2, a.json.damaged3 and so on.
    std::string place = path + ".damaged";
    for (int i = 2; files::exists(place); i++) place = path + ".damaged" + toText(i);
    return place;
}

std::string enciphered(std::string_view data) {
    Text cipher = DeEncode::EncryptString(data, DeEncode::cryptKey, DeEncode::cryptIV);
    if (cipher == nullptr) throw GameError("a local file cannot be enciphered");
    return cipher;
}
}  // namespace
// The address is a constant, so the pointer is set before any start-up code of other files can ask
// for it.
LocalFileHandler* const LocalFileHandler::instance = &handler;

std::string LocalFileHandler::dir() const { return files::folders().persistent; }
std::string LocalFileHandler::pathOf(std::string_view fileName) const { return dir() + "/" + std::string(fileName); }
bool LocalFileHandler::FileExsist(std::string_view fileName) const { return files::exists(pathOf(fileName)); }

Text LocalFileHandler::Load(std::string_view fileName, bool needDecrypt) const {
    const std::string path = pathOf(fileName);
    if (files::isMissing(path)) {
        logInfo("load file " + path + " empty.");
        return "";
    }
    Text text = textFromUtf8(files::read(path));
    // Base64 has no brace, so a leading one means plain JSON. That text is returned as it is, even
    // if the enciphered copy cannot be written. An empty file is not deciphered either.
    if (needDecrypt && text.starts_with('{'))
        saveIfPossible(text, fileName, true);
    else if (needDecrypt && !text.empty())
        text = DeEncode::Decrypt(text, DeEncode::cryptKey, DeEncode::cryptIV);
    logInfo("load file " + path);
    return text;
}

void LocalFileHandler::Save(std::string_view data, std::string_view fileName, bool needEncrypt) const {
    // Enciphering comes before the file is touched, so its failure leaves the old content in
    // place.
    Save(needEncrypt ? enciphered(data) : std::string(data), fileName);
}

void LocalFileHandler::saveIfPossible(std::string_view data, std::string_view fileName, bool needEncrypt) const {
    const std::string path = pathOf(fileName);
    try {
        files::writeCache(path, needEncrypt ? enciphered(data) : std::string(data));
        logInfo("save file " + path);
    } catch (const GameError& e) {
        logError(e.what());
    }
}

void LocalFileHandler::Save(std::string_view bytes, std::string_view fileName) const {
    const std::string path = pathOf(fileName);
    files::write(path, bytes);
    logInfo("save file " + path);
}

bool LocalFileHandler::LoadLocalCachedImage(std::string_view fileName,
                                            const CachedImageDownloadCallback& callback) const {
    const std::string path = pathOf(fileName);
    Shared<Texture> picture;
    if (files::exists(path))
        picture = Texture::load(files::read(path), path);
    else
        logInfo(path + " load nothing.");
    callback(picture);
    return picture != nullptr;
}

LocalFileHandler::Found LocalFileHandler::look(const Type& type, void* to, std::string_view fileName,
                                               bool needDecrypt) const {
    try {
        const Text text = Load(fileName, needDecrypt);
        // None means that deciphering failed and ends as Damaged, like text that is no fitting
        // JSON. If empty text can be read, a missing file gives Nothing, but an existing empty one
        // counts as Whole.
        if (text != nullptr && json::tryRead(type, to, text))
            return text.empty() && files::isMissing(pathOf(fileName)) ? Found::Nothing : Found::Whole;
    } catch (const FormatError& e) {
        // This goes on to Damaged, whereas the GameError below returns Unreadable, so that
        // loadJson leaves the file where it is.
        logWarning(e.what());  // not even Base64
    } catch (const GameError& e) {
        return logWarning(e.what()), Found::Unreadable;
    }
    return Found::Damaged;
}

void LocalFileHandler::putAside(std::string_view fileName) const {
    const std::string path = pathOf(fileName), place = placeForDamaged(path);
    guarded([&] {
        // The move comes first, so the warning is written only when the file has really been
        // renamed.
        files::move(path, place);
        logWarning(path + " is damaged and was put aside as " + place);
    });
}
