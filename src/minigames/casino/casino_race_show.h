#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/card_data.h"
#include "minigames/casino/casino_race_runner.h"
#include "minigames/casino/casino_race_show_rank.h"
#include "ui/pages/ui_view_flow.h"

class UITemplateCard;
struct CasinoResult;

// The race of four after the bets, and who came in when.
class CasinoRaceShow : public UIViewFlow {
    COMPONENT(CasinoRaceShow, UIViewFlow)
public:
    static constexpr int kRunners = 4;

    SLOT(Object, Show);
    SLOT(Object, ground);
    SLOTS(CasinoRaceRunner, teammates);
    SLOTS(CasinoRaceShowRank, order);  // who is where now, by runner
    SLOT(Object, Fin);
    SLOTS(CasinoRaceShowRank, places);  // from the first on
    SLOT(UILabel, winner);
    SLOT(UITemplateCard, result);
    SLOT(UILabel, won);
    OPERATION(BtnClick)

    // By runner: their cards, none for who is newer than this program's tables, and the player's chips on them.
    void Setup(const List<CardData::Row>& runners, const List<int>& chips, int winIdx, const CasinoResult& resultData);
    void BtnClick();  // to the end of the race

private:
    Routine Race();
    void ShowOrder() const;
    void ShowResult(const CardData::Row& first, int chips, const CasinoResult& data);

    std::vector<int> rank;
};
