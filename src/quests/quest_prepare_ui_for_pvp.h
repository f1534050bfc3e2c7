/*
 * Declares the arena's variant of the prepare page, which adds the rival and the team's limit and
 * overrides the base's hooks for team rules and for starting.
 */
#pragma once
#include "quests/quest_prepare_ui.h"

class UISocialCard;

// The same for battles in an arena.
class QuestPrepareUIForPvP : public QuestPrepareUI {
    COMPONENT(QuestPrepareUIForPvP, QuestPrepareUI)
public:
    SLOT(UISocialCard, rival);
    SLOT(UILabel, teamCostLabel);

    bool Setup(const Quest& mapInfo, Callback<> cb, Shared<PlayerData> targetData = nullptr,
               Shared<Ranking> ranking = nullptr) override;

protected:
    void SetupTeam(UITeamForNormal& page) const override;
    bool CanGo() const override;
};
