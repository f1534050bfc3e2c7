#pragma once
#include "engine/base/callback.h"
#include "engine/base/list.h"

// A page that tells everything about a thing, which need not be owned. Pages take it as a second base;
// LobbyMode::ShowProfile finds the right one.
class AssetDetail {
public:
    virtual ~AssetDetail() = default;
    // The page is shown right afterwards. idList: what one can turn to from there.
    virtual void ShowDetail(int id, const List<int>& idList, Callback<> closeCB) = 0;
};
