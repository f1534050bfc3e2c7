#include "engine/text/characters.h"
#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "sample/server/gifts.h"
#include "sample/server/levels.h"
#include "sample/server/library.h"
#include "sample/server/people.h"
#include "sample/server/points.h"
#include "sample/server/typed.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

// Each level that a patron has reached pays once.
static void thankPatron(Call& call) {
    const Object profile = call.player->profile();
    constexpr int64_t kTitle = 5;
    for (int level = 1; level <= levels::ofPatron(call, *call.player); level++) {
        if (!profile.get("vipLevelGiftsLog").as<Array>()) profile.set("vipLevelGiftsLog", newList());
        const Array thanked = listOf(profile.get("vipLevelGiftsLog"));
        if (holds(thanked, level)) continue;
        thanked.add(level);
        const auto send = [&](const Object& gift) {
            sendGift(call, gift, "Odile", format("You are a patron of level {0} now. Thank you!", level));
        };
        for (const Tables::Row& row : call.tables().rows("VIPCurve")) {
            if (row.get("ordinal").integer() != level) continue;
            for (const JsonValue& gift : rewardsOf(row, "_gift{0}")) send(objectOf(gift));
            if (row.get("type").integer() == kTitle) send({{"id", row.get("param1")}, {"amount", 1}});
        }
    }
}

static const Collection userData("UserData", [](Call& call) {
    thankPatron(call);
    const Object profile = call.player->profile();
    call.reply.set("userdata", profile);
    people::countUp(call, *call.player);
    profile.set("libraryAbility", library::bonuses(call));
    points::refresh(call);
});

static const Endpoint changeProfile("ChangeProfile", [](Call& call) {
    const Object wanted = call.object("userdata"), profile = call.player->profile();
    if (isBlank(wanted.get("name").text())) return call.refuse(-110, "A name is needed.");
    if (isTooLong(call, "1_avatar_nameSize", wanted.get("name").text()) ||
        isTooLong(call, "1_avatar_introductionSize", wanted.get("introduction").text()))
        return;
    for (const char* part : {"name", "introduction", "birthMonth", "birthDay", "gender", "hairID", "faceID", "titleID",
                             "reference", "lobbyDisplayList"})
        if (wanted.contains(part)) profile.set(part, wanted.get(part));
    call.send({"UserData"});
});

static const Endpoint useCoupon("UseCoupon", [](Call& call) {
    const Text code = upperCase(call.text("code"));  // however a phone's keyboard writes it
    const Tables::Row coupon = call.tables().rows("server/Coupon").find([&](const Tables::Row& row) {
        return row.get("code").text() == code;
    });
    if (coupon == nullptr) return call.refuse(-1, "Nobody here has heard of this code.");
    const Array used = call.player->list("coupons");
    if (used.any([&](const JsonValue& c) { return c.text() == code; })) return call.refuse(-1, "You had that already.");
    used.add(code);
    sendGift(call, objectOf(coupon.get("gift")), "Odile", "For a code well kept.");
});
