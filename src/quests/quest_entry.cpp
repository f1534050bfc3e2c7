// From a chosen quest into its battle.
#include "core/caption.h"
#include "quests/quest_selector.h"
#include "ui/dialogs/ui_pop_up.h"

static void tellMissing() { UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("uipop_prefabDoesntExsist")); }

void QuestSelector::ForceIntoQuest(int areaID, int questID, const Entry& entry) { tellMissing(); }
void QuestSelector::ForceIntoMopUp(bool isCard, int targetItemID) { tellMissing(); }
void QuestSelector::PrepareAskOk() {}
