#pragma once
#include "engine/web/resends.h"
#include "net/server_callbacks.h"

// Asks for the goods of open payments, one after the other, as soon as the player is in the lobby and draws nothing,
// and shows what has come. What gets no answer is tried again, after longer and longer pauses.
class PaymentDelivery {
public:
    static void start(Resends resends = {});
    static void startLater(Resends resends = {});

    // Requests of draws may not run together.
    static void drawInTurn(ServerCallbacks::Parameters param, ServerCallbacks::callback_sro reply);
    // Whoever could draw again would have to pay again: until he accepts it, a draw is neither his nor gone.
    static bool isUndecided(const ServerCallbacks::Parameters& param);
};
