#pragma once
#include "lobby/command_manager.h"
#include "masterdata/battle_map_data.h"
#include "net/server_callbacks.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class CashierButton_list;
class QuestMap;
class QuestPrepareUIForNormal;
class UIButton;
class UILabel;
class UITab;
class UITimePeriod;
struct ServerReply;

// The page on which the player chooses an area and one of its quests. After a battle it opens again and knows what
// comes next. Its sources are by concern: quest_selector.cpp the way through the page, quest_selector_areas.cpp and
// quest_selector_quests.cpp its two lists, quest_entry.cpp the way from a quest into the battle, quest_sweep.cpp the
// way around it.
class QuestSelector : public UIViewFlow, public CommandTarget {
    COMPONENT(QuestSelector, UIViewFlow)
public:
    using Area = Shared<BattleAreaData::Information>;
    using Quest = Shared<BattleMapData::Information>;

    SLOT(Object, areaSide);      // what belongs to the choice of an area,
    SLOT(Object, questSide);     // and of a quest; one of them is shown
    SLOT(Object, templateRoot);  // pictures of areas, and maps
    SLOT(Object, infoRoot);      // tells of the chosen area
    SLOTS(UILabel, nameLabel);
    SLOT(UILabel, infoLabel);
    SLOT(UITimePeriod, timeHint);
    SLOT(UITab, areaUItab);  // without it, events are shown
    SLOT(BaseScrollView, areaScrollView);
    SLOT(UIButton, enterArea);
    SLOT(UITab, questUItab);
    SLOT(BaseScrollView, questScrollView);
    SLOT(UIButton, enterQuest);
    SLOT(CashierButton_list, cashierBtnForList);  // leads to what the cashier sells for the area
    OPERATION(EnterArea)
    OPERATION(EnterQuest)
    OPERATION(BackArea)
    OPERATION(EnterMopup)
    OPERATION(Close_ForUI)

    // --- What the page is to show next; -1 stands for none.
    void PresetSelect(int area, int quest);
    void PresetSelect(BattleAreaData::Information::Category category);
    void Preset(const CommandData& command) override;

    // The first touch of an area chooses it, the second one enters.
    virtual void SelectArea(int areaID);
    virtual void SelectQuest(int areaID, int questID);
    void EnterArea() { enter(specifyArea); }
    void EnterQuest() { SelectQuest(specifyArea, specifyQuest); }
    void BackArea();
    void EnterMopup() { ForceIntoMopUp(false, -1); }
    virtual void Close_ForUI();
    void Close() override;  // for another page

    // --- Into one quest, from any screen (quest_entry.cpp). Each of the callbacks may be missing.
    struct Entry {
        Callback<> recoverDone;  // more tries for today were bought
        Callback<> endMopUp;     // the quest was swept
        Callback<> prepareDone;  // the battle may begin
        Callback<> close;        // the player has turned back, or there was no way
    };
    static void ForceIntoQuest(int areaID, int questID, const Entry& entry);
    static void AskRecoverQuestLimitTimes(const Quest& info, Callback<> recoverCB);
    static Ref<QuestPrepareUIForNormal> prepareQuestPage;

    // --- Around the battle (quest_sweep.cpp)
    using Sweeps = List<Shared<ServerCallbacks::MopupInfomation>>;
    // endAPICB: after the rewards were seen, or when the reply was lost and nobody knows what is left.
    static void MopUpCB(const Sweeps& infoList, const Text& teamType, Callback<> endAPICB);
    // The page on which many quests are swept at once. targetItemID: only those that may give it; -1: all.
    static void ForceIntoMopUp(bool isCard, int targetItemID);

protected:
    void onCreated() override;
    void onEnabled() override;
    void onDisabled() override;

    void FetchProgress();  // then shows the page
    // Shows what the player's progress and the wishes below lead to.
    virtual Routine ProcessSelectorUI();
    virtual Routine SetupQuestList();
    void start(Routine routine);  // in place of one that still runs
    virtual Routine Redraw();     // the list that is shown, at its place
    void PrepareAskOk();          // into the battle
    void RefreshAreaUI(const Area& area);

    int specifyArea = -1, specifyQuest = -1;
    BattleAreaData::Information::Category specifyCategory{};  // to begin with
    bool isPreSelect = false;                                 // the quest is to be shown, not its area

private:
    static bool isOpen(int areaID);
    void forgetWish();
    void checkPreselection();
    // Where the player goes after the battle that he comes from.
    enum class After { Nothing, SameQuest, Areas, Gone };
    After settleLastBattle();
    void tellOfLoss(const BattleMapData::Information& quest);
    void switchTab(bool goQuest);
    void showNews();

    BattleAreaData::Information::Category nowCategory() const;
    bool isListed(const BattleAreaData::Information& area) const;
    Routine SetupAreaList();
    void choose(const Area& area);
    void enter(int areaID);

    static Quest latest(const List<Quest>& quests, int filter);  // of a kind, the furthest that can be played now
    bool setupQuestTabs(const List<Quest>& quests);              // true: they are new
    void chooseQuest(const Quest& quest);

    // The page of that name; only one is shown. None for a film, or when there is none.
    Ref<Object> showPicture(const Text& bundle, const Text& asset, bool isVideo = false);
    void showEmptyPicture();
    Text shownPicture = "";

    Task process;
    Map<Text, Ref<Object>> templateList;  // by bundle and name
    Ref<QuestMap> mapTemplate;
    Text tabsMadeFor = "";  // the area, and which of its kinds of quests were open
    bool isRedrawing = false;
};
