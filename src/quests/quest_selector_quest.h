#pragma once
#include "masterdata/battle_map_data.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view_object.h"

class ConditionUIStar;

// One quest in a list of them.
class QuestSelectorQuest : public BaseScrollViewObject {
    COMPONENT(QuestSelectorQuest, BaseScrollViewObject)
public:
    using ClickQuestCB = Callback<int, int>;  // area and quest

    SLOT(UILabel, questNameLabel);
    SLOT(UILabel, subName);
    SLOT(Object, locker);
    SLOT(Object, BG2);  // behind quests that are only a story
    SLOT(Object, isStory);
    SLOT(Object, isBattle);
    SLOT(Object, Checked);  // passed
    SLOT(UIButton, button);
    SLOT(UILabel, lockHint);
    SLOT(UILabel, questLevel);
    SLOT(UISprite, Icon);  // the reward for passing it; afterwards the place itself
    SLOT(UILabel, IconAmount);
    SLOTS(ConditionUIStar, star);
    SLOT(UILabel, playLogLimit);  // what is left today
    SLOT(Object, playLogInfoBtn);
    // The name of a quest that is only a story.
    FIELD(bool, isOverwritePureStoryAppearance) = true;
    FIELD(Color, pureStoryAppear_color) = kWhite;
    FIELD(Vec2, pureStoryAppear_effectDistance) { 2, 2 };
    FIELD(TextEffect, pureStoryAppear_effectStyle) = TextEffect::Outline;
    OPERATION(TriggerThis)
    OPERATION(CheckPlayLogLimitInfo)

    using Quest = Shared<BattleMapData::Information>;
    // False: the quest has no place in the list.
    virtual bool Initialize(const Quest& mapInfo, ClickQuestCB cb);
    static Text uidOf(const BattleMapData::Information& quest);
    void TriggerThis() { OnClickQuestCB(_mapInfo->areaID, _mapInfo->questID); }
    void CheckPlayLogLimitInfo();

protected:
    Quest _mapInfo;

private:
    bool showLock();  // whether there is one
    void showStars(bool isOpen);
    void showReward();
    void showRestTimes();

    ClickQuestCB OnClickQuestCB;
};
