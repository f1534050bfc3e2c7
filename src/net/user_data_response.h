/*
 * Declares the names under which collections are requested and the record that brings them back. A
 * field that the reply does not mention stays none. ProcessUpdateUserData sets the asking time and
 * hands the record to the merge, which takes none as no change for the collections, though not for
 * the notice. The names serve there a second time, as keys for the times of the last update.
 */
#pragma once
#include "masterdata/banner_data.h"
#include "masterdata/quest_progress.h"
#include "net/api_data.h"
#include "shop/cashier_data.h"

struct Asset;
struct BattleEnemyData;
struct Benefit;
struct ButtonControllerDataByServer;
struct CampaignInfo;
struct Card;
struct CardDisplay;
struct Castle;
struct ChatLog;
struct Expedition;
struct GachaInfo;
struct GachaRateInfo;
struct Gift;
struct GiftReceived;
struct GoodsInfo;
struct KnightActionLog;
struct KnightInfo;
struct LoginBonus;
struct Notify;
struct PlayerData;
struct Preset;
struct Ranking;
struct RankingKnight;
struct ShopInfo;
struct TaskProgress;
struct Team;
struct UserInfo;

// What a fetch of the player's data can ask for.
struct APIData::CollectionName {
    static constexpr const char* USER_DATA = "UserData";
    static constexpr const char* ITEM = "Item";
    static constexpr const char* QUALIFY = "Qualify";
    static constexpr const char* CARD = "Card";
    static constexpr const char* MEMORY_CARD = "MemoryCard";
    static constexpr const char* ASSET = "Asset";
    static constexpr const char* TEAM = "Team";
    static constexpr const char* SUPPORT = "Support";
    static constexpr const char* LOGIN_BONUS = "LoginBonus";
    static constexpr const char* GIFT = "Gift";
    static constexpr const char* TASK = "Task";
    static constexpr const char* EXPEDITION = "Expedition";
    static constexpr const char* BATTLE_PROGRESS = "BattleProgress";
    static constexpr const char* FLAG = "Flag";
    static constexpr const char* PLAY_LOG = "PlayLog";
    static constexpr const char* BENEFIT = "Benefit";
    static constexpr const char* PRESET = "Preset";
    static constexpr const char* SHOP = "Shop";
    static constexpr const char* CASHIER = "Cashier";
    // In lower case, unlike the others; the text goes into requests as it stands.
    static constexpr const char* CAMPAIGN = "campaign";
    static constexpr const char* KNIGHT_DATA = "KnightData";

    static List<Text> GetDailyUpdateCollection();
    static List<Text> GetAll();
};

// Parts of the player's data, as a fetch and many other replies bring them. What is none has not changed.
// user_data_merge.cpp tells what becomes of each.
struct APIData::UserDataResponse : APIData::Response {
    RECORD(UserDataResponse, Response)
    FIELD(bool, reEnterLobby) = false;
    FIELD(Shared<UserInfo>, userdata);
    FIELD(List<Shared<Item>>, item);
    FIELD(List<Shared<::Qualify>>, qualify);
    FIELD(List<Shared<Card>>, card);
    FIELD(List<Shared<Card>>, memorycard);
    FIELD(Map<Text, Shared<Asset>>, asset);
    // The full set: a stored team that is missing here goes, unless it was changed on this device
    // after the request.
    FIELD(List<Shared<Team>>, team);
    FIELD(Map<Text, Shared<LoginBonus>>, loginbonus);
    FIELD(List<Shared<BannerData::Information>>, popupBanner);
    FIELD(List<Shared<CardDisplay>>, carddisplay);
    FIELD(Shared<KnightInfo>, myKnightInfo);
    FIELD(QuestProgress, myQuestProgress);
    FIELD(List<Shared<Gift>>, giftList);
    FIELD(List<Shared<GiftReceived>>, giftLog);
    FIELD(List<Shared<TaskProgress>>, taskList);
    FIELD(List<Shared<Expedition>>, myExpedition);
    FIELD(List<Shared<GachaInfo>>, gachaList);
    FIELD(List<Shared<GachaRateInfo>>, gachaRateList);
    FIELD(List<Shared<GachaRateInfo>>, gachaEnsureRateList);
    FIELD(List<Shared<ShopInfo>>, shopList);
    // A key with an empty list leaves the stored goods of that key in place.
    FIELD(Map<Text, List<Shared<GoodsInfo>>>, goodsList);
    // Empty is treated like none and does not clear the stored castles.
    FIELD(List<Shared<Castle>>, castle);
    FIELD(List<Text>, speedFriendList);
    FIELD(List<Shared<ChatLog>>, chatList);
    FIELD(Map<Text, List<Shared<KnightInfo>>>, knightFreeList);
    FIELD(List<Shared<KnightActionLog>>, knightActionLog);
    FIELD(List<Text>, flags);
    FIELD(List<Shared<PlayLog>>, playLogs);
    FIELD(List<Shared<Benefit>>, benefit);
    // A key with none as its value removes that preset; a key left out keeps it.
    FIELD(Map<Text, Shared<Preset>>, preset);
    FIELD(Map<Text, List<Shared<Ranking>>>, ranking);
    FIELD(Map<Text, List<Shared<RankingKnight>>>, rankingKnight);
    // Whole players by type of list; the merge stores them by UID and keeps only UIDs in the
    // lists.
    FIELD(Map<Text, List<Shared<PlayerData>>>, socialList);
    FIELD(Map<Text, Shared<PlayerData>>, chatProfile);
    // Stored even when none, so a reply without a notice clears the last one. The :: is needed
    // because the field bears the name of its type.
    FIELD(Shared<::Notify>, Notify);
    FIELD(Map<Text, int>, hints);
    FIELD(Map<Text, int>, talkID);
    FIELD(Text, heroAssetID);
    FIELD(List<Shared<Stuff>>, rewardList);
    FIELD(List<Shared<Stuff>>, bonusList);
    FIELD(List<Shared<::Notify>>, noResponseNotify);
    FIELD(Text, responsePrefab_uiAsset);  // a lobby page to open, when both are set
    FIELD(Text, responsePrefab_uiBundle);
    FIELD(List<Shared<CashierData::Product>>, productList);
    FIELD(List<Shared<CashierData::Price>>, cashPriceList);
    FIELD(Map<Text, Shared<CampaignInfo>>, campaignInfo);
    FIELD(Map<Text, Shared<CampaignInfo>>, pvpInfo);
    FIELD(Map<Text, List<Shared<BattleEnemyData>>>, battleList);
    FIELD(Map<Text, Shared<CampaignInfo>>, wbInfo);
    FIELD(Map<Text, Shared<ButtonControllerDataByServer>>, buttonList);

    // Tested before reEnterLobby, so the title wins if both are set.
    bool reEnterTitle() const { return reLogin; }

    // Has a setter but no getter: the value read ends up in writtenAt, which is what the merge
    // looks at.
    PROPERTY(int64_t, timeTicks, nullptr, &Self::timeTicks)
    int64_t writtenAt = 0;  // by the server's clock; 0: it does not say
    // Set by ProcessUpdateUserData before the merge; comparable with Team::changedAt, not with
    // writtenAt.
    int64_t askedAt = 0;    // a stamp

private:
    void timeTicks(int64_t milliseconds);
};
