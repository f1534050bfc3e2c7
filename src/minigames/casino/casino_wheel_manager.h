#pragma once
#include "minigames/casino/casino_spin_game.h"

// A wheel on which every field is a prize.
class CasinoWheelManager : public CasinoSpinGame {
    COMPONENT(CasinoWheelManager, CasinoSpinGame)
public:
    SLOTS(UITemplateCard, items);  // on the fields, in the order of the table
    SLOT(Object, SpinObject);
    SLOT(Object, pointer);       // flicks with each field that passes
    SLOT(Object, SFXObject);     // restarted when the wheel starts, and
    SLOT(Object, SFXHitObject);  // when it stops

protected:
    const Settings& settings() const override { return campaignInfo->roulette; }
    void ReadTable(const ServerReply& reply) override;
    Shared<CasinoResult> ReadResult(const APIData::GetCasinoResult& reply) const override { return reply.roulette; }
    Routine ShowResult(Shared<CasinoResult> won) override;
    void GoOn() override;

private:
    void Turn(float degrees);
    float angle = 0;
};
