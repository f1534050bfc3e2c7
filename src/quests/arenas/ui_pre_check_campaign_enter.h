#pragma once
#include "masterdata/battle_map_data.h"
#include "ui/pages/ui_view_flow.h"

class UILabel;
class UITeamForNormal;
struct CampaignInfo;

// Lies over the team page until a campaign's teams can fight: a contest of several battles needs somebody in each.
// A player without such teams gets the best ones proposed; they are saved when the page is left. Whoever leaves without
// such teams is told that somebody is missing, and can go the second time.
//
//   if (!UIPreCheckCampaignEnter::IsValidTeamData(campaign, nullptr, false)) page->Setup(campaign, closeCB);
class UIPreCheckCampaignEnter : public UIViewFlow {
    COMPONENT(UIPreCheckCampaignEnter, UIViewFlow)
public:
    using Map = Shared<BattleMapData::Information>;

    SLOT(UILabel, hint);  // whether somebody is missing

    void Setup(const Shared<CampaignInfo>& campaign, Callback<> closeCallback);
    void Close() override;

    // No map: the campaign's own. isDoubleCheck: the team must have members, or another one of its type.
    static bool IsValidTeamData(const Shared<CampaignInfo>& campaign, Map mapInfo, bool isDoubleCheck);

    // --- The rules of UITeam for such teams
    // Picked cards, dealt to the battles in turn.
    static List<Text> SetMembersRule_3v3(const List<Text>& assetIDs, const Map& mapInfo);
    // Why the card may not take the place; empty when it may.
    static Text SetMemberRule_3v3(int place, const Text& assetID, const Map& mapInfo);

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    void InitializeTeamMember() const;
    void OpenTeam();
    void ShowHint() const;
    void _Close();

    Shared<CampaignInfo> campaignInfo;
    Map mapInfo;
    Ref<UITeamForNormal> teamUI;
    bool isTold = false;  // that somebody is missing
};
