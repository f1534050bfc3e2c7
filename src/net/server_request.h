#pragma once
#include "engine/records/json.h"
#include "engine/scene/component.h"
#include "net/server_api.h"
#include "net/server_response_object.h"

class Belongings;

// What a screen gets when a request has gone well and the player's data are merged.
struct ServerReply {
    Shared<APIData::UserDataResponse> userData;
    Text json;

    // The endpoint's own part of the reply. One that cannot be read counts as a failure of the request.
    template <class T>
    Shared<T> read() const {
        return json::read<Shared<T>>(json);
    }

    // The same for endpoints that say something only when they refuse, whatever the code is.
    template <class T>
    Shared<T> readUnlessRefused() const {
        const Shared<T> own = read<T>();
        if (!own->result.empty()) refuse(own->result);
        return own;
    }

private:
    [[noreturn]] static void refuse(const Text& reason);
};

// A screen's whole round with the server: loading overlay, call, merge of the reply, and a pop-up if it failed.
//
//   ServerRequest::run(this, "ui_increase_expandasset_apiFailed",
//                      [this](auto reply) { return ServerAPI::BuyGoods(shopID, goodsID, 1, reply); },
//                      [this](const ServerReply& reply) { Refresh(); });
//
// What a round does in its own way stands in place of the caption:
//
//   ServerRequest::run(this, {.action = "2_lobby_expedition_start", .close = [this] { Close(); }}, ...);
//
// The reply is merged even if the screen is gone by then; only its own functions are then left out.
//
// After a lost or unreadable reply nobody knows what the server has done. Unless it does not matter (`fetchesNothing`),
// all of the player's data are fetched anew: what has come is shown as if the reply had arrived, and otherwise the
// player reads that he should look before he tries again. The screen's own captions are for refusals, which fetch too.
class ServerRequest {
public:
    using Done = Callback<const ServerReply&>;
    using Send = std::function<void(const ServerAPI::callback_sro&)>;

    struct Manner {
        const char* title = "uipop_system";  // caption of the failure's pop-up
        Text failedCaption;                  // above the server's own text; none: that text stands alone
        Text action;                         // caption before "no connection" and "no answer"
        Text subject;                        // stands for a "{0}" in these two
        // Gets the error's code before anything is shown; true: the screen does what is to be done.
        std::function<bool(int)> takesOver;
        // In place of `failed` when the page cannot go on: without a reply, or when the server says so
        // (ServerAPI::endsPage).
        Callback<> close;
        // What the server refuses now it may take later: the player has it sent again, or leaves it with `failed`.
        Callback<> again;
        // After a lost reply, with the new data: whether they tell that it was done, and the screen has gone on as it
        // does with a reply. ClientData::rewardList has what is new among the belongings; usually that is just shown.
        std::function<bool()> wasDone;
        Send alsoFetch;               // after a lost reply or refusal, what GetUserData does not bring, such as friends
        bool fetchesNothing = false;  // after a lost reply: the call only reads, or somebody else looks after it
        bool isForm = false;          // the page holds what was typed: only the server's own word closes it
        bool mergesReply = true;      // false: the reply has no parts of the player's data, only its own
        bool isQuiet = false;         // no pop-up
        bool tellsBriefly = false;    // a refusal passes by itself, without OK
        bool blocks = true;           // with the loading overlay
        bool tellsLobby = true;       // whose steps after new data then run
    };

    // False: another request runs, so this one was not sent and nothing will be called.
    template <class Call>
    static bool run(const Component* owner, Manner manner, Call call, Done done, Callback<> failed = nullptr) {
        return start(
            [&](const ServerAPI::callback_sro& reply) {
                if constexpr (std::is_void_v<decltype(call(reply))>)
                    return call(reply), true;
                else
                    return call(reply);
            },
            {owner, std::move(manner), std::move(done), std::move(failed)});
    }
    template <class Call>
    static bool run(const Component* owner, const char* failedCaption, Call call, Done done,
                    Callback<> failed = nullptr) {
        return run(owner, Manner{.failedCaption = failedCaption}, std::move(call), std::move(done), std::move(failed));
    }

    // Whether this page or a part of it waits for an answer; also while the player reads why there is none.
    static bool isAsking(const Object& page);

    // Fetches the player's data where nobody waits for them: until they come he goes on with what is known, while a
    // failed GetUserData would end his game.
    static void fetchAside(List<Text> collections, bool tellsLobby = true, Callback<> fetched = nullptr);
    // The same for a routine that goes on afterwards, whether they have come or not.
    static Routine fetchOnce(List<Text> collections, bool tellsLobby, Callback<> fetched);

    // Calls `send`, which runs a request, until no other one is in its way.
    static void insist(const Component* owner, std::function<bool()> send);

private:
    struct Round : Manner {
        Round(const Component* owner, Manner manner, Done done, Callback<> failed)
            : Manner(std::move(manner)), owner(owner), done(std::move(done)), failed(std::move(failed)) {}
        void block() const;
        void release() const;
        void end(int errorCode) const;
        void refresh() const;

        Ref<const Component> owner;
        std::shared_ptr<Ref<const Component>> asking;  // the owner until it is over
        Done done;
        Callback<> failed;
        Callback<> keepsTyped;
    };
    static bool start(const std::function<bool(const ServerAPI::callback_sro&)>& call, Round round);
    static void fail(const Round& round, int errorCode, const Text& errorRes);
    static void fetchAnew(const Round& round, const Callback<>& fetched);
    static void lose(const Round& round, int errorCode, const Belongings& before);
    static bool showsGained(const Round& round);
};
