// Stats that the player has engraved into the piece. The server draws what they are and how good.
#include "battle/battle_formula.h"
#include "core/caption.h"
#include "engine/base/log.h"
#include "items/equipment/ui_equipment_info.h"
#include "items/item_consumer.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_ability_data.h"
#include "masterdata/refine_data.h"
#include "net/asset.h"
#include "net/stuff.h"
#include "ui/dialogs/ui_pop_up_options.h"

using Slots = List<EquipmentData::Information::CustomizeSlot>;

// One text for all given engravings together, at the rarity that the piece has now. An engraving's
// worth is therefore worked out anew after the stars rise.
Text UIEquipmentInfo::engraved(const Slots& slots) const {
    return record()->GetCustomizeAbility(thisAsset->rare, slots)->GetAbilityString();
}

// Asks for the stats of one engraving at a time, since the sum over several would no longer tell
// which place a stat belongs to. An engraving with two stats gives two entries with the same
// place.
List<EngravedStat> UIEquipmentInfo::engravedStats(const Slots& slots) const {
    List<EngravedStat> stats = kEmpty;
    for (const auto& one : slots)
        for (const auto& [key, value] : record()->GetCustomizeAbility(thisAsset->rare, {one})->GetAbilityList())
            stats.add({one.slot, key, Caption::GetAbility(key),
                       AbilityStatus::IsTargetAbilityDouble(key)
                           ? Caption::GetAbilityEnhance(value)
                           : Caption::GetAbilityEnhance(BattleFormula::ToInt(value))});
    return stats;
}

// All that one engraving could be; each may bring several stats.
List<EngravedStat> UIEquipmentInfo::chancesFor(int ordinal) const {
    // Each curve of the gear is one possible outcome, read at the piece's rarity and the
    // engraving's ordinal. A curve without a row or without stats there is left out.
    List<EngravedStat> chances = kEmpty;
    for (const int curve : record()->curveAbility_customize) {
        const auto point = CurveAbilityData::GetInstance()->GetDataInfo(curve, thisAsset->rare, ordinal);
        EngravedStat chance{.place = ordinal};
        if (point)
            for (const auto& [stat, value] : point->GetAbilityList()) {
                // An empty name marks the first stat of the curve, so this must come before the
                // name grows. For a curve with attack and defense, key is that of whichever is
                // listed first and the name holds both.
                if (chance.name.empty()) chance.key = stat;
                chance.name +=
                    (chance.name.empty() ? "" : Caption::Get("ability_link_symbol")) + Caption::GetAbility(stat);
            }
        if (!chance.name.empty()) chances.add(chance);
    }
    return chances;
}

// Outcomes are joined by the conjunction caption, whereas the stats within one outcome are joined
// by the symbol used in chancesFor; the two levels stay apart in the text.
static Text namesOf(const List<EngravedStat>& chances) {
    Text all = "";
    for (const auto& chance : chances)
        all += (all.empty() ? "" : Caption::Get("ability_link_conjunction")) + chance.name;
    return all;
}

// It may still cost nothing.
static bool hasStep(int refineType, int step) {
    return RefineData::GetInstance()->GetDataInfo(refineType, step) != nullptr;
}

void UIEquipmentInfo::ClickCustomize() {
    // 0 stands for no free place, either because the gear cannot be engraved or because all places
    // are taken. Run again after a successful step, this finds the next ordinal or closes the
    // dialog.
    const int next = record()->CanCustomize() ? record()->GetFreeCustomize(*thisAsset) : 0;
    const int type = record()->refineType_customize;
    if (next == 0 || !hasStep(type, next)) return closeConsumer();
    const Slots slots = record()->GetCustomized(*thisAsset);
    const Text before =
        slots.empty() ? "2_lobby_itemConsumer_customizeBefore_empty" : "2_lobby_itemConsumer_customizeBefore";
    // next is captured, so the server is asked for the same ordinal whose price and chances the
    // player saw.
    const auto customize = [this, next] {
        send({"customize",
              [this] { ClickCustomize(); },
              [this] { owner.refineCB(thisAsset, slot); },
              nullptr,
              {{"customize_times", next}}});
    };
    const auto chances = chancesFor(next);
    // The first text counts used and remaining places: with 1 engraving of at most 3 it gets 1 and
    // 2. The piece is asked about once more before the price, under its own name.
    ask("2_lobby_itemConsume_customize",
        {.fixedConsume = costs(type, next),
         .okCB = On(this, customize),
         .title = titled("2_equip_customize"),
         .str = {Caption::Get(before, slots.count(), record()->max_customize - slots.count(), engraved(slots)),
                 Caption::Get("2_lobby_itemConsumer_customize_hint_before"),
                 Caption::Get("2_lobby_itemConsumer_customizeAfter", namesOf(chances)),
                 Caption::Get("2_lobby_itemConsumer_customize_hint_after")},
         .preAskTitle = info->GetName(),
         .preAskContent = Caption::Get("2_equip_customize_doubleCheckMsg"),
         .hint = Caption::Get("2_equip_customize_hint"),
         .engraved = engravedStats(slots),
         .chances = chances});
}

void UIEquipmentInfo::ClickClearCustomize() {
    const Slots slots = record()->GetCustomized(*thisAsset);
    // The refine type comes from the configuration and not from the gear's row, and its step is 0
    // however many engravings there are.
    const int type = ConfigIntData::GetInstance()->GetConfig("equip_customize_refineID_clearAll");
    if (slots.empty() || !hasStep(type, 0)) return closeConsumer();
    // Once the redrawn piece has no engravings left, the repeated call finds slots empty and
    // closes the dialog.
    const auto clear = [this] {
        send({"clearCustomize", [this] { ClickClearCustomize(); }, [this] { owner.refineCB(thisAsset, slot); }});
    };
    ask("2_lobby_itemConsume_customizeClear",
        {.fixedConsume = costs(type, 0),
         .okCB = On(this, clear),
         .title = titled("2_equip_customize_clear"),
         .str = {Caption::Get("2_lobby_itemConsumer_customizeClearBefore", engraved(slots)),
                 Caption::Get("2_lobby_itemConsumer_customizeClear_hint_before"),
                 Caption::Get("2_lobby_itemConsumer_customizeClearAfter"),
                 Caption::Get("2_lobby_itemConsumer_customizeClear_hint_after")},
         .hint = Caption::Get("2_equip_customizeClear_hint"),
         .engraved = engravedStats(slots)});
}

// --- One of them again

void UIEquipmentInfo::ClickReCustomize() {
    // With a single engraving there is nothing to choose, so its question opens directly. With
    // several, a list of options names each by ordinal and stats.
    const Slots slots = record()->GetCustomized(*thisAsset);
    if (slots.count() == 1) return ReCustomize(slots[0].slot);
    if (slots.empty()) return;
    const UIPopUpOptions::Options options;
    // Each option captures its own engraving by value, because it is used when the player picks,
    // long after the loop has ended.
    for (const auto& one : slots)
        options.add(New<UIPopUpOptionData>(Caption::Get("2_equip_customize_times", one.slot) +
                                               Caption::Get("2_equip_customize_timesAndContent_link") + engraved({one}),
                                           On(this, [this, one](int) { ReCustomize(one.slot); })));
    UIPopUpOptions::Open(info->GetName(), Caption::Get("2_equip_customize_redo_choose_customize_times"), options,
                         nullptr);
}

// ordinal is the place number stored in the engraving, not its position in the list: the options
// pass one.slot, and the search compares the same field.
void UIEquipmentInfo::ReCustomize(int ordinal) {
    const auto chosen = record()->GetCustomized(*thisAsset).find([=](const auto& one) { return one.slot == ordinal; });
    const Text now = engraved({chosen});
    const int type = ConfigIntData::GetInstance()->GetConfig("equip_customize_refineID_redo");
    // No text means that there is nothing to draw again at this place. It is logged, and the
    // question is closed instead of showing an empty comparison.
    if (now.empty()) logWarning(format("Cannot find attribute({0}) or customize times({1})", now, ordinal));
    if (now.empty() || !hasStep(type, ordinal)) return closeConsumer();
    // Repeats with the same ordinal, so after a draw the question stays open on this place with
    // the new stats, and the player can draw once more.
    const auto redo = [this, ordinal] {
        send({"reCustomize",
              [this, ordinal] { ReCustomize(ordinal); },
              [this] { owner.refineCB(thisAsset, slot); },
              nullptr,
              {{"customize_times", ordinal}}});
    };
    // The same outcomes as for a first engraving at this ordinal; only the refine type, and with
    // it the price, comes from the configuration.
    const auto chances = chancesFor(ordinal);
    ask("2_lobby_itemConsume_customizeReDo",
        {.fixedConsume = costs(type, ordinal),
         .okCB = On(this, redo),
         .title = titled("2_equip_customize_redo"),
         .str = {Caption::Get("2_lobby_itemConsumer_customizeReDoBefire",
                              Caption::Get("2_equip_customize_times", ordinal), now),
                 Caption::Get("2_lobby_itemConsumer_customize_hint_before"),
                 Caption::Get("2_lobby_itemConsumer_customizeReDoAfter", namesOf(chances)),
                 Caption::Get("2_lobby_itemConsumer_customize_hint_after")},
         .hint = Caption::Get("2_equip_customizeReDo_hint"),
         .engraved = engravedStats({chosen}),
         .chances = chances});
}
