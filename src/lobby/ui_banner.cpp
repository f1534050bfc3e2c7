/*
 * Draws a banner, as a picture or as an object made from a template, and keeps the URL that a tap
 * hands to the callback. The Initialize for master data builds on the general one and adds the go
 * button and the offer. Clear takes the drawing away again, and the pop-up does so before it tells
 * its owner that it closed.
 */
#include "lobby/ui_banner.h"

#include "core/caption.h"
#include "core/misc_utilities.h"
#include "lobby/banner_picture.h"
#include "net/client_data.h"
#include "shop/cashier/cashier_button.h"

DEFINE_COMPONENT(UIBanner)
DEFINE_COMPONENT(UIBannerPopUpVer)
DEFINE_COMPONENT(UIBannerDot)

void UIBanner::Initialize(int idx, const BannerData::Information& info, ClickCallback clkCB) {
    // Has to run first: it sets URL and templateObject, which the lines below read.
    Initialize(idx, info.goURL, info, std::move(clkCB));
    std::string link;
    goButton->active(!URL.empty() && !MiscUtilities::IsWebviewURL(URL, link));
    // The server's own banners sell the product of the same number.
    CashierButton* const offer = templateObject ? templateObject->getInChildren<CashierButton>() : nullptr;
    if (!offer || !ClientData::instance->popupBanner.any([idx](const auto& own) { return own->id == idx; })) return;
    // The number must be in place before the button is set up for it.
    offer->cashierID = idx;
    offer->InitializeButton();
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
