#include "cards/library/ui_equip_library.h"

#include "masterdata/equipment_data.h"
#include "net/asset.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/listed.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(UIEquipLibrary)

void UIEquipLibrary::onEnabled() {
    sfoHint->Initialize(DisplayTypeData::EQUIP_LIBRARY, On(this, [this] { ShowList(); }));
    ShowList();
}

void UIEquipLibrary::ShowList() {
    const EquipmentData& gear = *EquipmentData::GetInstance();
    const auto pieces = listed(gear, gear.GetFakeAssetList(), *sfoHint);
    scrollView->SetEmptyHint(pieces.count());
    scrollView->CreateRecycle<UITemplateCard>(pieces, [](const auto& pieces, int i, UITemplateCard& tile, auto) {
        tile.Setup(i, pieces[size_t(i)].thing, [](const auto& tile, auto) { tile->LongPressThis(); }, "");
    });
    scrollView->RecycleGrid->ResetToBegin();
}
