#pragma once
#include "engine/base/callback.h"
#include "engine/base/list.h"
#include "engine/base/shared.h"

struct Asset;

// A page that tells everything about a thing. Pages take it as a second base; LobbyMode::ShowProfile and a long press
// on a tile find the right one.
class AssetDetail {
public:
    virtual ~AssetDetail() = default;
    // The page shows itself. The thing need not be owned: without an asset id it only tells what is meant. idList: what
    // one can turn to from there.
    virtual void ShowDetail(const Shared<Asset>& thing, const List<int>& idList, Callback<> closeCB) = 0;
};
