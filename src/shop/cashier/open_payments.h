#pragma once
#include "net/server_callbacks.h"

struct IAP_Param;

// Payments whose goods may not have come yet. They stay on the device from the moment when the platform begins them,
// so that neither a lost connection nor the end of the program costs the player his money. Asking for the goods again
// is safe: the server gives them once. None is forgotten before they have come; those of which nobody says that they
// were paid are asked for until the server has refused for 30 days.
class OpenPayments {
public:
    // Whether the device can keep another one. If not, nothing may be paid.
    static bool canKeep();
    static void add(const Text& paymentId, const IAP_Param& purchase);  // raises an error if it is not kept
    static bool remove(const Text& paymentId);                          // false when it was not there
    // The platform's own word, whoever began the payment.
    static void paid(const Text& paymentId);

    // Asks for the goods of all of them in the background, as soon as the player is in the lobby and draws nothing, and
    // shows what has come.
    static void deliver();

    // The draw that was paid. It waits for its turn among the requests that may not run together, and comes by
    // deliver() if its reply is lost. Where the player may decline it, it stays open until he accepts it.
    static void Draw(ServerCallbacks::Parameters param, ServerCallbacks::callback_sro reply);
    // He has paid for the other one instead. If that is refused, this one is still his.
    static void Decline(const ServerCallbacks::Parameters& param, const ServerCallbacks::Parameters& other);

    // Nobody knows what the server has done.
    static bool isLost(int errorCode) {
        return errorCode == ServerCallbacks::CONNECT || errorCode == ServerCallbacks::RESULT_EMPTY;
    }
};
