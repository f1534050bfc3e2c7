/*
 * Keeps the tie between device and account in memory and in two files. lookUp takes the first
 * usable record, from unsaved, the first file, then the second, or else tells what stood in the
 * way. LoadLocalDataCache writes a usable record back to both files, stops if a file could not be
 * read, and otherwise begins a blank one. Changes go through UpdateLocalDataCache, which saves at
 * once.
 */
#include "net/local_data_cache_object.h"

#include "core/local_file_handler.h"
#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/device/device.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "net/client_data.h"

DEFINE_RECORD(LocalDataCacheObject)

namespace {

// The account hangs on this record, so it is kept twice.
constexpr const char* kFile = ClientData::LOCAL_CACHE_FILE_NAME_USER_DATA;
constexpr const char* kSecondFile = "userDataCache_copy";

// What no file has taken counts until the program ends, also after the player's other data were forgotten.
Shared<LocalDataCacheObject> unsaved;
const ResetStep reset([] { unsaved = nullptr; });

// A GameError becomes false here, so that a failure with one file does not keep the other from
// being tried.
bool save(const Shared<LocalDataCacheObject>& identity, const char* file) {
    try {
        LocalFileHandler::instance->Save(json::write(identity), file, true);
        return true;
    } catch (const GameError& e) {
        logError(e.what());
        return false;
    }
}

// A blank record, as LoadLocalDataCache writes it for a new device, is not usable: its seqID is
// empty.
bool isUsable(const Shared<LocalDataCacheObject>& identity) {
    return identity && LocalDataCacheObject::isAccount(identity->seqID) && !identity->deviceID.empty();
}

using Trouble = LocalDataCacheObject::Trouble;
struct Stored {
    Shared<LocalDataCacheObject> identity;  // none without an account
    Trouble trouble = Trouble::None;
};

Stored lookUp() {
    using Found = LocalFileHandler::Found;
    // This goes before the files, which may still hold an older record.
    if (unsaved) return {unsaved};
    Stored stored;
    bool isNew = false;
    for (const char* file : {kFile, kSecondFile}) {
        Shared<LocalDataCacheObject> identity;
        const Found found = LocalFileHandler::instance->look(file, true, identity);
        // One good file is enough: trouble with the other is then not reported.
        if (isUsable(identity)) return {identity};
        // Unreadable outranks Damaged in either order: it overwrites a Damaged from the first
        // file, while Damaged is set only where there is no trouble yet.
        if (found == Found::Unreadable)
            stored.trouble = Trouble::Unreadable;
        else if (identity && identity->seqID.empty())
            isNew = true;
        else if (found != Found::Nothing && stored.trouble == Trouble::None)
            stored.trouble = Trouble::Damaged;
    }
    // A blank record beside a damaged file still shows a device without an account. Unreadable
    // stays, since that file may hold one.
    if (isNew && stored.trouble == Trouble::Damaged) stored.trouble = Trouble::None;
    return stored;
}

}  // namespace

bool LocalDataCacheObject::isAccount(const Text& seqID) {
    int64_t number = 0;
    // An account is a whole number above 0, so "12" is one and "0" is not.
    return parseNumber(seqID, number) && number > 0;
}

Text LocalDataCacheObject::account() {
    const auto& identity = ClientData::instance->myLocalDataCache;
    return identity ? identity->seqID : Text();
}

bool ClientData::UpdateLocalDataCache(const Text& UID, const Text& pID, Text deviceID) {
    if (!myLocalDataCache) myLocalDataCache = New<LocalDataCacheObject>();
    // Without a name from the caller the device goes by its own id.
    myLocalDataCache->deviceID = deviceID.empty() ? Text(device().id) : std::move(deviceID);
    myLocalDataCache->publicID = pID;
    myLocalDataCache->seqID = UID;
    return SaveLocalDataCache();
}

bool ClientData::SaveLocalDataCache() {
    const bool first = save(myLocalDataCache, kFile), second = save(myLocalDataCache, kSecondFile);
    // An older first file would be read before the second.
    const bool isSaved = first || (second && !LocalFileHandler::instance->FileExsist(kFile));
    // If the first file exists but cannot be overwritten, the record stays here even though the
    // second file took it. The next save that succeeds lets it go.
    unsaved = isSaved ? nullptr : myLocalDataCache;
    return isSaved;
}

LocalDataCacheObject::Trouble LocalDataCacheObject::trouble() { return lookUp().trouble; }

void ClientData::LoadLocalDataCache() {
    const Stored stored = lookUp();
    myLocalDataCache = stored.identity;
    // Saving again restores whichever of the two files was missing or damaged.
    if (isUsable(myLocalDataCache)) return void(SaveLocalDataCache());
    // This has to come before the blank record is written below, which would replace a file that
    // may still hold the account.
    if (stored.trouble == Trouble::Unreadable) throw GameError("the account would be overwritten");
    // Both files are put aside first because the blank record goes to the same names.
    if (stored.trouble == Trouble::Damaged)
        for (const char* file : {kFile, kSecondFile}) LocalFileHandler::instance->putAside(file);
    // The empty seqID is what a later lookUp recognises as a device without an account.
    UpdateLocalDataCache("", "", nullptr);
}
