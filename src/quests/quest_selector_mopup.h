#pragma once
#include "quests/sweepable_quests.h"
#include "ui/lists/base_scroll_view_object.h"

class UILabel;
class UITemplateCard;
class UIToggle;

// One quest in the list of those to sweep.
class QuestSelectorMopup : public BaseScrollViewObject {
    COMPONENT(QuestSelectorMopup, BaseScrollViewObject)
public:
    SLOT(UILabel, questNameLabel);
    SLOT(UILabel, areaNameLabel);
    SLOT(UILabel, restTimesLabel);
    SLOT(Object, bonusSprite);  // somebody in the team helps there
    SLOTS(UITemplateCard, lootCardList);
    SLOT(UITemplateCard, card);  // whose quest it is, or who waits there
    SLOT(UIToggle, selectToggle);
    OPERATION(ClickSelect)
    OPERATION(OnLongPress)

    using Entry = Shared<SweepableQuest>;
    // cards: all whose quests are in the list, for the page of one of them.
    void Initialize(const Entry& entry, bool isSelected, Callback<Entry, bool> selectCB, const List<Text>& cards);
    void ClickSelect();
    void OnLongPress();  // shows the page of the companion whose quest it is
    void UpdateBonus();

private:
    void showNames();
    void showLoots();

    Entry entry;
    Callback<Entry, bool> selectCB;
    List<Text> cards = kEmpty;
};
