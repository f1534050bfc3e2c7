#include "engine/text/format.h"
#include "sample/server/campaigns.h"
#include "sample/server/gifts.h"
#include "sample/server/knights.h"
#include "sample/server/people.h"
#include "sample/server/play_logs.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

int64_t campaigns::seasonEnd(Call& call) { return playLogs::endOf(1, call.server.now()); }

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

static void payPlace(Call& call, const Tables::Row& campaign, const char* kind, Player& player, int64_t rank,
                     const char* letter) {
    for (const Tables::Row& places : call.tables().rows("RewardRank"))
        if (places.get("type").text() == campaign.get(kind).text() && rank >= places.get("rankStart").integer() &&
            rank <= places.get("rankEnd").integer())
            for (const JsonValue& gift : rewardsOf(places, "_gift{0}"))
                sendGift(call, player, objectOf(gift), "Odile",
                         format(letter, campaign.get("name")["en"].text(), rank));
}

static void payPlaces(Call& call, const Tables::Row& campaign) {
    int64_t place = 0;
    for (const Player* const player : campaigns::places(call, campaign)) {
        place++;
        if (campaigns::standing(call, *player, campaign).get("point").integer() == 0) break;
        if (!people::isResident(*player))
            payPlace(call, campaign, "rewardRankType", *call.server.findPlayer(player->id), place,
                     "{0}: you came in at place {1}!");
    }
    if (campaign.get("knight_rewardRankType").text().empty()) return;
    for (const JsonValue& row : campaigns::rankOrders(call, campaign)) {
        const int64_t rank = row["rank"].integer();
        if (rank == 0) break;
        for (const JsonValue& id : knights::part(knights::find(call, row["knightUID"].text()), "members"))
            if (Player* const member = call.server.findPlayer(id.text()); member && !people::isResident(*member))
                payPlace(call, campaign, "knight_rewardRankType", *member, rank,
                         "{0}: your guild came in at place {1}!");
    }
}

void campaigns::turnSeasons(Call& call) {
    const Object seasons = call.server.shared("seasons"), damage = call.server.shared("bossDamage");
    const int64_t now = seasonEnd(call);
    for (const Tables::Row& campaign : call.tables().rows("server/Campaign")) {
        const Text key = campaign.get("key").text();
        if (!campaign.get("canRank").boolean() || seasons.get(key).integer() == now) continue;
        if (seasons.contains(key)) payPlaces(call, campaign);
        if (damage.contains(key)) damage.set(key, woundsOf(call, campaign));  // his falls are counted anew
        seasons.set(key, now);
    }
}

void campaigns::payTiers(Call& call, const Tables::Row& campaign) {
    const Object row = standing(call, *call.player, campaign);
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

static std::string lastBlowOf(const Tables::Row& boss) { return "last_blow_" + std::string(boss.get("key").text()); }

bool campaigns::hasLastBlow(Call& call, const Tables::Row& boss) { return playLogs::count(call, lastBlowOf(boss)) > 0; }

void campaigns::payFall(Call& call, const Tables::Row& boss, int64_t times) {
    const Array breaks = listOf(boss.get("breakTimes"));
    for (int i = 0; i < breaks.count(); i++) {
        if (breaks[size_t(i)].integer() != times) continue;
        const Array gifts = rewardsOf(objectOf(boss.get("breakGift")), format("_gift{0}", i + 1));
        for (const auto& [id, player] : call.server.players()) {
            if (people::isResident(player) || standing(call, player, boss).get("point").integer() == 0) continue;
            for (const JsonValue& gift : gifts)
                sendGift(call, *call.server.findPlayer(id), objectOf(gift), "Odile",
                         format("Old Murk fell. That makes {0}.", times));
        }
    }
    if (hasLastBlow(call, boss)) return;
    playLogs::add(call, lastBlowOf(boss), 1, 1);
    for (const JsonValue& gift : rewardsOf(boss, "_killerGift"))
        sendGift(call, objectOf(gift), "Odile", "For the last blow. The stairs are quiet again, for now.");
}
