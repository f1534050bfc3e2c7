/*
 * Lets the player choose a quantity and hands it to the caller. Setup derives qualityMax from the
 * caller's max, the system limit and roomFor, stores the callbacks and shows the dialog. Clicks,
 * holds and jumps all change the number through choose, which calls UpdateUI to redraw and to
 * report the number to the update callback. ClickOk and ClickCancel close the dialog before they
 * call back.
 */
#include "shop/ui_quality_selection.h"

#include "core/caption.h"
#include "core/system_sfx.h"
#include "engine/text/format.h"
#include "masterdata/config_data.h"
#include "masterdata/def_point_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "shop/storage_size.h"
#include "ui/controls/long_press_detector.h"
#include "ui/controls/ui_change_quality.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIQualitySelection)

int UIQualitySelection::SYSTEM_MAX() {
    const int most = ConfigIntData::GetInstance()->GetConfig("shop_auto_max_limit");
    return ConfigIntData::IsValidConfig(most) ? most : 999;
}

void UIQualitySelection::onCreated() {
    keepFresh(*this, [this] {
        showTarget();
        // A gap of -1 means that the last Setup had no cost, so there is no cost tile to redraw. A
        // price of 0 is still a cost.
        if (consumeGap != -1) consumeStuff->Setup();
        UpdateUI();
    });
}

// What one of it restores at once; 0 for all that is kept.
static int staminaOf(const Shared<ItemData::Information>& item) {
    if (!item || item->usage != int(ItemUsage::Consumables)) return 0;
    return item->param1 == ItemParam_Consumable::ADD_AP ? item->param2 : 0;
}

// How many more the player can hold, counted in what one purchase gives.
int UIQualitySelection::roomFor(const Stuff& stuff) const {
    const auto info = SerialDataInfo::GetDataInfoByID(stuff.id);
    const auto item = info.as<ItemData::Information>();
    // An item's own maximum decides alone. With a maximum of 99, 90 held and 4 per purchase, 9 / 4
    // leaves room for 2. Holding more than the maximum gives 0, not a negative number.
    if (item && item->maximum > 0)
        return std::max(0, item->maximum - ClientData::instance->GetAmount(stuff.id)) / std::max(1, stuff.amount);
    // An item that restores 50 in a pack of 2 gives 100 per purchase. With a limit of 999 and 750
    // points held, 249 / 100 allows 2.
    if (const int stamina = staminaOf(item) * stuff.amount; stamina > 0) {
        const auto points = DefPointData::GetInstance()->GetDataInfo(DefPointData::Type::ap);
        return points ? std::max(0, points->max_limit - points->GetPointByInfo(nullptr)) / stamina : INT_MAX;
    }
    const auto gear = info.as<EquipmentData::Information>();
    if (!gear) return INT_MAX;
    int pieces = 0, keepsakes = 0;
    ClientData::instance->GetAssetSize(pieces, keepsakes);
    const int room =
        gear->counts(false) ? StorageSize::maxsize_equip() - pieces : StorageSize::maxsize_isntEquip() - keepsakes;
    // This limit counts pieces, as room does, so it is applied before the division: room for 30, a
    // limit of 20 and 5 pieces per purchase allow 4. At 0 or less it does not apply.
    const int atOnce = ConfigIntData::GetInstance()->GetConfig("shop_auto_max_limit_equip");
    return std::max(0, atOnce > 0 ? std::min(room, atOnce) : room) / std::max(1, stuff.amount);
}

void UIQualitySelection::Setup(const Stuff& stuff, const Shared<Stuff>& consume, int max, const Text& msgKey,
                               const Text& infoOverwrite, OkCallback ok, Callback<> no, OkCallback update) {
    const bool isUsedUp = consume && consume->id == stuff.id;  // needs no room
    const int room = isUsedUp ? INT_MAX : roomFor(stuff);
    // INT_MAX as room means no bound and drops out here. The result may lie below qualityMin, such
    // as 0 with full storage; the number then stays at qualityMin and okBtn is disabled.
    qualityMax = std::min({max, SYSTEM_MAX(), room});
    okCB = std::move(ok), cancelCB = std::move(no), clickMinusPlusCB = std::move(update);
    if (!msgKey.empty()) msgLabel->text(Caption::Get(msgKey));
    const auto info = SerialDataInfo::GetDataInfoByID(stuff.id);
    // The message is replaced only where room is what rules out the minimum. If the caller's max
    // is already below it, the caller's message stays.
    if (room < qualityMin && qualityMin <= max)
        msgLabel->text(Caption::Get(staminaOf(info.as<ItemData::Information>()) > 0
                                        ? "2_lobby_recoverPoint_systemLimit_msg"
                                    : info.as<EquipmentData::Information>() ? "2_lobby_shop_bagFull"
                                                                            : "2_lobby_shop_noRoom"));
    consumeRoot->active(consume != nullptr);
    consumeGap = consume ? consume->amount : -1;
    if (consume) consumeStuff->Setup(*consume, true);
    targetStuff = New<Stuff>(stuff), targetInfo = infoOverwrite;
    showTarget();
    const bool isPurchase = consume && !isUsedUp;
    okLabel->text(Caption::Get(isPurchase ? "2_lobby_shop_buy" : "2_lobby_shop_take"));
    payment->object().active(isPurchase);
    // The dialog is used again and again, so a hold from the last time must not go on counting.
    held_ = 0;
    selectionQuality = qualityMin;
    object().active(true);
    // This comes last because it reads the range, the price and the callbacks set above. It also
    // reports the starting number to the update callback.
    UpdateUI();
}

void UIQualitySelection::showTarget() {
    target->Setup(0, targetStuff, nullptr, "");
    if (!targetInfo.empty()) target->stuffInfo->text(targetInfo);
}

void UIQualitySelection::UpdateUI() {
    qualityLabel->text(selectionQuality);
    const bool canLess = selectionQuality > qualityMin, canMore = selectionQuality < qualityMax;
    minusBtn->enable(canLess), toMinBtn->enable(canLess);
    plusBtn->enable(canMore), toMaxBtn->enable(canMore);
    okBtn->enable(qualityMin <= selectionQuality && selectionQuality <= qualityMax);
    if (consumeGap != -1) {
        const int price = consumeGap * selectionQuality;
        const int owned = ClientData::instance->GetAmount(consumeStuff->id);
        // With 500 owned, 3 at 120 each leave 140, while 5 leave -100, shown in red.
        consumePredic->text(toText(int64_t(owned - price), "#,0"));
        consumePredic->color(price <= owned ? Color::bytes(59, 47, 92) : Color::bytes(179, 63, 63));
        if (payment) payment->Setup(Stuff(consumeStuff->id, price), true);
    }
    clickMinusPlusCB(selectionQuality);
}

void UIQualitySelection::choose(int quantity) {
    // Only the lower bound is kept here. A number above qualityMax is shown, but okBtn is disabled
    // for it.
    selectionQuality = std::max(quantity, qualityMin);
    UpdateUI();
}

// The inner max keeps the upper bound from falling below qualityMin: with a qualityMax of 0 and a
// qualityMin of 1, a step up from 1 stays at 1.
void UIQualitySelection::step(int way) { choose(std::min(selectionQuality + way, std::max(qualityMax, qualityMin))); }

// A step at once, in place of the click that a held button does not get.
void UIQualitySelection::press(int way) {
    held_ = way;
    running_.begin(UIChangeQuality::PRESS_TIME - LongPressDetector::LONG_PRESS_TIME);
    step(way);
}

void UIQualitySelection::onMotion() {
    if (held_ == 0) return;
    // Several steps may be due in one frame. held_ is checked before each, since runOn clears it
    // at the end of the range.
    for (int due = running_.due(); due > 0 && held_ != 0; due--) runOn();
}

void UIQualitySelection::runOn() {
    const int before = selectionQuality;
    step(held_);
    // Either the number has reached its bound or the step changed nothing, as happens when
    // qualityMax is below qualityMin.
    const bool isAtEnd = selectionQuality == (held_ < 0 ? qualityMin : qualityMax) || selectionQuality == before;
    // The sound of the end replaces that of the step. With a speed of 10, holding plus is heard at
    // 10, 20 and 30, while holding minus is silent until the end. A speed of 0 must not reach the
    // modulo.
    if (isAtEnd)
        SystemSFX::GetInstance()->Play("cancel");
    else if (held_ > 0 && qualityChangeSFXSpeed > 0 && selectionQuality % qualityChangeSFXSpeed == 0)
        SystemSFX::GetInstance()->Play("add");
    if (isAtEnd) held_ = 0;
}

// The dialog closes first: whoever hears of it may set it up again.
void UIQualitySelection::ClickOk() {
    // The callback is moved to a local because a Setup called from inside it stores new ones.
    // cancelCB is cleared before the call too, or the new one would be wiped.
    const OkCallback ok = std::exchange(okCB, nullptr);
    cancelCB = nullptr;
    Close();
    ok(selectionQuality);
}

void UIQualitySelection::ClickCancel() {
    const Callback<> no = std::exchange(cancelCB, nullptr);
    okCB = nullptr;
    Close();
    no();
}
