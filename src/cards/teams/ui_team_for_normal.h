#pragma once
#include "cards/teams/ui_team.h"

class UIButton;
struct Team;

// The page of the player's stored teams; every change is saved at once. The player has several teams of each type, and
// the one shown last is the one that fights. Opened from the hall it shows all types. For a quest:
//
//   const auto page = LobbyMode::OpenTeamUI<UITeamForNormal>(false, "team");
//   page->SetupByQuest(quest);
//   page->SetupBonusForMember(quest->areaID, quest->questID);
//   page->SetupAbountMapInfo(quest, On(this, [this] { UpdateGoBattleState(); }));
//   page->Setup({quest->teamType()});  // shows it
class UITeamForNormal : public UITeam {
    COMPONENT(UITeamForNormal, UITeam)
public:
    SLOT(Object, extraBGRoot);  // holds the scene of the quest, before the page's own
    SLOT(UIButton, changeAllBtn);
    SLOT(UIButton, autoTeamBtn);
    SLOT(Object, supportBtn);
    SLOT(Object, wayOnRoom);             // for the orange button of a page that lies over this one
    SLOT(UILabel, supportUsingHint);     // whose companion helps
    SLOT(Object, changeTeamTypeUIRoot);  // hidden where there is only one
    SLOT(UILabel, teamTypeLabel);
    SLOT(UIButton, nextTeamTypeBtn);
    SLOT(UIButton, lastTeamTypeBtn);
    SLOT(Object, changeTeamUIRoot);
    SLOT(UILabel, teamLabel);
    SLOTS(Object, invisibleObj);  // by type, as the configuration says
    OPERATION(NextTeam)
    OPERATION(LastTeam)
    OPERATION(NextTeamType)
    OPERATION(LastTeamType)
    OPERATION(SelectSupporter)

    static Ref<UITeamForNormal> GetActiveUITeam();  // the one that is shown, if any

    // None: all types that there are.
    void Setup(const List<Text>& teamTypeList);
    // Where it is, and what the quest allows.
    void SetupAbountMapInfo(const Map& info, Callback<> updateTeamCB);
    // Whether a friend's card may come along, and what all members may cost together (-1: anything).
    void SetupFriendStatus(bool canSupport, int costMax, Callback<> updateTeamCB);
    bool skipUpdateTeammate = false;  // changes stay on this device, until
    void Save(Callback<> done);       // which also comes when the server has refused them

    void NextTeam() { selectTeam(teamID() + 1); }
    void LastTeam() { selectTeam(teamID() - 1); }
    void NextTeamType() { selectType(teamTypeIdx_ + 1); }
    void LastTeamType() { selectType(teamTypeIdx_ - 1); }
    void SelectSupporter();
    void SelectSupporterCB(const Text& uid);  // none sends the helper home
    void Close() override;

protected:
    void onCreated() override;
    void onEnabled() override;
    void onDisabled() override;
    void changeTeam(const TeamPlaces& changed) override;
    int teamCostMax() const override { return teamCostMax_; }
    void showPlace(int place, UIMember& member, const Slot<UIMember>& memory) override;
    bool isLent(int place) const override;

private:
    int teamID() const;
    int teamMax() const;
    Shared<Team> storedTeam() const;
    void selectType(int index);
    void selectTeam(int id);
    void showTeam();
    void FixMemberCount();
    void UpdateExtraBG(const Text& path);
    void save(const Shared<Team>& team, Callback<> done = nullptr, Callback<> refused = nullptr);

    List<Text> teamTypeList_;
    int teamTypeIdx_ = 0;
    int teamCostMax_ = -1;
    bool canSupport_ = false;
    Callback<> updateTeamCB_;
};
