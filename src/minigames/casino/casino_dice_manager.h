#pragma once
#include "engine/motion/animation_player.h"
#include "engine/toolkit/ui_sprite.h"
#include "minigames/casino/casino_bet_area.h"
#include "minigames/casino/casino_table.h"

// One bets on the sum of two dice.
class CasinoDiceManager : public CasinoTable {
    COMPONENT(CasinoDiceManager, CasinoTable)
public:
    SLOT(AnimationPlayer, DiceAnimation);  // the cup: "dice_idle" over the dice, "dice_open"
    SLOT(UISprite, Dice1);
    SLOT(UISprite, Dice2);
    SLOT(UILabel, sum);
    SLOTS(CasinoBetArea, areas);  // in the order of the table

    void SetDice(int a, int b);

protected:
    const Settings& settings() const override { return campaignInfo->dice; }
    void ReadTable(const ServerReply& reply) override;
    Shared<CasinoResult> ReadResult(const APIData::GetCasinoResult& reply) const override { return reply.dice; }
    Routine ShowResult(Shared<CasinoResult> won) override;
    List<Ref<CasinoBetArea>> BetAreas() const override;
    int Limit() const override;
    void Reset() override;
    void Ready() override;
    void Refresh() override;

private:
    bool isCupUp = false;  // one throws when it covers the dice again
};
