#include "sample/server/call.h"

// What the operator tells and gives to all players.

static constexpr const char* kNews = R"([
    {"caption": {"en": "Festival of First Lights", "tc": "初燈祭"}, "order": 30, "date": "2026-05-10",
     "bannerURL": "http://[cdn]/banner/festival_[lang].png", "imageURL": "http://[cdn]/banner/festival_[lang].png",
     "image_width": 900, "image_height": 400,
     "info": {"en": "Once a year the isles put out every lamp and light them again, one by one. Come and help: there is a gift for you every day.\\n\\nTen lanterns lit bring a ferry ticket. A hundred bring a song by Bram. You were warned.\\n\\nGift code for early birds: LANTERN",
              "tc": "每年一次，諸島會熄滅所有的燈，再一盞一盞重新點亮。來幫忙吧：每天都有一份禮物等著你。\\n\\n點亮十盞燈可得一張船票，一百盞則可聽布拉姆唱歌。後果自負。\\n\\n早鳥禮包碼：LANTERN"}},
    {"caption": {"en": "Soup of the week", "tc": "本週好湯"}, "order": 20, "date": "2026-05-03",
     "bannerURL": "http://[cdn]/banner/soup_[lang].png",
     "info": {"en": "Nori cooks what you bring home. This week's pot holds double the courage.",
              "tc": "你帶回什麼，海苔就煮什麼。本週的湯加倍勇氣。"}},
    {"caption": {"en": "The Murk is back", "tc": "幽霧再臨"}, "order": 10, "date": "2026-04-26",
     "bannerURL": "http://[cdn]/banner/murk_[lang].png",
     "info": {"en": "It has been seen off the lighthouse. Take a friend and a bright lamp.",
              "tc": "有人在燈塔外海看見了它。帶上朋友和一盞亮燈吧。"}}
])";

static const Endpoint webContent("GetWebviewContent", [](Call& call) { call.reply.set("webcontent", kNews); });

static const Endpoint useCoupon("UseCoupon", [](Call& call) {
    if (!call.player) return call.refuse(-3, "unknown account");
    if (call.text("code") != "LANTERN") return call.refuse(-1, "There is no such gift code.");
    const auto flags = listOf(call.player->data.get("flags"));
    if (flags.any([](const JsonValue& flag) { return flag.text() == "coupon_LANTERN"; }))
        return call.refuse(-1, "You have had this gift already.");
    flags.add("coupon_LANTERN");
    constexpr int kCopper = 10004;
    for (const JsonValue& item : listOf(call.player->data.get("item")))
        if (item["id"].integer() == kCopper) objectOf(item).set("amount", item["amount"].integer() + 1000);
    for (const char* changed : {"item", "flags"}) call.reply.set(changed, call.player->data.get(changed));
});
