#pragma once
#include <functional>

#include "engine/base/callback.h"
#include "engine/time/date_time.h"
#include "masterdata/ability_status.h"
#include "masterdata/quest_progress.h"
#include "masterdata/serial_data_info.h"
#include "net/api_data.h"

struct Asset;
struct BannerInformation;
struct BattleEnemyData;
struct Benefit;
struct ButtonControllerDataByServer;
struct CampaignInfo;
struct Card;
struct Castle;
class Component;
struct ChatLog;
struct Expedition;
struct GachaInfo;
struct GachaRateInfo;
struct Gift;
struct GiftReceived;
struct GoodsInfo;
struct Item;
struct ItemInformation;
struct KnightActionLog;
struct KnightInfo;
struct LocalDataCacheObject;
struct LoginBonus;
struct Notify;
struct PlayerData;
struct PlayLog;
struct Preset;
struct Qualify;
struct Ranking;
struct RankingKnight;
struct ServerResponseObject;
struct ShopInfo;
struct Stuff;
struct TaskProgress;
struct Team;
struct UserInfo;
enum class ItemUsage : int;
enum class SocialListType : int;

// What the server last said about the player: the one copy that all screens read. Replies are merged into it
// (ServerAPI::ProcessUpdateUserData); lookups answer none, 0 or a new empty record when there is nothing.
class ClientData {
public:
    static ClientData* const instance;
    static void Reset();  // begins anew, with the same object

    // For currencies, dots and counts: f runs after each reply that brought news, as long as the component lives.
    static void whenChanged(const Component& listener, std::function<void()> f);
    static void changed();

    // --- When a collection last changed (client_data.cpp)
    Map<Text, int64_t> updateTime;  // by collection name: the stamp of the last change
    void SetUpdateTime(std::string_view key, int64_t ticks);
    bool NeedUpdate(std::string_view key, int64_t last) const;

    // --- The device and its account
    static constexpr const char* LOCAL_CACHE_FILE_NAME_USER_DATA = "userDataCache";
    Shared<LocalDataCacheObject> myLocalDataCache;
    Shared<APIData::ClientInfo> clientInfo;
    // Without a device id, the device's own one is taken. False: it could not be saved, and is lost with the program
    // unless SaveLocalDataCache gives true later.
    bool UpdateLocalDataCache(const Text& UID, const Text& pID, Text deviceID);
    bool SaveLocalDataCache();
    // From the device; a new one without an account when it has none.
    void LoadLocalDataCache();

    // --- Items and currencies (client_items.cpp)
    List<Shared<Item>> myItems;
    List<Shared<Qualify>> myQualifies;
    // Some items stand for points that are kept elsewhere; they carry the live value.
    Shared<Item> GetItem(int id, Shared<ItemInformation> info = nullptr) const;
    int GetItemAmount(int id) const;
    int GetAmount(int id) const;  // also of gems, whichever item they are
    int GetGemAmount(int currency) const;
    bool IsGemEnough(int currency, int amount) const { return GetGemAmount(currency) >= amount; }
    static bool CheckItemIsGem(int id);
    bool IsItemEnough(int id, int amount) const;
    bool CanPay(const List<Shared<Stuff>>& costs) const;  // false when there are none
    // How often the price can be paid; -1 when it costs nothing.
    int CountCanUseMaxTimes(const Shared<Stuff>& stuff) const;
    int CountCanUseMaxTimes(int id, int unitPrice) const;
    static AbilityStatus::ForInt GetAbilityFromItemType(const List<Shared<Item>>& items, ItemUsage type);
    // Adds up what is equal; the amounts change in the given records.
    static List<Shared<Stuff>> MergeSameContent(const List<Shared<Stuff>>& target);

    // --- Cards and equipment (client_assets.cpp)
    List<Shared<Card>> myCards;
    Map<Text, Shared<Asset>> myAssets;  // by asset id
    Shared<Card> GetMainCard(List<Shared<Card>> refList = nullptr) const;
    Shared<Asset> GetAsset(std::string_view assetID) const;
    List<Shared<Asset>> GetAssets(SerialDataInfo::Type type) const;
    List<Text> GetAssets(SerialDataInfo::Type type, const List<Shared<Asset>>& refList) const;
    using AssetFilter = std::function<bool(const Shared<Asset>&)>;  // true leaves the asset out
    List<Shared<Asset>> GetAssetForSpecifyFilter(const AssetFilter& needFilter) const;
    void GetAssetSize(int& equip, int& isntEquip) const;
    List<Shared<Asset>> GetEquipListByType(std::string_view specifyDisplayType) const;
    List<Shared<Asset>> UpdateEquipListBaseOnTarget(const List<Shared<Asset>>& targetList) const;
    bool HasOtherEquip(int equipmentType) const;  // one that nobody wears
    bool CanRareUpCard(const Shared<Card>& card) const;
    static int rareUpKizunaLv();                // the bond that it takes
    static int cardPerRareProvideGuildPoint();  // for each rarity that a card has gained
    int GetCardProvideGuildPoint() const;
    int GetVIPProvideGuildPoint() const;
    List<Shared<Card>> targetTempPlayerCards;  // of another player, whose card is being looked at
    List<Shared<Asset>> targetTempAsset;

    // --- Teams and presets (client_teams.cpp)
    List<Shared<Team>> myTeams;
    Map<Text, Shared<Preset>> preset;  // by "id_" + id
    Shared<Team> GetTeam(std::string_view teamType, int id) const;
    Shared<Team> GetInit3v3Team(std::string_view teamType) const;
    int GetTeamStatus(std::string_view teamType);  // the id of the chosen one
    Shared<Team> chosenTeam(std::string_view teamType);
    void UpdateTeam(std::string_view teamType, int selectID);
    void KeepTeam(const Shared<Team>& team);  // in place of that of the same type and number
    void UpdateTeammate(const Shared<Team>& team, Callback<Shared<ServerResponseObject>> cb);
    Shared<Preset> GetPreset(int id) const;

    // --- Progress (client_progress.cpp)
    Shared<UserInfo> myProfile;
    QuestProgress myQuestProgress;
    List<int> myOpenArea;
    List<Text> flags;
    List<Shared<PlayLog>> playLogs;
    DateTime playLogsAt;  // when the server has counted them
    List<Shared<TaskProgress>> myTask;
    List<Shared<Expedition>> myExpedition;
    List<Shared<Benefit>> benefit;
    bool IsPassedBattle(int area, int quest) const;
    bool HasFlag(std::string_view flag) const;
    void SetFlag(const Text& flag);
    Shared<TaskProgress> GetTaskProgress(int id) const;
    int GetPlayLogCount(std::string_view key) const;
    static int GetAPInterval();  // seconds for an action point
    void UpdateExpeditionList(const List<Shared<Expedition>>& list, int64_t updateTicks = -1);
    Shared<Benefit> GetBenefitByID(int id) const;
    // -1 stands for any.
    List<Shared<Benefit>> GetBenefit(std::string_view condition, std::string_view paramType, int param1,
                                     int param2) const;
    bool IsBonusCard(int cardID, int areaID, int questID) const;

    // --- Other players and knight orders (client_social.cpp)
    Shared<KnightInfo> myKnightInfo;
    Map<Text, Shared<KnightInfo>> knightProfile;         // by knight id
    Map<Text, List<Shared<KnightInfo>>> knightFreeList;  // by type of list
    List<Shared<KnightActionLog>> knightActionLog;
    Map<Text, Shared<PlayerData>> playerProfile;  // by player id
    Map<Text, List<Text>> socialList;             // by type of list
    List<Text> speedFriendList;
    List<Shared<ChatLog>> chatList;
    Map<Text, int> talkID;                     // the last message seen
    Map<Text, List<Shared<Ranking>>> ranking;  // by type, like the next
    Map<Text, List<Shared<RankingKnight>>> rankingKnight;
    Shared<KnightInfo> GetKnightInfo(std::string_view uid) const { return knightProfile.get(uid); }
    List<Shared<KnightInfo>> GetKnightInfoByType(std::string_view type) const;
    Shared<PlayerData> GetPlayerInfo(std::string_view uid) const { return playerProfile.get(uid); }
    List<Shared<PlayerData>> GetPlayerInfoByType(std::string_view type) const;
    List<SocialListType> GetPlayerStatus(std::string_view UID) const;
    static Shared<Ranking> GetRanking(std::string_view type, int id, Map<Text, List<Shared<Ranking>>> list = nullptr);
    static Shared<RankingKnight> GetKnightRanking(std::string_view type, int id, std::string_view knightUID);

    // --- Campaigns, draws and shops (client_campaigns.cpp)
    Map<Text, Shared<CampaignInfo>> campaignInfo;
    Map<Text, Shared<CampaignInfo>> pvpInfo;  // by arena type
    Map<Text, Shared<CampaignInfo>> wbInfo;   // by type of world boss
    Map<Text, List<Shared<BattleEnemyData>>> battleList;
    Map<Text, Shared<ButtonControllerDataByServer>> buttonList;
    List<Shared<GachaInfo>> gachaList;
    List<Shared<GachaRateInfo>> gachaRateList, gachaEnsureRateList;
    List<Shared<ShopInfo>> shopList;
    Map<Text, List<Shared<GoodsInfo>>> goodsList;  // by shop
    Shared<CampaignInfo> GetPVPInfo(std::string_view type) const { return pvpInfo.get(type); }
    Shared<CampaignInfo> GetWBInfo(std::string_view type) const { return wbInfo.get(type); }
    List<Shared<BattleEnemyData>> GetBattleList(std::string_view type) const { return battleList.get(type); }
    Shared<CampaignInfo> GetCampaignInfo(std::string_view type, int id) const;
    Shared<CampaignInfo> GetPVPInfoByArea(int areaID) const;
    Shared<CampaignInfo> GetCampaignInfoByArea(int areaID) const;
    Shared<ButtonControllerDataByServer> GetButtonControllerData(std::string_view key) const {
        return buttonList.get(key);
    }
    List<Shared<GachaRateInfo>> GetGachaInfoByGachaID(int gachaID) const;
    List<Shared<GachaRateInfo>> GetGachaInfoEnsureByGachaID(int gachaID) const;

    // --- Gifts and notices
    Map<Text, Shared<LoginBonus>> loginBonus;
    List<Shared<BannerInformation>> popupBanner;
    Shared<Notify> myNotify;
    List<Shared<Notify>> noResponseNotify;
    Map<Text, int> myHints;
    List<Shared<Gift>> giftList;
    List<Shared<GiftReceived>> giftLog;
    List<Shared<Castle>> myCastle;
    List<Shared<Stuff>> rewardList, bonusList;  // of the last reply that gave some

    // --- Rewards in the numbered columns of a row: "id_gift1", "amount_gift1" ... (client_gifts.cpp)
    // A "{0}" in the prefix or suffix stands for the number.
    template <class Row>
    static Shared<Stuff> GetGift(const Shared<Row>& row, std::string_view prefix, std::string_view suffix, int index) {
        return readGift(Row::recordInfo(), row.get(), prefix, suffix, index);
    }
    // The first giftSize slots, 10 for -1. cacheGifts: the list is kept for this row and shared.
    template <class Row>
    static List<Shared<Stuff>> GetGifts(const Shared<Row>& row, int giftSize, std::string_view prefix = "",
                                        std::string_view suffix = "_gift{0}", bool cacheGifts = false) {
        return readGifts(Row::recordInfo(), row.ptr(), giftSize, prefix, suffix, cacheGifts);
    }

private:
    static Shared<Stuff> readGift(const RecordInfo& info, const void* row, std::string_view prefix,
                                  std::string_view suffix, int index);
    static List<Shared<Stuff>> readGifts(const RecordInfo& info, std::shared_ptr<const void> row, int giftSize,
                                         std::string_view prefix, std::string_view suffix, bool cacheGifts);

    Map<Text, int> _teamStatus;
};
