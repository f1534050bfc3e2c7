/*
 * Declares a list row that keeps the opponent's data between calls, so that paging and clicks need
 * no new Setup. Setup has to run before the operations, which use the stored callbacks, player and
 * map.
 */
#pragma once
#include "cards/ui_card.h"
#include "engine/toolkit/ui_container.h"
#include "masterdata/battle_map_data.h"
#include "quests/ranking/ui_rank_info.h"
#include "social/friends/ui_player_title.h"
#include "ui/lists/base_scroll_view_object.h"

struct BattleEnemyData;
struct CampaignInfo;
struct PlayerData;

// An opponent in an arena, with the team that waits there. Of several teams it shows one after the other.
class UIPvPEnemyObject : public BaseScrollViewObject {
    COMPONENT(UIPvPEnemyObject, BaseScrollViewObject)
public:
    using EnterPVPCallback = Callback<Text>;  // the opponent's player id

    SLOT(UIPlayerTitle, title);
    SLOT(UILabel, Name);
    SLOT(UILabel, Level);
    SLOT(UIRankInfo, rankInfo);
    SLOT(UILabel, battleHint);
    SLOT(Object, nextBattle);
    // Shows one battle's members at a time; its length is also the step from one battle to the
    // next.
    SLOTS(UICard, represents);
    OPERATION(Next)
    OPERATION(OnClk)
    OPERATION(OnLongPress)

    void Setup(const Shared<CampaignInfo>& campaignInfo, const BattleEnemyData& info, EnterPVPCallback clkCB,
               EnterPVPCallback pressCB);
    void Next();
    void OnClk() { clkCB(uid); }
    void OnLongPress() { pressCB(uid); }

private:
    void ShowRepresents();

    Shared<CampaignInfo> campaignInfo;
    Shared<BattleMapData::Information> mapInfo;
    Shared<PlayerData> playerData;
    Text uid;
    EnterPVPCallback clkCB, pressCB;
    // Counts from 0 and is reset by Setup; Next keeps it below the map's number of battles.
    int battleOrWaveCount = 0;
};
