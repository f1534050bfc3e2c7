#pragma once
#include "engine/task/routine.h"
#include "net/api_data.h"
#include "net/knight_info.h"
#include "net/server_callbacks.h"

struct AssetLocker;
struct BattleLog;
struct Castle;
struct Notify;
struct Preset;
struct Team;
struct UserInfo;

// The game server's endpoints, one function each. The request outlives the screen that sent it; its outcome comes by
// callback, except when a forced re-login has taken over.
//
// Of the functions that return a bool only one runs at a time. False: another one runs, the call was dropped and the
// callback will never come. So open the overlay or set a flag only after true. Most screens need none of this:
// ServerRequest (net/server_request.h) does the whole round.
class ServerAPI : public ServerCallbacks {
public:
    // isFailed, errorCode, errorRes, userDataRes
    using callback_process = Callback<bool, int, Text, Shared<APIData::UserDataResponse>>;

    // --- Locks and standard handling of outcomes
    static bool isAPILocked(std::string_view key);
    static void SetAPILocker(std::string_view key, bool value);
    static void UnlockAPI();
    static bool isBusy() { return isDoingAPI; }  // with one of the calls that run one at a time
    static void ProcessResponse(const Response& response, const Callback<bool, Text>& endCB);
    // What the player reads of a failure: the caption `action` before "no connection" and "no answer", `failed` above
    // the server's own text. Either may be missing.
    static std::string failureText(int errorCode, std::string_view errorRes, std::string_view action,
                                   std::string_view failed);
    // Whether the page that sent the request closes with the message.
    static bool endsPage(int errorCode);
    // The failure pop-up of a lobby feature; also closes one level of the loading overlay.
    static void ProcessResponseFailed(int errorCode, std::string_view errorRes, std::string_view key, callback closeCB);

    // --- The player's data
    static void GetUserData(List<Text> collectionList, bool needRetryWhenFailed, bool triggerLobbyThings, callback cb,
                            bool forceRequest);
    static void ProcessUpdateUserData(const Response& SRO, bool triggerLobbyThings, const callback_process& cb);
    // Sets or adds every entry of `server`; what it lacks stays.
    template <class V>
    static void UpdateClientData(const Map<Text, V>& server, const Map<Text, V>& client) {
        for (const auto& [key, value] : server) client.set(key, value);
    }
    static List<Text> UserDataAdditionUpdateList;  // goes with the next fetch
    static int retryGetUserDataCount;

    // --- Account and identity
    static void GetServerTime(callback_json cb);
    static void DownloadClientInfo(callback_sro cb);
    static void Login(Text loginCode, callback_sro cb);
    static void SDKFailedWarning(Text failedAPI, Parameters extraParam, callback_sro cb);
    static void SetTransferPassword(Text transferID, Text transferPassword, callback_sro cb);
    static void UseTransferID(Text transferID, callback_sro cb, Text deviceID, Text transferPassword);
    static void GetTransferID(callback_sro cb);
    static bool UseCoupon(Text coupon, callback_sro cb);
    static void CreateAvatar(Parameters avatar, Text name, callback_sro cb);
    static void ChangeProfile(Shared<UserInfo> userdata, callback_sro cb);
    static void BindDeviceID(Text deviceID_old, Text deviceID_new, callback_sro cb);
    static void CheckCaptcha(Text captcha, callback_sro cb);

    // --- The player's actions
    static bool RecoverPoint(Text key, List<int> paramList, callback_sro cb);
    static void SetNotifyFinish(Shared<Notify> finishNotify, callback_sro cb);
    static void SetFlag(Text flag, callback_sro cb);
    static void GetExtraData(List<Text> types, callback_sro cb);
    static bool QueryLog(Text action, List<int> ids, Parameters json, callback_sro cb);
    static void GetWebviewContent(int type, int state, callback_sro cb);
    static bool LockAssets(Text collection, List<Shared<AssetLocker>> list, callback_sro cb);
    static bool LimitBreakCard(Text assetID, int cardType, callback_sro cb);
    static bool RareUpCard(Text assetID, callback_sro cb);
    static bool DoAction(Text assetType, Text action, Text assetID, Text targetAssetID, Parameters json,
                         callback_sro cb);
    static bool UseItem(Text type, callback_sro cb);  // what and on whom stands in UseItemCache
    static void UpdateTeam(Shared<Team> team, callback_sro cb);
    static bool SetPreset(Shared<Preset> preset, callback_sro cb);

    // --- Gifts and tasks
    static void GetGiftList(callback_sro cb);
    static bool ReceiveGifts(List<Text> uuid, callback_sro cb);
    static bool ReceiveTaskGift(List<int> id, callback_sro cb);
    static bool RetrieveTaskGift(Map<Text, List<int>> retrieveList, callback_sro cb);
    static void GetTaskList(callback_sro cb);

    // --- Battles, campaigns and arenas; what the battle endpoints send stands in BattleDataCache
    static void GetAreaListAndProgress(callback_sro cb);
    static bool EnterBattle(callback_sro cb);
    static bool ExitBattle(callback_sro cb);
    static bool MopUpBattle(callback_sro cb);
    static void GetPVPInfo(Text type, callback_sro cb);
    static void RefreshPVPInfo(Text type, callback_sro cb);
    static void GetCampaignInfo(Text type, callback_sro cb);
    static void EnterPVP(Text type, Text targetUID, callback_sro cb);
    static void EnterPVP(Text type, Text targetUID, bool isSimulate, callback_sro cb);
    static void EnterPVP(Text type, Text targetUID, int castleID, bool isSimulate, callback_sro cb);
    static void EnterPVE(Text type, int id, int questID, bool isSimulate, callback_sro cb);
    static void GetRankingList(Text type, int id, bool isPlayer, callback_sro cb);
    // Stored battles to be checked; both numbers come from the last reply and are 0 at first.
    static void QueryBattleReplay(Text action, int hasCompletedCount, int conditionKey, callback_sro cb);
    static void RecordProblemReplay(const Shared<BattleLog>& battleLog, callback_sro cb);

    // --- Expeditions and castle
    static void GetExpedition(callback_sro cb);
    static void StartExpedition(int id, List<Text> assetIDs, callback_sro cb);
    static void SettleExpedition(int id, bool isContinue, callback_sro cb);
    static void SettleExpeditionFormMainQuest(callback_sro cb);
    static void GetCastle(callback_sro cb);
    static void EditCastle(Shared<Castle> castle, callback_sro cb);

    // --- Gacha, shop and cashier
    static void GetGachaList(callback_sro cb, List<int> gachaIDs = nullptr);
    static bool Gacha(Parameters param, callback_sro cb);
    static void GetShopList(callback_sro cb);
    static bool BuyGoods(int shopID, int id, int quantity, callback_sro cb);
    static void CashierPreCheck(Text verify, callback_sro cb);
    static bool CashierForNotRealMoney(Text verify, callback_sro cb);
    static void Velnor_GetPurchaseResult(Text paymentId, callback_sro cb);
    static bool CashierForZandrovex(Text verify, Text jwt, callback_sro cb);

    // --- Friends and chat
    static void GetFriendList(List<Text> type, callback_sro cb);
    static void GetFriendList(Text type, callback_sro cb);
    static void DeleteFriend(Text targetUID, Text type, callback_sro cb);
    static void SearchFriend(Text content, callback_sro cb);
    static void AddFriend(Text targetUID, Text applyMsg, Text nowType, callback_sro cb);
    static void UpdateChat(int type, Text tag, Text uid, Text msg, callback_sro cb);

    // --- Knight orders, and the skills of both guilds. changeType: 0 learns, 1 forgets
    static void GetRecommandOfKnightList(callback_sro cb);
    static void GetInvitationOfKnightList(callback_sro cb);
    static void GetApplyOfKnightList(callback_sro cb);
    static void SearchKnight(List<Text> knightUID, Text knightName, int mode, int policy, callback_sro cb);
    static void ReplyInvitationOfKnight(Text knightUID, bool agree, callback_sro cb);
    static void SendKnightApply(Text knightUID, Text applyMsg, callback_sro cb);
    static void CancelKnightApply(Text knightUID, callback_sro cb);
    static void CreateKnight(Text name, Shared<KnightInfo::Recruit> recruitment, Shared<KnightInfo::Flag> flag,
                             Text bulletinBoard, callback_sro cb);
    static void GetMyKnightInfo(callback_sro cb);
    static void SendKnightInvitation(Text inviteeUID, callback_sro cb);
    static void CancelKnightInvitation(List<Text> inviteeUIDs, callback_sro cb);
    static void GetKnightApplyAndInvitationOfPlayers(callback_sro cb);
    static void ReplyApplyOfKnight(List<Text> senderUIDs, bool agree, callback_sro cb);
    static void KickOutFromKnight(List<Text> kickedUIDs, callback_sro cb);
    static void LeaveKnight(callback_sro cb);
    static void DonateKnight(callback_sro cb);
    static void ChangePositionOfKnight(List<Text> changedUIDs, int position, callback_sro cb);
    // Only what differs from the current state is sent; none leaves a part as it is.
    static void ChangeRecruitmentOfKnight(Shared<KnightInfo::Recruit> recruit, Shared<KnightInfo::Flag> flag,
                                          Text bulletinBoard, callback_sro cb);
    static void ChangeRecruitmentOfKnight(Shared<KnightInfo::Recruit> recruit, Shared<KnightInfo::Flag> flag,
                                          callback_sro cb);
    static void GetActionLogOfKnight(callback_sro cb);
    static bool ChangeKnightSkill(int changeType, int skillID, callback_sro cb);
    static bool ChangeGuildSkill(int changeType, int skillID, callback_sro cb);

    // --- Casino and mini-games
    static bool GetCasinoData(Text type, callback_sro cb);
    static bool GetCasinoResult(Text type, callback_sro cb);
    static bool GetCasinoResult(Text type, Map<Text, int> dice_card, callback_sro cb);
    static void GetMiniGameData(Text type, callback_sro cb);
    static void GetMiniGameResult(Text type, Parameters Result, callback_sro cb);

private:
    // Who is not called back when a forced re-login has taken over.
    enum class Ending { Standard, Always };
    static void send(const char* endpoint, Parameters param, callback_sro cb, Ending ending = Ending::Standard);
    // The parameters are made after a moment.
    static void sendLater(const char* endpoint, std::function<Parameters()> param, callback_sro cb, Ending ending);
    // One at a time.
    static bool sendGuarded(const char* endpoint, Parameters param, callback_sro cb, Ending ending = Ending::Standard);
    // Unguarded, but whoever is guarded may go on afterwards.
    static void sendAndRelease(const char* endpoint, Parameters param, callback_sro cb);
    static Routine requestLater(Text endpoint, std::function<Parameters()> param, callback_sro cb, Ending ending);
    static Routine request(Text endpoint, Parameters param, callback_sro cb, Ending ending, bool releases);
    static bool isDoingAPI;
};
