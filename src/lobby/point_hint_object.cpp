/*
 * Gives a widget the key by which the hints know it. A Top widget takes the bare type as its key
 * and sets its dot on creation; the others collect parts with AddKey and join them once with
 * SetupKey.
 */
#include "lobby/point_hint_object.h"

#include "engine/text/enum_names.h"
#include "engine/text/text_tools.h"
#include "lobby/lobby_mode.h"

DEFINE_COMPONENT(PointHintObject)

void PointHintObject::onCreated() {
    if (level != PointHintLevel::Top || !LobbyMode::instance) return;
    mainKey = toText(pointHintType);
    displayObj->active(LobbyMode::instance->pointHintManager->GetAllPointHintData(*this));
}

void PointHintObject::AddKey(const Text& key) {
    if (!mainKey.empty()) return;
    if (keyList.empty()) keyList.add(toText(pointHintType));
    keyList.add(key);
}

void PointHintObject::SetupKey() {
    if (!mainKey.empty()) return;
    // The parts Cashier, DAILY and 12 give "Cashier_DAILY_12".
    for (const Text& part : keyList) mainKey += (mainKey.empty() ? "" : "_") + part;
}

// For that key Top gives "Cashier", A "DAILY", B "12", and C, past the end, an empty text.
Text PointHintObject::GetLevelKey() const {
    const List<Text> parts = split(mainKey, "_");
    return int(level) < parts.count() ? parts[size_t(level)] : Text("");
}
