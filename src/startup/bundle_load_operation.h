#pragma once
#include "engine/bundle/asset_request.h"
#include "engine/scene/scene.h"

// Something that BundleManager gets out of a bundle once that is loaded. A task waits for it: co_await operation;
class BundleLoadOperation {
public:
    virtual ~BundleLoadOperation() = default;
    virtual bool Update() = 0;  // once a frame; false when there is nothing more to do
    virtual bool IsDone() const = 0;
    bool done() const { return IsDone(); }
};

class BundleLoadAssetOperation : public BundleLoadOperation {
public:
    // None when the bundle could not be loaded, or has no asset of that name and type.
    template <class T>
    Shared<T> GetAsset() const {
        return std::static_pointer_cast<T>(asset(assetType<T>));
    }

protected:
    virtual std::shared_ptr<void> asset(const AssetType* type) const = 0;
};

class BundleLoadAssetOperationFull : public BundleLoadAssetOperation {
public:
    BundleLoadAssetOperationFull(std::string_view bundle, std::string_view asset, const AssetType* type)
        : m_BundleName(bundle), m_AssetName(asset), m_Type(type) {}
    bool Update() override;
    bool IsDone() const override;

protected:
    std::shared_ptr<void> asset(const AssetType* type) const override;

    const Text m_BundleName, m_AssetName;
    const AssetType* const m_Type;
    Text m_DownloadingError;
    Shared<AssetRequest> m_Request;
};

// Replaces the server's manifest by the one in this bundle.
class BundleLoadManifestOperation : public BundleLoadAssetOperationFull {
public:
    static constexpr const char* kAsset = "manifest";
    explicit BundleLoadManifestOperation(std::string_view bundle);
    bool Update() override;
};

class BundleLoadLevelOperation : public BundleLoadOperation {
public:
    BundleLoadLevelOperation(std::string_view bundle, std::string_view level, bool isAdditive)
        : m_BundleName(bundle), m_LevelName(level), m_IsAdditive(isAdditive) {}
    bool Update() override;
    bool IsDone() const override;

private:
    const Text m_BundleName, m_LevelName;
    const bool m_IsAdditive;
    Text m_DownloadingError;
    Ref<Scene> m_Request;
};

// Gives an object that is at hand already.
class BundleLoadAssetOperationSimulation : public BundleLoadAssetOperation {
public:
    template <class T>
    explicit BundleLoadAssetOperationSimulation(const Shared<T>& object)
        : m_SimulatedObject(object.ptr()), m_Type(assetType<T>) {}
    bool Update() override { return false; }
    bool IsDone() const override { return true; }

protected:
    std::shared_ptr<void> asset(const AssetType* type) const override {
        return type == m_Type ? m_SimulatedObject : nullptr;
    }

private:
    const std::shared_ptr<void> m_SimulatedObject;
    const AssetType* const m_Type;
};
