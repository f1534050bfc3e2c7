/*
 * Waits for bundles to be loaded, then gets an asset, a manifest or a scene out of them. The
 * manager calls Update until it returns false, while the waiting task asks IsDone. Both work on
 * the request and the error text kept in the operation.
 */
#include "startup/bundle_load_operation.h"

#include "engine/base/log.h"
#include "engine/bundle/bundle.h"
#include "engine/bundle/manifest.h"
#include "engine/template/template.h"
#include "startup/bundle_manager.h"

bool BundleLoadAssetOperationFull::Update() {
    // The request has been started, so Update has no more to do, even if IsDone still waits for
    // it.
    if (m_Request) return false;
    const auto loaded = BundleManager::GetLoadedBundle(m_BundleName, m_DownloadingError);
    if (loaded) m_Request = AssetRequest::start(loaded->m_Bundle, m_Type, m_AssetName);
    return !loaded && m_DownloadingError.empty();
}

bool BundleLoadAssetOperationFull::IsDone() const {
    if (m_Request) return m_Request->done();
    if (m_DownloadingError.empty()) return false;
    logError("[" + m_BundleName + "] " + m_DownloadingError + " ");
    return true;
}

std::shared_ptr<void> BundleLoadAssetOperationFull::asset(const AssetType* type) const {
    return m_Request ? m_Request->asset(type) : nullptr;
}

BundleLoadManifestOperation::BundleLoadManifestOperation(std::string_view bundle)
    : BundleLoadAssetOperationFull(bundle, kAsset, assetType<Manifest>) {}

bool BundleLoadManifestOperation::Update() {
    // The base returns false in the frame that starts the request. Adding m_Request keeps this
    // operation in the manager's list until the manifest can be taken.
    if (!m_Request) return BundleLoadAssetOperationFull::Update() || m_Request;
    if (!m_Request->done()) return true;
    if (const auto manifest = GetAsset<Manifest>())
        BundleManager::m_BundleManifest = manifest;
    else
        BundleManager::refuse(m_BundleName, "has no readable manifest.");
    return false;
}

bool BundleLoadLevelOperation::Update() {
    const auto loaded = BundleManager::GetLoadedBundle(m_BundleName, m_DownloadingError);
    if (!loaded) return m_DownloadingError.empty();
    const auto level = loaded->m_Bundle->load<Template>(m_LevelName);
    if (!level) return m_DownloadingError = m_BundleName + " has no scene " + m_LevelName, false;
    // Defined first, because the next line loads the scene by this name.
    Scene::define(m_LevelName, [level] { level->make(); });
    m_Request = Scene::load(m_LevelName, m_IsAdditive ? Scene::Mode::Additive : Scene::Mode::Single);
    return false;
}

bool BundleLoadLevelOperation::IsDone() const {
    // A scene that was requested but is gone counts as done, so that its task does not wait for
    // ever.
    if (m_Request.wasSet()) return !m_Request || m_Request->done();
    if (m_DownloadingError.empty()) return false;
    logError(m_DownloadingError);
    return true;
}
