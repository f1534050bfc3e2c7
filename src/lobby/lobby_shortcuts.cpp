#include "core/caption.h"
#include "core/clipboard_manager.h"
#include "lobby/lobby_action_button.h"
#include "lobby/lobby_mode.h"
#include "lobby/profile_personal.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/tutorial/tutorial_system.h"

// What buttons of the hall do by name.
void LobbyMode::registerActions() {
    LobbyActionButton::Clear();
    LobbyActionButton::Register("ChangeLobbyDisplay", On(this, [this] { ChangeLobbyDisplay(); }));
    LobbyActionButton::Register("ShowGemInfo", On(this, [this] { ShowGemInfo(); }));
    LobbyActionButton::Register("OpenMyProfile", [] {
        if (const auto page = ProfilePersonal::GetInstance()) page->Setup(ClientData::instance->myProfile->UID);
    });
}

Ref<Object> LobbyMode::openCardPage(std::string_view key) {
    if (TutorialSystem::InTutorial()) TutorialSystem::SendEvent(TutorialButtonEvent::UI_CHARA_PROFILE);
    return OpenUIByConfig(key, false, false);
}

void LobbyMode::ShowGemInfo() {
    using Currency = ItemData::Currency;
    const auto amount = [](Currency gems) { return ClientData::instance->GetGemAmount(int(gems)); };
    UIPopUp_::SetMsgAlignment(TextAlign::Left);
    UIPopUp_::Open(Caption::Get("2_lobby_system_gemInfoTitle"),
                   Caption::Get("2_lobby_system_gemInfoMsg", amount(Currency::FREE_GEM), amount(Currency::PAID_GEM),
                                amount(Currency::GEM)),
                   nullptr);
}

void LobbyMode::CopyClipboardAndNotice(const Text& input) {
    UIPopUpNoReply::Quick(Caption::Get("uipop_copy") + " " + input);
    ClipboardManager::CopyToClipboard(input);
}
