#pragma once
#include "engine/records/json.h"
#include "engine/scene/component.h"
#include "net/server_api.h"
#include "net/server_response_object.h"

// What a screen gets when a request has gone well and the player's data are merged.
struct ServerReply {
    Shared<APIData::UserDataResponse> userData;
    Text json;

    // The endpoint's own part of the reply.
    template <class T>
    Shared<T> read() const {
        return json::read<Shared<T>>(json);
    }
};

// A screen's whole round with the server: loading overlay, call, merge of the reply, and a pop-up if it failed.
//
//   ServerRequest::run(this, "ui_increase_expandasset_apiFailed",
//                      [this](auto reply) { return ServerAPI::BuyGoods(shopID, goodsID, 1, reply); },
//                      [this](const ServerReply& reply) { Refresh(); });
//
// The reply is merged even if the screen is gone by then; only `done` and `failed` are then left out. After a lost or
// unreadable reply nobody knows what the server has done: the player's data are fetched anew before `failed` runs.
class ServerRequest {
public:
    using Done = Callback<const ServerReply&>;

    // False: another request runs, so this one was not sent and nothing will be called.
    template <class Call>
    static bool run(const Component* owner, std::string_view failedCaption, Call call, Done done,
                    Callback<> failed = nullptr) {
        return start(
            [&](const ServerAPI::callback_sro& reply) {
                if constexpr (std::is_void_v<decltype(call(reply))>)
                    return call(reply), true;
                else
                    return call(reply);
            },
            {owner, Text(failedCaption), std::move(done), std::move(failed)});
    }

private:
    struct Round {
        Ref<const Component> owner;
        Text failedCaption;
        Done done;
        Callback<> failed;
    };
    static bool start(const std::function<bool(const ServerAPI::callback_sro&)>& call, Round round);
    static void finish(const Round& round, const ServerAPI::Response& response);
    static Routine fetchAnew(Round round);
};
