#pragma once
#include "net/server_callbacks.h"
#include "quests/sweepable_quests.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class UIButton;
class UIChangeQuality;
class UILabel;
class UISortNFilterHint;
class UITab;

// The page on which the player finishes many mastered quests at once: ticks, how often, and what stamina is left then.
// Whoever opens it sends the request.
class QuestPrepareUIForMopup : public UIViewFlow {
    COMPONENT(QuestPrepareUIForMopup, UIViewFlow)
public:
    enum class Kind { Normal, Card };
    using Sweeps = List<Shared<ServerCallbacks::MopupInfomation>>;

    SLOT(UISortNFilterHint, sortNFilterHint);  // of the cards' own quests
    SLOT(UITab, tabs);                         // of the quests of cards
    SLOT(BaseScrollView, questScrollView);
    SLOT(UIButton, selectAllBtn);
    SLOT(UIButton, cancelAllBtn);
    SLOT(UIButton, mopUpBtn);
    SLOT(UILabel, mopUpLabel);
    SLOT(UILabel, costLabel);
    SLOT(UIChangeQuality, quality);
    SLOT(UILabel, apLabel);
    SLOT(Object, predict);  // what will be left
    SLOT(UILabel, predictLabel);
    FIELD(Color, apEnoughColor) = kWhite;
    FIELD(Color, apNotEnoughColor) = kWhite;
    OPERATION(SelectAll)
    OPERATION(CancelAll)
    OPERATION(MopUpBattle)
    OPERATION(OpenTeam)

    Callback<Sweeps, Callback<>> mopUpCB;  // the second is to be called when it is done

    // targetItemID: only quests that may give it; -1: all.
    void SetupMopUpQuest(int targetItemID, Kind kind);
    void SelectAll();
    void CancelAll();
    void MopUpBattle();
    void OpenTeam();
    void UpdateAP();

protected:
    void onCreated() override;
    void onDisabled() override;

private:
    void showTabs();
    void showList();
    SweepableQuests shownQuests() const;
    Sweeps plan() const;
    static int costOf(const Sweeps& sweeps);

    SweepableQuests quests = kEmpty;  // of all tabs
    SweepableQuests shown = kEmpty;
    SweepableQuests selected = kEmpty;  // in the order of the ticks
    int specificMopUpID = -1;
    Kind kind = Kind::Normal;
};
