/*
 * Fills the page of extra hints from the banner chosen on the ferry each time it is enabled, and
 * hides itself when there is none.
 */
#include "gacha/gacha_extra_ui.h"

#include "core/language_loader.h"
#include "gacha/gacha_mode.h"
#include "net/gacha_info.h"

DEFINE_COMPONENT(GachaExtraUI)

void GachaExtraUI::SetHint(const List<Text>& hintList, const List<Slot<UILabel>>& labels) {
    // Goes by the labels: with three of them and the texts "a" and "", only the first shows. Texts
    // beyond the last label are dropped.
    for (int i = 0; i < labels.count(); i++) {
        const Text hint = i < hintList.count() ? hintList[size_t(i)] : Text("");
        labels[size_t(i)]->object().active(!hint.empty());
        labels[size_t(i)]->text(LanguageLoader::ProcessString(hint));
    }
}

void GachaExtraUI::RefreshUI() {
    const auto banner = GachaMode::IsOpen() ? GachaMode::GetInstance()->selectInfo : nullptr;
    if (!banner) return object().active(false);
    SetHint(banner->hint_fixed ? banner->hint_fixed->extra : nullptr, hint_fixed);
    SetHint(banner->hint_dynamic ? banner->hint_dynamic->extra : nullptr, hint_dynamic);
}
