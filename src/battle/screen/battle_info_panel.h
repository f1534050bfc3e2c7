/*
 * Holds the labels, row tables and retreat button of the quest panel, along with the state that
 * decides whether it may be seen. Setup has to run before the panel is switched on, for until then
 * onEnabled hides it again.
 */
#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/battle_map_data.h"
#include "ui/controls/ui_button.h"
#include "ui/marks/condition_ui.h"

// About the quest that is fought: how it is won, what its stars ask for, and the way out.
class BattleInfoPanel : public Component {
    COMPONENT(BattleInfoPanel, Component)

public:
    using Map = Shared<BattleMapData::Information>;

    SLOT(UILabel, areaName);
    SLOT(UILabel, questSubName);
    SLOT(UILabel, questName);
    SLOT(UILabel, nowTurn);
    SLOT(UILabel, maxTurn);
    SLOT(Object, winCondTable);
    SLOT(ConditionUIWin, winCondModule);
    SLOT(Object, starCondTable);
    SLOT(ConditionUIStar, starCondModule);
    SLOT(UIButton, retreatBtn);
    OPERATION(RetreatBattle)
    OPERATION(Close)

    void Setup(const Map& mapInfo);
    void UpdateTurn(int turn);
    bool IsInitialize() const { return _isInitialize; }
    void RetreatBattle();
    void Close() { object().active(false); }

protected:
    void onEnabled() override {
        if (!_isInitialize) Close();
    }

private:
    bool _isInitialize = false;
    // Rows already made, at the index of their condition; Setup fills them again instead of
    // copying new ones.
    List<Ref<ConditionUIWin>> winList;
    List<Ref<ConditionUIStar>> starList;
};
