#include "social/friends/ui_social_card.h"

#include "core/caption.h"
#include "engine/text/text_tools.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_util.h"
#include "social/friends/ui_player_title.h"
#include "ui/marks/condition_ui.h"

DEFINE_COMPONENT(UISocialCard)

void UISocialCard::Setup(Shared<PlayerData> player, Actions does, SupportTime timing) {
    playerInfo = std::move(player);
    if (!playerInfo) {
        playerInfo = New<PlayerData>();
        playerInfo->profile = ClientData::instance->myProfile;
    }
    actions = std::move(does);
    const auto card = playerInfo->profile->GetRepresentCard(timing, playerInfo->cards);
    Setup(0, card, nullptr, playerInfo->profile, "");
}

void UISocialCard::Setup(Shared<PlayerData> player, const Text& cardAssetID) {
    playerInfo = std::move(player);
    actions = {};
    const auto card = playerInfo->cards.find([&](const Shared<Card>& own) { return own->assetID == cardAssetID; });
    Setup(0, card, nullptr, playerInfo->profile, "");
}

// A row that is used again must not show, or act for, the player before.
void UISocialCard::ResetUI(const Text& specifyUUID) {
    UITemplateCard::ResetUI(specifyUUID);
    for (const auto& label : {playerName, playerLevel, loginTime, introduction, applyMsg, knightPosition,
                              knightJoinTime, knightContribute, knightLatestRankingPoint})
        label->text("");
    playerTitle->object().active(false);
    showButtons({});
}

void UISocialCard::RefreshUI(const Text& specifyUUID) {
    UITemplateCard::RefreshUI(specifyUUID);
    if (!playerInfo || !playerInfo->profile) return;
    showPlayer(*playerInfo->profile);
    showKnight(*playerInfo->profile);
    showButtons(actions);
}

static std::string sinceThen(TimeSpan passed) {
    if (passed.totalDays() < 1) return Caption::Get("2_lobby_social_hint_lt_hours", std::max(passed.hours(), 1));
    return Caption::Get("2_lobby_social_hint_lt_days", int(passed.totalDays()));
}

void UISocialCard::showPlayer(const UserInfo& profile) {
    playerTitle->SetUID(profile.UID);
    playerName->text(profile.name);
    playerLevel->text(Caption::Get("2_lobby_playerLevel", profile.GetLevel()));
    loginTime->text(sinceThen(ServerUtil::serverTime() - profile.updatedAt));
    const bool hasMessage = applyMsg && !playerInfo->applyMsg.empty();
    introduction->text(profile.introduction);
    introduction->object().active(!hasMessage);
    applyMsg->text(playerInfo->applyMsg);
    applyMsg->object().active(hasMessage);
}

void UISocialCard::showKnight(const UserInfo& profile) {
    knightContribute->text(profile.knightContribution);
    knightPosition->text(Caption::GetKnight_Position(int(profile.knightPosition)));
    const DateTime joined = profile.lastupdate.get(lowerCase(toText(UserInfo::LAST_UPDATE_KEY::KNIGHT_JOIN)));
    if (knightJoinTime) knightJoinTime->text(Caption::Get("2_lobby_knight_joinTimeFormat", joined));
}

void UISocialCard::showButtons(const Actions& shown) {
    applyBtn->active(bool(shown.applyCB));
    rejectBtn->active(bool(shown.rejectCB));
    sendMsgBtn->active(bool(shown.sendCB));
    multiSelecter->object().active(false);
}

void UISocialCard::SwitchMultiSelectMode(bool open) {
    multiSelecter->object().active(open);
    if (open) multiSelecter->Setup(false, "");
}

void UISocialCard::ClickMultiSelector() {
    multiSelecter->ChangeStatus();
    actions.multiSelectCB(myUID(), this);
}
