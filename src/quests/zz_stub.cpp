/*
 * Gives three methods of QuestSelector bodies that do nothing.
 */
#include "quests/quest_selector.h"
void QuestSelector::ForceIntoQuest(int, int, const Entry&) {}
void QuestSelector::ForceIntoMopUp(bool, int) {}
void QuestSelector::PrepareAskOk() {}
