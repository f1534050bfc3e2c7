/*
 * Locks, unlocks or sells the one thing it was last given, by requests to the server. A tap on the
 * lock is drawn at once and settled when the reply comes, while a sale first asks the player if a
 * card wears the thing. Requests hold on to the asset id, because another thing may be shown by
 * the time they end.
 */
#include "items/equipment_list/ui_asset_lock_and_sell.h"

#include "core/caption.h"
#include "items/equipment_list/ui_asset_panel.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(UIAssetLockAndSell)

int UIAssetLockAndSell::priceOf(const Asset& thing) {
    // Rarity 0 is priced like rarity 1; rarity 4 brings four times the configured amount.
    return std::max(thing.rare, 1) * ConfigIntData::GetInstance()->GetConfig("asset_salePerStar");
}

void UIAssetLockAndSell::Setup(const Shared<Asset>& thing, Callback<> sold) {
    asset = thing, sellCB = std::move(sold);
    object().active(asset != nullptr);
    if (!asset) return;
    isLocked->active(asset->isLocked);
    unlock->active(!asset->isLocked);
    sellBtn->SetStateCustom(isChosen && asset->CanSell());
}

// By now another thing may be shown here. The bag may be open below.
void UIAssetLockAndSell::refresh(const Text& assetID) {
    const Shared<Asset> now = ClientData::instance->GetAsset(assetID);
    // A thing that has vanished from the client data is treated as sold, so the owner's callback
    // runs instead of a redraw.
    if (asset && asset->assetID == assetID) now ? Setup(now, sellCB) : sellCB();
    const auto list = LobbyMode::GetShownUI<UIAssetPanel>("2_lobby_asset_equip");
    if (list && now) list->RefreshAssetCB(now);
}

void UIAssetLockAndSell::ClickLocker() {
    if (!asset) return;
    const bool locks = !asset->isLocked;
    const auto change = New<AssetLocker>(asset->assetID, locks);
    // Serves success and refusal alike: either way the buttons are set from the client data.
    const auto show = [this, id = asset->assetID] { refresh(id); };
    const bool isSent = ServerRequest::run(
        this, {.blocks = false},
        [change, collection = isCard() ? "Card" : "Asset"](const auto& reply) {
            return ServerAPI::LockAssets(collection, {change}, reply);
        },
        [show](const ServerReply&) { show(); }, show);
    // Only a request that was really sent may change the buttons ahead of its reply.
    if (isSent) isLocked->active(locks), unlock->active(!locks);  // a refusal turns it back
}

void UIAssetLockAndSell::SellAsset() {
    if (!asset) return;
    // The id and kind are taken at the tap, since the question may stay open for a while.
    const auto sell = [this, id = asset->assetID, kind = isCard() ? "card" : "equip"] {
        ServerRequest::run(
            this, ServerRequest::Manner(),
            [=](const auto& reply) { return ServerAPI::DoAction(kind, "sell", id, "", nullptr, reply); },
            [this](const ServerReply&) { sellCB(); }, [this, id] {  // it may have gone on another device
                ServerAPI::GetUserData({"Asset", "Card"}, true, false, On(this, [this, id] { refresh(id); }), true);
            });
    };
    AskIfWorn(*asset, "2_lobby_asset_sell", On(this, sell));
}

void UIAssetLockAndSell::AskIfWorn(const Asset& thing, const char* caption, Callback<> agreed) {
    const Shared<Asset> wearer = ClientData::instance->GetAsset(thing.bindingAssetID);
    const auto card = wearer ? CardData::GetInstance()->GetDataInfo(wearer->id) : nullptr;
    // Without a wearer, or when the wearer's id is not that of a card, there is nothing to ask and
    // the action goes ahead at once.
    if (!card) return agreed();
    UIPopUp_::Open(Caption::Get(caption), Caption::Get(Text(caption) + "_worn", card->GetName(), priceOf(thing)),
                   std::move(agreed), nullptr);
}
