/*
 * Sends the requests for gacha, shop goods and payments. Lists and checks use send, while draws
 * and purchases go through sendGuarded, whose result tells the caller how the start went.
 */
#include "net/server_api.h"
#include "startup/third_party_data.h"

// An empty gachaIDs leaves the key out altogether instead of sending an empty list.
void ServerAPI::GetGachaList(callback_sro cb, List<int> gachaIDs) {
    send("GetGachaList", gachaIDs.empty() ? Parameters() : Parameters{{"gachaIDs", gachaIDs}}, cb);
}

// A copy: the caller's dictionary stays as it is, and may change, while the request runs.
bool ServerAPI::Gacha(Parameters param, callback_sro cb) { return sendGuarded("Gacha", param.copy(), cb); }

void ServerAPI::GetShopList(callback_sro cb) { send("GetShopList", {}, cb); }

bool ServerAPI::BuyGoods(int shopID, int id, int quantity, callback_sro cb) {
    return sendGuarded("BuyGoods", {{"shopID", shopID}, {"id", id}, {"quantity", quantity}}, cb);
}

void ServerAPI::CashierPreCheck(Text verify, callback_sro cb) { send("CashierPreCheck", {{"verify", verify}}, cb); }

bool ServerAPI::CashierForNotRealMoney(Text verify, callback_sro cb) {
    return sendGuarded("CashierForNotRealMoney", {{"verify", verify}}, cb);
}

// The caller knows just the payment; the platform user and both tokens are read from
// ThirdPartyData when the request is built.
void ServerAPI::Velnor_GetPurchaseResult(Text paymentId, callback_sro cb) {
    send("Velnor_GetPurchaseResult",
         {{"paymentId", paymentId},
          {"velnorUserId", ThirdPartyData::velnor_user_uuid},
          {"userToken", ThirdPartyData::velnor_user_token},
          {"userTokenSecret", ThirdPartyData::velnor_user_token_secret}},
         cb);
}

// Needs the jwt beside verify, which CashierForNotRealMoney does without.
bool ServerAPI::CashierForZandrovex(Text verify, Text jwt, callback_sro cb) {
    return sendGuarded("CashierForZandrovex", {{"verify", verify}, {"jwt", jwt}}, cb);
}
