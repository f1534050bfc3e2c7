/*
 * Collects the quests that the player can sweep now, either from open areas or for the sake of his
 * cards. Both ways put every quest through canSweep, and ofAreas walks the areas with a filter
 * from its caller. The way for cards first takes the battle events of the player's own cards and
 * then adds area quests that drop bond items, leaving out those already found.
 */
#include "quests/sweepable_quests.h"

#include <functional>

#include "cards/chara_profile.h"
#include "core/project_config.h"
#include "core/time_period.h"
#include "masterdata/char_event_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/stuff.h"
#include "quests/quest_facts.h"

using Quest = BattleMapData::Information;
using Area = BattleAreaData::Information;

static bool canSweep(const Quest& quest) {
    if (quest.teamType() != BATTLE_TYPE::NORMAL || quest.mapSpeedBattleType != BattleMapData::MapSpeedBattleType::MopUp)
        return false;
    // Every star must have been won; a quest that has none passes.
    for (int i = 0; i < quest.starType.count(); i++)
        if (!quest.IsGotStar(i)) return false;
    return quest.HasDailyLimit(true) && quest.CanUse();
}

static void add(SweepableQuests& list, const Shared<Quest>& quest, MopUpQuestType type, const Shared<Card>& card) {
    const auto entry = New<SweepableQuest>();
    entry->quest = quest, entry->type = type, entry->card = card;
    list.add(entry);
}

static SweepableQuests ofAreas(const std::function<bool(const Area&)>& isWanted) {
    SweepableQuests found = kEmpty;
    // Read once, so that all areas are judged by the same moment.
    const DateTime now = ServerClock::serverTime();
    for (const auto& area : BattleAreaData::GetInstance()->GetTable()) {
        // FORCE_DISABLE rules an area out at once. Only DEFAULT is also held to the area's time
        // here; for other rules the caller's filter decides alone.
        if (area->displayRule == DisplayRule::FORCE_DISABLE || !isWanted(*area) ||
            (area->displayRule == DisplayRule::DEFAULT && !area->time()->IsInTime(now)))
            continue;
        for (const auto& quest : BattleMapData::GetInstance()->GetDataInfos(area->id, area))
            if (canSweep(*quest)) add(found, quest, MopUpQuestType::Default, nullptr);
    }
    return found;
}

SweepableQuests sweepableQuestsOfAreas() {
    return ofAreas([](const Area& area) { return questFacts::isAreaOpen(area.id); });
}

// --- Of cards

static bool isUnlocked(const CharEventData::Information& event, const Card& card) {
    // Turns the card's kizuna points into a level by the curve. It is a lambda so that the lookup
    // happens only for events that ask for a bond, those with kizuna above 0.
    const auto bond = [&] {
        return ExpCurveData::GetInstance()->GetLevelByExp(card.GetAttribute(AttributeKey::Card::kizuna),
                                                          CharaProfile::kizuna_curve());
    };
    return event.type == CHAR_EVENT_TYPE::BATTLE && card.GetLevel() >= event.level && card.rare >= event.rare &&
           (event.kizuna <= 0 || bond() >= event.kizuna);
}

static List<int> bondItems() {
    constexpr int kBond = 100;  // param1 of what strengthens it
    List<int> items = kEmpty;
    for (const auto& item : ItemData::GetInstance()->GetTable()) {
        const auto suits = [&](const Shared<Card>& card) { return item->Kizuna_IsMatchRule(card->id); };
        // With an empty paramA1 the item is taken without asking the cards. Otherwise at least one
        // card of the player must match its rule.
        if (item->param1 == kBond && item->param2 > 0 &&
            (item->paramA1.empty() || ClientData::instance->myCards.any(suits)))
            items.add(item->id);
    }
    return items;
}

SweepableQuests sweepableQuestsOfCards() {
    constexpr int kFragment = 10000;  // added to a card's id: the item that it is made from
    SweepableQuests found = kEmpty;
    for (const auto& card : ClientData::instance->myCards)
        for (const auto& event : CharEventData::GetInstance()->GetDataInfos(card->id)) {
            if (!isUnlocked(*event, *card)) continue;
            // The quest of a card's event is filed under the card's id as its area and the event's
            // id as its quest.
            const auto quest = BattleMapData::GetInstance()->GetDataInfo(event->cardID, event->id);
            if (!quest || !canSweep(*quest)) continue;
            // For card 23 the loot is searched for item 10023. If it is there the entry counts as
            // Card, otherwise as Ink.
            const bool givesCard = quest->loots.any([&](const auto& loot) { return loot->id == card->id + kFragment; });
            add(found, quest, givesCard ? MopUpQuestType::Card : MopUpQuestType::Ink, card);
        }

    const List<int> bonds = bondItems();
    // Asks only for the area's time, not for isAreaOpen as sweepableQuestsOfAreas does. It thereby
    // holds areas to their time even where their display rule does not.
    const auto isRunning = [](const Area& area) { return area.time()->IsInTime(ServerClock::serverTime()); };
    for (const auto& entry : ofAreas(isRunning)) {
        // Area and quest id together identify a quest. As the card quests are already in the list,
        // their entries win and keep their card and type.
        const auto isKnown = [&](const auto& other) {
            return other->quest->areaID == entry->quest->areaID && other->quest->questID == entry->quest->questID;
        };
        // A quest has a time of its own besides that of its area, and both must be running.
        if (!found.any(isKnown) && entry->quest->time()->IsInTime(ServerClock::serverTime()) &&
            entry->quest->loots.any([&](const auto& loot) { return bonds.contains(loot->id); }))
            found.add(entry);
    }
    return found;
}
