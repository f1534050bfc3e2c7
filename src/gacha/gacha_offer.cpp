// What the ferry tells of the chosen banner.
#include "core/caption.h"
#include "core/time_period.h"
#include "gacha/gacha_button_info.h"
#include "gacha/gacha_extra_ui.h"
#include "gacha/gacha_mode.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "net/stuff.h"
#include "ui/tiles/ui_item.h"
#include "ui/tiles/ui_template_card.h"

void GachaMode::UpdateGachaInfo() {
    const GachaInfo& banner = *selectInfo;
    watchGachaDetail->active(banner.showGachaDetail);
    watchCardInfo->active(!banner.pickUp.empty());
    watchGachaURL->active(!banner.goURL.empty());
    btn_shop->active(banner.shopID > 0);

    const Text duplicate = banner.duplicateGethint.empty() ? Text("card") : banner.duplicateGethint;
    label_DuplicateGethint->text(Caption::Get("3_gacha_duplicateGetHint_" + duplicate));
    timePlate->active(!banner.dateEnd.empty());
    time->text(banner.time()->GetTC_Until("3_gacha_endTime_start"));
    showPrices();
    // Needs showPrices to have run, which decides whether the combo button is there; the single
    // draw is primary only where it stands alone.
    gachaOne->btn->style(gachaCombo->object().active() ? "" : "primary");
    // An empty GachaHint stands in for a missing one, so that all four labels are set for each
    // banner and nothing below reads from null.
    const auto fixed = banner.hint_fixed ? banner.hint_fixed : New<GachaHint>();
    const auto dynamic = banner.hint_dynamic ? banner.hint_dynamic : New<GachaHint>();
    GachaExtraUI::SetHint(fixed->single, hint_fixed_single);
    GachaExtraUI::SetHint(dynamic->single, hint_dynamic_single);
    GachaExtraUI::SetHint(fixed->combo, hint_fixed_combo);
    GachaExtraUI::SetHint(dynamic->combo, hint_dynamic_combo);
    if (extraUI) extraUI->object().active(true), extraUI->RefreshUI();
}

// What a draw costs, and what the player has for it.
void GachaMode::showPrices() {
    showCampaignItem();
    showPurses();
    showButton(*gachaOne, 1);
    showButton(*gachaCombo, gachaComboCount);
}

bool GachaMode::isFree(int combo) const {
    // Each kind of draw has a free count of its own. It is free only if there is such a count, it
    // has a daily limit and some of today's are left; otherwise the usual price holds.
    const auto& free = combo == 1 ? selectInfo->playForFreeOne : selectInfo->playForFreeCombo;
    return free && free->HasDailyLimit(true) && free->RestDailyTimes() > 0;
}
// With a consumeAmount of 5, ten draws cost 50, or 0 as long as isFree holds for ten.
int GachaMode::priceOf(int combo) const { return isFree(combo) ? 0 : selectInfo->consumeAmount * combo; }

// Only banners with a single kind of draw can count draws a day: the server would not know which one is meant.
void GachaMode::showButton(GachaButtonInfo& button, int combo) {
    using Combo = GachaInfo::ComboType;
    const bool isOne = combo == 1, isForMoney = selectInfo->IsCashierGacha();
    const Combo offered = selectInfo->comboType();
    // A banner for money has the single button alone, whatever kinds it offers. On others OnlyTen
    // hides the single button and OnlyOne the combo button.
    const bool isShown = isOne ? isForMoney || offered != Combo::OnlyTen : !isForMoney && offered != Combo::OnlyOne;
    button.object().active(isShown);
    if (!isShown) return;

    const auto& limit = selectInfo->playForGachaLimit;
    // -1 stands for no daily limit and has to be kept apart from 0, which is a limit used up.
    const int left = limit && limit->HasDailyLimit(true) ? limit->RestDailyTimes() : -1;
    // Under a limit the single button needs OnlyOne and the combo button OnlyTen. Otherwise the
    // button stays in sight, but is set to its false state and returns before Setup.
    if (left != -1 && offered != (isOne ? Combo::OnlyOne : Combo::OnlyTen)) {
        logWarning("a banner with a daily limit offers both kinds of draws: " + selectInfo->GetName());
        return button.btn->SetStateCustom(false);
    }
    // For money, one press buys the whole pack: a banner combo of -10 is passed on as 10 draws,
    // while the price is still that of a single consumeAmount.
    button.Setup(selectInfo, priceOf(combo), isForMoney ? std::abs(selectInfo->combo) : combo, left);
}

void GachaMode::showPurses() {
    const bool isForMoney = selectInfo->IsCashierGacha(), isForGems = ClientData::CheckItemIsGem(selectInfo->consumeID);
    // Gems show the purses and any other item shows ownItem; for money both are hidden, whatever
    // consumeID says.
    for (const auto& purse : ownGems) purse->active(isForGems && !isForMoney);
    ownItem->object().active(!isForGems && !isForMoney);
    if (!isForGems && !isForMoney) ownItem->PreSetup(selectInfo->consumeID, nullptr);
}

// What the festival gives for draws, and how much of it the player has.
void GachaMode::showCampaignItem() {
    const int size = ConfigIntData::GetInstance()->GetConfig("stuffMax_gachaCampaignV1Gifts");
    const auto gifts = selectInfo && selectInfo->campaignV1_content
                           ? rewardsOf(selectInfo->campaignV1_content->gifts, size)
                           : List<Shared<Stuff>>();
    // Only the first gift is shown. 0 means that there is none, and then the plate is hidden and
    // its item left as it was.
    const int id = gifts.empty() ? 0 : gifts[0]->id;
    campaignV1->active(id > 0);
    if (id > 0) displayItem_campaignV1->Setup(0, ClientData::instance->GetItem(id), nullptr, "");
}
