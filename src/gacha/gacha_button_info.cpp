/*
 * Puts the price, the hint and the daily state of a draw on its button. Banners paid with items
 * are left to the base class; those for money are filled in here with currency and price.
 */
#include "gacha/gacha_button_info.h"

#include "core/caption.h"
#include "net/gacha_info.h"

DEFINE_COMPONENT(GachaButtonInfo)

void GachaButtonInfo::Setup(const Shared<GachaInfo>& info, int cost, int drawn, int daily) {
    // Stored before the base's Setup, so that a refresh from there already reads the new banner.
    gacha_info = info, combo = drawn;
    ConsumeButtonInfo::Setup(info->consumeID, cost, daily, "");
}

Text GachaButtonInfo::GetButtonHint() const {
    const std::string left = daily_count >= 0 ? Caption::Get("3_gacha_daily_counter", daily_count) : "";
    return left + Caption::Get("3_gacha_combo_hint", combo);
}

void GachaButtonInfo::RefreshContent() {
    if (!gacha_info) return;
    const bool isForMoney = gacha_info->IsCashierGacha();
    consumeIcon->object().active(!isForMoney);
    if (!isForMoney) return ConsumeButtonInfo::RefreshContent();
    // Off only at 0: -1, for any number, leaves it on.
    btn->SetStateCustom(daily_count != 0);
    buttonHintLabel->text(GetButtonHint());
    consumeAmount->text(Caption::Get("2_cashier_ui_money", gacha_info->GetCurreny(), gacha_info->GetPrice()));
    for (const auto& mark : {hintIsPaid, hintIsFree_daily, hintIsFree}) mark->active(false);
}
