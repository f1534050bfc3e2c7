#pragma once
#include <condition_variable>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "engine/device/device.h"
#include "sample/server/fault.h"
#include "sample/server/player.h"
#include "sample/server/tables.h"
#include "sample/server/web_server.h"
#include "sample/server/world_folder.h"

// The stand-in for the game server and the content server, for development and tests. Its players share one world:
//
//   GameServer server({.content = worldFiles()});
//   server.faults.add("error=401@GetUserData*3");
//
// It answers on threads of its own. So nothing here may use what belongs to the game's main thread (objects, the log,
// ClientData), only plain functions on its own values.
class GameServer {
public:
    struct Options {
        int port = 0;          // 0 takes a free one
        std::string content;   // folder of the content files; none: no files
        std::string data;      // folder that keeps the world; none: it is forgotten at the end
        std::string player;    // a file with what new accounts have in place of the usual things
        int hour = -1;         // of the game's day at which its clock begins; -1: as late as it is
        bool keepsLog = true;  // of what was asked for, as tests like it
    };
    explicit GameServer(Options options);
    ~GameServer();
    const std::string& address() const { return web_->address(); }
    std::string books() const { return address() + "/paid"; }  // for PlatformSdk::books
    int port() const { return web_->port(); }

    // --- Switches
    Faults faults;                     // faults.add("error=401@GetUserData*3"), see Fault
    void captcha(std::string demand);  // where the hole is, or "NotPass" or "Expire"; empty: none is asked for
    void shiftClock(double seconds);
    void clientVersion(std::string newest);  // clients that are older have to be updated
    void forgetSessions();
    // From now on, in place of what the server would answer.
    void replyWith(const std::string& function, std::string json);

    // --- What was asked for, in order, when the log is kept
    struct Received {
        std::string function;
        JsonValue::Object param;
        bool hadSession = false;
        std::multimap<std::string, std::string> headers;
    };
    std::vector<Received> received(std::string_view function = "") const;
    std::vector<std::string> files() const;  // paths, such as "/android/icon"
    void forgetReceived();                   // both

    // --- For endpoints, which run one at a time
    const Options options;
    int64_t now() const;  // milliseconds since 1970
    std::string nowText() const { return textOf(now()); }
    static std::string textOf(int64_t milliseconds);  // as replies have it
    const std::string& clientVersion() const { return clientVersion_; }
    Tables tables;
    // What players share, such as "knights" and "talks"; made when it is not there yet.
    JsonValue::Object shared(const std::string& name);
    // What the platform has cashed, by payment id: whether its goods are still to be given.
    JsonValue::Object payments() { return shared("payments"); }
    // Everybody, to look at. Only what comes from the other functions is looked through for changes to keep.
    const std::map<std::string, Player, std::less<>>& players() const { return players_; }
    Player& join(const Text& deviceID);
    // Who looks in from outside waits for his turn, and has it until he lets go of this.
    struct Found {
        std::unique_lock<std::recursive_mutex> turn;
        Player* player = nullptr;
        operator Player*() const { return player; }
        Player* operator->() const { return player; }
    };
    Found findPlayer(std::string_view id);
    Player* findPlayerByTransfer(const Text& transferID);
    // The token of the solved captcha; "0" for a wrong answer, none when there is nothing to solve.
    Text solveCaptcha(double answer);

private:
    WebServer::Reply answer(const WebServer::Request& request);
    WebServer::Reply sendFile(const std::string& path);
    WebServer::Reply enterPayment(const Text& id);
    WebServer::Reply callFunction(const std::string& function, const WebServer::Request& request);
    std::string run(const std::string& function, const std::string& host, const JsonValue::Object& param);
    JsonValue::Object openSession(const Text& captcha);
    void sleep(double seconds);
    void load();
    void save();

    mutable std::recursive_mutex mutex_;
    std::condition_variable_any stopping_;
    bool isStopping_ = false;
    std::vector<Received> received_;
    std::vector<std::string> files_;
    std::map<std::string, Player, std::less<>> players_;
    std::map<std::string, JsonValue::Object, std::less<>> shared_;
    WorldFolder folder_;
    WorldFolder::Things touched_;                               // what may differ from its file
    std::map<std::string, std::string, std::less<>> sessions_;  // id to key
    std::map<std::string, std::string, std::less<>> fixedReplies_;
    std::string captcha_, captchaToken_;
    int64_t clockStart_ = 0;  // ahead of the true time, in ms
    double clockShift_ = 0;
    std::string clientVersion_ = Device::kGameVersion;
    std::unique_ptr<WebServer> web_;
};
