/*
 * Sends the requests for expeditions and for the player's castle, with ids and contents as the
 * caller gives them, apart from the main quest's expedition.
 */
#include "masterdata/config_data.h"
#include "net/castle.h"
#include "net/server_api.h"

void ServerAPI::GetExpedition(callback_sro cb) { send("GetExpedition", {}, cb); }

void ServerAPI::StartExpedition(int id, List<Text> assetIDs, callback_sro cb) {
    send("StartExpedition", {{"id", id}, {"assetIDs", assetIDs}}, cb);
}

void ServerAPI::SettleExpedition(int id, bool isContinue, callback_sro cb) {
    send("SettleExpedition", {{"id", id}, {"isContinue", isContinue}}, cb);
}

// The id comes from the config table, and the expedition is settled with isContinue set.
void ServerAPI::SettleExpeditionFormMainQuest(callback_sro cb) {
    SettleExpedition(ConfigIntData::GetInstance()->GetConfig("1_forceGoExpeditionID"), true, cb);
}

void ServerAPI::GetCastle(callback_sro cb) { send("GetCastle", {}, cb); }
void ServerAPI::EditCastle(Shared<Castle> castle, callback_sro cb) { send("EditCastle", {{"castle", castle}}, cb); }
