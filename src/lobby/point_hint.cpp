/*
 * Keeps two lists of keys: those seen, stored in ClientConfig per player, and those unseen,
 * rebuilt from the cashier's products at each full look. Widgets report what they show, which
 * moves a key from one to the other and puts out the top dots with the last one.
 */
#include "lobby/point_hint.h"

#include "core/client_config.h"
#include "lobby/point_hint_object.h"
#include "shop/cashier_data.h"

List<Text> PointHint_Cashier::GetClientPointHint() {
    List<Text> seen = kEmpty;
    json::tryRead(ClientConfig::Get<Text>(ofPlayer(ClientConfigKey::ForString::pointHintList)), seen);
    return seen;
}

bool PointHint_Cashier::GetAllPointHintData(PointHintObject& top) {
    if (!topPointHintObjects.contains(&top)) topPointHintObjects.add(&top);
    const List<Text> seen = GetClientPointHint();
    unseen = kEmpty;
    for (const auto& product : CashierData::GetInstance()->productList) {
        if (!product->pointHint || !product->isOnOffer()) continue;
        // Must equal the mainKey that SetupKey builds, as in "Cashier_DAILY_12"; otherwise seeing
        // the product would not take it off the list.
        const Text key = format("{0}_{1}_{2}", PointHintType::Cashier, product->category, product->id);
        if (!seen.contains(key)) unseen.add(key);
    }
    return !unseen.empty();
}

bool PointHint_Cashier::CheckClientPointHintData(PointHintObject& widget) {
    const List<Text> seen = GetClientPointHint();
    const bool isKnown = seen.contains(widget.mainKey);
    if (!isKnown) {
        seen.add(widget.mainKey);
        ClientConfig::Set(ofPlayer(ClientConfigKey::ForString::pointHintList), Text(json::write(seen)));
    }
    // The dots are touched just when this very key was the last one unseen. A registered widget
    // may be gone by then.
    if (unseen.remove(widget.mainKey) && unseen.empty())
        for (const auto& top : topPointHintObjects)
            if (top) top->displayObj->active(false);
    return isKnown;
}

List<Text> PointHint_Cashier::GetPointHintList(PointHintType type) const {
    return type == PointHintType::Cashier ? unseen : List<Text>(kEmpty);
}
