/*
 * Declares the race as a betting table whose places are the rows of a scroll list.
 */
#pragma once
#include "minigames/casino/casino_table.h"

class BaseScrollView;
class CasinoRaceItem;

// One bets on who of four companions runs best today.
class CasinoRaceManager : public CasinoTable {
    COMPONENT(CasinoRaceManager, CasinoTable)
public:
    SLOT(BaseScrollView, scrollView);

protected:
    const Settings& settings() const override { return campaignInfo->race; }
    void ReadTable(const ServerReply& reply) override;
    Shared<CasinoResult> ReadResult(const APIData::GetCasinoResult& reply) const override { return reply.race; }
    Routine ShowResult(Shared<CasinoResult> won) override;
    void GoOn() override { Setup(); }  // the odds change
    List<Ref<CasinoBetArea>> BetAreas() const override;
    // In chips, worked out from a limit in coins.
    int Limit() const override;

private:
    // Gathered anew at each call, so nothing has to be kept in step when the table is fetched
    // again.
    List<Ref<CasinoRaceItem>> competitors() const;
};
