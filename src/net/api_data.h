#pragma once
#include "engine/records/record.h"

// The replies of the game server. Each group of endpoints describes its own in a header of its own:
//   struct APIData::LoginResult : APIData::Response { RECORD(LoginResult, Response) ... };
struct APIData {
    // What every reply may carry.
    struct Response {
        RECORD(Response)
        FIELD(int, errorCode) = 0;  // negative: an error, see ServerAPI::ERROR
        FIELD(Text, result);        // the server's message, for LanguageLoader::ProcessString
        FIELD(bool, reLogin) = false;
        PROPERTY(int64_t, timeTicks, nullptr, &Self::timeTicks)  // sets the server's clock

    private:
        void timeTicks(int64_t milliseconds);
    };

    struct CollectionName;
    struct UserDataResponse;

    struct ClientInfo;
    struct LoginResult;
    struct SDKFailedWarningResult;
    struct UseTransferResult;
    struct GetTraansferResult;
    struct CaptchaResult;

    struct UpdateTeamResult;
    struct WebviewContentResult;
    template <class T>
    struct LogResult;

    struct AreaListAndProgress;
    struct EnterBattleResult;
    struct ExitBattleResult;
    struct OverwriteMapResult;

    struct GetExpeditionResult;
    struct StartExpeditionResult;
    struct SettleExpeditionResult;
    struct GetCastleResult;
    struct EditCastleResult;

    struct GachaResult;
    struct GetCasinoData_dice;
    struct GetCasinoData_race;
    struct GetCasinoData_roulette;
    struct GetCasinoData_slot;
    struct GetCasinoResult;
    struct GetMiniGame1Data;
};
