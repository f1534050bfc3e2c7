#pragma once
#include <optional>

#include "engine/records/json_value.h"
#include "engine/records/record.h"
#include "engine/task/routine.h"
#include "net/server_clock.h"

struct ServerResponseObject;

// The road of every call to the game server.
class ServerUtil : public ServerClock {
public:
    using Parameters = JsonValue::Object;

    // --- Calls. The routine ends when `output` holds the outcome. `param` gets the keys that every call carries; what
    // the caller has set stays (request.cpp).
    static Routine RESTCall(Text functionName, Parameters param, Shared<ServerResponseObject> output);
    // The same against one host.
    static Routine RESTCall(Text host, Text functionName, Parameters param, Shared<ServerResponseObject> output);

    static constexpr int platform = 120;
    static std::string GetDefaultGateWay();
    static std::string GetServerProtocol();
    static int32_t GenToken();
    static std::string JsonBuilder(const Parameters& param);

    struct RESTResponse {
        struct Result {
            RECORD(Result)
            FIELD(Text, output);
            FIELD(Text, sessionID);
            FIELD(Text, sessionKey);
            FIELD(Text, captcha);
        };
        RECORD(RESTResponse)
        FIELD(Text, result);
        FIELD(Text, code);
        FIELD(Text, error);
    };

    // --- Maintenance: the server tells of it in place of a reply (maintenance.cpp).
    static bool CheckMaintenanceKeyword(std::string_view key);
    static bool IsInMaintenance(std::string_view response);
    static std::string GetMaintenaceFakeResponse(std::string_view response);

    // --- Sessions, one for each host (session.cpp)
    struct Session {
        Session();
        RECORD(Session)
        FIELD(Text, ID);
        FIELD(Text, Key) = "";
        FIELD(DateTime, StartTime);
        FIELD(Text, name) = "";  // the host
    };
    static Shared<Session> GetSession(std::string_view host);
    static void SetSession(Shared<Session> session);
    static void RemoveSession(std::string_view host);
    static bool IsLogin();
    static bool NeedCreateSession(std::string_view functionName);
    static bool NeedCheckSession(std::string_view functionName);
    static Routine CreateSessionRESTCall(Text host, Text captcha, Shared<ServerResponseObject> output);

    // Sends the player back to the title, past a message that fits the reason. What was sent before belongs to a game
    // that is over, and until he has read the message nothing may open a session: that would throw out the device which
    // has the account now.
    static void forceReLogin(std::string_view reason);
    static void allowLogin();
    // The device has another account now. What the last one's game still asks for must not be sent as the new one.
    static void endGame();
    static std::optional<int> logins();  // a new number after each forced re-login; none until the next is allowed
    // For what the player opens or begins. True after midnight: he logs in anew instead. All other calls go through,
    // whatever he is in the middle of, and leave the new day to this.
    static bool startsNewDay();
};
