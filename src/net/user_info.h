#pragma once
#include <tuple>

#include "engine/base/empty.h"
#include "masterdata/ability_status.h"
#include "masterdata/card_data.h"
#include "masterdata/vip_curve_data.h"
#include "net/asset.h"
#include "net/knight_position.h"

struct BattleReplayLogUserInfo;
struct Card;
class UISortNFilterHint;

enum class Gender { FEMALE, MALE };

// When a representative card is shown. The names are keys of a profile's references.
enum class SupportTime { none = -1, represents_profile, represents_battle_normal, represents_memoryCard };

// The profile of a player; user_growth.cpp has the guild master, the VIP level and the cards on show.
struct UserInfo : Asset {
    static constexpr const char* AP_KEY = "ap";
    // In lower case, the names are the keys of `lastupdate`.
    enum class LAST_UPDATE_KEY {
        GET_ANY_DATA,
        CASHIER_QUALIFY_GET,
        GOSSIP,
        RETURNER,
        VIA_LOGIN_API,
        TASK_DAILY = 10,
        TASK_WEEKLY,
        KNIGHT_CREATE = 20,
        KNIGHT_JOIN
    };

    RECORD(UserInfo, Asset)
    FIELD(Text, UID);
    FIELD(Text, name);
    FIELD(int, birthMonth) = 0;
    FIELD(int, birthDay) = 0;
    FIELD(Gender, gender) = Gender::FEMALE;
    FIELD(int, hairID) = 0;
    FIELD(int, faceID) = 0;
    FIELD(Text, publicID);
    FIELD(int, titleID) = 0;
    FIELD(int, experience) = 0;
    FIELD(Text, introduction);
    FIELD(Map<Text, double>, point);
    FIELD(Map<Text, DateTime>, point_lastupdate);
    FIELD(Map<Text, DateTime>, lastupdate);
    FIELD(List<Text>, lobbyDisplayList) = kEmpty;  // asset ids
    FIELD(List<int>, guildSkills) = kEmpty;
    FIELD(List<int>, vipLevelGiftsLog) = kEmpty;  // VIP levels whose gifts were received
    FIELD(Text, knightUID);
    FIELD(Text, knightName);
    FIELD(KnightPosition, knightPosition) = KnightPosition::Undefined;
    FIELD(int, knightContribution) = 0;
    FIELD(DateTime, updatedAt);
    FIELD(DateTime, createdAt);
    FIELD(Text, UID_origin);
    FIELD(Shared<AbilityStatus::ForInt>, libraryAbility);  // what the card library adds
    PROPERTY(int, guildMasterID, &Self::guildMasterID, nullptr)

    UserInfo() = default;
    // For a request that changes the profile: only what the player can edit, sharing the references and the lobby's
    // list with the original.
    explicit UserInfo(const Shared<UserInfo>& copy);
    UserInfo(Text name, int birthMonth, int birthDay, Gender gender, int hairID, int faceID);
    explicit UserInfo(const BattleReplayLogUserInfo& logUserInfo);
    Shared<Asset> Clone() const override { return New<UserInfo>(*this); }

    std::tuple<Gender, int, int> look() const { return {gender, hairID, faceID}; }  // of the main character
    bool HasAvatar() const { return birthMonth && birthDay && hairID && faceID; }
    double GetPoint(std::string_view key) const { return point.get(key); }
    DateTime GetPointLastUpdateTime(std::string_view key) const { return point_lastupdate.get(key); }
    int GetActionPoint() const;
    bool IsLearnedGuildSkill(int id) const { return guildSkills.contains(id); }

    // Recomputes what is derived: the level and the action points.
    void SetLvAndAP();
    static int GetLevelByExp(int exp);
    int GetLevel() const;
    int GetNowLevelExperience() const;   // gained within the level
    int GetNextLevelExperience() const;  // that the level spans
    int GetLevelMax() const;
    double GetNowAPPoint() const;
    int GetMaxActionPoint() const { return _ap_max; }
    double GetLastActionPoint() const { return _ap_last; }  // seconds until the stored value is whole

    int guildMasterID() const;
    Shared<CardData::Information> GetGuildMasterCardInfo() const;
    Shared<Card> GetGuildMasterCardData() const;
    int GetRestGuildPoint(int usedPoint = -1) const;  // below 0: what the learned skills took

    int GetVIPCashier() const;
    int GetVIPLevel(int vipCashier = -1) const;
    void GetVIPParam(VIPCurveData::TYPE type, int& param1, float& param2) const;

    // cardList: the player's own cards when none.
    Shared<Card> GetRepresentCard(SupportTime timing, List<Shared<Card>> cardList = nullptr,
                                  bool isMemoryCard = false) const;
    bool SetRepresentCard(SupportTime timing, Text assetID, bool isMemoryCard = false);
    void SetLobbyDisplay(const List<Text>& assets);
    List<Text> GetLobbyDisplayAssetIDs(Shared<Card> mainCard = nullptr) const;
    List<Shared<Card>> GetLobbyDisplayCards(List<Shared<Card>> refList = nullptr) const;

    // The text that orders this player's row in a list.
    std::string GetSortUID(const UISortNFilterHint* sfoHint, int index) const;

private:
    void updateLevel() const;
    void updateGuildMasterCard() const;

    mutable int level_ = -1, levelMax_ = -1, nowLevelExperience_ = -1, nextLevelExperience_ = -1;
    int _ap_max = -1;
    double _ap_last = -1;
    mutable int guildMasterID_ = -1;
    mutable Shared<Card> guildMasterCard_;
};
