/*
 * Asks for a price that includes another copy of the same gear, which the player picks. Setup
 * forgets the last pick and takes the copy out of the fixed costs; SelectEquip opens the selector,
 * and what is chosen there goes into selectEquip and onto the page. Until then selectEquip is null
 * and the empty place is shown.
 */
#include "items/equipment/item_consumer_for_equip.h"

#include "items/equipment_list/ui_asset_lock_and_sell.h"
#include "items/equipment_list/ui_asset_panel.h"
#include "masterdata/equipment_data.h"
#include "net/asset.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/display_type_data.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(ItemConsumerForEquip)

List<Shared<Asset>> ItemConsumerForEquip::copiesOf(const Asset& equip) {
    return ClientData::instance->GetAssetForSpecifyFilter([&](const Shared<Asset>& other) {
        // True for what cannot serve as the copy: gear of another id, the very piece in question,
        // and what may not be sold.
        return other->id != equip.id || other->assetID == equip.assetID || !other->CanSell();
    });
}

void ItemConsumerForEquip::Setup(ConsumeRequest wanted) {
    selectEquip = nullptr;
    // Removed before the base gets the request, so that the copy is not listed as a fixed cost as
    // well.
    wanted.fixedConsume.removeIf([&](const Shared<Stuff>& cost) { return cost->id == wanted.equip->id; });
    ItemConsumer::Setup(std::move(wanted));
    UpdateResourceEquipUI();
}

void ItemConsumerForEquip::UpdateResourceEquipUI() {
    emptySelectEquip->active(!selectEquip);
    selectEquipUI->object().active(selectEquip != nullptr);
    if (selectEquipUI && selectEquip) selectEquipUI->Setup(0, selectEquip, nullptr, "");
    showOk();
}

void ItemConsumerForEquip::SelectEquip() {
    const Ref<UIAssetPanel> selector = UIAssetPanel::OpenEquipSelector();
    if (!selector) return;
    const auto info = EquipmentData::GetInstance()->GetDataInfo(request.equip->id);
    const auto select = [this](const List<Shared<Asset>>& chosen) {
        // Closing the selector without a choice keeps the earlier one.
        if (chosen.empty()) return;
        const auto take = [this, copy = chosen[0]] {
            selectEquip = copy;
            UpdateResourceEquipUI();
        };
        // selectEquip changes only inside take, so the old choice stands until the question about
        // worn gear lets it through.
        UIAssetLockAndSell::AskIfWorn(*chosen[0], "2_equip_material", On(this, take));
    };
    selector->Setup(copiesOf(*request.equip),
                    Text(info->counts(false) ? DisplayTypeData::EQUIP_ISEQUIPMENT_LIMIT_BREAK
                                             : DisplayTypeData::EQUIP_ISNT_EQUIP_LIMIT_BREAK),
                    1, kEmpty, On(this, select), true);
}
