/*
 * Sends the requests about the player's own things, such as cards, items, teams, presets and
 * notices. Calls that return bool go through sendGuarded and pass its result on; the void ones use
 * send. The methods change no local data, so callers update that themselves or from the answer in
 * the callback.
 */
#include "net/asset.h"
#include "net/notify.h"
#include "net/server_api.h"
#include "net/stuff.h"
#include "net/team.h"
#include "net/use_item_cache.h"

bool ServerAPI::RecoverPoint(Text key, List<int> paramList, callback_sro cb) {
    return sendGuarded("RecoverPoint", {{"key", key}, {"paramList", paramList}}, cb);
}

void ServerAPI::SetNotifyFinish(Shared<Notify> finishNotify, callback_sro cb) {
    send("SetNotifyFinish", {{"notify", finishNotify}}, cb);
}

void ServerAPI::GetExtraData(List<Text> types, callback_sro cb) { send("GetExtraData", {{"types", types}}, cb); }

bool ServerAPI::QueryLog(Text action, List<int> ids, Parameters json, callback_sro cb) {
    return sendGuarded("QueryLog", {{"action", action}, {"ids", ids}, {"json", json}}, cb);
}

void ServerAPI::GetWebviewContent(int type, int state, callback_sro cb) {
    send("GetWebviewContent", {{"type", type}, {"state", state}}, cb);
}

// One call covers a single collection; lockers of two collections need two calls.
bool ServerAPI::LockAssets(Text collection, List<Shared<AssetLocker>> list, callback_sro cb) {
    return sendGuarded("LockAssets", {{"collection", collection}, {"list", list}}, cb);
}

bool ServerAPI::LimitBreakCard(Text assetID, int cardType, callback_sro cb) {
    return sendGuarded("LimitBreakCard", {{"assetID", assetID}, {"cardType", cardType}}, cb);
}

bool ServerAPI::RareUpCard(Text assetID, callback_sro cb) {
    return sendGuarded("RareUpCard", {{"assetID", assetID}}, cb);
}

// A general request for assets: assetType and action choose what is done, and the remaining keys
// are sent even where an action has no use for them.
bool ServerAPI::DoAction(Text assetType, Text action, Text assetID, Text targetAssetID, Parameters json,
                         callback_sro cb) {
    return sendGuarded("DoAction",
                       {{"assetType", assetType},
                        {"action", action},
                        {"assetID", assetID},
                        {"targetAssetID", targetAssetID},
                        {"json", json}},
                       cb);
}

// Takes just the type as an argument. UseItemCache must hold the chosen stuffs and the asset
// before the call.
bool ServerAPI::UseItem(Text type, callback_sro cb) {
    return sendGuarded("UseItem",
                       {{"type", type}, {"stuffs", UseItemCache::stuffs}, {"assetID", UseItemCache::assetID}}, cb);
}

// ClientData::UpdateTeammate stores the team locally before it calls this; a direct call leaves
// myTeams as it is.
void ServerAPI::UpdateTeam(Shared<Team> team, callback_sro cb) { send("UpdateTeam", {{"team", team}}, cb); }

// The preset must not be null. An empty name and a null reference are left out, so a preset with
// id 2 and just a name sends id and name.
bool ServerAPI::SetPreset(Shared<Preset> preset, callback_sro cb) {
    Parameters param{{"id", preset->id}};
    if (!preset->name.empty()) param.set("name", preset->name);
    if (preset->reference != nullptr) param.set("reference", preset->reference);
    return sendGuarded("SetPreset", param, cb);
}
