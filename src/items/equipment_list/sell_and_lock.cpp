// Many pieces at once, chosen on the selector over the bag. It stays open for the next ones.
#include "core/caption.h"
#include "items/equipment_list/ui_asset_lock_and_sell.h"
#include "items/equipment_list/ui_asset_panel_overwrite_click.h"
#include "lobby/lobby_mode.h"
#include "masterdata/equipment_data.h"
#include "net/asset.h"
#include "net/client_data.h"
#include "ui/dialogs/ui_pop_up.h"

// A piece whose id has no master data counts as one that cannot be sold.
static bool canBeSold(const Shared<Asset>& piece) {
    const auto info = EquipmentData::GetInstance()->GetDataInfo(piece->id);
    return info && info->canSell;
}

static bool isLocked(const Shared<Asset>& piece) { return piece->isLocked; }

static UIAssetPanel::Pieces those(const UIAssetPanel::Pieces& pieces, bool (*pass)(const Shared<Asset>&)) {
    UIAssetPanel::Pieces found = kEmpty;
    for (const auto& piece : pieces)
        if (pass(piece)) found.add(piece);
    return found;
}

// Leaves `selector` null when the bag is empty or no page opens, so callers must test it before
// they add their checks. The limit is the number offered, which brings up the buttons for all and
// none: five pieces give a limit of 5. A single piece gives 2, which is still a multiple choice
// but without those buttons. The page stays hidden until the caller opens it.
void UIAssetPanelOverwriteClick::openSelector(const char* kind, const Pieces& offered, const Pieces& chosen,
                                              Confirmed confirmed) {
    selector = assetList.empty() ? nullptr : OpenEquipSelector();
    if (!selector) return;
    // With a maximum of one the first tap would already be the choice.
    selector->Setup(offered, displayType + kind, std::max(2, offered.count()), chosen,
                    On(this, [this, confirmed](const Pieces& pieces) { (this->*confirmed)(pieces); }), false);
}

void UIAssetPanelOverwriteClick::Extra_SellMode() {
    // Both the master data and the piece itself must allow the sale.
    const auto canGo = [](const Shared<Asset>& piece) { return canBeSold(piece) && piece->CanSell(); };
    openSelector("_sells", those(assetList, canGo), kEmpty, &UIAssetPanelOverwriteClick::askForSale);
    if (!selector) return;
    selector->OkStateCheck = [](const Pieces& pieces) { return !pieces.empty(); };
    // True keeps a piece out of "select all": what is bound to another asset has to be tapped on
    // its own.
    selector->SelectAllFilter = [](const Shared<Asset>& piece) { return !piece->bindingAssetID.empty(); };
    selector->Open();
}

void UIAssetPanelOverwriteClick::Extra_LockMode() {
    // Only the master data is asked here, because pieces that are already locked must be listed to
    // be unlocked.
    const Pieces offered = those(assetList, canBeSold);
    openSelector("_locks", offered, those(offered, isLocked), &UIAssetPanelOverwriteClick::lock);
    if (!selector) return;
    // Choosing nothing is a valid answer too: it unlocks whatever is listed.
    selector->OkStateCheck = [](const Pieces&) { return true; };
    // When the filter changes the list, the choice is rebuilt from this, so it starts again from
    // the current locks.
    selector->SelectedAtFirst = isLocked;
    selector->Open();
}

void UIAssetPanelOverwriteClick::askForSale(const Pieces& pieces) {
    int64_t price = 0;
    // The sum is for the question only; the request carries nothing but ids.
    for (const auto& piece : pieces) price += UIAssetLockAndSell::priceOf(*piece);
    UIPopUp_::Open(Caption::Get("2_lobby_asset_CheckSellTitle_" + displayType),
                   Caption::Get("2_lobby_asset_CheckSellMsg_" + displayType, pieces.count(), price),
                   On(this, [this, pieces] { sell(pieces); }), nullptr);
}

void UIAssetPanelOverwriteClick::sell(const Pieces& pieces) {
    JsonValue::Array ids = kEmpty;
    for (const auto& piece : pieces) ids.add(piece->assetID);
    ServerRequest::run(
        this, manner(),
        [ids](const auto& reply) {
            return ServerAPI::DoAction("equip", "sell", "", nullptr, {{"assetIDs", ids}}, reply);
        },
        [this](const ServerReply&) {
            // Lists are refreshed on success and on failure alike, so pieces that are gone leave
            // the bag and the selector.
            refreshBoth();
            LobbyMode::ShowRewardResult("2_lobby_resultTitle_equipSell", 0, nullptr, nullptr, true);
        },
        [this] { refreshBoth(); });
}

// What the filter hides keeps its state.
void UIAssetPanelOverwriteClick::lock(const Pieces& pieces) {
    // With A and B locked, C unlocked, and A and C chosen, this sends a lock for A and C and an
    // unlock for B.
    List<Shared<AssetLocker>> changes = kEmpty;
    const List<Text> chosen = Asset::GetAssets(pieces);
    const auto each = [&](bool locks, auto&& wants) {
        for (const auto& piece : selector->listedPieces())
            if (wants(piece)) changes.add(New<AssetLocker>(piece->assetID, locks));
    };
    each(true, [&](const auto& piece) { return chosen.contains(piece->assetID); });
    each(false, [&](const auto& piece) {
        // The lock state comes from the client data, as the listed copy may be older.
        const auto now = ClientData::instance->myAssets.get(piece->assetID);
        return now && now->isLocked && !chosen.contains(piece->assetID);
    });
    // Nothing chosen and nothing listed that is locked: no request is needed.
    if (changes.empty()) return;
    ServerRequest::run(
        this, manner(), [changes](const auto& reply) { return ServerAPI::LockAssets("Asset", changes, reply); },
        [this](const ServerReply&) { refreshBoth(); }, [this] { refreshBoth(); });
}

ServerRequest::Manner UIAssetPanelOverwriteClick::manner() {
    return {.failedCaption = "2_lobby_asset_updateFailed",
            .close =
                [this] {
                    if (selector) selector->Close();
                    RefreshAssetsCB();
                },
            .tellsLobby = false};
}

// The selector has a list of its own and needs its own refresh. It may be null here.
void UIAssetPanelOverwriteClick::refreshBoth() {
    RefreshAssetsCB();
    if (selector) selector->RefreshAssetsCB();
}
