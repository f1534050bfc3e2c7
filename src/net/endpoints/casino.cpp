/*
 * Asks for the state and the results of casino and mini games; the casino calls go through
 * sendGuarded, the mini games through sendAndRelease.
 */
#include "net/server_api.h"

bool ServerAPI::GetCasinoData(Text type, callback_sro cb) { return sendGuarded("GetCasinoData", {{"type", type}}, cb); }

bool ServerAPI::GetCasinoResult(Text type, callback_sro cb) { return GetCasinoResult(type, nullptr, cb); }

// The same map travels as "dice" for Dice and as "cardList" for Race; for another type, or when
// null, it is left out.
bool ServerAPI::GetCasinoResult(Text type, Map<Text, int> dice_card, callback_sro cb) {
    Parameters param{{"type", type}};
    if (dice_card != nullptr && type == "Dice") param.set("dice", dice_card);
    if (dice_card != nullptr && type == "Race") param.set("cardList", dice_card);
    return sendGuarded("GetCasinoResult", param, cb);
}

void ServerAPI::GetMiniGameData(Text type, callback_sro cb) { sendAndRelease("GetMiniGameData", {{"type", type}}, cb); }

// Result's entries are set beside type, not nested under a key.
void ServerAPI::GetMiniGameResult(Text type, Parameters Result, callback_sro cb) {
    Parameters param{{"type", type}};
    for (const auto& [key, value] : Result) param.set(key, value);
    sendAndRelease("GetMiniGameResult", param, cb);
}
