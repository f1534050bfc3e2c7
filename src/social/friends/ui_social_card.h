#pragma once
#include "net/player_data.h"
#include "ui/tiles/ui_template_card.h"

class ConditionUIReach;
class UIPlayCycle;
class UIPlayerTitle;

// The row of a player in every list of them: who it is, one of the player's cards, and buttons for what the list can
// do.
//
//   <player name="ObjectTemplate" component="UISocialCard" cardFace.component="MyUnitSprite">
//       <button style="round" name="sendMsgBtn" icon="icon_voice" onClick="UISocialCard.SendMsg"/>
//   </player>
//
// Whoever holds it down sees that player's page.
//
//   row.Setup(player, {.sendCB = On(this, [this](Text uid) { ChatWith(uid); })});
class UISocialCard : public UITemplateCard {
    COMPONENT(UISocialCard, UITemplateCard)
public:
    SLOT(UIPlayerTitle, playerTitle);
    SLOT(UILabel, playerName);
    SLOT(UILabel, playerLevel);
    SLOT(UILabel, loginTime);
    SLOT(UILabel, introduction);
    SLOT(UILabel, applyMsg);  // takes the introduction's place
    SLOT(UILabel, knightPosition);
    SLOT(UILabel, knightJoinTime);
    SLOT(UILabel, knightContribute);
    SLOT(UILabel, knightLatestRankingPoint);  // filled by the guild's list
    SLOT(UILabel, amount_charLvSum);          // levels of all companions together
    SLOT(UILabel, amount_friend);
    SLOT(Object, friendSign);          // filled by the guild's list, too
    SLOT(UIPlayCycle, playCycleInfo);  // more facts than have room at once
    SLOT(UITemplateCard, memoryCard);
    SLOT(Object, selectCDBtn);  // shown while the companion rests from helping
    SLOT(UILabel, selectCDLabel);
    SLOT(Object, watchDetailBtn);
    SLOT(Object, applyBtn);
    SLOT(UILabel, applyLabel);
    SLOT(Object, rejectBtn);
    SLOT(UILabel, rejectLabel);
    SLOT(UISprite, rejectIcon);
    SLOT(Object, sendMsgBtn);
    SLOT(ConditionUIReach, multiSelecter);
    OPERATION(WatchPlayerDetail)
    OPERATION(Apply)
    OPERATION(Reject)
    OPERATION(SendMsg)
    OPERATION(ClickMultiSelector)
    OPERATION(OnLongPress)

    // What is left out has no button.
    struct Actions {
        Callback<Text> watchPlayerDetailCB, applyCB, rejectCB, sendCB;
        Callback<Text, Ref<UISocialCard>> multiSelectCB;
    };
    Shared<PlayerData> playerInfo;

    using UITemplateCard::Setup;
    // Without a player it is one's own row.
    void Setup(Shared<PlayerData> player, Actions actions, SupportTime timing = SupportTime::represents_profile);
    void Setup(Shared<PlayerData> player, const Text& cardAssetID);
    void SetCBButtonLabel(const Text& apply, const Text& reject);  // an empty one stays as it was
    void SwitchMultiSelectMode(bool open);
    const Text& myUID() const { return playerInfo->profile->UID; }

    void WatchPlayerDetail() { actions.watchPlayerDetailCB(myUID()); }
    void Apply() { actions.applyCB(myUID()); }
    void Reject() { actions.rejectCB(myUID()); }
    void SendMsg() { actions.sendCB(myUID()); }
    void ClickMultiSelector();
    void OnLongPress();
    // A row keeps its player when lists reset it.
    void ResetAllData() override {}

protected:
    void ResetUI(const Text& specifyUUID) override;
    void RefreshUI(const Text& specifyUUID) override;

private:
    void showAll();
    void showPlayer(const UserInfo& profile);
    void showKnight(const UserInfo& profile);
    void showRest();
    void showButtons(const Actions& shown);

    Actions actions;
    SupportTime timing = SupportTime::none;  // when its card is needed
};
