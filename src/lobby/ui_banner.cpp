#include "lobby/ui_banner.h"

#include "core/caption.h"
#include "core/misc_utilities.h"
#include "lobby/banner_picture.h"

DEFINE_COMPONENT(UIBanner)
DEFINE_COMPONENT(UIBannerPopUpVer)
DEFINE_COMPONENT(UIBannerDot)

void UIBanner::Initialize(int idx, const BannerData::Information& info, ClickCallback clkCB) {
    Initialize(idx, info.goURL, info, std::move(clkCB));
    std::string link;
    goButton->active(!URL.empty() && !MiscUtilities::IsWebviewURL(URL, link));
}

void UIBanner::Initialize(int idx, Text url, const BannerInfo& banner, ClickCallback callback) {
    index_ = idx;
    URL = std::move(url);
    clkCB = std::move(callback);
    SetupUID(Caption::Get("ui_banner_formatOrder", idx));
    templateObject = banner::show(banner, object(), templateObject, texture);
}

void UIBanner::Clear() {
    texture->mainTexture(nullptr);
    texture->object().name("");  // so that the same banner is drawn again
    if (templateObject) templateObject->destroy();
}

void UIBannerPopUpVer::Close() {
    Clear();
    closeCB();
}

void UIBannerDot::SetDot(bool isActive) {
    lit->active(isActive);
    unlit->active(!isActive);
}
