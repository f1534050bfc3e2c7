/*
 * Compares a price with the player's gems, for display and before a purchase. Nothing is deducted
 * here.
 */
#include "lobby/points/gem_price.h"

#include "core/caption.h"
#include "engine/text/number.h"
#include "lobby/lobby_mode.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "shop/cashier/cashier_panel.h"
#include "ui/dialogs/ui_pop_up.h"

static int ownGems() { return ClientData::instance->GetGemAmount(int(ItemData::Currency::GEM)); }

// With 40 gems and a price of 30 the caption gets "40" and "10"; with 20 gems the tooFew caption
// gets "20" and "-10".
std::string GemPrice::change(const char* caption, int price) {
    const int own = ownGems();
    return Caption::Get(own < price ? "2_lobby_recoverPoint_tooFew" : caption, toText(int64_t(own), "#,0"),
                        toText(int64_t(own - price), "#,0"));
}

// A cashier that is already shown is turned to its gems instead of opening another above.
static void leadToGems() {
    if (const auto counter = LobbyMode::GetShownUI<CashierPanel>("2_lobby_cashier")) return counter->ShowGems();
    CommandManager::ExecuteAbove({CommandType::CASHIER, -1, -1});
}

// The server would only refuse; the counter is where this can be helped.
bool GemPrice::canPay(int price) {
    if (ownGems() >= price) return true;
    // The answer comes later through leadToGems, so the caller has to give up this purchase
    // whatever the player chooses.
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_lobby_recoverPoint_askGems"), leadToGems, nullptr);
    return false;
}
