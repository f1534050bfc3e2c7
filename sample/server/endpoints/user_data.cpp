#include "sample/server/campaigns.h"
#include "sample/server/missions.h"

static const Endpoint getUserData("GetUserData", [](Call& call) {
    campaigns::turnSeasons(call);
    missions::greetOnce(call);
    for (const JsonValue& name : call.list("collectionList")) call.send({std::string(name.text()).c_str()});
    call.send({"Notice", "Offers", "Friends", "WorldChat"});
    missions::hint(call);
    call.hint("gift", call.player->list("giftList").count());
});

static const Endpoint setFlag("SetFlag", [](Call& call) {
    const auto flags = call.player->list("flags");
    if (!flags.any([&](const JsonValue& flag) { return flag.text() == call.text("flag"); }))
        flags.add(call.text("flag"));
    call.send({"Flag"});
});
