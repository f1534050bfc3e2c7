/*
 * Sends the friend list and chat requests; just UpdateChat adds something the caller did not pass,
 * the talkID known to ClientData.
 */
#include "net/client_data.h"
#include "net/server_api.h"
#include "social/chat/ui_chat_panel.h"

void ServerAPI::GetFriendList(List<Text> type, callback_sro cb) { send("GetFriendList", {{"type", type}}, cb); }
// Wraps the type in a list, so the server receives a list in both cases.
void ServerAPI::GetFriendList(Text type, callback_sro cb) { GetFriendList(List<Text>{type}, cb); }

void ServerAPI::DeleteFriend(Text targetUID, Text type, callback_sro cb) {
    send("DeleteFriend", {{"targetUID", targetUID}, {"type", type}}, cb);
}

void ServerAPI::SearchFriend(Text content, callback_sro cb) { send("SearchFriend", {{"searchContent", content}}, cb); }

void ServerAPI::AddFriend(Text targetUID, Text applyMsg, Text nowType, callback_sro cb) {
    send("AddFriend", {{"targetUID", targetUID}, {"applyMsg", applyMsg}, {"type", nowType}}, cb);
}

// The chat type is sent as the enumerator's name, not its number, so renaming a ChatType
// enumerator changes the request.
void ServerAPI::UpdateChat(int type, Text tag, Text uid, Text msg, callback_sro cb) {
    const int talkID = ClientData::instance->talkID.get(UIChatPanel::GetTalkIDKey(type, uid));
    send("UpdateChat",
         {{"talkID", talkID}, {"chatType", Text(nameOf(ChatType(type)))}, {"target", uid}, {"msg", msg}, {"tag", tag}},
         cb);
}
