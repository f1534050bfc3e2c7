#include "quests/quest_prepare_ui_for_pvp.h"

#include "cards/teams/ui_team_for_normal.h"
#include "core/caption.h"
#include "engine/toolkit/ui_label.h"
#include "net/player_data.h"
#include "quests/arenas/ui_pre_check_campaign_enter.h"
#include "quests/quest_facts.h"
#include "ui/controls/ui_button.h"

DEFINE_COMPONENT(QuestPrepareUIForPvP)

bool QuestPrepareUIForPvP::Setup(const Quest& quest, Callback<> cb, Shared<PlayerData> target, Shared<Ranking> place) {
    const bool hasTeam = QuestPrepareUI::Setup(quest, std::move(cb), std::move(target), std::move(place));
    rivalName->text(targetData ? Caption::Get("20_pvp_theyWait", targetData->profile->name) : "");
    autoLoop->active(true);
    teamCostLabel->text(questFacts::limitText(*mapInfo));
    return hasTeam;
}

void QuestPrepareUIForPvP::SetupTeam(UITeamForNormal& page) const {
    if (!mapInfo->IsBattle()) return;
    page.selectCardSetMemberCallback = UIPreCheckCampaignEnter::SetMemberRule_3v3;
    page.multiSelectCardSetMemberCallback = UIPreCheckCampaignEnter::SetMembersRule_3v3;
}

void QuestPrepareUIForPvP::ShowTeam() {
    QuestPrepareUI::ShowTeam();
    goButton->SetStateCustom(questFacts::isTeamAllowed(*mapInfo, teamType()));
}
