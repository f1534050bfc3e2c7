/*
 * Binds the names used by hall buttons to lobby actions and holds the short entry points behind
 * them, from world chat to the gem summary. Detail pages come about in two stages: openDetailPage
 * turns the type of an asset into a config key or a bundle, then ShowProfile fills the AssetDetail
 * inside the opened page. An id that leads to no page ends quietly, without any callback.
 */
#include "core/caption.h"
#include "core/clipboard_manager.h"
#include "engine/text/number.h"
#include "lobby/asset_detail.h"
#include "lobby/lobby_action_button.h"
#include "lobby/lobby_mode.h"
#include "lobby/profile_personal.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "social/chat/ui_chat_panel.h"
#include "ui/controls/ui_watch_dog.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/tutorial/tutorial_system.h"

// What buttons of the hall do by name.
void LobbyMode::registerActions() {
    // Emptied first, so that no callback bound to an earlier lobby stays registered beside the new
    // ones.
    LobbyActionButton::Clear();
    LobbyActionButton::Register("ChangeLobbyDisplay", On(this, [this] { ChangeLobbyDisplay(); }));
    LobbyActionButton::Register("ShowGemInfo", On(this, [this] { ShowGemInfo(); }));
    LobbyActionButton::Register("ChatWithWorld", On(this, [this] { ChatWithWorld(); }));
    LobbyActionButton::Register("OpenMyProfile", [] { ProfilePersonal::Show(ClientData::instance->myProfile->UID); });
}

void LobbyMode::ChatWithWorld() { watchdog_worldChat->SetTarget(UIChatPanel::OpenChat(ChatType::global, ""), true); }

Ref<Object> LobbyMode::openCardPage(std::string_view key) {
    // The tutorial hears of the step before the page is opened.
    if (TutorialSystem::InTutorial()) TutorialSystem::SendEvent(TutorialButtonEvent::UI_CHARA_PROFILE);
    return OpenUIByConfig(key, false, false);
}

static Ref<Object> openDetailPage(int id) {
    using Type = SerialDataInfo::Type;
    const auto info = SerialDataInfo::GetDataInfoByID(id);
    const auto open = [](const char* key) { return LobbyMode::OpenUIByConfig(key, false, false); };
    // The type is asked only for a known id; an unknown one falls to the default and yields null.
    switch (info ? SerialDataInfo::GetDataTypeByID(id) : Type::UNKNOWN) {
        case Type::ITEM: return open("2_lobby_speedAccess");
        case Type::CARD: {
            // Each card type other than Unit shares the memory page.
            const bool isMemory = info.as<CardData::Information>()->cardType != int(CardData::Type::Unit);
            return open(isMemory ? "2_lobby_memoryCardLibraryProfile" : "2_lobby_cardLibraryProfile");
        }
        case Type::EQUIPMENT: {
            const ConfigStringData& config = *ConfigStringData::GetInstance();
            // One suffix serves both lookups, so the config needs the bundle and the asset under
            // the same ending, such as 2_lobby_profile_uiBundle_equip with
            // 2_lobby_profile_uiAsset_equip.
            const Text kind = info.as<EquipmentData::Information>()->counts(false) ? "_equip" : "_isntequip";
            return LobbyMode::OpenUI(config.GetConfig("2_lobby_profile_uiBundle" + kind),
                                     config.GetConfig("2_lobby_profile_uiAsset" + kind), false, false);
        }
        default: return nullptr;
    }
}

void LobbyMode::ShowProfile(int id, const List<int>& idList, Callback<> uiCloseCB, Callback<> profileCloseCB) {
    const auto info = SerialDataInfo::GetDataInfoByID(id);
    const Ref<Object> page = info ? openDetailPage(id) : nullptr;
    AssetDetail* const detail = page ? page->getInChildren<AssetDetail>() : nullptr;
    if (!detail) return;
    // Called only once the new page and its detail exist, so after a failure the caller's page is
    // not told to close.
    uiCloseCB();
    // A stand-alone asset with just the id and rarity filled in; it is no entry of the player's
    // inventory.
    const auto thing = New<Asset>();
    thing->id = id;
    thing->rare = info->rare;
    detail->ShowDetail(thing, idList, std::move(profileCloseCB));
}

void LobbyMode::ShowGemInfo() {
    using Currency = ItemData::Currency;
    const auto amount = [](Currency gems) {
        // Groups the digits and keeps a zero visible: 1234567 becomes 1,234,567 and 0 stays 0.
        return toText(int64_t(ClientData::instance->GetGemAmount(int(gems))), "#,0");
    };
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
