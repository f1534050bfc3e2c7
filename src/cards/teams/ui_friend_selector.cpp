/*
 * Lists friends and, where allowed, guild members who can lend a companion, and hands the chosen
 * uid to the callback. SetCallback must come before the page is activated, for Activate closes a
 * page without one. Activate first asks for the guild's data if it may be used, then goes on in
 * UISocialPanel. ShowList fills the rows, where Setup has to run before ShowCompanion, which reads
 * the row's player and card.
 */
#include "cards/teams/ui_friend_selector.h"

#include "cards/teams/chosen_helper.h"
#include "core/caption.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIHelper)
DEFINE_COMPONENT(UIFriendSelector)

static constexpr SupportTime kTiming = SupportTime::represents_battle_normal;

void UIHelper::ShowCompanion(bool isFriend) {
    friendTag->active(isFriend), guildTag->active(!isFriend);
    const bool rests = playerInfo->IsCDing(kTiming);
    back->spriteName(rests ? "row_off" : "row");
    if (UIButton* const ask = applyBtn->get<UIButton>()) ask->SetStateCustom(!rests);  // the server would refuse
    element->spriteName("C" + toText(info_card->elem));
    // Divided as a float: rarity 3 gives 0.6, where whole numbers would give 0.
    stars->value(float(thisCard->rare) / 5);
    // No quest is passed here, so the level shown is the one allowed without a quest, and a
    // particular quest may set another.
    const auto lent = ChosenHelper::asLent(thisCard, nullptr);
    level->text(Caption::Get("2_lobby_team_level", lent->GetLevel(info_card)));
    const auto strength = AbilityStatus::ParseToInt(info_card->GetStatus_all(lent));
    power->text(format("{0:#,0}", AbilityStatus::GetBP_Int(strength)));
}

void UIFriendSelector::SelectFriendCB(const Text& uid) {
    Close();
    selectCB(uid);
}

// Needs both a guild and the config switch. Activate and ShowList share this test, so members are
// requested under the same condition as they are listed.
static bool canUseKnight() {
    return !ClientData::instance->myProfile->knightUID.empty() &&
           ConfigIntData::GetInstance()->GetConfig("2_lobby_support_knightMemberCanUse") == 1;
}

void UIFriendSelector::Activate() {
    if (!selectCB) return Close();
    if (!canUseKnight()) return UISocialPanel::Activate();
    // Without them the friends are enough.
    const auto goOn = On(this, [this](auto&&...) {
        // The player may have left the page while the request ran.
        if (isOn()) UISocialPanel::Activate();
    });
    // The same handler goes in twice, so that a failed request fills the page too.
    ServerRequest::run(
        this, {.fetchesNothing = true, .isQuiet = true, .tellsLobby = false},
        [](const auto& reply) { ServerAPI::GetMyKnightInfo(reply); }, goOn, goOn);
}

// Who rests comes last, in either order.
void UIFriendSelector::ShowList() {
    drawnFresh(*this);
    const ClientData& client = *ClientData::instance;
    const auto friends = client.GetPlayerInfoByType(selectType());
    // A copy, since guild members are added to it while friends has to stay as it is to choose the
    // tag of a row below.
    auto players = friends.copy();
    if (canUseKnight())
        for (const auto& member :
             client.GetPlayerInfoByType(ConfigStringData::GetInstance()->GetConfig("2_lobby_knight_list_members")))
            if (!players.contains(member) && member->profile->UID != client.myProfile->UID) players.add(member);

    const bool isAscending = sortNFilter->order == SortOrder::ASCENDING;
    scrollView->SetSort(BaseScrollView::NameOrder{isAscending});
    scrollView->about(selectType());
    const UISocialCard::Actions actions{.watchPlayerDetailCB = On(this, [this](const Text& uid) { WatchDetail(uid); }),
                                        .applyCB = On(this, [this](const Text& uid) { SelectFriendCB(uid); })};
    startTask(scrollView->ShowList<UIHelper>(
        players, On(this, [=, this](int i, const Shared<PlayerData>& player, UIHelper& row, bool& isShown) {
            row.Setup(player, actions, kTiming);
            isShown = row.info != nullptr;  // others lend nobody whom this device knows
            if (isShown) row.ShowCompanion(friends.contains(player));
            // Ascending, who rests gets "01_" and sorts behind the "00_" of the others.
            // Descending, the others get "01_" and come first, which again leaves the resting ones
            // at the end.
            const bool isLater = player->IsCDing(kTiming) == isAscending;
            row.SetupUID((isLater ? "01_" : "00_") + player->profile->GetSortUID(sortNFilter.get(), i));
        })));
}
