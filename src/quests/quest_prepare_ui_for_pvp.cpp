/*
 * Fits the base page to arenas: it shows the opponent, lets automatic repetition be chosen, and
 * ties both the choice of members and the start to the arena's rules for teams.
 */
#include "quests/quest_prepare_ui_for_pvp.h"

#include "cards/teams/ui_team_for_normal.h"
#include "engine/toolkit/ui_label.h"
#include "quests/arenas/ui_pre_check_campaign_enter.h"
#include "quests/quest_facts.h"
#include "social/friends/ui_social_card.h"

DEFINE_COMPONENT(QuestPrepareUIForPvP)

bool QuestPrepareUIForPvP::Setup(const Quest& quest, Callback<> cb, Shared<PlayerData> target, Shared<Ranking> place) {
    const bool hasTeam = QuestPrepareUI::Setup(quest, std::move(cb), std::move(target), std::move(place));
    // Without an opponent the card is hidden and not set up.
    rival->object().active(targetData != nullptr);
    if (targetData) rival->Setup(targetData, UISocialCard::Actions());
    autoLoop->active(true);
    teamCostLabel->text(questFacts::limitText(*mapInfo));
    return hasTeam;
}

void QuestPrepareUIForPvP::SetupTeam(UITeamForNormal& page) const {
    if (!mapInfo->IsBattle()) return;
    // One rule for a single card, one for several set at once; both ways must obey the arena.
    page.selectCardSetMemberCallback = UIPreCheckCampaignEnter::SetMemberRule_3v3;
    page.multiSelectCardSetMemberCallback = UIPreCheckCampaignEnter::SetMembersRule_3v3;
}

bool QuestPrepareUIForPvP::CanGo() const { return questFacts::isTeamAllowed(*mapInfo, teamType()); }
