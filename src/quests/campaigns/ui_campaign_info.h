#pragma once
#include "lobby/command_manager.h"
#include "masterdata/battle_map_data.h"
#include "net/server_callbacks.h"
#include "ui/pages/ui_view_flow.h"

class BaseUITable;
class HelpAndInfoSystem;
class Localizer2D;
class TutorialPage;
class UIButton;
class UICard;
class UIItem;
class UILabel;
class UIRankInfo;
class UIRecoverPointButton;
class UITemplateCard;
class UITexture;
struct CampaignInfo;
struct Ranking;
struct RankingKnight;

// The page of a campaign: what it is, how one stands in it, and the doors to all that belongs to it. `displayType` is
// the campaign's key among those of the player's data. Which page a campaign has is said by the campaign itself.
// Its sources are by concern: ui_campaign_info.cpp the page, campaign_entry.cpp the way into its battles.
//
// Bosses and arenas derive from it; they read other campaigns and ask the server in their own way.
class UICampaignInfo : public UIViewFlow, public CommandTarget {
    COMPONENT(UICampaignInfo, UIViewFlow)
public:
    using Quest = Shared<BattleMapData::Information>;

    // --- What it is
    SLOT(UILabel, title);
    SLOT(Localizer2D, logo);  // in place of the banner
    SLOT(Object, bannerTransform);
    SLOT(UITexture, bannerTexture);
    SLOT(UITexture, bgTex);
    SLOT(UICard, displayCard);
    SLOT(UILabel, activityTime);
    SLOT(HelpAndInfoSystem, helperAndInfo);
    SLOTS(Object, intro_entrance);  // each opens the page at its place in the next list
    SLOTS(TutorialPage, intro_page);

    // --- What one has for it
    SLOTS(UITemplateCard, displayItem);
    SLOTS(UIItem, displayItem_updateSelfVer);  // the same items, always with the present amount
    SLOT(UIRecoverPointButton, btn_addPoint);
    SLOT(Object, bonusCard_entrance);  // whom it favours
    SLOT(BaseUITable, bonusCard_table);
    SLOT(UILabel, bonusHint);

    // --- How one stands
    SLOT(UIRankInfo, rankInfo);
    SLOT(UIRankInfo, knightRankInfo);
    SLOT(UIButton, btn_activityRankReward);
    SLOT(UIButton, btn_campaignRankReward_knight);

    // --- Where one can go
    SLOT(UIButton, btn_enterBattle);
    SLOTS(UIButton, btn_shop);
    SLOTS(UIButton, btn_gacha);
    SLOT(Object, entrance_task);
    SLOT(Object, entrance_taskGroup);
    OPERATION(ClickBtnShop)
    OPERATION(ClickBtnGacha)
    OPERATION(ClickBtnTask)
    OPERATION(ClickBtnTaskGroup)
    OPERATION(ClickActivityRankReward)
    OPERATION(ClickCampaignRankReward_knight)

    FIELD(bool, queryWhenEnable) = true;  // asks the server each time it is shown

    void Setup(const Text& type) { displayType = type; }
    void Preset(const CommandData& command) override;
    void PlayBGM() const;
    void UpdateCampaign();
    void Close() override;
    virtual Shared<CampaignInfo> campaign() const;  // as the player's data have it now

    void ClickBtnShop(int index);
    void ClickBtnGacha(int index);
    virtual void ClickBtnTask();
    void ClickBtnTaskGroup();
    void ClickActivityRankReward();
    void ClickCampaignRankReward_knight();

    // --- Into a battle, on the map that the server sends for it (campaign_entry.cpp)
    void EnterPVE(int questID);

protected:
    void onCreated() override;
    void onEnabled() override;
    virtual void query(const ServerCallbacks::callback_sro& reply);
    virtual const char* queryFailed() const { return "2a_worldboss_GetWorldBossInfo_failed"; }
    virtual void RefreshUI();
    virtual void Refreshed() {}  // with fresh data of the server
    virtual void SetupRankInfo();
    virtual void SetupHelperAndInfo();
    // Whose team fights, and which pages and captions it has: most campaigns are like the story.
    Text kind() const;
    // The quest as the server has it for this battle; none, with a message, when that cannot be read.
    // questID: -1 for the first one of the map.
    static Quest questOf(const Shared<APIData::OverwriteMapResult>& map, int questID);
    void PrepareBattleOkCB(const Shared<APIData::OverwriteMapResult>& map, int questID);

    Shared<CampaignInfo> campaignInfo;
    Shared<Ranking> myRanking;
    Shared<RankingKnight> knightRanking;

private:
    void show();
    void showBanner();
    void showItems();
    void showPoints();
    void showBonusCards();
    void showIntroPages();
    void prepareBattle(const Shared<APIData::OverwriteMapResult>& map);
    void sweep(const Quest& quest, int times, const Callback<>& done);

    Ref<Object> banner;
};
