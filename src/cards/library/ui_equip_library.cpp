/*
 * Lists pieces of the equipment table by the player's filters and marks on each tile whether the
 * player owns one. ShowList runs on enabling, on a change of the filters and from keepFresh.
 */
#include "cards/library/ui_equip_library.h"

#include "items/equipment/ui_equipment_info.h"
#include "masterdata/equipment_data.h"
#include "net/asset.h"
#include "net/client_data.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/listed.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIEquipLibrary)

void UIEquipLibrary::onCreated() {
    keepFresh(*this, [this] { ShowList(); });
}

void UIEquipLibrary::onEnabled() {
    // The hint is set up first because ShowList takes the filters and the order from it.
    sfoHint->Initialize(DisplayTypeData::EQUIP_LIBRARY, On(this, [this] { ShowList(); }));
    ShowList();
}

void UIEquipLibrary::ShowList() {
    const EquipmentData& gear = *EquipmentData::GetInstance();
    const auto pieces = listed(gear, gear.GetFakeAssetList(), *sfoHint);
    sfoHint->ShowEmpty(*scrollView, pieces.count());
    scrollView->about(sfoHint->choice());
    scrollView->CreateRecycle<UIEquipmentInfo>(pieces, [](const auto& pieces, int i, UIEquipmentInfo& tile, auto) {
        tile.Setup(i, pieces[size_t(i)].thing, [](const auto& tile, auto) { tile->LongPressThis(); }, "");
        // Setup has to come first, because the comparison uses the id of the piece that the tile
        // now shows.
        const auto isOther = [&](const Shared<Asset>& own) { return own->id != tile.id; };
        tile.SetOwnLibrary(!ClientData::instance->GetAssetForSpecifyFilter(isOther).empty());
    });
}
