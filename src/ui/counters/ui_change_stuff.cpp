/*
 * Shows what a number of units costs and what the player would have left: Setup fixes the unit
 * price, UpdatePredice works out both labels from it.
 */
#include "ui/counters/ui_change_stuff.h"

#include "core/caption.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/tiles/ui_stuff.h"

DEFINE_COMPONENT(UIChangeStuff)

void UIChangeStuff::Setup(const Shared<Stuff>& unitCost, int changeAmount) {
    targetStuff = unitCost;
    target->Setup(Stuff(unitCost->id, changeAmount * unitCost->amount), true);
    UpdatePredice(changeAmount);
    object().active(true);
}

void UIChangeStuff::Seek() { target->ShowSpeedAccess(); }

// Needs the targetStuff that Setup stores and disabling clears.
void UIChangeStuff::UpdatePredice(int amount) {
    const int required = amount * targetStuff->amount;
    // With 30 owned, a price of 10 and an amount of 4 this is -10.
    prediceResult = ClientData::instance->GetAmount(targetStuff->id) - required;
    require->text(format("{0:#,0}", required));
    afterwards->active(required != 0);
    if (prediceResult < 0)
        predice->text(Caption::Get("2_lobby_item_itemConsume_predicNotEnough"));
    else
        predice->text(format("{0:#,0}", prediceResult));
}
