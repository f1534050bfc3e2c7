#pragma once
#include "engine/base/callback.h"
#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/base/shared.h"
#include "engine/base/text.h"

struct Card;
struct UserInfo;

// Every character, memory and monster card of the game.
class CardData {
public:
    enum class Type : int { Unit = 0, MemoryCard = 1 };
    struct Information;  // masterdata/card_information.h
    struct CardSkillLimited;
    using Row = Shared<Information>;
    using NeedFilter = std::function<bool(const Row&)>;  // true leaves the card out

    static CardData* GetInstance();
    // Adds the rows by id; rows that the text lacks stay.
    void SetDataInfo(const std::string& json);
    const Map<int, Row>& GetTable() const { return table; }
    Row GetDataInfo(int id) const;
    // The player's own figure; without one, the row of the first owned card.
    Row GetDataInfoMain(bool isMemoryCard = false) const;

    List<Row> GetPlayerCardDatas(const NeedFilter& NeedFilter = nullptr) const;
    // Filled by the first call, and the same from then on.
    List<Row> GetPlayerMemoryCardData(const NeedFilter& NeedFilter = nullptr);
    List<Row> GetMonsterCardDatas(bool needCharInfo, const NeedFilter& NeedFilter = nullptr) const;

    // What the cards in lists span; -1 without any.
    void GetLimitRange(int& min, int& max) const;
    void GetRareRange(int& min, int& max) const;
    void GetJobRange(int& min, int& max) const;
    void GetElemRange(int& min, int& max) const;
    void GetCardTypeRange(int& min, int& max) const;

    // Names of animations and skins; the build's own ones where the card names none.
    static Text GetIdleName_tachie(const Row& info);
    static Text GetWinkName_tachie(const Row& info);
    static Text GetSkinName_tachie(const Row& info);
    static Text GetIdleName_battle(const Row& info);
    static Text GetWalkName_battle(const Row& info);
    static Text GetRunName_battle(const Row& info);
    static Text GetAttackName_battle(const Row& info);
    static Text GetWoundName_battle(const Row& info);
    static Text GetStunName_battle(const Row& info);
    static Text GetSkeletonAssetName_battle(const Row& info, const Shared<UserInfo>& avatar);

    static List<int> GetFavoriteList();
    static bool CheckCardSkin(int cardID);  // there are skins for it

    // The highest level that any card, or this one, can reach now (card_growth.cpp).
    int GetMaxLevelPossible() const;
    int GetMaxLevel(const Shared<Card>& card, bool accountMaxCheckSystemMax) const;
    int GetLimitFromLevel(int level) const;

    // The sort keys of the list being shown, by asset id.
    void SnapShotTableByUID(std::string_view sortType, const Map<Text, int>& showListIndex,
                            const Map<Text, Shared<Card>>& showlist);
    void ClearSnapShot() { snapShotTable.clear(); }
    Map<Text, Text> snapShotTable;

private:
    template <class Value>
    void range(Value value, int& min, int& max) const;

    Map<int, Row> table;
    List<Row> memoryCardTable;
};
