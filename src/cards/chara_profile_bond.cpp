// The bond between player and card, and the gifts that deepen it.
#include "battle/battle_formula.h"
#include "cards/chara_profile.h"
#include "core/caption.h"
#include "core/system_sfx.h"
#include "engine/text/format.h"
#include "items/equipment/ui_equip_ability.h"
#include "items/item_selector_kizuna.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/exp_curve_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/stuff.h"
#include "net/use_item_cache.h"
#include "shop/ui_quality_selection.h"
#include "ui/counters/exp_animation.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/lists/base_scroll_view.h"

int CharaProfile::bondLevel() const {
    return ExpCurveData::GetInstance()->GetLevelByExp(card->GetAttribute(AttributeKey::Card::kizuna), kizuna_curve());
}

// The stats that the bond adds.
void CharaProfile::showKizunaAbility() {
    if (!kizunaAbilityScrollView) return;
    AbilityStatus::ForDouble gained = card->GetAttributeExtraAbility(AttributeKey::Card::kizuna);
    const auto stats = AbilityStatus::ParseToDictionary(AbilityStatus::ParseForView(gained));
    // Stats that the bond doesn't raise get no row.
    List<Text> keys = kEmpty;
    for (const auto& [key, value] : stats)
        if (value > 0) keys.add(key);
    kizunaAbilityScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    // The stats are captured by value, since the list may still be filling after this method has
    // returned.
    startTask(
        kizunaAbilityScrollView->ShowList<UIEquipAbility>(keys, [stats](int i, const Text& key, auto& row, bool&) {
            const double value = stats.get(key);
            AbilityStatus::IsTargetAbilityDouble(key) ? row.Setup_double(key, value)
                                                      : row.Setup(key, BattleFormula::ToInt(value));
            // The index leads the name, so sorting by name keeps the order of the keys: the third
            // row starts with "02_".
            row.SetupUID(format("{0:00}_{1}", i, key));
        }));
}

void CharaProfile::UpdateKizunaValue() {
    const int total = card->GetAttribute(AttributeKey::Card::kizuna);
    showKizunaAbility();
    if (kizuna_exp) {
        kizuna_exp->object().active(!isMemory());
        // The second argument is the gain to run up. The first drawing of a card passes 0; if 120
        // was shown and the total is now 150, it passes 30.
        kizuna_exp->Setup(total, lastKizuna < 0 ? 0 : total - lastKizuna, kizuna_curve(), kizuna_max());
        if (kizuna_exp->object().isActiveInScene()) kizuna_exp->UpdateUI();
    }
    // Stored only after Setup has used the old value; the other way round each gain would be 0.
    lastKizuna = total;
    if (!kizunaItemPanel) return;
    const bool takesGifts = !isOtherPlayerData && !isMemory();
    gifts->active(takesGifts);
    if (!takesGifts) return;
    kizunaItemPanel->charData = cardInfo;
    kizunaItemPanel->charInfo = CharInfoData::GetInstance()->GetDataInfo(cardInfo->libraryInfo);
    kizunaItemPanel->isFull = bondLevel() >= kizuna_max();
    kizunaItemPanel->Initialize(On(this, [this](const Shared<Item>& item) { ClickKizunaItemCB(item); }));
}

void CharaProfile::ClickKizunaItemCB(const Shared<Item>& item) {
    // The last point of the highest level belongs to the next one.
    const int missing = ExpCurveData::GetInstance()->GetTotalExpByLevel(kizuna_max(), kizuna_curve()) - 1 -
                        card->GetAttribute(AttributeKey::Card::kizuna);
    const auto gift = ItemData::GetInstance()->GetDataInfo(item->id);
    const int points = kizunaItemPanel->pointsOf(*gift);
    // A single gift that would overshoot is refused as a whole: with 40 points missing, one worth
    // 40 passes and one worth 50 doesn't. At the limit, every gift that gives points is turned
    // down here.
    if (points > missing) return UIPopUpNoReply::Quick(Caption::Get("2_lobby_character_gift_tooLarge", missing));
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection2", false, false);
    if (!dialog) return SystemSFX::GetInstance()->Play("cancel");
    // A favourite counts for more than its own text says.
    const Text worth =
        points == gift->param2 ? Text("") : Text(Caption::Get("2_lobby_character_gift_favorite", points));
    const auto one = New<Stuff>(item->id, 1);
    // Division rounds down, so the chosen number can't overshoot either: 100 missing at 30 points
    // each allows 3, or fewer if the player has fewer to use. A gift without points allows 0,
    // which also avoids dividing by zero.
    const int most = std::min(ClientData::instance->CountCanUseMaxTimes(one), points > 0 ? missing / points : 0);
    dialog->Setup(*one, one, most, "2_lobby_character_attribute_kizuna_selectMsg", worth,
                  On(this,
                     [this, item](int quality) {
                         // The cache is shared, so what an earlier use left there must go before
                         // this gift is added. Card and gift have to be in place before useItems,
                         // which takes no items of its own and works on those in the cache.
                         UseItemCache::Clear();
                         UseItemCache::assetID = AssetID;
                         UseItemCache::stuffs.add(New<Stuff>(item->id, quality));
                         useItems("2_lobby_closeNotify", "2_lobby_closeNotify", nullptr);
                     }),
                  nullptr, nullptr);
}
