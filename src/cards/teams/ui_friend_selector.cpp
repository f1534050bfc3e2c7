#include "cards/teams/ui_friend_selector.h"

#include "core/caption.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/player_data.h"
#include "net/server_request.h"
#include "net/server_util.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(UIHelper)
DEFINE_COMPONENT(UIFriendSelector)

static constexpr SupportTime kTiming = SupportTime::represents_battle_normal;

bool UIHelper::Setup(const Shared<PlayerData>& player, bool isFriend) {
    uid_ = player->profile->UID;
    const Shared<Card> card = player->profile->GetRepresentCard(kTiming, player->cards);
    const auto info = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
    if (!info) return false;
    face->Setup(0, card, nullptr, player->profile, "");
    owner->text(player->profile->name);
    from->text(Caption::Get(isFriend ? "2_lobby_helper_friend" : "2_lobby_helper_guild"));
    rests->active(player->IsCDing(kTiming));
    const int minutes = ConfigIntData::GetInstance()->GetConfig("5_" + toText(kTiming) + "_supportCDsec");
    const TimeSpan left =
        player->lastupdate.get(toText(kTiming)) + TimeSpan::ofMinutes(minutes) - ServerUtil::serverTime();
    rest->text(Caption::Get("2_lobby_helper_rest", int(left.totalHours()), left.minutes()));
    element->spriteName("C" + toText(info->elem));
    name->text(info->GetName(player->profile));
    stars->value(float(card->rare) / 5);
    level->text(Caption::Get("2_lobby_team_level", card->GetLevel(info)));
    power->text(format("{0:#,0}", AbilityStatus::GetBP_Int(AbilityStatus::ParseToInt(info->GetStatus_all(card)))));
    return true;
}

void UIHelper::Ask() {
    if (UIFriendSelector* const page = object().getInParents<UIFriendSelector>()) page->SelectFriendCB(uid_);
}

void UIFriendSelector::SelectFriendCB(const Text& uid) {
    Close();
    selectCB(uid);
}

static bool canUseKnight() {
    return !ClientData::instance->myProfile->knightUID.empty() &&
           ConfigIntData::GetInstance()->GetConfig("2_lobby_support_knightMemberCanUse") == 1;
}

void UIFriendSelector::onEnabled() {
    if (!selectCB) return Close();
    sortNFilter->Initialize(DisplayTypeData::SOCIAL, On(this, [this] { ShowList(); }));
    if (!canUseKnight()) return fetchFriends();
    // Without them the friends are enough.
    const auto goOn = On(this, [this](auto&&...) {
        if (isOn()) fetchFriends();
    });
    ServerRequest::run(
        this, {.changesNothing = true, .isQuiet = true, .tellsLobby = false},
        [](const auto& reply) { ServerAPI::GetMyKnightInfo(reply); }, goOn, goOn);
}

void UIFriendSelector::fetchFriends() {
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_social_failed",
         .action = "2_lobby_social_getFriendList",
         .close = On(this, [this] { Close(); }),
         .changesNothing = true,
         .tellsLobby = false},
        [](const auto& reply) { ServerAPI::GetFriendList(Text("mylist"), reply); },
        [this](const ServerReply&) { ShowList(); });
}

// Who rests comes last, in either order.
void UIFriendSelector::ShowList() {
    const ClientData& client = *ClientData::instance;
    const auto friends = client.GetPlayerInfoByType("mylist");
    auto players = friends.copy();
    if (canUseKnight())
        for (const auto& member :
             client.GetPlayerInfoByType(ConfigStringData::GetInstance()->GetConfig("2_lobby_knight_list_members")))
            if (!players.contains(member) && member->profile->UID != client.myProfile->UID) players.add(member);

    const bool isAscending = sortNFilter->order == SortOrder::ASCENDING;
    scrollView->SetSort(BaseScrollView::NameOrder{isAscending});
    startTask(scrollView->ShowList<UIHelper>(
        players,
        On(this, [this, friends, isAscending](int i, const Shared<PlayerData>& player, UIHelper& row, bool& isShown) {
            const bool isLater = player->IsCDing(kTiming) == isAscending;
            row.SetupUID((isLater ? "01_" : "00_") + player->profile->GetSortUID(sortNFilter.get(), i));
            isShown = row.Setup(player, friends.contains(player));
        })));
}
