#pragma once
#include <functional>

#include "cards/teams/team_places.h"
#include "masterdata/battle_map_data.h"
#include "ui/pages/ui_view_flow.h"

class AutoTeam;
class NumAnimation;
class UILabel;
class UIMember;
class UIToggle;

// The base of the pages on which a team is put together. It shows the places of one wave or battle, has cards picked
// for them, and keeps the rules: a character is in a team once, somebody leads it, and memories go with their members.
// What becomes of a change is up to the page: UITeamForNormal saves it, UITeamForIndependent writes it into its owner's
// lists.
class UITeam : public UIViewFlow {
    COMPONENT(UITeam, UIViewFlow)
public:
    using Map = Shared<BattleMapData::Information>;
    static constexpr Color kTooMuch = Color::bytes(255, 138, 120);  // a cost above its limit

    SLOTS(UIMember, Members);
    SLOTS(UIMember, memberMemoryCards);
    SLOT(Object, MembersRoot);       // holds these
    SLOT(Object, MultiMembersRoot);  // holds the next, for teams of several waves or battles
    SLOTS(UIToggle, togglesList);
    SLOT(Object, battlesRoot);  // in place of both, where no memories go along: all battles side by side
    SLOTS(UIMember, multiMembers);
    SLOTS(Object, readyHint);  // of each battle: somebody is there
    SLOTS(Object, bossUI);     // of teams against a boss
    SLOT(NumAnimation, bpNum);
    SLOT(UILabel, nowTeamCost);
    OPERATION(ExchangeAll)
    OPERATION(AutoTeammate)

    // --- Before the page is shown
    void SetupByQuest(const Map& info);  // its waves, and whether memories go along
    void SetupWithOutQuest(bool isMultiWave);
    void SetupBonusForMember(int area, int quest) { areaID = area, questID = quest; }  // marks who helps there

    // --- Rules of the caller's own. The first gives a reason why a card may not take the place, or nothing; the second
    // the list as it is to be taken.
    std::function<Text(int place, const Text& assetID, const Map& info)> selectCardSetMemberCallback;
    std::function<List<Text>(const List<Text>& assetIDs, const Map& info)> multiSelectCardSetMemberCallback;

    Text emptyHint = "";  // caption for when its owner offers nobody; none: the usual one

    // --- The team
    List<Text> memberList = kEmpty, memoryCardList = kEmpty;
    int areaID = -1, questID = -1;
    virtual int memberMax() const { return waves_ * Members.count(); }
    List<int> battles() const;  // in which one each place is, or in which wave
    bool hasMemoryCard() const { return allowsMemories_; }

    // --- Picks
    void SelectCardCB(CardData::Type kind, int place, const Text& assetID);
    // In place of the whole team. No list of memories: TeamPlaces::replace tells what becomes of them.
    void SelectCardCB(const List<Text>& members, const List<Text>& memories = nullptr);
    void ClickMember(UIMember& slot);
    void ExchangeAll();
    void AutoTeammate();

    // What is offered for one place and for all of them. An owner of its own list may offer less.
    virtual List<Text> GetExchangeOneForOverride(const Shared<Card>& inPlace) const;
    virtual List<Text> GetExchangeAllForOverride() const;

protected:
    void onCreated() override;
    void onEnabled() override { UpdateTeamList(); }

    virtual void changeTeam(const TeamPlaces& changed) = 0;
    virtual int teamCostMax() const { return -1; }  // of all members together; -1: any
    virtual void showPlace(int place, UIMember& member, const Slot<UIMember>& memory);
    virtual bool isLent(int place) const { return false; }  // another player's card stands there

    void UpdateTeamList();
    void showWave(int wave);
    bool showsBattles() const { return waves_ > 1 && !allowsMemories_ && !multiMembers.empty(); }
    Text teamType = "";
    Map mapInfo;

private:
    Routine showPlaces();
    void RefreshUI_loopMembers();
    bool hasMember(int wave) const;
    const List<Slot<UIMember>>& targetMembers() const { return showsBattles() ? multiMembers : Members; }
    int shownPlaces() const;  // whoever finds none in the quest stays in the team, out of sight
    int firstPlace() const { return showsBattles() ? 0 : shownWave_ * Members.count(); }

    Task showing_;
    int waves_ = 1, shownWave_ = 0;
    bool allowsMemories_ = true;
};
