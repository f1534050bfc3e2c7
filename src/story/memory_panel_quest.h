#pragma once
#include "quests/quest_selector_quest.h"

class UITexture;

// A quest that the player remembers, with its picture.
class MemoryPanelQuest : public QuestSelectorQuest {
    COMPONENT(MemoryPanelQuest, QuestSelectorQuest)
public:
    SLOTS(Object, previewList);
    SLOT(UITexture, preview);
    SLOT(UILabel, previewName);
    SLOTS(Object, noPreviewList);  // in place of a picture
    SLOT(Object, hasBattleHint);

    bool Initialize(const Quest& mapInfo, ClickQuestCB cb) override;
};
