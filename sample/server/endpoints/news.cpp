#include "engine/records/json.h"
#include "engine/text/number.h"
#include "sample/server/gifts.h"
#include "sample/server/missions.h"
#include "sample/server/play_logs.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

// --- The log-in bonus: a letter a day; after its last day the calendar begins anew

static const Collection loginBonus("LoginBonus", [](Call& call) {
    const Object all = newObject(), days = call.player->object("loginDays");
    for (const Tables::Row& calendar : call.tables().rows("server/LoginBonus")) {
        const Text id = calendar.get("campaignID").text();
        const Array content = listOf(calendar.get("content"));
        const std::string counter = "loginBonus_" + id;
        const bool isNew = playLogs::count(call, counter) == 0;
        const int64_t visits = days.get(id).integer() + isNew;
        if (content.empty() || visits == 0) continue;
        const int64_t today = (visits - 1) % content.count() + 1;
        if (isNew) {
            playLogs::add(call, counter, 1);
            days.set(id, visits);
            sendGift(call, objectOf(content[size_t(today) - 1]), "Odile",
                     visits == 1 ? "Welcome to the isles!" : "Good to see you again.");
        }
        const Object shown = calendar.copy();
        shown.set("today", today);
        shown.set("isGot", isNew);
        all.set(id, shown);
    }
    call.reply.set("loginbonus", all);
});

// --- Notices: one after the other, each until the player has read it

static const Collection notice("Notice", [](Call& call) {
    const Array read = call.player->list("readNotices");
    for (const Tables::Row& one : call.tables().rows("server/Notice"))
        if (!holds(read, one.get("stamp").integer())) return call.reply.set("Notify", one);
});

static const Endpoint setNotifyFinish("SetNotifyFinish", [](Call& call) {
    call.player->list("readNotices").add(call.param.get("notify")["stamp"].integer());
    call.send({"Notice"});
});

static const Endpoint getWebviewContent("GetWebviewContent", [](Call& call) {
    call.reply.set("webcontent", json::write(call.tables().rows("server/Oshirase")));
});

// --- What the hall shows for a while: buttons with a word from the crew, and offers that come by themselves

static const Collection offers("Offers", [](Call& call) {
    const Object buttons = newObject();
    for (const Tables::Row& button : call.tables().rows("server/Button")) buttons.set(button.get("key").text(), button);
    call.reply.set("buttonList", buttons);
    const Array banners = newList(), passes = call.passes();
    for (const Tables::Row& banner : call.tables().rows("server/PopupBanner")) {
        const Tables::Row product = call.tables().find("server/Product", banner.get("id").integer());
        const auto isOwned = [&](const JsonValue& part) { return withID(passes, part["id"].integer()) != nullptr; };
        if (!listOf(product.get("products")).any(isOwned)) banners.add(banner);
    }
    call.reply.set("popupBanner", banners);
});

// What a pass brings is told to those who hold it.
static const Collection benefit("Benefit", [](Call& call) {
    const Array all = newList(), held = call.passes();
    for (const Tables::Row& row : call.tables().rows("server/Benefit")) {
        const Array passes = listOf(row.get("qualifications"));
        if (passes.empty() ||
            passes.any([&](const JsonValue& pass) { return withID(held, pass.integer()) != nullptr; }))
            all.add(row);
    }
    call.reply.set("benefit", all);
});
