/*
 * Keeps one piece of gear chosen in the list with its details beside it, and sells room for more
 * gear. The list is fetched from the client data on enabling and again on a refresh, and ShowList
 * then settles which piece stays chosen. A click and a redrawn list both end in choose(), which
 * sets the id, the hint, the details and the marks together. The choice is held as an asset id and
 * looked up anew, so it outlives a newly fetched list.
 */
#include "items/equipment_list/ui_asset_panel_overwrite_click.h"

#include "core/caption.h"
#include "items/equipment/ui_equipment_info.h"
#include "items/equipment_list/ui_asset_lock_and_sell.h"
#include "masterdata/config_constant.h"
#include "masterdata/curve_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/refine_data.h"
#include "net/client_data.h"
#include "net/use_item_cache.h"
#include "net/user_info.h"
#include "shop/storage_size.h"
#include "shop/ui_increase_panel.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

DEFINE_COMPONENT(UIAssetPanelOverwriteClick)

void UIAssetPanelOverwriteClick::onEnabled() {
    assetList = ClientData::instance->GetEquipListByType(displayType);
    RefreshUI();
}

void UIAssetPanelOverwriteClick::RefreshAssetsCB() {
    assetList = ClientData::instance->GetEquipListByType(displayType);
    ShowList();
}

// --- The chosen piece

// It stays chosen while it is in the list. The one that takes the place of what was sold is only shown.
void UIAssetPanelOverwriteClick::ShowList() {
    UIAssetPanel::ShowList();
    const auto before = listedPieces().find([this](const auto& piece) { return piece->assetID == selectingCardID; });
    // Asks what the player owns, not what is listed: a piece that a filter hides is still owned
    // and leaves the flag alone.
    if (!selectingCardID.empty() && !ClientData::instance->myAssets.contains(selectingCardID))
        subInfo->lockAndSell->isChosen = false;
    // Groups as (before || empty) ? before : first. With A, B and C listed and B chosen, B stays;
    // once B is gone, A is shown; an empty list passes null to choose().
    choose(before || listedPieces().empty() ? before : listedPieces()[0]);
    // Goes by the list before filters, so filters that hide everything leave both buttons on.
    for (const auto& button : {sellButton, lockButton}) button->SetStateCustom(!assetList.empty());
}

void UIAssetPanelOverwriteClick::ClickAssetCB(const Ref<UITemplateCard>&, const Shared<Asset>& piece) {
    subInfo->lockAndSell->isChosen = true;
    choose(piece);
}

bool UIAssetPanelOverwriteClick::isMarked(const Shared<Asset>& piece) const {
    return piece->assetID == selectingCardID;
}

// Null clears the id and shows the hint instead of the details. The marks come last, because
// isMarked() compares with the id that is set here.
void UIAssetPanelOverwriteClick::choose(const Shared<Asset>& piece) {
    selectingCardID = piece ? piece->assetID : Text("");
    nonSelectedSubHint->active(!piece);
    subInfo->object().active(piece != nullptr);
    if (piece) showDetail(*subInfo, piece);
    markAll();
}

void UIAssetPanelOverwriteClick::OpenProfile() { OpenAssetDetail(subInfo->thisAsset); }

// --- More room

static const ConfigConstant<int> sizeAddCurve("expandAsset_curve_eachTime_sizeAdd");
static const ConfigConstant<int> mostExpansions("expandAsset_curve_max_times");
static const ConfigConstant<int> expansionPrice("expandAsset_refine_eachTime_consume");

void UIAssetPanelOverwriteClick::ClickAddAssetSize() {
    const int bought = ClientData::instance->myProfile->GetAttribute(AttributeKey::Account::expandAssetTimes);
    const CurveData& curve = *CurveData::GetInstance();
    const auto now = curve.GetDataInfo(sizeAddCurve(), bought), next = curve.GetDataInfo(sizeAddCurve(), bought + 1);
    const auto price = RefineData::GetInstance()->GetDataInfo(expansionPrice(), bought + 1);
    const List<Shared<Stuff>> costs = price ? price->GetAllRequire() : nullptr;
    // With a maximum of 5 the fifth purchase passes, as 5 < 5 is false, and the sixth gets the
    // message. So does a missing curve step or price.
    if (mostExpansions() < bought + 1 || !next || costs.empty())
        return UIPopUpNoReply::Quick(Caption::Get("ui_increasePanel_times_reachMax"));

    IncreaseConsumeData data;
    data.increase_targetName = Caption::Get("ui_increase_expandasset_targetName");
    // The curve's amounts are totals, so the gain is a difference: 30 after 20 adds 10. Without a
    // step for the present count the whole amount is the gain.
    data.increase_targetAmount = next->param - (now ? now->param : 0);
    data.increase_targetOrigin = StorageSize::maxsize_equip();
    data.consume = costs[0];
    data.times_stillCan = mostExpansions() - bought, data.times_max = mostExpansions();
    data.actionTitle = Caption::Get("ui_increase_expandasset_title");
    data.actionName = Caption::Get("ui_increase_expandasset_actionName");
    data.actionState = [](const IncreaseConsumeData& data) {
        return ClientData::instance->GetAmount(data.consume->id) >= data.consume->amount;
    };
    const auto buy = [](const IncreaseConsumeData& data, const ServerAPI::callback_sro& reply) {
        // UseItem() is not told what to spend, so that goes through the shared cache, which is
        // cleared of any earlier use first.
        UseItemCache::Clear();
        UseItemCache::stuffs = {data.consume};
        return ServerAPI::UseItem(UseItemType::USE, reply);
    };
    UIIncreasePanel::Open(std::move(data), buy, On(this, [this](const IncreaseConsumeData&) { RefreshAssetsCB(); }));
}
