/*
 * Fills a player's row: one of the player's cards through the base class, and around it profile,
 * knight order, rest time and buttons. Setup stores player, actions and timing, and showAll draws
 * from these, called by RefreshUI or by Setup itself where there is no card info. ResetUI blanks
 * the row but leaves the stored values, so a later refresh can draw them again.
 */
#include "social/friends/ui_social_card.h"

#include "core/caption.h"
#include "engine/text/text_tools.h"
#include "lobby/profile_personal.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "social/friends/ui_player_title.h"
#include "ui/marks/condition_ui.h"
#include "ui/movers/ui_play_cycle.h"

DEFINE_COMPONENT(UISocialCard)

void UISocialCard::Setup(Shared<PlayerData> player, Actions does, SupportTime when) {
    playerInfo = std::move(player);
    if (!playerInfo) {
        playerInfo = New<PlayerData>();
        playerInfo->profile = ClientData::instance->myProfile;
    }
    actions = std::move(does);
    timing = when;
    const auto card = playerInfo->profile->GetRepresentCard(timing, playerInfo->cards);
    // Player, actions and timing are stored by now, because RefreshUI reads them.
    Setup(0, card, nullptr, playerInfo->profile, "");
    if (!info) showAll();  // friends are friends, also behind a companion whom nobody here knows
}

// Shows the given card instead of a representing one, with no buttons. Unlike the other Setup it
// needs a player.
void UISocialCard::Setup(Shared<PlayerData> player, const Text& cardAssetID) {
    playerInfo = std::move(player);
    actions = {};
    timing = SupportTime::none;
    const auto card = playerInfo->cards.find([&](const Shared<Card>& own) { return own->assetID == cardAssetID; });
    Setup(0, card, nullptr, playerInfo->profile, "");
    if (!info) showAll();
}

// A row that is used again must not show, or act for, the player before.
void UISocialCard::ResetUI(const Text& specifyUUID) {
    UITemplateCard::ResetUI(specifyUUID);
    for (const auto& label :
         {playerName, playerLevel, loginTime, introduction, applyMsg, knightPosition, knightJoinTime, knightContribute,
          knightLatestRankingPoint, amount_charLvSum, amount_friend})
        label->text("");
    playerTitle->object().active(false);
    memoryCard->object().active(false);
    selectCDBtn->active(false);
    // Hides the buttons without touching actions, from which the next showAll brings them back.
    showButtons({});
}

void UISocialCard::RefreshUI(const Text& specifyUUID) {
    UITemplateCard::RefreshUI(specifyUUID);
    showAll();
}

void UISocialCard::showAll() {
    if (!playerInfo || !playerInfo->profile) return;
    showPlayer(*playerInfo->profile);
    showKnight(*playerInfo->profile);
    showRest();
    showButtons(actions);
}

// Below one day it counts hours, but at least one: 20 minutes give 1, as does a time slightly
// ahead of the clock. 50 hours give 2 days.
static std::string sinceThen(TimeSpan passed) {
    if (passed.totalDays() < 1) return Caption::Get("2_lobby_social_hint_lt_hours", std::max(passed.hours(), 1));
    return Caption::Get("2_lobby_social_hint_lt_days", int(passed.totalDays()));
}

void UISocialCard::showPlayer(const UserInfo& profile) {
    playerTitle->SetUID(profile.UID);
    playerName->text(profile.name);
    playerLevel->text(Caption::Get("2_lobby_playerLevel", profile.GetLevel()));
    loginTime->text(sinceThen(ServerClock::serverTime() - profile.updatedAt));
    // A row without a label for the message goes on showing the introduction.
    const bool hasMessage = applyMsg && !playerInfo->applyMsg.empty();
    introduction->text(profile.introduction);
    introduction->object().active(!hasMessage);
    applyMsg->text(playerInfo->applyMsg);
    applyMsg->object().active(hasMessage);
    amount_charLvSum->text(profile.GetAttribute(AttributeKey::Account::cardLvSum));
    amount_friend->text(profile.GetAttribute(AttributeKey::Account::friend_));
    // Rows without this slot are done here; in the others the tile is hidden when the player has
    // no such card.
    if (!memoryCard) return;
    const auto memory = profile.GetRepresentCard(SupportTime::represents_memoryCard, playerInfo->cards, true);
    memoryCard->object().active(bool(memory));
    if (memory) memoryCard->Setup(0, memory, nullptr, playerInfo->profile, "");
}

void UISocialCard::showKnight(const UserInfo& profile) {
    knightContribute->text(profile.knightContribution);
    knightPosition->text(Caption::GetKnight_Position(int(profile.knightPosition)));
    const DateTime joined = profile.lastupdate.get(lowerCase(toText(UserInfo::LAST_UPDATE_KEY::KNIGHT_JOIN)));
    if (knightJoinTime) knightJoinTime->text(Caption::Get("2_lobby_knight_joinTimeFormat", joined));
}

void UISocialCard::showRest() {
    // A rest of 26 hours and 30 minutes is told as 26 and 30, as hours are not split into days.
    // One without end has no number to tell, so its label is empty.
    const TimeSpan rest = playerInfo->restOf(timing);
    selectCDBtn->active(rest > TimeSpan());
    selectCDLabel->text(rest == PlayerData::kForEver
                            ? Text("")
                            : Text(Caption::Get("2_lobby_helper_rest", int(rest.totalHours()), rest.minutes())));
}

// A button is visible only with its callback, which the click then calls. Multiple selection is
// switched off with every call, so SwitchMultiSelectMode has to come after Setup and again after a
// refresh.
void UISocialCard::showButtons(const Actions& shown) {
    watchDetailBtn->active(bool(shown.watchPlayerDetailCB));
    applyBtn->active(bool(shown.applyCB));
    rejectBtn->active(bool(shown.rejectCB));
    sendMsgBtn->active(bool(shown.sendCB));
    multiSelecter->object().active(false);
}

void UISocialCard::SetCBButtonLabel(const Text& apply, const Text& reject) {
    if (!apply.empty()) applyLabel->text(apply);
    if (!reject.empty()) rejectLabel->text(reject);
}

void UISocialCard::SwitchMultiSelectMode(bool open) {
    multiSelecter->object().active(open);
    // Opening starts with false again, whatever was chosen the last time.
    if (open) multiSelecter->Setup(false, "");
}

void UISocialCard::ClickMultiSelector() {
    // The mark changes before the callback, which gets the row as well and can read the new state
    // from it.
    multiSelecter->ChangeStatus();
    actions.multiSelectCB(myUID(), this);
}

void UISocialCard::OnLongPress() { ProfilePersonal::Show(playerInfo); }
