/*
 * Shows the active lobby banners in a row with a dot for each and moves on by itself after a rest.
 * onEnabled starts ShowList, which fills the row and the dots and then raises isAlreadySetup;
 * until then onFrame does nothing. A tap opens a web page or runs a command, depending on the URL.
 */
#include "lobby/ui_banner_panel.h"

#include <algorithm>

#include "core/misc_utilities.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/component_of.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "startup/web_view_page.h"

DEFINE_COMPONENT(UIBannerPanel)

void UIBannerPanel::ClickBannerCB(const Text& url) {
    if (std::string link; MiscUtilities::IsWebviewURL(url, link))
        LobbyMode::instance->webView->OpenWebview("", link);
    else
        CommandManager::Execute(url);
}

void UIBannerPanel::ForceOpen() {
    object().active(false);
    // With the flag lowered while the object is off, switching it on makes onEnabled load the list
    // again.
    isAlreadySetup = false;
    object().active(true);
}

void UIBannerPanel::onEnabled() {
    for (const auto& tweener : startAnimate) tweener->restart();
    if (!isAlreadySetup) startTask(ShowList());
}

Routine UIBannerPanel::ShowList() {
    auto banners = BannerData::GetInstance()->GetActiveList(BannerData::Type::LOBBY_BANNER);
    // The flag stays down, so the next time the panel appears it looks for banners again.
    if (banners.empty()) co_return Close();
    // Stable, so banners of equal order keep the sequence they came in.
    std::ranges::stable_sort(banners.items(), {}, [](const auto& banner) { return banner->order; });

    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await scrollView->ShowList<UIBanner>(
        banners, [](int i, const auto& banner, UIBanner& row, bool&) { row.Initialize(i, *banner, ClickBannerCB); },
        nullptr, 1);
    co_await dots->ShowList(banners);

    centerController->SetTotal(banners.count());
    centerController->SetActiveIndex(0);
    centerController->SetMoveCallback(On(this, [this](int) { UpdateDots(); }), nullptr);
    UpdateDots();
    // Raised last, because the lists above are awaited and onFrame must not move a row that is
    // half filled.
    isAlreadySetup = true;
}

// It rests anew after each move and each drag.
void UIBannerPanel::onFrame() {
    if (!isAlreadySetup || scrollView->counter() < 2) return;
    const bool isDragged = scrollView->ScrollView->isDragged();
    if (!isDragged && movingTimer < autoMovingTimeInterval) {
        movingTimer += float(GameClock::frameTime());
        return;
    }
    // Begins below zero by movingSpeed: with a speed of 0.5 and an interval of 5, the next move
    // comes after 5.5 seconds. A drag sets this anew each frame, so the rest counts from the
    // moment of letting go.
    movingTimer = -centerController->movingSpeed;
    if (!isDragged) AutoMoving();
}

void UIBannerPanel::AutoMoving() {
    const int next = centerController->GetActiveIndex() + movingDirection;
    // Turns round at either end. With 3 banners, at index 2 and going up, next is 3, so the
    // direction becomes -1 and the row moves to 1.
    if (next < 0 || next >= scrollView->counter()) movingDirection = -movingDirection;
    centerController->AutoMove(movingDirection);
    UpdateDots();
}

void UIBannerPanel::UpdateDots() {
    for (int i = 0; i < dots->counter(); i++)
        componentOf<UIBannerDot>(dots->GetObject(i)->object()).SetDot(i == centerController->GetActiveIndex());
}
