#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/controls/ui_button.h"

struct BattleResult;
struct Expedition;

// The main team wanders by itself and gathers what it finds; in the hall the player sees for how long, and receives it.
class IdleGame : public Component {
    COMPONENT(IdleGame, Component)
public:
    SLOT(Object, findBox);  // something was found
    SLOT(UILabel, cumulativeTime);
    FIELD(int, main_expeditionID) = 0;
    OPERATION(ReceivedGift)

    void ReceivedGift();

protected:
    void onEnabled() override { startTask(Follow()); }

private:
    Shared<Expedition> expedition() const;
    int secondsPerStep() const;  // 0 or less: nothing tells
    Routine Follow();
    void UpdateExpdStatus();
    void showRewards(const Shared<BattleResult>& rewards);

    bool isReceivingGift = false;
};
