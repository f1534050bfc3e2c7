/*
 * Keeps the master-data archive current and hands out its tables deciphered. _InitialDownload asks
 * the server for the archive's MD5, and bringUpToDate compares, downloads through fetch if needed,
 * and unpacks. GetTable looks among the tables added in memory first, then among the unpacked
 * files. HasLocalCache has its final value only once processing is false again.
 */
#include "core/local_database.h"

#include <chrono>

#include "core/de_encode.h"
#include "core/local_file_handler.h"
#include "core/title_step.h"
#include "engine/archive/zip_reader.h"
#include "engine/base/log.h"
#include "engine/base/map.h"
#include "engine/base/reset.h"
#include "engine/files/files.h"
#include "engine/random/random.h"
#include "engine/text/format.h"
#include "engine/web/resends.h"
#include "engine/web/transfers.h"
#include "net/server_response_object.h"

bool LocalDatabase::processing = false;
bool LocalDatabase::HasLocalCache = false;
float LocalDatabase::DownloadingProgress = 0;

namespace {

Map<Text, Text> serverAdd;
// A reset leaves processing alone, since a download that still runs clears it itself when it ends.
const ResetStep reset([] {
    LocalDatabase::HasLocalCache = false;
    LocalDatabase::DownloadingProgress = 0;
    LocalDatabase::ClearTable();
});
const TitleStep atTitle(LocalDatabase::ClearTable);

std::string folder() { return LocalFileHandler::instance->dir() + "/localcache"; }
std::string archive() { return LocalDatabase::dir() + std::string(LocalDatabase::localDataFileName); }

// Leaves `bytes` none when the archive cannot be had.
Routine fetch(Text address, Shared<Text> bytes) {
    for (Resends resends;;) {
        const auto transfer = Transfers::get(address, Transfers::Priority::High);
        // Asking once a frame keeps DownloadingProgress current while the transfer runs.
        while (!transfer->done()) {
            LocalDatabase::DownloadingProgress = transfer->progress();
            co_await Wait::frame();
        }
        if (transfer->error().empty()) {
            *bytes = transfer->bytes();
            co_return;
        }
        if (!resends.again()) co_return;
        co_await Wait::realSeconds(resends.pause());
    }
}

// In slices, so that the title's picture keeps moving.
Routine unpack(std::string path, std::string folder) {
    using Clock = std::chrono::steady_clock;
    const ZipReader zip(path);
    auto began = Clock::now();
    for (int i = 0; i < zip.count(); i++) {
        zip.extract(i, folder);
        // The time is checked between files only, so one large file can hold a frame for longer
        // than 30 ms.
        if (Clock::now() - began < std::chrono::milliseconds(30)) continue;
        co_await Wait::frame();
        // The clock starts again after the wait, or the time spent waiting would count against the
        // next slice.
        began = Clock::now();
    }
}

Routine bringUpToDate(Text url, Text wanted) {
    std::string hash;
    // Without an archive the hash stays empty and so differs from the wanted one, which the caller
    // has checked not to be empty.
    if (files::exists(archive())) hash = DeEncode::GetMd5Hash(files::read(archive()));
    // At most two downloads: retriesLeft is 1 in the first round, 0 in the second, and -1 ends the
    // loop. A kept archive with the right hash skips the loop.
    for (int retriesLeft = 2; hash != wanted && --retriesLeft >= 0;) {
        logInfo(format("Download master data ({0}): {1}", retriesLeft, url));
        const auto bytes = New<Text>();
        // The random number varies the address, so that a web cache is less likely to answer with
        // an old archive. The url must not bring a query of its own.
        co_await fetch(format("{0}?r={1}", url, Random::range(0, 500)), bytes);
        if (*bytes == nullptr) co_return;
        files::writeCache(archive(), *bytes);
        hash = DeEncode::GetMd5Hash(*bytes);
        if (hash != wanted) co_await Wait::seconds(5);
    }
    if (hash != wanted) co_return;

    logInfo("Extracting zip file");
    // A kept archive is unpacked again as well, which renews its tables on the disk. HasLocalCache
    // follows last, so an error while unpacking leaves it false.
    co_await unpack(archive(), LocalDatabase::dir());
    LocalDatabase::HasLocalCache = true;
}

}  // namespace

std::string LocalDatabase::dir() { return folder() + "/"; }

Routine LocalDatabase::_InitialDownload(Text url) {
    // A second call during a download returns at once and does not wait for the first.
    if (processing) co_return;
    processing = true;
    HasLocalCache = false;
    const struct End {
        ~End() { processing = false; }  // on every way out: the title waits for it
    } end;

    const auto answer = New<ServerResponseObject>();
    co_await ServerUtil::RESTCall("GetClientDataMD5", {{"UID", "none"}}, answer);
    const Text wanted = answer->Result;
    if (answer->IsFailed || wanted.empty() || ServerUtil::IsInMaintenance(wanted)) co_return;

    // C++ allows no co_await inside a catch block, so the flag carries the failure out to where
    // the second attempt can run.
    bool hasFailed = false;
    try {
        co_await bringUpToDate(url, wanted);
    } catch (const GameError& e) {
        logError(e.what());
        hasFailed = true;
    }
    if (!hasFailed) co_return;
    // A file may stand where a folder belongs, or the reverse. On a full disk, this makes room.
    files::remove(folder());
    // An error in this second attempt is not caught here.
    co_await bringUpToDate(url, wanted);
}

Text LocalDatabase::GetTable(std::string_view tableName) {
    Text text = serverAdd.get(tableName, nullptr);
    if (text == nullptr) {
        const std::string path = dir() + std::string(tableName);
        text = files::tryReadText(path);
        if (text == nullptr) {
            logWarning("[LocalDatabase] Get Table Failed: " + path + " load nothing.");
            return "";
        }
    }
    // Tables from memory and from files are both deciphered here, anew at each call.
    return DeEncode::Decrypt(text, DeEncode::cryptKey, DeEncode::cryptIV);
}

void LocalDatabase::AddTable(std::string_view name, Text table) {
    if (!name.empty()) serverAdd.set(name, std::move(table));
}

void LocalDatabase::ClearTable() { serverAdd.clear(); }
