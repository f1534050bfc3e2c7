/*
 * Keeps price, tries and hint, and draws the button from them in Setup and again whenever it is
 * enabled, so that a changed balance shows.
 */
#include "ui/controls/consume_button_info.h"

#include "engine/text/number.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"

DEFINE_COMPONENT(ConsumeButtonInfo)

void ConsumeButtonInfo::Setup(int id, int amount, int daily, Text hint) {
    consume_id = id, consume_amount = amount, daily_count = daily;
    buttonHint = std::move(hint);
    RefreshContent();
}

void ConsumeButtonInfo::onEnabled() {
    // Before Setup the id is 0 and there is nothing to draw.
    if (consume_id > 0) RefreshContent();
}

bool ConsumeButtonInfo::GetButtonState() const {
    // Only exactly 0 tries block the button; -1 passes here as no limit.
    return daily_count != 0 && ClientData::instance->GetAmount(consume_id) >= consume_amount;
}

void ConsumeButtonInfo::RefreshContent() {
    if (!btn) btn = object().get<UIButton>();
    btn->SetStateCustom(GetButtonState());
    if (const Text hint = GetButtonHint(); !hint.empty()) buttonHintLabel->text(hint);
    if (const auto item = ItemData::GetInstance()->GetDataInfo(consume_id)) item->GetSmallSprite(consumeIcon);
    consumeAmount->text(toText(int64_t(consume_amount), "#,0"));
    const bool isFree = consume_amount == 0, isDaily = isFree && daily_count > 0;
    hintIsPaid->active(ItemData::IsPaidGem(consume_id));
    hintIsFree_daily->active(isDaily);
    // Amount 0 with 3 tries is free daily; if the page has no mark for that, the plain free mark
    // stands in.
    hintIsFree->active(isFree && (!isDaily || !hintIsFree_daily));
}
