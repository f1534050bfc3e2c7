#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/shared.h"
#include "engine/bundle/asset_source.h"

// An asset that is loaded in one of the next frames, so that many of them do not hold up one frame.
class AssetRequest {
public:
    // Letting go of the request gives it up.
    static Shared<AssetRequest> start(Shared<AssetSource> source, const AssetType* type, std::string_view name);

    bool done() const { return !source_; }
    template <class T>
    Shared<T> asset() const {
        return std::static_pointer_cast<T>(asset(assetType<T>));
    }
    std::shared_ptr<void> asset(const AssetType* type) const { return type == type_ ? asset_ : nullptr; }

    // Once a frame: loads what is asked for, in order, until the frame's share of time is used up.
    static void deliver();

private:
    Shared<AssetSource> source_;  // until it is done
    const AssetType* type_ = nullptr;
    std::string name_;
    std::shared_ptr<void> asset_;
};
