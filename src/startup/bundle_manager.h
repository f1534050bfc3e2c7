#pragma once
#include <string>
#include <string_view>

#include "engine/base/map.h"
#include "engine/bundle/asset_type.h"
#include "engine/scene/component.h"

class Bundle;
class BundleLoadAssetOperation;
class BundleLoadOperation;
class Manifest;

// An open bundle and how often it was asked for; it is closed with the last release.
struct LoadedBundle {
    Shared<Bundle> m_Bundle;
    int m_ReferencedCount = 1;
};

// Keeps the game's bundles: those that the content server lists in its manifest. Each is taken from the package, from
// earlier downloads or from the server, whichever has the version that the manifest names. The download screen brings
// them all up to date; everyone else takes assets out of them, mostly through FileManager.
class BundleManager : public Component {
    COMPONENT(BundleManager, Component)
public:
    enum class LogMode { All, JustErrors };
    enum class LogType { Info, Warning, Error };

    // A line of the server's file list, from which the player learns how much there is to download.
    struct BundleFileInfo {
        RECORD(BundleFileInfo)
        FIELD(Text, filename);
        FIELD(int64_t, size) = 0;
        FIELD(int64_t, crc) = 0;
    };
    using FileList = List<Shared<BundleFileInfo>>;

    // --- Assets
    // From an open bundle, at once: it never downloads and never waits. None when the bundle, or one that it needs, is
    // not open, or has no asset of that name and type.
    template <class T>
    static Shared<T> GetAsset(std::string_view bundle, std::string_view asset) {
        return std::static_pointer_cast<T>(getAsset(assetType<T>, bundle, asset));
    }
    // The same with a download where one is needed. Wait for the operation, then ask it for the asset.
    static Shared<BundleLoadAssetOperation> LoadAssetAsync(Text bundle, Text asset, const AssetType* type);
    // Opens a scene that a bundle holds as a template.
    static Shared<BundleLoadOperation> LoadLevelAsync(Text bundle, Text level, bool isAdditive);

    // --- Bringing them up to date, in this order (bundle_update.cpp)
    static void SetSourceBundleURL(std::string_view absolutePath);
    static void SetSourceBundleDirectory(std::string_view relativePath);
    static void SetDevelopmentBundleServer();
    static Shared<BundleLoadOperation> Initialize();
    static Shared<BundleLoadOperation> Initialize(std::string_view manifestBundleName);
    static bool isInitDone() { return m_BundleManifest != nullptr; }
    // Finds out how much has changed since the last complete download. Without a readable list nothing counts.
    static Routine FileSizeFetch();
    // Opens every bundle. Gives up after some passes; then hasFailed() and it can be started anew.
    static Routine PrepareAllBundles();
    static Routine PrepareFirstBundles();
    static bool hasFailed() { return !m_DownloadingErrors.empty(); }

    // --- Single bundles
    static void LoadBundle(const Text& name, bool isManifest);
    static void refuse(const Text& name, std::string_view why);  // closes it and counts it as failed
    static Shared<LoadedBundle> GetLoadedBundle(std::string_view name, Text& error);
    static void UnloadBundle(std::string_view name);
    // Closes every bundle and breaks off what is on its way; assets taken from them stay usable.
    static void UnloadAllBundles();

    static std::string GetPlatformName();  // the folder of this platform's bundles
    static std::string GetShippedResourcesPath();
    static std::string GetSizeText(int64_t bytes);  // "1.5 KB"
    static void Log(LogType type, std::string_view text);

    static LogMode m_LogMode;
    static Text m_BaseDownloadingURL;
    static List<Text> m_ActiveVariants;                               // the preferred one first
    static Shared<Manifest> m_BundleManifest, m_LocalBundleManifest;  // of the server and of the package
    static int DownloadingMax, DownloadingCurrent;
    static float DownloadingCurrentProg;
    static FileList LastInfos, NewInfos;  // NewInfos is none while the server's list is not known
    static int needToUpdateFileCount;
    static int64_t needToUpdateFileSize;

protected:
    void onFrame() override;

private:
    struct Download;

    static std::shared_ptr<void> getAsset(const AssetType* type, std::string_view bundle, std::string_view asset);
    static bool LoadBundleInternal(const Text& name);
    static std::string shippedPath(std::string_view file);
    static std::string withoutCaches(std::string_view address);
    static std::string addressOf(const Text& name, const Text& hash);
    static void LoadDependencies(const Text& name);
    static Text RemapVariantName(const Text& name);
    static void LoadLocalManifest();
    static bool hasWhatItNeeds(std::string_view name);
    static void UnloadBundleInternal(std::string_view name);
    static void takeDownloads();
    static void finish(const Text& name, const Download& download);
    static bool isDownloading() { return !m_Downloads.empty(); }
    template <class T>
    static Shared<T> start(Shared<T> operation);
    static Routine prepare(List<Text> names);
    static Routine finishDownloads();
    static FileList lastFileList();

    static Ref<BundleManager> ins;
    static Map<Text, Shared<LoadedBundle>> m_LoadedBundles;
    static Map<Text, Shared<Download>> m_Downloads;
    static Map<Text, Text> m_DownloadingErrors;
    static Map<Text, List<Text>> m_Dependencies;
    static List<Shared<BundleLoadOperation>> m_InProgressOperations;
};
