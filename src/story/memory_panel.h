#pragma once
#include "quests/quest_selector.h"

class UIToggle;

// The page on which the player sees again what he has been through. It asks the server nothing, and the server hears
// nothing of it.
class MemoryPanel : public QuestSelector {
    COMPONENT(MemoryPanel, QuestSelector)
public:
    SLOT(UIToggle, autoPlayStoryMode);  // story after story
    OPERATION(SwitchSutoPlayStoryMode)

    void Preset(const CommandData& command) override { PresetSelect(command.param1, -1); }
    void SelectArea(int areaID) override;
    void SelectQuest(int areaID, int questID) override;
    void SwitchSutoPlayStoryMode();

protected:
    void onCreated() override;
    void onEnabled() override;
    Routine ProcessSelectorUI() override;
    Routine Redraw() override { return ProcessSelectorUI(); }
    Routine SetupQuestList() override;

private:
    static List<Quest> seenQuests(const BattleAreaData::Information& area);
    Routine PrepareEnterStory(Quest quest);
    static void PrepareEnterBattle(const Quest& quest);
    Quest nextStory(const Quest& quest) const;

    List<Area> memory_list = kEmpty;
    List<Quest> quest_list = kEmpty;
};
