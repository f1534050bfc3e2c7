#pragma once
#include "net/server_callbacks.h"
#include "quests/campaigns/ui_campaign_info.h"

class BaseScrollView;
class RefreshButton;
class UIPlayLogConsumeButton;

// An arena: other players' teams, from which one chooses whom to fight. The server offers them, and others when asked.
class UIPvP : public UICampaignInfo {
    COMPONENT(UIPvP, UICampaignInfo)
public:
    SLOT(BaseScrollView, enemiesScrollView);
    SLOT(UILabel, hint_damageRate);  // what counts less here than elsewhere
    SLOT(UILabel, hint_healRate);
    SLOT(UIButton, defenceBtn);
    SLOT(RefreshButton, refreshThings);          // asks for others, for nothing, and rests after that
    SLOT(UIPlayLogConsumeButton, uiRefreshBtn);  // or costs something from some time a day on
    SLOT(Object, refreshFreeHint);
    OPERATION(SetDefenceTeam)

    static bool IsOpening();
    void SetDefenceTeam();
    void Close() override;
    Shared<CampaignInfo> campaign() const override;

protected:
    struct Manner {
        double damageRate, healRate;
        const char* refreshKey;
    };
    virtual Manner manner() const;

    void onCreated() override;
    void onEnabled() override;
    void query(const ServerCallbacks::callback_sro& reply) override;
    const char* queryFailed() const override { return "20_pvp_GetPVPInfo_failed"; }
    void RefreshUI() override;
    void Refreshed() override;
    void SetupHelperAndInfo() override;

private:
    Routine TellFirstArena();
    void showRates();
    void showRefresh();
    void showEnemies();
    void ClickEnterPVPCB(const Text& uid);
    void prepareBattle(const Shared<APIData::OverwriteMapResult>& map, const Text& uid);

    static Ref<UIPvP> instance;
    Task filling;
    bool isRefreshingByPlayer = false;  // with the running request, others are asked for
    bool needDelayOpenHelper = false;   // the first visit's story comes before the page of help
    bool isFirstEventOpened = false;
};

// The arena of three battles, which needs a team for each.
class UI3v3 : public UIPvP {
    COMPONENT(UI3v3, UIPvP)
protected:
    Manner manner() const override;
    void onCreated() override { UICampaignInfo::onCreated(); }
    void onEnabled() override { startTask(CheckTeams()); }

private:
    Routine CheckTeams();
};
