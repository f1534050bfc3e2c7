#pragma once
#include "engine/toolkit/ui_texture.h"
#include "masterdata/banner_data.h"
#include "ui/lists/base_scroll_view_object.h"
#include "ui/lists/base_ui_table_object.h"

// A banner that leads somewhere when it is tapped.
class UIBanner : public BaseScrollViewObject {
    COMPONENT(UIBanner, BaseScrollViewObject)
public:
    using ClickCallback = Callback<Text>;  // gets where it leads

    SLOT(UITexture, texture);
    SLOT(Object, goButton);  // says that it leads to a place in the game
    OPERATION(OnClk)

    void Initialize(int idx, const BannerData::Information& info, ClickCallback clkCB);
    void Initialize(int idx, Text url, const BannerInfo& banner, ClickCallback clkCB);
    void OnClk() { clkCB(URL); }
    int GetIndex() const { return index_; }
    void Clear();

private:
    Ref<Object> templateObject;  // of a banner that is no picture
    ClickCallback clkCB;
    Text URL;
    int index_ = 0;
};

// The same as a page that comes by itself.
class UIBannerPopUpVer : public UIBanner {
    COMPONENT(UIBannerPopUpVer, UIBanner)
public:
    Callback<> closeCB;
    OPERATION(Close)

    void Close();
};

// Tells which of several banners is shown.
class UIBannerDot : public BaseUITableObject {
    COMPONENT(UIBannerDot, BaseUITableObject)
public:
    SLOT(Object, lit);
    SLOT(Object, unlit);

    void SetDot(bool isActive);
};
