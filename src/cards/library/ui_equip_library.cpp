#include "cards/library/ui_equip_library.h"

#include "engine/text/compare.h"
#include "masterdata/equipment_data.h"
#include "net/asset.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(UIEquipLibrary)

void UIEquipLibrary::onEnabled() {
    sfoHint->Initialize(DisplayTypeData::EQUIP_LIBRARY, On(this, [this] { ShowList(); }));
    ShowList();
}

void UIEquipLibrary::ShowList() {
    std::vector<std::pair<std::string, Shared<Asset>>> listed;
    for (const auto& piece : EquipmentData::GetInstance()->GetFakeAssetList()) {
        const auto info = EquipmentData::GetInstance()->GetDataInfo(piece->id);
        double value = 0;
        if (info && info->CanDisplay(sfoHint->filterList, piece, sfoHint->isIntersection))
            listed.emplace_back(info->GetSortUID(sfoHint->sortType, int(listed.size()), piece, value), piece);
    }
    const bool isAscending = sfoHint->order == SortOrder::ASCENDING;
    std::ranges::sort(listed, [isAscending](const auto& a, const auto& b) {
        const int order = compareText(a.first, b.first);
        return isAscending ? order < 0 : order > 0;
    });
    List<Shared<Asset>> pieces = kEmpty;
    for (const auto& [key, piece] : listed) pieces.add(piece);
    scrollView->SetEmptyHint(pieces.count());
    scrollView->CreateRecycle<UITemplateCard>(
        pieces, [](const List<Shared<Asset>>& pieces, int i, UITemplateCard& tile, auto) {
            tile.Setup(i, pieces[size_t(i)], [](const auto& tile, auto) { tile->LongPressThis(); }, "");
        });
    scrollView->RecycleGrid->ResetToBegin();
}
