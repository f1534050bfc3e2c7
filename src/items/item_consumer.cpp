/*
 * Fills a dialog from a request, lists what it costs and hands the player's answer to the
 * request's callbacks. Setup stores the request and fills the labels; the cost rows follow in a
 * routine, started by Setup or by enabling. spend() locks OK and calls back, and showOk() unlocks
 * it, so whoever handles the callback has to set the dialog up again, call showOk() or close it.
 * Derived dialogs change when OK is on or grey through isReady() and isAllowed().
 */
#include "items/item_consumer.h"

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_group.h"
#include "engine/tween/tweener.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/controls/ui_button.h"
#include "ui/counters/ui_change_stuff.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/pages/keep_fresh.h"
#include "ui/texts/data_source.h"
#include "ui/tiles/ui_stuff.h"
#include "ui/tiles/ui_template_card.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(ItemConsumer)

Shared<Card> ItemConsumer::cardOf(const Text& assetID) { return ClientData::instance->GetAsset(assetID).as<Card>(); }

Ref<ItemConsumer> ItemConsumer::OpenItemConsume(std::string_view uiKey, const ConsumeRequest& request) {
    const Ref<ItemConsumer> dialog = LobbyMode::PrepareUI<ItemConsumer>(uiKey);
    if (!dialog) return logError(format("Cannot find script, bundle/asset key: {0}.", uiKey)), nullptr;
    dialog->Setup(request);
    dialog->object().active(true);
    return dialog;
}

// Whoever lacks something gets it in a shop that opens over the dialog.
void ItemConsumer::onCreated() {
    keepFresh(*this, [this] {
        // While a purchase is under way news is skipped: showNews() calls showOk(), which would
        // turn OK on again before the callback's work is done.
        if (!isSpending) showNews();
    });
}

void ItemConsumer::showNews() {
    showOk();
    startTask(showCosts());
}

void ItemConsumer::Setup(ConsumeRequest wanted) {
    const bool isSame = wanted.AssetID == request.AssetID && wanted.title == request.title;
    // Has to run before the request is replaced, as it compares old with new. The same card and
    // title with other lines of text count as a step done.
    if (object().isActiveInScene() && isSame && wanted.str.items() != request.str.items()) cheer();
    request = std::move(wanted);
    titleLabel->text(request.title);
    hintLabel->object().active(!request.hint.empty());
    hintLabel->text(request.hint);
    if (!request.action.empty()) action->text(request.action);
    // Labels without a line are blanked, so that a dialog in use keeps no text of the previous
    // step: with three labels and two lines the third becomes empty.
    for (int i = 0; i < MsgLabel.count(); i++)
        MsgLabel[size_t(i)]->text(i < request.str.count() ? request.str[size_t(i)] : Text(""));
    equipUI->object().active(request.equip != nullptr);
    if (equipUI && request.equip) equipUI->Setup(0, request.equip, nullptr, "");
    const bool hasChange = request.ability.count() >= 2;
    changeAbility->object().active(hasChange);
    if (hasChange) showChange(request.ability[0], request.ability[1]);
    const int gold = ConfigIntData::GetInstance()->GetConfig("itemIDForGold");
    showPayment(request.fixedConsume.find([gold](const Shared<Stuff>& cost) { return cost->id == gold; }));
    showOk();
    // A dialog that is still hidden gets its rows from onEnabled() instead, so they are not loaded
    // twice.
    if (object().isActiveInScene()) startTask(InitializeUI());
}

Routine ItemConsumer::InitializeUI() {
    scrollView->about(nullptr);
    return showCosts();
}

Routine ItemConsumer::showCosts() {
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await scrollView->ShowList<UIChangeStuff>(
        request.fixedConsume, [](int, const Shared<Stuff>& cost, UIChangeStuff& row, bool&) { row.Setup(cost, 1); });
}

void ItemConsumer::showChange(const AbilityStatus::ForInt& before, const AbilityStatus::ForInt& after) {
    const JsonValue::Object table;
    for (const char* stat : {"hp", "mp", "atk", "mag", "def", "mdef", "agi"}) {
        const int from = before.GetAbility(stat), gain = after.GetAbility(stat) - from;
        // A loss brings its own minus sign, so a plus is added only to gains. For atk from 1200 to
        // 1350, "atk" is "1,200[FFD95F]+150[-]", "now_atk" is 1350, the value afterwards, and
        // "gain_atk" is "+150".
        const std::string more = gain == 0 ? "" : (gain > 0 ? "+" : "") + toText(int64_t(gain), "#,0");
        table.set(stat, format("{0}[FFD95F]{1}[-]", toText(int64_t(from), "#,0"), more));
        table.set(std::string("now_") + stat, from + gain);
        table.set(std::string("gain_") + stat, more);
    }
    changeAbility->SetSource(json::write(table));
}

void ItemConsumer::showPayment(const Shared<Stuff>& gold) {
    const bool isAny = gold && gold->amount > 0;
    if (payment && isAny) payment->Setup(*gold, true);
    payment->object().active(isAny);
}

bool ItemConsumer::isEnough() const {
    return request.fixedConsume.empty() || ClientData::instance->CanPay(request.fixedConsume);
}

void ItemConsumer::cheer() const {
    for (const auto& flash : flashes) flash->restart();
}

void ItemConsumer::showOk() {
    isSpending = false;
    // Two separate states: OK is off while isReady() fails, but when only isAllowed() fails it is
    // merely grey and can still be tapped.
    okBtn->SetStateCustom(isReady());
    okBtn->object().getOrAdd<UIGroup>().isGrey(isReady() && !isAllowed());
}

void ItemConsumer::spend() {
    // The lock comes before the callback, which may call Setup at once. Locking afterwards would
    // undo the showOk() in there and leave OK off.
    isSpending = true;
    okBtn->SetStateCustom(false);
    request.okCB();
}

void ItemConsumer::askAndSpend() {
    if (request.preAskTitle.empty() || TutorialSystem::InTutorial()) return spend();
    UIPopUp_::Open(request.preAskTitle, request.preAskContent, On(this, [this] { spend(); }), nullptr);
}

void ItemConsumer::Ok() { spend(); }

void ItemConsumer::No() {
    // Hidden before the callback, so that a callback which opens this dialog again is not undone.
    object().active(false);
    request.noCB();
}
