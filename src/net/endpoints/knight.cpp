/*
 * Sends the requests of knight orders: searching and founding them, applications and invitations,
 * members, recruitment and skills. Most calls about the player's own order add its UID themselves,
 * read from the profile in ClientData at the moment of the call, so callers do not pass it. The
 * profile has to be up to date before such a call, for instance after the player has joined or
 * left an order.
 */
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/user_info.h"

namespace {
// Gives an empty text while no profile is loaded, so the requests below can be built without a
// check of their own.
Text ownKnight() {
    const auto& profile = ClientData::instance->myProfile;
    return profile ? profile->knightUID : Text();
}

// Reads myKnightInfo, not the profile, so the board can still be empty when ownKnight already has
// a UID.
Text ownBulletinBoard() {
    const auto& knight = ClientData::instance->myKnightInfo;
    return knight ? knight->bulletinBoard : Text();
}
}  // namespace

void ServerAPI::GetRecommandOfKnightList(callback_sro cb) { send("GetRecommandOfKnightList", {}, cb); }
void ServerAPI::GetInvitationOfKnightList(callback_sro cb) { send("GetInvitationOfKnightList", {}, cb); }

void ServerAPI::GetApplyOfKnightList(callback_sro cb) {
    send("GetApplyOfKnightList", {{"knightUID", ownKnight()}}, cb);
}

// For mode and policy -1 means no filter, and the key is left out. 0 is a real value: mode 0 with
// policy -1 sends mode alone.
void ServerAPI::SearchKnight(List<Text> knightUID, Text knightName, int mode, int policy, callback_sro cb) {
    Parameters param{{"knightUID", knightUID}, {"name", knightName}};
    if (mode != -1) param.set("mode", mode);
    if (policy != -1) param.set("policy", policy);
    send("SearchKnight", param, cb);
}

void ServerAPI::ReplyInvitationOfKnight(Text knightUID, bool agree, callback_sro cb) {
    send("ReplyInvitationOfKnight", {{"knightUID", knightUID}, {"agree", agree}}, cb);
}

void ServerAPI::SendKnightApply(Text knightUID, Text applyMsg, callback_sro cb) {
    send("SendKnightApply", {{"knightUID", knightUID}, {"applyMsg", applyMsg}}, cb);
}

void ServerAPI::CancelKnightApply(Text knightUID, callback_sro cb) {
    send("CancelKnightApply", {{"knightUID", knightUID}}, cb);
}

void ServerAPI::CreateKnight(Text name, Shared<KnightInfo::Recruit> recruitment, Shared<KnightInfo::Flag> flag,
                             Text bulletinBoard, callback_sro cb) {
    send("CreateKnight",
         {{"name", name}, {"recruitment", recruitment}, {"flag", flag}, {"bulletinBoard", bulletinBoard}}, cb);
}

void ServerAPI::GetMyKnightInfo(callback_sro cb) { send("GetMyKnightInfo", {{"knightUID", ownKnight()}}, cb); }

// The inviter is the account now in use, and the invitation is for that player's own order.
void ServerAPI::SendKnightInvitation(Text inviteeUID, callback_sro cb) {
    send("SendKnightInvitation",
         {{"inviterUID", LocalDataCacheObject::account()}, {"inviteeUID", inviteeUID}, {"knightUID", ownKnight()}}, cb);
}

void ServerAPI::CancelKnightInvitation(List<Text> inviteeUIDs, callback_sro cb) {
    send("CancelKnightInvitation", {{"knightUID", ownKnight()}, {"inviteeUIDs", inviteeUIDs}}, cb);
}

void ServerAPI::GetKnightApplyAndInvitationOfPlayers(callback_sro cb) {
    send("GetKnightApplyAndInvitationOfPlayers", {{"knightUID", ownKnight()}}, cb);
}

// One answer counts for the whole list; to accept some and refuse others takes two calls.
void ServerAPI::ReplyApplyOfKnight(List<Text> senderUIDs, bool agree, callback_sro cb) {
    send("ReplyApplyOfKnight", {{"senderUIDs", senderUIDs}, {"agree", agree}, {"knightUID", ownKnight()}}, cb);
}

void ServerAPI::KickOutFromKnight(List<Text> kickedUIDs, callback_sro cb) {
    send("KickOutFromKnight", {{"kickedUIDs", kickedUIDs}, {"knightUID", ownKnight()}}, cb);
}

void ServerAPI::LeaveKnight(callback_sro cb) { send("LeaveKnight", {{"knightUID", ownKnight()}}, cb); }
// Names no order in the request and, unlike its neighbours, is sent with Ending::Always.
void ServerAPI::DonateKnight(callback_sro cb) { send("DonateKnight", {}, cb, Ending::Always); }

void ServerAPI::ChangePositionOfKnight(List<Text> changedUIDs, int position, callback_sro cb) {
    send("ChangePositionOfKnight",
         {{"changedUIDs", changedUIDs}, {"knightUID", ownKnight()}, {"knightPosition", position}}, cb);
}

// Sends just what is to change. A null recruit or flag is left out, and so is a board equal to the
// known one: with a null recruit, a new flag and the same board, knightUID and flag are sent.
void ServerAPI::ChangeRecruitmentOfKnight(Shared<KnightInfo::Recruit> recruit, Shared<KnightInfo::Flag> flag,
                                          Text bulletinBoard, callback_sro cb) {
    Parameters param{{"knightUID", ownKnight()}};
    if (recruit) param.set("recruitment", recruit);
    if (flag) param.set("flag", flag);
    // An emptied board differs from a filled one and is sent as empty text. While myKnightInfo is
    // null the known board counts as empty, so a text that is not empty is sent.
    if (bulletinBoard != ownBulletinBoard()) param.set("bulletinBoard", bulletinBoard);
    send("ChangeRecruitmentOfKnight", param, cb);
}

// Passes the known board on, so the comparison in the longer overload finds no change and the key
// stays out.
void ServerAPI::ChangeRecruitmentOfKnight(Shared<KnightInfo::Recruit> recruit, Shared<KnightInfo::Flag> flag,
                                          callback_sro cb) {
    ChangeRecruitmentOfKnight(recruit, flag, ownBulletinBoard(), cb);
}

void ServerAPI::GetActionLogOfKnight(callback_sro cb) {
    send("GetActionLogOfKnight", {{"knightUID", ownKnight()}}, cb);
}

// Carries no knightUID, and neither does ChangeGuildSkill; the two differ in the request's name
// alone.
bool ServerAPI::ChangeKnightSkill(int changeType, int skillID, callback_sro cb) {
    return sendGuarded("ChangeKnightSkill", {{"changeType", changeType}, {"skillID", skillID}}, cb);
}

bool ServerAPI::ChangeGuildSkill(int changeType, int skillID, callback_sro cb) {
    return sendGuarded("ChangeGuildSkill", {{"changeType", changeType}, {"skillID", skillID}}, cb);
}
