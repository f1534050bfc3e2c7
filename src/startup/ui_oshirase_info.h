#pragma once
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/oshirase_data.h"
#include "ui/lists/base_scroll_view.h"

// One notice as it is read.
class UIOshiraseCaption : public Component {
    COMPONENT(UIOshiraseCaption, Component)
public:
    SLOT(UILabel, Caption);
    SLOT(UILabel, TimeLabel);
    SLOT(UILabel, Info);
    SLOT(UITexture, Tex);

    void Setup(const OshiraseData::Information& notice);
};

// The banner that opens a notice.
class UIOshiraseBanner : public Component {
    COMPONENT(UIOshiraseBanner, Component)
public:
    SLOT(UITexture, Tex);
    SLOT(Object, isClickHint);
    Shared<OshiraseData::Information> Info;
    OPERATION(OnClickBanner)

    void Setup(Shared<OshiraseData::Information> notice);
    void OnClickBanner();
    void SwitchClickState(bool isClicked) { isClickHint->active(isClicked); }
};

// The operator's notices, fetched at each opening: their banners, and the one that was clicked last.
class UIOshiraseInfo : public Component {
    COMPONENT(UIOshiraseInfo, Component)
public:
    SLOT(BaseScrollView, BannerView);
    SLOT(UIScrollView, InfoView);
    SLOT(Object, InfoObj);  // copied for each notice that is shown
    SLOT(Object, loadingUI);
    OPERATION(Close)

    void SetLoading(bool isLoading) { loadingUI->active(isLoading); }
    void ClickBannerCallback(UIOshiraseBanner& newClick);
    void Close();

protected:
    void onEnabled() override;

private:
    Routine RefreshUI();
    Routine show(Shared<OshiraseData::Information> notice);

    Ref<UIOshiraseBanner> lastClick;
    Ref<Object> shown;
};
