/*
 * Fills a panel with reward tiles over several frames and reports how it was closed. Setup sizes
 * the grid and starts ShowList, which clears the old rows, builds the tiles in batches and hands
 * the finished rows to the scroll view. The counter shown_ ties them together: a new list and a
 * closing both raise it, and a ShowList that wakes to another number stops. PreviewRewardList
 * keeps a list of its own and leaves the showing to the lobby.
 */
#include "ui/tiles/ui_reward_res.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/tween/tween_color.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(UIRewardRes)
DEFINE_COMPONENT(PreviewRewardList)

void UIRewardRes::Setup(const Text& titleKey, const List<Shared<Stuff>>& resultList, Callback<> close, Callback<> ok) {
    closeCB = std::move(close), okCB = std::move(ok);  // first: without a list it is the new one that hears of it
    if (resultList == nullptr || !scrollView) return Close();
    if (!titleKey.empty()) title->text(Caption::Get(titleKey));
    makeRoom(resultList.count());
    tweenScale->restart();
    object().active(true);
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->startTask(ShowList(resultList.copy()));
}

// All lines are of about the same length.
void UIRewardRes::makeRoom(int count) {
    UIGrid* const grid = scrollView->object().getInChildren<UIGrid>();
    // Read once, before maxPerLine is overwritten below, so that later lists are still divided by
    // the first width.
    if (grid && mostPerLine_ == 0) mostPerLine_ = grid->perLine();
    // With 10 to a line, 23 rewards need (23 + 9) / 10 = 3 lines and then get (23 + 2) / 3 = 8 to
    // a line: 8, 8 and 7. An empty list counts as one line.
    const int lines = std::max(1, (count + mostPerLine_ - 1) / std::max(1, mostPerLine_));
    if (grid) grid->maxPerLine = (count + lines - 1) / lines;
    const auto& place = lines > 1 ? placeOfMany : placeOfFew;
    frame->anchor({.to = place, .left = 0, .right = 0, .bottom = 0, .top = 0});
}

// Of several that are the same only the first is new. What could still be declined is nobody's yet.
bool UIRewardRes::IsNewCard(const Stuff& card, const List<Shared<Stuff>>& brought) {
    // Addresses are compared further down, so the card must be the very element of the list and
    // not a copy of it.
    const auto first = brought.find([&](const auto& other) { return other->id == card.id; });
    return first.ptr().get() == &card && !ClientData::instance->myCards.any([&](const auto& own) {
        return own->id == card.id && !brought.any([&](const auto& one) { return one->assetID == own->assetID; });
    });
}

// One after the other, and what is rare shines.
void UIRewardRes::present(UITemplateCard& tile, const Stuff& stuff, int index, bool isNew) {
    constexpr int kGlows = 4, kMostWaiting = 20;
    const auto card = tile.info.as<CardData::Information>();
    const bool isCompanion = card && card->cardType == int(CardData::Type::Unit);
    tile.UpdateExtraHintUI(
        {std::max(stuff.rare, tile.info ? tile.info->rare : 0) >= kGlows, isCompanion, card && isNew});
    // Made invisible at once, then faded in. Tile 5 waits 0.2 + 0.3 = 0.5 seconds; from tile 20 on
    // the wait stays at 1.4, so a long list does not keep the player waiting.
    TweenAlpha::Begin(tile.object(), 0, 0);
    TweenAlpha::Begin(tile.object(), 0.2f, 1).delay = 0.2f + 0.06f * float(std::min(index, kMostWaiting));
}

// The list is taken by value because the routine goes on over several frames, after the caller has
// returned.
Routine UIRewardRes::ShowList(List<Shared<Stuff>> stuffs) {
    constexpr int kPerFrame = 30;
    // The component may be destroyed during a wait, so self is tested after each one, before
    // shown_ is read.
    const Ref<UIRewardRes> self = this;
    const int mine = ++shown_;
    co_await Wait::frame();
    if (!self || mine != shown_) co_return;
    RemoveAll();
    BaseScrollView::Rows rows = kEmpty;
    for (int i = 0; i < stuffs.count(); i++) {
        const Ref<BaseScrollViewObject> row = scrollView->CreateObject();
        const Ref<UITemplateCard> tile = row ? row->object().get<UITemplateCard>() : nullptr;
        if (!tile) {
            logWarning("Create object failed (id: " + toText(stuffs[i]->id) + ")");
            continue;
        }
        tile->Setup(i, stuffs[i], nullptr, "");
        // Numbered by the rows made so far and not by i, so a row that could not be created leaves
        // no gap.
        tile->SetupUID(format(uidFormat, rows.count()));
        present(*tile, *stuffs[i], rows.count(), IsNewCard(*stuffs[i], stuffs));
        rows.add(row);
        if (rows.count() % kPerFrame != 0) continue;
        co_await Wait::frame();
        if (!self || mine != shown_) co_return;
    }
    co_await Wait::frame();
    if (self && mine == shown_) scrollView->MergeUpdate(rows, 1);
}

void UIRewardRes::RemoveAll() { scrollView->Clear(); }

void UIRewardRes::end(const Callback<>& callback) {
    // A copy, since the reference is to a member that the callback itself may replace by calling
    // Setup. It runs last, when the old rows are gone and a new list can begin.
    const Callback<> then = callback;
    shown_++;
    object().active(false);
    RemoveAll();
    then();
}

void PreviewRewardList::SetupList(const List<Shared<Stuff>>& list) {
    rewardList = list;
    previewHint->active(list.count() > showHintWhenListSizeBiggerThan);
}

void PreviewRewardList::ShowList() {
    // ShowRewardResult is not given the list, so it is put here before the call.
    ClientData::instance->rewardList = rewardList;
    LobbyMode::instance->ShowRewardResult("2_lobby_preview_reward_list_title", 0, nullptr, nullptr, true);
}
