#include "quests/quest_prepare_ui_for_pvp.h"

#include "engine/toolkit/ui_label.h"
#include "quests/quest_facts.h"
#include "ui/controls/ui_button.h"

DEFINE_COMPONENT(QuestPrepareUIForPvP)

bool QuestPrepareUIForPvP::Setup(const Quest& quest, Callback<> cb, Shared<PlayerData> target, Shared<Ranking> place) {
    const bool hasTeam = QuestPrepareUI::Setup(quest, std::move(cb), std::move(target), std::move(place));
    autoLoop->active(true);
    teamCostLabel->text(questFacts::limitText(*mapInfo));
    return hasTeam;
}

void QuestPrepareUIForPvP::ShowTeam() {
    QuestPrepareUI::ShowTeam();
    goButton->SetStateCustom(questFacts::isTeamAllowed(*mapInfo, teamType()));
}
