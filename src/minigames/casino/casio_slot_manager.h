#pragma once
#include "engine/motion/animation_player.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "minigames/casino/casino_spin_game.h"

// One reel.
class CasinoSlotWheel : public Component {
    COMPONENT(CasinoSlotWheel, Component)
public:
    static constexpr int kPayLine = 3;
    SLOTS(UISprite, Slots);

    void Show(int payLine);  // that sign on the pay line, any others around it
};

// Three reels and a handle; it can also play on by itself.
class CasioSlotManager : public CasinoSpinGame {
    COMPONENT(CasioSlotManager, CasinoSpinGame)
public:
    SLOTS(UILabel, items);  // what the lines pay, in the order of the table
    SLOTS(CasinoSlotWheel, wheel);
    SLOT(AnimationPlayer, Ani);        // the reels: "reels_rolling"
    SLOT(AnimationPlayer, HandelAni);  // "handle_normal", "handle_start"
    SLOT(Object, NormalLight);
    SLOT(Object, JPLight);
    SLOT(UIButton, AutoButton);
    SLOT(UILabel, AutoLabel);
    SLOT(Object, WinPanel);
    SLOT(UILabel, WinLabel);
    SLOT(Object, Machine);
    OPERATION(Auto)

    void Auto();
    void refresh(int a, int b, int c);
    bool isAuto = false;

protected:
    const Settings& settings() const override { return campaignInfo->slot; }
    void ReadTable(const ServerReply& reply) override;
    Shared<CasinoResult> ReadResult(const APIData::GetCasinoResult& reply) const override {
        return reply.slot && reply.slot->symbol.count() == wheel.count() ? reply.slot : nullptr;
    }
    Routine ShowResult(Shared<CasinoResult> won) override;
    void Reset() override;
    void Refresh() override;
    void Ready() override;
    void GoOn() override;

private:
    void ShowLights(bool hasWon);
    void ShowAuto();
};
