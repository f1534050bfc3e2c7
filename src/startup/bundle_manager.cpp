/*
 * Downloads bundles, counts their users and hands out what is in them, with its state in static
 * maps keyed by bundle name. Initialize comes first, because the manifest supplies hashes,
 * dependencies and variants. LoadBundle puts a request into m_Downloads, and onFrame moves each
 * finished one to m_LoadedBundles or m_DownloadingErrors. It then updates the operations, which
 * look for their bundle through GetLoadedBundle.
 */
#include "startup/bundle_manager.h"

#include <climits>

#include "core/title_step.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/bundle/bundle_download.h"
#include "engine/bundle/manifest.h"
#include "engine/bundle/shipped.h"
#include "engine/bundle/text_asset.h"
#include "engine/device/device.h"
#include "engine/files/files.h"
#include "engine/random/random.h"
#include "engine/scene/survivor.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "engine/web/transfers.h"
#include "startup/bundle_load_operation.h"

DEFINE_COMPONENT(BundleManager)

struct BundleManager::Download {
    // Kept so that finish can tell by its beginning whether the bundle came from the package.
    std::string address;
    BundleDownload bundle;
};

Ref<BundleManager> BundleManager::ins;
BundleManager::LogMode BundleManager::m_LogMode = LogMode::All;
Text BundleManager::m_BaseDownloadingURL;
List<Text> BundleManager::m_ActiveVariants;
Shared<Manifest> BundleManager::m_BundleManifest, BundleManager::m_LocalBundleManifest;
int BundleManager::DownloadingMax = 0, BundleManager::DownloadingCurrent = 0;
float BundleManager::DownloadingCurrentProg = 0;
Map<Text, Shared<LoadedBundle>> BundleManager::m_LoadedBundles;
Map<Text, Shared<BundleManager::Download>> BundleManager::m_Downloads;
Map<Text, Text> BundleManager::m_DownloadingErrors;
Map<Text, List<Text>> BundleManager::m_Dependencies;
List<Shared<BundleLoadOperation>> BundleManager::m_InProgressOperations;
// Bundles whose shipped copy could not be used; addressOf goes to the base URL for them.
// UnloadAllBundles leaves this list alone, so a return to the title does not bring the bad copy
// back.
static List<Text> damagedInPackage;
// Goes further than the title step below, which only unloads: manifests, base URL and variants are
// forgotten too, so Initialize is needed again.
static const ResetStep reset([] {
    damagedInPackage = nullptr;
    BundleManager::UnloadAllBundles();
    BundleManager::m_BundleManifest = BundleManager::m_LocalBundleManifest = nullptr;
    BundleManager::m_BaseDownloadingURL = nullptr;
    BundleManager::m_ActiveVariants = nullptr;
});
static const TitleStep atTitle(BundleManager::UnloadAllBundles);

void BundleManager::Log(LogType type, std::string_view text) {
    const std::string line = "[BundleManager] " + std::string(text);
    if (type == LogType::Error)
        logError(line);
    else if (m_LogMode == LogMode::All)
        logInfo(line);
}

// --- Where bundles come from

std::string BundleManager::GetPlatformName() { return lowerCase(Device::kPlatformName); }
std::string BundleManager::GetShippedResourcesPath() { return files::folders().shipped; }

void BundleManager::SetSourceBundleURL(std::string_view absolutePath) {
    // A server names it; what lies on the device is none of its business.
    const bool isLocal = Transfers::localFile(absolutePath) != nullptr;
    // Nothing is put between the address and the platform's name, so the address must end in a
    // slash.
    m_BaseDownloadingURL = isLocal ? "" : std::string(absolutePath) + GetPlatformName() + "/";
}
void BundleManager::SetSourceBundleDirectory(std::string_view relativePath) {
    // Nothing is added here either: relativePath brings its own slashes, at the end too, since
    // addressOf appends the bundle's name directly.
    m_BaseDownloadingURL = GetShippedResourcesPath() + std::string(relativePath);
}

void BundleManager::SetDevelopmentBundleServer() {
    const auto server = shippedResources()->load<TextAsset>("BundleServerURL");
    const std::string_view address = server ? trim(server->text) : "";
    if (address.empty()) return Log(LogType::Error, "Development Server URL could not be found.");
    SetSourceBundleURL(address);
}

std::string BundleManager::shippedPath(std::string_view file) {
    return GetShippedResourcesPath() + "/" + GetPlatformName() + "/" + std::string(file);
}

// The number changes the address from one try to the next, as in name?R=4711, so a cache that goes
// by the whole address seldom has an answer.
std::string BundleManager::withoutCaches(std::string_view address) {
    return std::string(address) + "?R=" + toText(Random::range(0, 99999));
}

// The package's copy is as good as the server's when both have the same hash.
std::string BundleManager::addressOf(const Text& name, const Text& hash) {
    // Without a hash or a shipped manifest there is nothing to compare, and the base URL is used.
    if (hash != nullptr && m_LocalBundleManifest) {
        const bool isShipped = m_LocalBundleManifest->hash(name) == hash && !damagedInPackage.contains(name);
        logInfo((isShipped ? "[Skip] " : "[Update Check] ") + name + " HASH:" + hash);
        if (isShipped) return withoutCaches(shippedPath(name));
    }
    return withoutCaches(m_BaseDownloadingURL + name);
}

// --- Manifests

Shared<BundleLoadOperation> BundleManager::Initialize() { return Initialize(GetPlatformName()); }

Shared<BundleLoadOperation> BundleManager::Initialize(std::string_view manifestBundleName) {
    survivor(ins);
    // Passing true lets this load run before there is a manifest and skips the dependencies, which
    // only a manifest can list.
    LoadBundle(manifestBundleName, true);
    LoadLocalManifest();
    return start(New<BundleLoadManifestOperation>(manifestBundleName));
}

void BundleManager::LoadLocalManifest() {
    if (m_LocalBundleManifest) return;
    // A failure is only noted, since bundles can still come from the base URL.
    try {
        const Bundle bundle("shipped manifest", shippedPath(GetPlatformName()));
        m_LocalBundleManifest = bundle.load<Manifest>(BundleLoadManifestOperation::kAsset);
    } catch (const GameError& e) {
        Log(LogType::Info, std::string("the package has no bundles: ") + e.what());
    }
}

// --- Loading

void BundleManager::LoadBundle(const Text& name, bool isManifest) {
    Log(LogType::Info, "Loading bundle " + std::string(isManifest ? "manifest: " : ": ") + name);
    // LoadDependencies reads the manifest without testing it, so a load without one has to stop
    // here.
    if (!isManifest && !m_BundleManifest)
        return Log(LogType::Error, "Load the manifest with Initialize() before any bundle");
    if (!LoadBundleInternal(name) && !isManifest) LoadDependencies(name);
}

// True when there is nothing to load: it is there or on its way.
bool BundleManager::LoadBundleInternal(const Text& name) {
    // Each request for a loaded bundle adds a user, which UnloadBundleInternal takes off again.
    if (const auto loaded = m_LoadedBundles.get(name)) return loaded->m_ReferencedCount++, true;
    if (m_Downloads.contains(name)) return true;
    const Text hash = m_BundleManifest ? m_BundleManifest->hash(name) : Text();  // none for the manifest's own bundle
    const std::string address = addressOf(name, hash);
    // An old error has to go, or GetLoadedBundle would report it while the new download is still
    // running.
    m_DownloadingErrors.remove(name);
    m_Downloads.set(name, New<Download>(address, BundleDownload(name, address, hash)));
    return false;
}

void BundleManager::LoadDependencies(const Text& name) {
    const List<Text> dependencies = m_BundleManifest->dependencies(name);
    if (dependencies.empty()) return;
    // Changed to variant names before they are stored, because hasWhatItNeeds and UnloadBundle
    // look them up under the names they were loaded by.
    for (Text& dependency : dependencies.items()) dependency = RemapVariantName(dependency);
    if (!m_Dependencies.contains(name)) m_Dependencies.set(name, dependencies);
    for (const Text& dependency : dependencies) LoadBundleInternal(dependency);
}

// Finds the bundle that differs from name at most in its variant, the part after the first dot.
// The earliest entry in m_ActiveVariants wins: with hd, sd active and the bundles ui.sd and ui.hd,
// both ui and ui.sd give ui.hd, as rank 0 beats rank 1. A name without variants comes back
// unchanged.
Text BundleManager::RemapVariantName(const Text& name) {
    const std::string plain = name.substr(0, name.find('.'));
    constexpr int kNotActive = INT_MAX;
    Text best;
    int bestRank = kNotActive;
    for (const Text& candidate : m_BundleManifest->bundlesWithVariant()) {
        const size_t dot = candidate.find('.');
        if (candidate.substr(0, dot) != plain) continue;
        const int place = m_ActiveVariants.indexOf(candidate.substr(dot + 1));
        const int rank = place < 0 ? kNotActive : place;
        // The null test lets the first fit in even if it is not active, since INT_MAX is not less
        // than itself. Any active one replaces it later.
        if (best == nullptr || rank < bestRank) best = candidate, bestRank = rank;
    }
    if (best == nullptr) return name;
    if (bestRank == kNotActive) Log(LogType::Warning, "No active variant fits " + name + ", taking " + best);
    return best;
}

// --- Once a frame

void BundleManager::onFrame() {
    // Downloads go first, so an operation can use a bundle in the very frame it arrives. One whose
    // Update returns false leaves the list, but its waiting task may still ask IsDone.
    takeDownloads();
    m_InProgressOperations.removeIf([](const Shared<BundleLoadOperation>& operation) { return !operation->Update(); });
}

void BundleManager::takeDownloads() {
    for (const Text& name : m_Downloads.keys()) {
        const Shared<Download> download = m_Downloads.get(name);
        const bool isDone = download->bundle.done();
        // With several downloads running, this ends up as the progress of the last one looked at.
        DownloadingCurrentProg = download->bundle.progress();
        if (!isDone) continue;
        // The local Shared keeps the download alive for finish after the map has let go of it.
        m_Downloads.remove(name);
        finish(name, *download);
    }
}

void BundleManager::finish(const Text& name, const Download& download) {
    const auto& [address, result] = download;
    // The next try takes the server's.
    if (!result.bundle() && address.starts_with(shippedPath(""))) damagedInPackage.add(name);
    if (!result.error().empty())
        return m_DownloadingErrors.set(
            name, format("Failed downloading bundle {0} from {1}: {2}", name, address, result.error()));
    // No error was given, yet there is no bundle. It needs an entry among the errors, or its
    // operation would go on waiting.
    if (!result.bundle()) return refuse(name, "is not a valid bundle.");
    logInfo("Downloading " + name + " is done");
    m_LoadedBundles.set(name, New<LoadedBundle>(result.bundle()));
    // Stops one short of the maximum: with 5 it counts up to 4, and with 0 it stays at 0.
    if (DownloadingCurrent < DownloadingMax - 1) DownloadingCurrent++;
}

// Serves bundles that did load as well, such as one without a readable manifest, so the name is
// taken out of the loaded ones before its error is set.
void BundleManager::refuse(const Text& name, std::string_view why) {
    m_LoadedBundles.remove(name);
    m_DownloadingErrors.set(name, name + " " + std::string(why));
}

// --- Taking assets out of them

bool BundleManager::hasWhatItNeeds(std::string_view name) {
    // A name without stored dependencies passes. The bundle itself is not tested, so callers still
    // have to look it up.
    return !m_Dependencies.get(name).any([](const Text& needed) { return !m_LoadedBundles.contains(needed); });
}

Shared<LoadedBundle> BundleManager::GetLoadedBundle(std::string_view name, Text& error) {
    // Null with error set means failure; null with error untouched means not yet, and the
    // operations ask again in the next frame.
    if (const Text* const failure = m_DownloadingErrors.find(name)) return error = *failure, nullptr;
    return hasWhatItNeeds(name) ? m_LoadedBundles.get(name) : nullptr;
}

std::shared_ptr<void> BundleManager::getAsset(const AssetType* type, std::string_view bundle, std::string_view asset) {
    // Starts no load: the result is null unless the bundle is open already and its dependencies
    // are loaded.
    const Bundle* const open = type && !asset.empty() && hasWhatItNeeds(bundle) ? Bundle::find(bundle) : nullptr;
    return open ? open->load(type, asset) : nullptr;
}

template <class T>
Shared<T> BundleManager::start(Shared<T> operation) {
    // From here on onFrame updates it; otherwise its request would never start.
    m_InProgressOperations.add(operation);
    return operation;
}

Shared<BundleLoadAssetOperation> BundleManager::LoadAssetAsync(Text bundle, Text asset, const AssetType* type) {
    Log(LogType::Info, "Loading " + asset + " from " + bundle + " bundle");
    // Done before both uses below, as the operation must look for the bundle under the name it is
    // loaded by.
    if (m_BundleManifest) bundle = RemapVariantName(bundle);
    LoadBundle(bundle, false);
    return start(New<BundleLoadAssetOperationFull>(bundle, asset, type));
}

Shared<BundleLoadOperation> BundleManager::LoadLevelAsync(Text bundle, Text level, bool isAdditive) {
    Log(LogType::Info, "Loading " + level + " from " + bundle + " bundle");
    if (m_BundleManifest) bundle = RemapVariantName(bundle);
    LoadBundle(bundle, false);
    return start(New<BundleLoadLevelOperation>(bundle, level, isAdditive));
}

// --- Closing

void BundleManager::UnloadBundle(std::string_view name) {
    UnloadBundleInternal(name);
    for (const Text& dependency : m_Dependencies.get(name)) UnloadBundleInternal(dependency);
    // Removed last, since the loop above reads it.
    m_Dependencies.remove(name);
}

void BundleManager::UnloadBundleInternal(std::string_view name) {
    const auto loaded = m_LoadedBundles.get(name);
    // The count falls within the test: with two users the first call stops at 1, and the second
    // reaches 0 and removes the bundle.
    if (!loaded || --loaded->m_ReferencedCount > 0) return;
    m_LoadedBundles.remove(name);
    Log(LogType::Info, std::string(name) + " has been unloaded successfully");
}

// Takes no account of the user counts. Manifests, base URL and variants stay, so bundles can be
// loaded again without Initialize.
void BundleManager::UnloadAllBundles() {
    m_LoadedBundles.clear();
    m_Downloads.clear();
    m_DownloadingErrors.clear();
    m_Dependencies.clear();
    m_InProgressOperations.clear();
    DownloadingMax = DownloadingCurrent = 0;
    DownloadingCurrentProg = 0;
}
