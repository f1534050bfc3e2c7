// A player's account on another device: a code from the old one opens it on the new one.
#include <algorithm>

#include "core/caption.h"
#include "core/my_scene_manager.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/account_replies.h"
#include "net/server_request.h"
#include "startup/title_mode.h"
#include "startup/ui_system.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_double_input.h"
#include "ui/dialogs/ui_pop_up_input.h"

static constexpr const char *kGetting = "2_lobby_system_TransferIDGet", *kUsing = "2_lobby_system_TransferIDUsing";

// A size that IsValidConfig refuses is replaced by 12, so the input fields still get a limit.
static int sizeOf(const char* key) {
    const int size = ConfigIntData::GetInstance()->GetConfig(key);
    return ConfigIntData::IsValidConfig(size) ? size : 12;
}
static int leastPassword() {
    // Keeps the least length within what the field can hold: with a size of 12, a configured 20
    // becomes 12 and a -1 becomes 0.
    return std::clamp(ConfigIntData::GetInstance()->GetConfig("0_title_transferPasswordLeastSize"), 0,
                      sizeOf("0_title_transferPasswordSize"));
}
// Only the value 1 asks for a password; 0 or 2 leaves it out. The giving and the using side both
// go by this.
static bool needsPassword() { return ConfigIntData::GetInstance()->GetConfig("0_title_transferPasswordNeeded") == 1; }

// --- A code for the other device

void UISystem::GetTransferID() {
    // Asks the server for an ID first and then splits. Without a password, confirming the message
    // copies the ID; with one, the player's input goes through GetTransferIDOk and must reach the
    // server before the ID is copied.
    ServerRequest::run(
        this,
        {.title = kGetting,
         .failedCaption = "2_lobby_system_TransferIDGetFailed",
         .close = On(this, [this] { Close(); }),
         .fetchesNothing = true,
         .mergesReply = false},
        ServerAPI::GetTransferID, [this](const ServerReply& reply) {
            // Kept in the member because the popups' callbacks need it long after this reply has
            // been handled.
            myTransferID = reply.readUnlessRefused<APIData::GetTraansferResult>()->transferID;
            const std::string told = Caption::Get("2_lobby_system_TransferID", myTransferID);
            if (!needsPassword())
                return UIPopUp_::Open(Caption::Get(kGetting), told, On(this, [this] { _GetTransferIDOk(); }));
            const auto field = New<UIPopUpInputData>(Caption::Get("0_title_useTransferPassword_defaultHint"), "",
                                                     sizeOf("0_title_transferPasswordSize"),
                                                     UIInput::Validation::Alphanumeric, 2, leastPassword());
            field->secret = true;
            UIPopUpInput::Open(
                Caption::Get(kGetting), told + "\n\n" + Caption::Get("2_lobby_system_TransferPassword"),
                On(this, [this](const Text& password) { GetTransferIDOk(password); }), [] {}, field);
        });
}

void UISystem::GetTransferIDOk(const Text& transferPassword) {
    // Confirming the message starts over at GetTransferID, which requests an ID from the server
    // again instead of reusing the one already held.
    if (transferPassword.empty())
        return UIPopUp_::Open(Caption::Get(kGetting), Caption::Get("0_title_useTransferPassword_hint_value_empty"),
                              On(this, [this] { GetTransferID(); }));
    // The ID is copied into the sending lambda, so the password goes out with the ID held at this
    // moment, even if myTransferID is replaced later.
    ServerRequest::run(
        this,
        {.title = "2_lobby_system_SetTransferPasswordFailed",
         .failedCaption = "2_lobby_system_SetTransferPassword",
         .action = "2_lobby_system_SetTransferPassword",
         .close = On(this, [this] { Close(); }),
         .fetchesNothing = true,
         .mergesReply = false},
        [id = myTransferID, transferPassword](auto reply) {
            ServerAPI::SetTransferPassword(id, transferPassword, reply);
        },
        [this](const ServerReply&) { _GetTransferIDOk(); });
}

// Both ways of getting an ID end here, the one with a password only after the server has taken it.
void UISystem::_GetTransferIDOk() { LobbyMode::CopyClipboardAndNotice(myTransferID); }

// --- The account of the other device

void UISystem::UseTransferID() {
    using Field = doubleInputData;
    constexpr auto kLetters = UIInput::Validation::Alphanumeric;
    // One limit serves the question's text and the input field, so the length the player is told
    // is the length the field is given.
    const int limit = sizeOf("0_title_transferIDSize");
    const std::string question = Caption::Get("0_title_useTransferID_msg", limit);
    const Text hint = Caption::Get("0_title_useTransferID_defaultHint");
    // The single field passes a null password on; TransferAccountYes accepts that because it asks
    // needsPassword before it looks at the password.
    if (!needsPassword())
        return UIPopUpInput::Open(
            Caption::Get(kUsing), question, On(this, [this](const Text& id) { TransferAccountYes(id, nullptr); }),
            [] {}, New<UIPopUpInputData>(hint, "", limit, kLetters));
    const auto password =
        New<Field>(Caption::Get("0_title_useTransferPassword_defaultHint"), "", sizeOf("0_title_transferPasswordSize"),
                   kLetters, false, Caption::Get("0_title_useTransfer_Password_title"), 2, leastPassword());
    password->secret = true;
    UIPopUpDoubleInput::Open(
        Caption::Get(kUsing), question,
        On(this, [this](const Text& id, const Text& word) { TransferAccountYes(id, word); }), [] {},
        New<Field>(hint, "", limit, kLetters, false, Caption::Get("0_title_useTransfer_ID_title")), password);
}

void UISystem::TransferAccountYes(const Text& id, const Text& password) {
    // The ID is checked first, so with both fields empty the player hears about the ID. An empty
    // password counts as missing only where one is needed.
    const char* const missing = id.empty()                            ? "0_title_useTransferID_hint_value_empty"
                                : needsPassword() && password.empty() ? "0_title_useTransferPassword_hint_value_empty"
                                                                      : nullptr;
    // Confirming the message opens the input again; nothing has been sent yet.
    if (missing)
        return UIPopUp_::Open(Caption::Get(kUsing), Caption::Get(missing), On(this, [this] { UseTransferID(); }),
                              nullptr);
    // Opened before the request and closed under the same number in both outcomes. A new way out
    // of this method has to close it too, or the loading display stays up.
    UILoading::Open(0);
    const auto failed = [this](int errorCode, const Text& why) {
        UILoading::Close(0);
        // The error code is captured so that the page closes only after the player has read the
        // message, and only for errors that endsPage names.
        UIPopUp_::Open(Caption::Get(kUsing), why, On(this, [this, errorCode] {
                           if (ServerAPI::endsPage(errorCode)) Close();
                       }));
    };
    // The success callback captures nothing of this page. It tells the player first and switches
    // to the title scene once that is confirmed.
    TitleMode::takeAccount(id, password, On(this, failed), [] {
        UILoading::Close(0);
        UIPopUp_::Open(Caption::Get(kUsing), Caption::Get("0_title_useTransferID_resultSuccess"),
                       [] { MySceneManager::SwitchScene(MySceneManager::TITLE); });
    });
}
