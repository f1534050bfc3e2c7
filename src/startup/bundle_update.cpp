#include <chrono>
#include <unordered_set>

#include "core/local_file_handler.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/bundle/bundle_cache.h"
#include "engine/bundle/manifest.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "engine/text/format.h"
#include "engine/web/resends.h"
#include "engine/web/transfers.h"
#include "startup/bundle_manager.h"

// Brings the bundles up to date: how much there is to download, then all of them, one at a time.

DEFINE_RECORD(BundleManager::BundleFileInfo)

BundleManager::FileList BundleManager::LastInfos, BundleManager::NewInfos;
int BundleManager::needToUpdateFileCount = 0;
int64_t BundleManager::needToUpdateFileSize = 0;
static const ResetStep reset([] {
    BundleManager::LastInfos = BundleManager::NewInfos = nullptr;
    BundleManager::needToUpdateFileCount = 0;
    BundleManager::needToUpdateFileSize = 0;
});

namespace {
using Clock = std::chrono::steady_clock;
constexpr int kPasses = 3;  // then the player is asked
constexpr auto kFrameShare = std::chrono::milliseconds(10);

std::string savedFileList() { return "filelist_" + BundleManager::GetPlatformName(); }

BundleManager::FileList readFileList(const std::string& json) {
    BundleManager::FileList list;
    const bool isWhole = json::tryRead(json, list) && !list.any([](const auto& file) { return !file; });
    return isWhole ? list : nullptr;
}
}  // namespace

// --- The size

std::string BundleManager::GetSizeText(int64_t bytes) {
    static constexpr const char* kUnits[] = {"B", "KB", "MB", "GB", "TB"};
    double size = double(bytes);
    const char* const* unit = kUnits;
    for (; size >= 1024 && unit < std::end(kUnits) - 1; unit++) size /= 1024;
    return format("{0:0.##} {1}", size, *unit);
}

Routine BundleManager::FileSizeFetch() {
    needToUpdateFileCount = 0;
    needToUpdateFileSize = 0;
    NewInfos = nullptr;
    const auto transfer =
        Transfers::getOwn(withoutCaches(m_BaseDownloadingURL + "filelist"), Transfers::Priority::High);
    co_await transfer;
    if (transfer->error().empty()) NewInfos = readFileList(transfer->text());
    if (NewInfos == nullptr) {
        // The manifest decides what is downloaded; only the size stays unknown.
        logWarning("the list of bundles cannot be read: " + transfer->error());
        co_return;
    }
    LastInfos = lastFileList();
    std::unordered_set<int64_t> known;
    for (const auto& file : LastInfos) known.insert(file->crc);
    for (const auto& file : NewInfos) {
        if (known.contains(file->crc)) continue;
        needToUpdateFileCount++;
        needToUpdateFileSize += file->size;
    }
    logInfo(format("[Total Size]:{0} [count]:{1}", GetSizeText(needToUpdateFileSize), needToUpdateFileCount));
}

// Of the last complete download, or else of the package.
BundleManager::FileList BundleManager::lastFileList() {
    const FileList saved = readFileList(LocalFileHandler::instance->Load(savedFileList(), false));
    return saved == nullptr ? readFileList(files::tryReadText(shippedPath("filelist"))) : saved;
}

// --- All bundles

Routine BundleManager::PrepareAllBundles() {
    if (!m_BundleManifest) co_return;
    co_await prepare(m_BundleManifest->bundles().copy());
    if (hasFailed()) co_return;
    bundleCache::forgetAllBut(*m_BundleManifest);
    if (NewInfos != nullptr) LocalFileHandler::instance->saveIfPossible(json::write(NewInfos), savedFileList(), false);
}

// None is needed earlier than the others so far.
Routine BundleManager::PrepareFirstBundles() { return prepare(nullptr); }

Routine BundleManager::prepare(List<Text> names) {
    DownloadingMax = names.count();
    DownloadingCurrent = 0;
    co_await Wait::whilst(isDownloading);
    auto frame = Clock::now();
    for (const Text& name : names) {
        LoadBundle(name, false);
        co_await finishDownloads();
        if (hasFailed()) co_return;
        if (Clock::now() - frame < kFrameShare) continue;
        co_await Wait::frame();  // the screen stays smooth while hundreds of bundles open
        frame = Clock::now();
    }
}

// What fails is sent again before the next bundle: over a dead connection, each further one would take a minute to
// fail.
Routine BundleManager::finishDownloads() {
    for (Resends resends(kPasses - 1);;) {
        takeDownloads();  // what is on the device costs no frame
        if (isDownloading()) co_await Wait::whilst(isDownloading);
        if (!hasFailed() || !resends.again()) co_return;
        for (const auto& [name, error] : m_DownloadingErrors) logWarning(error);
        co_await Wait::realSeconds(resends.pause());
        for (const Text& name : m_DownloadingErrors.keys()) LoadBundleInternal(name);
    }
}
