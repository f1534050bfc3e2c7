#include "engine/text/format.h"
#include "sample/server/campaigns.h"
#include "sample/server/gifts.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

static constexpr int64_t kDay = 24LL * 3600 * 1000, kWeek = 7 * kDay;
static constexpr int64_t kFirstMonday = 4 * kDay;  // of 1970

static int64_t week(Call& call) { return (call.server.now() - kFirstMonday) / kWeek; }

int64_t campaigns::seasonEnd(Call& call) { return kFirstMonday + (week(call) + 1) * kWeek; }

double campaigns::bonus(Call& call, const Tables::Row& campaign, const Object& team, int64_t item) {
    double sum = 0;
    for (const JsonValue& id : listOf(campaign.get("benefits"))) {
        const Tables::Row benefit = call.tables().find("server/Benefit", id.integer());
        const Array items = listOf(benefit.get("paramArray3"));
        if (item == 0 ? !items.empty() : !holds(items, item)) continue;
        for (const JsonValue& member : listOf(team.get("member")))
            if (const Object card = call.player->card(member.text());
                card != nullptr && holds(listOf(benefit.get("paramArray4")), card.get("id").integer()))
                sum += benefit.get("rate").number() - 1;
    }
    return std::min(sum, campaign.get("bonusMax").number());
}

static void payPlace(Call& call, const Tables::Row& campaign, Player& player, int64_t rank) {
    for (const Tables::Row& places : call.tables().rows("RewardRank"))
        if (places.get("type").text() == campaign.get("rewardRankType").text() &&
            rank >= places.get("rankStart").integer() && rank <= places.get("rankEnd").integer())
            for (const JsonValue& gift : rewardsOf(places, "_gift{0}"))
                sendGift(call, player, objectOf(gift), "Odile",
                         format("{0}: you came in at place {1}!", campaign.get("name")["en"].text(), rank));
}

void campaigns::turnSeason(Call& call, const Tables::Row& campaign) {
    const Object seasons = call.server.shared("seasons");
    const Text key = campaign.get("key").text();
    const bool isFirst = !seasons.contains(key), isOver = seasons.get(key).integer() != week(call);
    if (!isFirst && !isOver) return;
    seasons.set(key, week(call));
    if (isFirst) return;
    for (const auto& [id, ranked] : call.server.players()) {
        if (!ranked.object("ranking").contains(key)) continue;
        Player& player = *call.server.findPlayer(id);
        payPlace(call, campaign, player, standing(player, campaign).get("rank").integer());
        player.object("ranking").remove(key);
    }
}

void campaigns::payTiers(Call& call, const Tables::Row& campaign) {
    const Object row = standing(*call.player, campaign);
    for (const Tables::Row& tier : call.tables().rows("RewardPoint")) {
        const int level = int(tier.get("level").integer()), curve = int(tier.get("curve").integer());
        if (tier.get("type").text() != campaign.get("rewardPointType").text() ||
            holds(listOf(row.get("levelLog")), level) ||
            row.get("point").integer() < call.tables().experienceUpTo(level - 1, curve))
            continue;
        listOf(row.get("levelLog")).add(level);
        for (const JsonValue& gift : rewardsOf(tier, "_gift{0}"))
            sendGift(call, objectOf(gift), "Odile", format("You are a {0} now!", tier.get("rank")["en"].text()));
    }
}

void campaigns::payFall(Call& call, const Tables::Row& boss, int64_t times) {
    const Array breaks = listOf(boss.get("breakTimes"));
    for (int i = 0; i < breaks.count(); i++) {
        if (breaks[size_t(i)].integer() != times) continue;
        const Array gifts = rewardsOf(objectOf(boss.get("breakGift")), format("_gift{0}", i + 1));
        for (const auto& [id, player] : call.server.players())
            for (const JsonValue& gift : gifts)
                if (standing(player, boss).get("point").integer() > 0)
                    sendGift(call, *call.server.findPlayer(id), objectOf(gift), "Odile",
                             format("Old Murk fell, {0} times by now.", times));
    }
    for (const JsonValue& gift : rewardsOf(boss, "_killerGift"))
        sendGift(call, objectOf(gift), "Odile", "For the last blow. The stairs are quiet again, for now.");
}
