/*
 * Lists gifts and tasks and claims their rewards. Reading uses send, while the claims go through
 * sendGuarded and hand its result back to the caller.
 */
#include "net/server_api.h"

void ServerAPI::GetGiftList(callback_sro cb) { send("GetGiftList", {}, cb); }
void ServerAPI::GetTaskList(callback_sro cb) { send("GetTaskList", {}, cb); }

bool ServerAPI::ReceiveGifts(List<Text> uuid, callback_sro cb) {
    return sendGuarded("ReceiveGifts", {{"uuid", uuid}}, cb);
}

bool ServerAPI::ReceiveTaskGift(List<int> id, callback_sro cb) {
    return sendGuarded("ReceiveTaskGift", {{"id", id}}, cb);
}

bool ServerAPI::RetrieveTaskGift(Map<Text, List<int>> retrieveList, callback_sro cb) {
    return sendGuarded("RetrieveTaskGift", {{"retrieveList", retrieveList}}, cb);
}
