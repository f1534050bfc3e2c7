/*
 * Keeps the card rows by id and answers questions about them: which cards belong in a list, what
 * range their values span, and which animation or asset names to use. SetDataInfo has to run
 * first, since the lists and ranges walk the same table. The sign of a row's order decides much of
 * this: rows below 0 stay out of player lists and ranges. A few methods also draw on the player's
 * own data, such as owned cards, saved favorites and the sort keys of the list on screen.
 */
#include "masterdata/card_data.h"

#include "core/client_config.h"
#include "core/project_config.h"
#include "engine/base/empty.h"
#include "masterdata/card_information.h"
#include "masterdata/char_info_data.h"
#include "masterdata/item_data.h"
#include "net/card.h"
#include "net/client_data.h"

DEFINE_RECORD(CardData::Information)

CardData* CardData::GetInstance() { return instanceOf<CardData>(); }

void CardData::SetDataInfo(const std::string& json) {
    // Empty entries are skipped, and a row whose id is already in the table takes the place of the
    // old one.
    for (const Row& row : json::read<List<Row>>(json))
        if (row) table.set(row->id, row);
}

CardData::Row CardData::GetDataInfo(int id) const {
    const Row* row = table.find(id);
    if (row) return *row;
    logWarning(format("Cannot find id: {0}", id));
    return nullptr;
}

CardData::Row CardData::GetDataInfoMain(bool) const {
    // The first main row in the table's order wins. The owned cards matter only when there is
    // none, and with no cards either the result is null.
    for (const auto& [id, row] : table)
        if (row->isMain) return row;
    const List<Shared<Card>>& owned = ClientData::instance->myCards;
    return owned.empty() ? nullptr : table.get(owned[0]->id);
}

namespace {
// The test runs before the filter, so a caller's filter sees only rows of the right kind. An empty
// filter leaves nothing out.
template <class Test>
List<CardData::Row> cardsWhere(const Map<int, CardData::Row>& table, const CardData::NeedFilter& isLeftOut, Test test) {
    List<CardData::Row> cards;
    for (const auto& [id, row] : table)
        if (test(*row) && !(isLeftOut && isLeftOut(row))) cards.add(row);
    return cards;
}

auto isListed(CardData::Type type) {
    // Captures type by value, because the returned function is used after this call has ended.
    return [type](const CardData::Information& row) { return row.order >= 0 && row.cardType == int(type); };
}
}  // namespace

List<CardData::Row> CardData::GetPlayerCardDatas(const NeedFilter& NeedFilter) const {
    return cardsWhere(table, NeedFilter, isListed(Type::Unit));
}

List<CardData::Row> CardData::GetPlayerMemoryCardData(const NeedFilter& NeedFilter) {
    // An empty result is not kept: the next call then searches again, with its own filter. Once
    // cards are found, rows loaded later do not get into the list.
    if (!memoryCardTable.empty()) return memoryCardTable;
    memoryCardTable = cardsWhere(table, NeedFilter, isListed(Type::MemoryCard));
    return memoryCardTable.copy();
}

List<CardData::Row> CardData::GetMonsterCardDatas(bool needCharInfo, const NeedFilter& NeedFilter) const {
    return cardsWhere(table, NeedFilter, [&](const Information& row) {
        // Order 0 passes here and in isListed too, so such a card can appear among both monsters
        // and player cards. The character info is looked up only when it is asked for.
        return row.order <= 0 && (!needCharInfo || CharInfoData::GetInstance()->GetDataInfo(row.libraryInfo));
    });
}

template <class Value>
void CardData::range(Value value, int& min, int& max) const {
    min = max = -1;
    // A flag marks the first row, as -1 in min could also be a real value of a card.
    bool isFirst = true;
    for (const auto& [id, row] : table) {
        if (row->order < 0) continue;
        min = isFirst ? value(*row) : std::min(min, value(*row));
        max = isFirst ? value(*row) : std::max(max, value(*row));
        isFirst = false;
    }
}

void CardData::GetLimitRange(int& min, int& max) const {
    range([](const Information& row) { return row.limit; }, min, max);
    // The range of limits starts at 0 whatever the cards hold; without listed cards it is 0 to -1.
    min = 0;
}
void CardData::GetJobRange(int& min, int& max) const {
    range([](const Information& row) { return row.job; }, min, max);
}
void CardData::GetElemRange(int& min, int& max) const {
    range([](const Information& row) { return row.elem; }, min, max);
}
void CardData::GetCardTypeRange(int& min, int& max) const {
    range([](const Information& row) { return row.cardType; }, min, max);
}

void CardData::GetRareRange(int& min, int& max) const {
    min = max = -1;
    for (const auto& [id, row] : table) {
        // Leaving out rare values of 0 and below is what lets -1 mean "none yet" in the next step.
        if (row->order < 0 || row->rare <= 0) continue;
        min = min == -1 ? row->rare : std::min(min, row->rare);
        // The top end counts what a card can rise to, the bottom end what it starts with: cards of
        // rare 2 up to 5 and rare 3 up to 4 give 2 to 5.
        max = std::max(max, row->rareMax());
    }
}

namespace {
// Takes the field as a pointer to member, so one function serves all the name getters. A null row
// and an empty name both give the fallback, so those getters accept a null row.
Text nameOr(const CardData::Row& info, Text CardData::Information::* name, std::string_view otherwise) {
    return info && !((*info).*name).empty() ? (*info).*name : Text(otherwise);
}
}  // namespace

using Info = CardData::Information;
using Config = ProjectConfig;

Text CardData::GetIdleName_tachie(const Row& info) {
    return nameOr(info, &Info::tachieSpineDefaultAnimateIdle, Config::CHAR_ANIMATE_NAME_IDLE);
}
Text CardData::GetWinkName_tachie(const Row& info) {
    return nameOr(info, &Info::tachieSpineDefaultAnimateWink, Config::CHAR_ANIMATE_NAME_WINK);
}
Text CardData::GetSkinName_tachie(const Row& info) {
    return nameOr(info, &Info::tachieSpineDefaultSkin, Config::CHAR_SKIN_NAME);
}
Text CardData::GetIdleName_battle(const Row& info) {
    return nameOr(info, &Info::btSpineIdle, Config::SD_BATTLE_CHAR_ANIMATE_NAME_IDLE);
}
Text CardData::GetWalkName_battle(const Row& info) {
    return nameOr(info, &Info::btSpineWalk, Config::SD_BATTLE_CHAR_ANIMATE_NAME_WALK);
}
Text CardData::GetRunName_battle(const Row& info) {
    return nameOr(info, &Info::btSpineRun, Config::SD_BATTLE_CHAR_ANIMATE_NAME_RUN);
}
Text CardData::GetAttackName_battle(const Row& info) {
    return nameOr(info, &Info::btSpineAttack, Config::SD_BATTLE_CHAR_ANIMATE_NAME_ATK);
}
Text CardData::GetWoundName_battle(const Row& info) {
    return nameOr(info, &Info::btSpineWound, Config::SD_BATTLE_CHAR_ANIMATE_NAME_WOUND);
}
Text CardData::GetStunName_battle(const Row& info) {
    return nameOr(info, &Info::btSpineStun, Config::SD_BATTLE_CHAR_ANIMATE_NAME_STUN);
}

Text CardData::GetSkeletonAssetName_battle(const Row& info, const Shared<UserInfo>& avatar) {
    if (!info) return "";
    if (info->isMain) return Info::GetMainCardAsset(info->btSpineAsset, avatar);
    // An asset name counts only when the row names a bundle too; otherwise the result is empty, as
    // for a null row.
    return info->btSpineBundle.empty() ? Text("") : info->btSpineAsset;
}

List<int> CardData::GetFavoriteList() {
    const std::string key = ofPlayer(ClientConfigKey::ForString::favoriteCardList);
    const Text saved = ClientConfig::Get<Text>(key);
    List<int> favorites = kEmpty;
    // The first read stores an empty JSON list, so the setting exists from then on.
    if (saved.empty())
        ClientConfig::Set(key, "[]");
    else
        json::tryRead(saved, favorites);
    return favorites;
}

bool CardData::CheckCardSkin(int cardID) {
    const auto isSkin = [&](const ItemData::Information& item) {
        // Both must hold for the same item: it points at this card and has the Skin usage among
        // its types.
        return item.param1 == cardID && item.type_extra().contains(ItemData::UsageType::Skin);
    };
    return !ItemData::GetInstance()->GetInfosByCondition(isSkin).empty();
}

void CardData::SnapShotTableByUID(std::string_view sortType, const Map<Text, int>& showListIndex,
                                  const Map<Text, Shared<Card>>& showlist) {
    // Keys of the list shown before must go first, or assets that are no longer shown would keep
    // theirs.
    ClearSnapShot();
    for (const auto& [uid, card] : showlist) {
        const int* index = showListIndex.find(uid);
        const Row* row = table.find(card->id);
        double shown = 0;
        // A card without a row or without an index gets a warning and no sort key, so readers of
        // snapShotTable must expect missing ids. The cards in showlist must not be null, as their
        // id is read before any check.
        if (!row)
            logWarning(format("Cannot find carddata by {0}", card->id));
        else if (!index)
            logWarning(format("Cannot find index by {0} (uuid={1})", card->id, uid));
        else
            snapShotTable.set(uid, (*row)->GetSortUID(sortType, *index, card, shown));
    }
}
