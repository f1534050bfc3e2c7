#pragma once
#include "masterdata/battle_map_data.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class BaseUITable;
class UIButton;
class UICard;
class UILabel;
class UITeamForNormal;
class UIToggle;
struct PlayerData;
struct Ranking;

// The last page before a battle: what the quest asks for, what it gives and costs, who waits there and who goes.
// Whoever opens it enters the battle:
//
//   const auto page = LobbyMode::OpenUIByConfig<QuestPrepareUIForNormal>("2_lobby_questPrepare", false, false);
//   page->closeCB = ...;
//   page->Setup(quest, On(this, [this] { EnterBattle(); }));
class QuestPrepareUI : public UIViewFlow {
    COMPONENT(QuestPrepareUI, UIViewFlow)
public:
    using Quest = Shared<BattleMapData::Information>;

    SLOT(UILabel, titleLabel);
    SLOT(UILabel, subTitleLabel);
    SLOT(UILabel, infoLabel);
    SLOT(UILabel, apCostLabel);
    SLOT(UILabel, nowAPLabel);
    SLOT(UILabel, maxTurnLabel);
    SLOT(UILabel, restTimesLabel);
    SLOT(BaseUITable, winTable);
    SLOT(BaseUITable, starTable);  // each star with the gift that it brings
    SLOT(BaseScrollView, enemyScrollView);
    SLOT(BaseUITable, lootTable);
    SLOT(Object, cantRetreatHint);
    SLOT(Object, teamRoot);
    SLOTS(UICard, members);
    SLOT(Object, battlesRoot);  // in their place, where there are several battles at once
    SLOTS(UICard, battleMembers);
    SLOT(UILabel, stayingHint);  // who is in the team and finds no place here
    SLOT(UILabel, nowTeamCost);
    SLOT(UIButton, goButton);  // grey while nobody would go
    SLOT(Object, autoNext);    // each toggle with its words
    SLOT(Object, autoLoop);
    SLOT(UIToggle, autoNextToggle);
    SLOT(UIToggle, autoBattleToggle);
    SLOT(UIToggle, autoLoopToggle);
    OPERATION(GoBattle)
    OPERATION(ChangeTeam)

    Text teamOfType = "";  // whose team fights; to be told before Setup. Empty: the quest's own

    // targetData: the opponent in an arena; ranking: the player's place in the festival that the quest belongs to.
    // False: the quest brings its own fighters, so there is no team to choose.
    virtual bool Setup(const Quest& mapInfo, Callback<> cb, Shared<PlayerData> targetData = nullptr,
                       Shared<Ranking> ranking = nullptr);
    virtual void UpdateAP();
    virtual void GoBattle();
    void ChangeTeam();

    void Close() override;
    void TemperateClose() override;

protected:
    Text teamType() const { return teamOfType.empty() ? mapInfo->teamType() : teamOfType; }
    virtual void SetupTeam(UITeamForNormal& page) const {}  // rules of its own for the team
    virtual bool CanGo() const { return true; }             // with the team as it is now
    void onCreated() override;
    void onEnabled() override;
    virtual void ShowNews();  // with the same choice
    void onDisabled() override { keepSwitches(); }
    bool leavesBattleEmpty() const;  // says so
    void takeHelper() const;         // again: refused tries and sweeps forget the whole battle

    Quest mapInfo;
    Shared<PlayerData> targetData;
    Shared<Ranking> ranking;

private:
    void ShowTeam();
    void showConditions();
    void showEnemies();
    void showLoots();
    void showSwitches();
    void keepSwitches() const;

    Callback<> goCB;
    Text helperUID = "";  // chosen until the page is closed
    List<Text> going;     // by place, with the helper
};
