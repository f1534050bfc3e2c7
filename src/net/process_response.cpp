/*
 * Stands between raw replies and the callbacks of the pages. ProcessResponse checks a reply and
 * passes on either its text or a failure. ProcessResponseFailed shows a failure in a pop-up, with
 * its words from failureText, and endsPage decides whether the page's callback goes along.
 */
#include "core/caption.h"
#include "core/language_loader.h"
#include "core/my_scene_manager.h"
#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/text/format.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

void ServerAPI::ProcessResponse(const Response& response, const Callback<bool, Text>& endCB) {
    if (response->IsFailed || response->IsDisconnect || response->Result.empty()) return endCB(false, nullptr);
    Shared<APIData::Response> reply;
    try {
        // Only the common part is read here; on success the callback gets the whole text and can
        // read its own type from it.
        reply = json::read<Shared<APIData::Response>>(response->Result);
    } catch (const FormatError& e) {
        logError(format("A reply of {0} bytes cannot be read: {1}", response->Result.size(), e.what()));
    }
    // This catches both a reply that could not be read, which left the pointer empty, and one that
    // holds only a JSON null.
    if (!reply) return endCB(false, nullptr);
    // On this path endCB is not called at all; the pop-up leads to the title scene instead. It is
    // tested before errorCode, so it holds whatever the code is.
    if (reply->reLogin)
        return UIPopUp_::Open(Caption::Get("uipop_system"), LanguageLoader::ProcessString(reply->result),
                              [] { MySceneManager::SwitchScene(MySceneManager::TITLE); });
    // Codes from 0 up are successes. For a negative one the callback gets no text, so the server's
    // message does not reach it from here.
    const bool success = reply->errorCode >= 0;
    endCB(success, success ? response->Result : nullptr);
}

std::string ServerAPI::failureText(int errorCode, std::string_view errorRes, std::string_view action,
                                   std::string_view failed) {
    // An empty key stands for no caption and is not looked up.
    const auto caption = [](std::string_view key) { return key.empty() ? "" : Caption::Get(key); };
    if (errorCode == CONNECT) return caption(action) + Caption::Get("error_connect");
    if (errorCode == RESULT_EMPTY) return caption(action) + Caption::Get("error_resultEmpty");
    const std::string text = caption(failed);
    // The server's words go on a new line below the caption for the failure. If both are empty,
    // the bare error code is shown.
    if (errorRes.empty()) return text.empty() ? Caption::Get("errorCode", errorCode) : text;
    return (text.empty() ? "" : text + "\n") + std::string(errorRes);
}

bool ServerAPI::endsPage(int errorCode) {
    return errorCode == CONNECT || errorCode == RESULT_EMPTY || errorCode == BACK_LOBBY;
}

void ServerAPI::ProcessResponseFailed(int errorCode, std::string_view errorRes, std::string_view key,
                                      callback closeCB) {
    // A key of "team" gives "2_lobby_team" for the action and "2_lobby_team_failed" for its
    // failure.
    const std::string action = "2_lobby_" + std::string(key);
    // For other codes the pop-up gets no callback, so closing it leaves the page open.
    UIPopUp_::Open(Caption::Get("uipop_system"), failureText(errorCode, errorRes, action, action + "_failed"),
                   endsPage(errorCode) ? closeCB : nullptr);
    UILoading::Close(0);
}
