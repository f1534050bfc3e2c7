#include "engine/text/characters.h"
#include "sample/server/gifts.h"
#include "sample/server/levels.h"
#include "sample/server/library.h"
#include "sample/server/people.h"
#include "sample/server/points.h"
#include "sample/server/typed.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

static const Collection userData("UserData", [](Call& call) {
    const Object profile = call.player->profile();
    call.reply.set("userdata", profile);
    people::countUp(call, *call.player);
    profile.set("libraryAbility", library::bonuses(call));
    levels::addExperience(call, 0);  // once there was no end to it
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
    const Text code = call.text("code");
    const Tables::Row coupon = call.tables().rows("server/Coupon").find([&](const Tables::Row& row) {
        return row.get("code").text() == code;
    });
    if (coupon == nullptr) return call.refuse(-1, "Nobody here has heard of this code.");
    const Array used = call.player->list("coupons");
    if (used.any([&](const JsonValue& c) { return c.text() == code; })) return call.refuse(-1, "You had that already.");
    used.add(code);
    sendGift(call, objectOf(coupon.get("gift")), "Odile", "For a code well kept.");
});
