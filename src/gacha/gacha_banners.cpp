// The ferry's banners: which there are, and which one is chosen.
#include <algorithm>

#include "core/project_config.h"
#include "engine/tween/tween_color.h"
#include "gacha/gacha_mode.h"
#include "gacha/ui_gacha.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_center_on.h"
#include "ui/marks/page_dots.h"

Routine GachaMode::ShowUI() {
    // A list of its own, so that sorting leaves the player's data in their order, and
    // hasNewBanners can later compare what is shown with what has arrived.
    list = ClientData::instance->gachaList.copy();
    // Highest uid first; banners with equal ones keep the order they came in.
    std::ranges::stable_sort(list.items(), std::ranges::greater(), [](const auto& b) { return UIGacha::uidOf(*b); });
    infoRoot->active(!list.empty()), noBanners->active(list.empty());
    co_await Wait::frame();
    // The rows must stand before the steps below: choose marks them and LockGachaDrag locks them,
    // and both reach only rows that exist.
    co_await scrollView->ShowList<UIGacha>(list, On(this, [this](int, const auto& banner, UIGacha& row, bool&) {
                                               row.Setup(*banner, On(this, [this](int id) { SelectGacha(id); }));
                                           }));
    if (!list.empty()) {
        carousel->SetTotal(list.count());
        carousel->SetMoveCallback(On(this, [this](int index) { choose(index); }), nullptr);
        const int index = firstChoice();
        carousel->AutoMove(index - carousel->GetActiveIndex(), true);  // a draw may have changed their order
        // Also needed when the carousel does not have to move: it puts the new record of the same
        // banner into selectInfo and marks its row.
        choose(index);
    }
    LockGachaDrag(isLockGacha || !ClientData::instance->HasFlag(ProjectConfig::TUTORIAL_FLAG_GACHA));
    if (FadeInGO->active()) TweenAlpha::Begin(*FadeInGO, 1, 0).whenDone(On(this, [this] { FadeInGO->active(false); }));
}

// The kettle's recipes come in the same list.
bool GachaMode::hasNewBanners() const {
    // True if a displayed banner has been replaced by another record with the same id. Banners
    // that were added or taken away do not count.
    return ClientData::instance->gachaList.any([this](const auto& banner) {
        return list.any([&](const auto& shown) { return shown->id == banner->id && shown != banner; });
    });
}

// The one that somebody asked for; else the chosen one, or the next one of its series; else the first.
int GachaMode::firstChoice() {
    const auto indexOf = [this](auto test) {
        const auto found = std::ranges::find_if(list.items(), [&](const auto& banner) { return test(*banner); });
        // Without a match this is list.count(), which the loop below takes as "not found".
        return int(found - list.items().begin());
    };
    // The wish is used up here, so it holds for one opening. With ids 30, 20, 10, no wish and 20
    // chosen before, the three indices are 3, 1 and at best 1: the answer is 1.
    const int wanted = std::exchange(preSelectGachaID, -1);
    const Shared<GachaInfo> last = selectInfo;
    for (const int index :
         {indexOf([&](const GachaInfo& b) { return b.id == wanted; }),
          indexOf([&](const GachaInfo& b) { return last && b.id == last->id; }),
          indexOf([&](const GachaInfo& b) { return last && !last->stepKey.empty() && b.stepKey == last->stepKey; })})
        if (index < list.count()) return index;
    return 0;
}

void GachaMode::choose(int index) {
    // The carousel's callback comes here too, so an index outside the list is dropped and the
    // choice stays.
    if (index < 0 || index >= list.count()) return;
    selectInfo = list[size_t(index)];
    for (const auto& banner : scrollView->rows<UIGacha>()) banner->SetSelected(banner->id == selectInfo->id);
    dots->Show(index, list.count());
    UpdateGachaInfo();
}

void GachaMode::SelectGacha(int id) {
    // Turns the id into a distance from the active banner; for the active one that is 0, which
    // AutoMove ignores.
    for (int i = 0; i < list.count(); i++)
        if (list[size_t(i)]->id == id) AutoMove(i - carousel->GetActiveIndex());
}

void GachaMode::AutoMove(int direction) {
    const int index = carousel->GetActiveIndex() + direction;
    // There is no way round the ends: with three banners, one step on from index 2 would be 3, and
    // nothing happens.
    if (isLockGacha || direction == 0 || index < 0 || index >= list.count()) return;
    carousel->AutoMove(direction);
    choose(index);
}

void GachaMode::LockGachaDrag(bool isLocked) {
    for (const auto& banner : scrollView->rows<UIGacha>()) banner->LockMode(isLocked);
}
