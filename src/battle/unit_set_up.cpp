/*
 * Turns the points of the battle map into units, with their cards, owners and memory cards.
 * placeUnits() walks the points in order; for each teammate or enemy buildUnit() finds a card,
 * makes the unit, merges its memory cards into it and passes it to join(), which enters it in the
 * battle's lists. A point id of -1 stands for the next slot of the player's team, so the order of
 * the points decides who gets which slot. Links between enemies come last, when all units exist.
 */
#include "battle/battle_set_up.h"
#include "battle/screen/battle_cut_controller.h"
#include "core/project_config.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/player_data.h"
#include "net/team.h"

namespace {

Shared<Card> findCard(const Shared<PlayerData>& player, int cardID) {
    return player->cards.find([=](const Shared<Card>& card) { return card->id == cardID; });
}

// An assetID picks out a particular card, while several cards of a player can share the id that
// findCard() looks for.
Shared<Card> findAsset(const Shared<PlayerData>& player, const Text& assetID) {
    return player->cards.find([&](const Shared<Card>& card) { return card->assetID == assetID; });
}

BattleUnitData::CardInfo infoOf(int cardID) { return CardData::GetInstance()->GetDataInfo(cardID); }

}  // namespace

void BattleSetUp::placeUnits() {
    int index = 0;
    // buildUnit() returns a bool that is added to index, so places left empty make no gap in the
    // numbers. Memory points are passed over here and read by addMemoryCards().
    for (const Point& point : battle.map->pointObject)
        if (point->type() == PointType::Teammate || point->type() == PointType::Enemy) index += buildUnit(point, index);
    linkHosts();
    // Only a card from the player's own team sets hasPlayerCard; a lent card alone doesn't satisfy
    // this check.
    if (hasPlayerSlot && !hasPlayerCard)
        fail("不是RP關卡但也沒有隊友--->返回大廳", "驗證失敗-不是RP關卡但也沒有隊友--->返回大廳");
}

// False: nobody stands at this point.
bool BattleSetUp::buildUnit(const Point& point, int index) {
    // Starts as an empty player, so that a unit without a real owner still gets an object and not
    // null.
    Player owner = New<PlayerData>();
    CardRef card;
    if (point->id == -1) {
        hasPlayerSlot = true;
        card = takeTeamCard(owner);
        if (!card) return false;
    } else if (point->type() == PointType::Teammate) {
        card = drawOwnCard(point->id, nullptr);
    } else if (battle.enemyData) {
        card = findCard(battle.enemyData, point->id);
        owner = battle.enemyData;
    }
    // An id of -1 names no card data, so the card's own id is used; the early return above makes
    // sure that there is a card. Other points name their data themselves and can do without a
    // card.
    const auto info = infoOf(point->id == -1 ? card->id : point->id);
    auto unit = std::make_unique<BattleUnitData>(battle.map, point, info, owner, card, index);
    if (!unit->infoRef) return false;
    addMemoryCards(*unit, point, owner);
    // Both must be set before join(), which files the unit by battle and wave.
    unit->wave_id = point->wave;
    unit->battle_id = point->battle;
    join(battle.addUnit(std::move(unit)));
    return true;
}

void BattleSetUp::join(Unit unit) {
    battle.ListUnitData.add(unit);
    battle.OriginListUnitData.add(unit);
    const bool isAlly = unit->Team == 0;
    Text& first = isAlly ? battle.left_card_assetID : battle.right_card_assetID;
    if (first.empty()) first = unit->assetID;
    (isAlly ? battle.left_card_assetIDs : battle.right_card_assetIDs)[unit->battle_id].add(unit->assetID);

    // Only allies have their skeletons added here, and only if there is a cut controller.
    if (const auto pictures = isAlly ? BattleCutController::GetInstance() : nullptr)
        unit->cacheKey = pictures->AddNewSkeleton(battle.GetSkinInfoOverride(unit), unit->playerDataRef);

    int& lastWave = isAlly ? battle.MaxAllyWave : battle.MaxEnemyWave;
    lastWave = std::max(lastWave, unit->wave_id);
    const int wave = isAlly ? battle.CurrentAllyWave : battle.CurrentEnemyWave;
    // Units of other waves or battles are entered in the lists but not placed yet.
    if (unit->wave_id == wave && unit->battle_id == battle.CurrentGVGIndex) battle.PlaceUnit(unit);
}

// The card in the next slot of the player's team. One slot may hold another player's card instead.
BattleSetUp::CardRef BattleSetUp::takeTeamCard(Player& owner) {
    if (!team) return nullptr;
    // The slot is used up even when it is empty. With members A, empty, B the third point still
    // gets B, and the second stays free unless it is the support slot.
    const size_t slot = teamCheckIdx++;
    const Text assetID = slot < team->member.size() ? team->member[slot] : Text();
    if (assetID.empty()) {
        owner = battle.supporterData;
        return slot == ProjectConfig::SUPPORT_INDEX ? supportCard(false) : nullptr;
    }
    owner = battle.myPlayerData;
    const CardRef card = findAsset(owner, assetID);
    if (card) hasPlayerCard = true;
    return card;
}

// One of the player's cards of that kind. The draw leaves out the last one, and is made for a single card, too.
BattleSetUp::CardRef BattleSetUp::drawOwnCard(int cardID, CardRef otherwise) const {
    List<CardRef> cards;
    for (const CardRef& card : battle.myPlayerData->cards)
        if (card->id == cardID) cards.add(card);
    // Without a match no draw is made. A unit passes nullptr as the fallback, a memory point the
    // card used before it.
    return cards.empty() ? otherwise : cards[size_t(BattleFormula::RandomRange_int(0, cards.count() - 1))];
}

// The card that the supporting player lends, at a level that the player may use.
BattleSetUp::CardRef BattleSetUp::supportCard(bool isMemoryCard) const {
    const Player& supporter = battle.supporterData;
    if (!supporter || !supporter->profile) return nullptr;
    const SupportTime timing =
        isMemoryCard ? SupportTime::represents_memoryCard : SupportTime::represents_battle_normal;
    const CardRef card = supporter->profile->GetRepresentCard(timing, supporter->cards, isMemoryCard);
    if (!card) return nullptr;
    const int most = battle.isReplay ? battle.myPlayerData->profile->GetLevel() : ProjectConfig::GetSupportAllowLvMax();
    const auto info = infoOf(card->id);
    // A limit of 60 brings a card of level 80 down to 60 and leaves one of level 45 alone. A limit
    // below 1 means none.
    if (most >= 1 && card->GetLevel(info) > most) card->SetLevel(most, info);
    return card;
}

// Adds what the unit's memory cards give. Points without a matching card of the player use the one before.
void BattleSetUp::addMemoryCards(BattleUnitData& unit, const Point& holder, Player& owner) {
    const PointType type = holder->type() == PointType::Teammate ? PointType::TeammateMemory : PointType::EnemyMemory;
    // Starts at 0 for each unit, and so has to count the team slots of other holders, too.
    size_t slot = 0;
    CardRef card;
    for (const Point& point : battle.map->pointObject) {
        if (point->memoryHolder == -1 || point->type() != type) continue;
        const bool isTeamSlot = point->id == -1;
        if (point->memoryHolder != holder->memoryHolder) {
            // Adds 1 for a team slot and 0 otherwise. If an earlier holder has two team slots, the
            // next holder's first one is slot 2.
            slot += isTeamSlot;
            continue;
        }
        if (isTeamSlot) {
            if (!team || !takeMemoryCard(slot++, card, owner)) continue;
        } else if (type == PointType::TeammateMemory) {
            card = drawOwnCard(point->id, card);
        } else if (battle.enemyData) {
            card = findCard(battle.enemyData, point->id);
        }
        // takeMemoryCard() returned true for a team slot, so card is set here.
        const auto info = infoOf(isTeamSlot ? card->id : point->id);
        if (!info) continue;
        // Made just to be merged and never entered in the battle's lists, which is why its index
        // can be 0.
        unit.MergeBattleUnit(BattleUnitData(battle.map, point, info, owner, card, 0), holder);
    }
}

// True only if card now holds one. An empty slot counts just at the support index, where the card
// and the owner come from the supporter; any other empty slot leaves card as it was.
bool BattleSetUp::takeMemoryCard(size_t slot, CardRef& card, Player& owner) const {
    const Text assetID = slot < team->memoryCard.size() ? team->memoryCard[slot] : Text();
    if (!assetID.empty()) {
        card = findAsset(battle.myPlayerData, assetID);
    } else {
        if (slot != ProjectConfig::SUPPORT_CARD_INDEX || !battle.supporterData) return false;
        card = supportCard(true);
        if (card) owner = battle.supporterData;
    }
    return card != nullptr;
}

// Some enemies stand and fall with another one.
void BattleSetUp::linkHosts() {
    const auto findEnemy = [this](int cardID, auto test) {
        return battle.ListUnitData.find([&](const Unit& unit) {
            return unit->Team == 1 && unit->id == cardID && test(*unit) && battle.IsExsistUnit(unit);
        });
    };
    for (const Point& point : battle.map->pointObject) {
        if (point->type() != PointType::Enemy) continue;
        // The enemy is found by kind and place, since several of a kind may stand on the map. The
        // host is named by kind alone, so the first match is taken.
        const Unit held =
            findEnemy(point->id, [&](const BattleUnitData& unit) { return unit.x == point->x && unit.y == point->y; });
        const Unit host = findEnemy(point->host, [](const BattleUnitData&) { return true; });
        // The last check keeps an enemy from becoming its own host when both searches find the
        // same unit.
        if (held && host && held != host) held->HostTarget = host;
    }
}
