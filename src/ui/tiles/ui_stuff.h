/*
 * A tile for one id and amount, filled from a Stuff or from an owned Asset. Setup stores what to
 * show and draws it at once or with the next enabling, and a click hands the tile and its asset to
 * the callbacks.
 */
#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_texture.h"
#include "ui/lists/base_scroll_view_object.h"
#include "ui/marks/star_animation.h"

struct Asset;
struct Stuff;

// One cost or reward: an id and an amount, with what the player owns of it.
class UIStuff : public BaseScrollViewObject {
    COMPONENT(UIStuff, BaseScrollViewObject)
public:
    using StuffCallback = Callback<Ref<UIStuff>, Shared<Asset>>;
    SLOT(UISprite, cardIcon);
    SLOT(UISprite, stuffIcon);
    SLOT(UISprite, stuffIcon_small);
    SLOT(UITexture, stuffTexture);
    SLOT(UISprite, borderIcon);
    SLOT(UISprite, ground);
    SLOT(UILabel, stuffNum);
    SLOT(UILabel, StuffName);
    SLOT(UILabel, StuffOwnNum);
    SLOT(UILabel, StuffInfo);
    SLOT(UIScrollView, infoView);  // around the description
    SLOT(Object, selectorUI);
    SLOT(Object, starsGrid);
    SLOTS(StarAnimation, stars);
    FIELD(bool, disableNumWhenZero) = false;
    // Puts the name in brackets on a line above the description.
    FIELD(bool, infoNeedName) = false;
    FIELD(int, id) = -1;
    FIELD(int, amount) = -1;  // -1: none is shown
    OPERATION(OnClk)
    OPERATION(OnLongPress)
    OPERATION(ShowInfo)
    OPERATION(ShowSpeedAccess)

    int idx = -1;
    // Set by the overload that takes an asset, and dropped by Clear.
    Shared<Asset> asset;
    StuffCallback clkCB, pressCB;

    // Without needInitial the values are only stored, and a tile that is already drawn keeps its
    // look until Setup() is called.
    void Setup(const Stuff& data, bool needInitial);
    void Setup(const Shared<Asset>& asset, StuffCallback clkCB, StuffCallback pressCB, bool needInitial);
    void Setup();
    void Clear();
    void SelectThis(bool on);
    void ShowInfo();
    void ShowSpeedAccess();  // where one gets more of it
    void OnClk() { clkCB(this, asset); }
    void OnLongPress() { pressCB(this, asset); }

protected:
    void onEnabled() override;

private:
    // True after a complete drawing. While it is false, each enabling draws the tile.
    bool isSetup = false;
};
