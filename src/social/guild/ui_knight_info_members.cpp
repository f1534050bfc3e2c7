/*
 * Fills the members tab with either the guild's members or the players found by a search. Both go
 * through fillMembers(), which reads ClientData and sends nothing; ShowMembers() and ShowFound()
 * pass themselves along so that a new sorting redraws the same list. A row can send an invitation
 * or a friend request, and only the latter redraws the list afterwards.
 */
#include "core/caption.h"
#include "lobby/profile_personal.h"
#include "masterdata/config_data.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/ranking.h"
#include "social/friends/ui_social_card.h"
#include "social/friends/ui_social_panel.h"
#include "social/guild/ui_knight_info.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/display_type_data.h"
#include "ui/movers/ui_play_cycle.h"

void UIKnightInfo::ShowMembers() {
    fillMembers(ConfigStringData::GetInstance()->GetConfig("2_lobby_knight_list_members"), memeberTemplate,
                &UIKnightInfo::ShowMembers);
}

void UIKnightInfo::ShowFound() { fillMembers("searchlist", nonMemberTemplate, &UIKnightInfo::ShowFound); }

// In the ranking of the guilds.
static int pointsOf(const PlayerData& player, const Shared<CampaignInfo>& campaign) {
    // Without a campaign, or without a row for it, the player counts 0 points. The campaign is the
    // one that ShowInfo() kept.
    const auto ranking = campaign ? player.ranking.get(campaign->type).find([&](const Shared<Ranking>& row) {
        return row->type == campaign->type;
    })
                                  : nullptr;
    return ranking ? ranking->point : 0;
}

void UIKnightInfo::fillMembers(const Text& listKey, const Slot<BaseScrollViewObject>& rowTemplate,
                               void (UIKnightInfo::*again)()) {
    const ClientData& data = *ClientData::instance;
    const auto players = data.GetPlayerInfoByType(listKey);
    // The template alone tells which of the two lists this is; buttons, captions and row actions
    // below follow from it.
    const bool areMembers = rowTemplate == memeberTemplate;
    uims_InviteBtn->active(may(KnightJob::SendKnightInvitation));
    uims_back->active(!areMembers);
    playCycleManual->object().active(areMembers);
    // The rows add themselves again during their setup, so those of the last filling have to go
    // first.
    playCycleManual->Clear();
    uims_size->text(
        Caption::Get(areMembers ? "2_lobby_knight_members_size" : "2_lobby_knight_members_found", players.count()));
    // This comes before the order and the choice are read further down, as both belong to the
    // sorting set up here.
    uims_SortNFilter->Initialize(DisplayTypeData::KNIGHT_MEMBER, On(this, [=, this] { (this->*again)(); }));
    // A single row needs no sorting.
    uims_SortNFilter->ForceSwitchStatus(players.count() > 1);
    // Rows made from the other template do not fit the new list, so they go before the template is
    // exchanged. With the same template they are left for ShowList().
    if (uims_ScrollView->ObjectTemplate != rowTemplate) uims_ScrollView->Clear();
    uims_ScrollView->ObjectTemplate = rowTemplate;
    uims_ScrollView->SetSort(BaseScrollView::NameOrder{uims_SortNFilter->order == SortOrder::ASCENDING});
    const auto setup = [=, this](int i, const Shared<PlayerData>& player, UISocialCard& row, bool&) {
        const Text& uid = player->profile->UID;
        const bool isMe = uid == ClientData::instance->myProfile->UID;
        const bool isFriend = ClientData::instance->speedFriendList.contains(uid);
        UISocialCard::Actions actions;
        actions.watchPlayerDetailCB = On(this, [this](const Text& who) { TapPlayer(who); });
        // A found player can be invited and a member who is not yet a friend can be asked to
        // become one. The player's own row and those of friends get no such action.
        if (!areMembers)
            actions.applyCB = On(this, [this](const Text& who) { InvitePlayer(who); });
        else if (!isMe && !isFriend)
            actions.applyCB = On(this, [this](const Text& who) { Memb_AddFriendCB(who); });
        row.Setup(player, actions);
        row.chosen->active(isMe);
        row.friendSign->active(isFriend);
        row.knightLatestRankingPoint->text(pointsOf(*player, campaignInfoCache));
        if (areMembers) playCycleManual->Added(row.playCycleInfo);
        row.SetupUID(player->profile->GetSortUID(uims_SortNFilter.get(), i));
    };
    // The key tells members from found players and one sorting from another. ClickUITabCB() sets
    // it to null beforehand, so a newly opened tab does not carry on with the old one.
    uims_ScrollView->about((areMembers ? "members " : "found ") + uims_SortNFilter->choice());
    startTask(uims_ScrollView->ShowList<UISocialCard>(players, On(this, setup)));
}

void UIKnightInfo::Memb_AddFriendCB(const Text& uid) {
    const auto send = [=, this](const Text& words) {
        change(
            "2_lobby_social_change", [=](const auto& reply) { ServerAPI::AddFriend(uid, words, "", reply); },
            On(this, [=, this] {
                // If the player is still no friend after the reply, the request was only sent, and
                // the message says so. The redraw then gives a new friend the sign and takes the
                // action away.
                if (!ClientData::instance->speedFriendList.contains(uid)) UISocialPanel::TellAsked();
                ShowMembers();
            }));
    };
    UISocialPanel::AskForWords(uid, On(this, send));
}

// --- Players who might become members

void UIKnightInfo::SearchPlayer() {
    const auto search = [this](const Text& wanted) {
        auto searching = manner("2_lobby_social_searchFriendList");
        searching.fetchesNothing = true;
        // No callback for failure is passed, so this method leaves the present list as it is when
        // the search fails.
        ServerRequest::run(
            this, searching, [=](const auto& reply) { ServerAPI::SearchFriend(wanted, reply); },
            [this](const ServerReply&) { ShowFound(); });
    };
    UISocialPanel::AskForPlayer(On(this, search));
}

void UIKnightInfo::InvitePlayer(const Text& uid) {
    auto inviting = manner("2_lobby_knight_SendKnightInvitation");
    // This caption ends in "Fail", not in the "Failed" that manner() appends, so it is set by
    // hand.
    inviting.failedCaption = "2_lobby_knight_SendKnightInvitationFail";
    ServerRequest::run(
        this, inviting, [=](const auto& reply) { ServerAPI::SendKnightInvitation(uid, reply); },
        [](const ServerReply&) {
            UIPopUp_::Open(Caption::Get("2_lobby_knight_SendKnightInvitation"),
                           Caption::Get("2_lobby_knight_SendKnightInvitationSuccess"), nullptr);
        });
}
