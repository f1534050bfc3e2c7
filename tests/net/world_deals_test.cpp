// What the sample world asks for can be had, and whoever pays gets something for it.
#include <set>

#include "engine/files/files.h"
#include "engine/text/text_tools.h"
#include "masterdata/buff_data.h"
#include "masterdata/build_data.h"
#include "masterdata/card_information.h"
#include "masterdata/equipment_data.h"
#include "masterdata/item_data.h"
#include "masterdata/refine_data.h"
#include "masterdata/skill_data.h"
#include "net/stuff.h"
#include "tests/support/sample_world.h"

using Things = std::set<int64_t>;
using Row = Tables::Row;

// Compares what the sample server's tables hand out with what they charge. Two sets of ids carry
// the tests: things(false) holds what can be had at all, things(true) only what can be had again
// and again. Prices are held against the second set, because a source that runs dry could leave a
// player stuck halfway.
class WorldDealsTest : public SampleWorldTest {
protected:
    const List<Row>& rows(const std::string& table) { return server.tables.rows(table); }
    int config(const char* key) { return server.tables.config(key, 0); }

    // Whatever a row gives: all ids in it but its own and those of foes and prices.
    static void take(const JsonValue& part, Things& things) {
        // Lists are walked value by value and objects key by key, to any depth; a plain value ends
        // the recursion.
        for (const JsonValue& value : listOf(part)) take(value, things);
        const Row row = objectOf(part);
        if (row == nullptr) return;
        // The key "id" counts at each depth, the row itself included. A row's own id therefore
        // stays out only because it lies below this bound: 1000 is ignored, 1001 is taken.
        constexpr int kFirstThing = 1001;
        for (const auto& [key, value] : row) {
            const bool isThing =
                key == "id" || key.starts_with("id_") || key.starts_with("gift_id") || key == "rewardID";
            if (isThing && value.integer() >= kFirstThing) things.insert(value.integer());
            // Nothing nested under these keys is entered; an id inside a price is paid, not given.
            if (key != "price" && key != "pointObject" && !key.starts_with("id_extra")) take(value, things);
        }
    }
    // Once in a lifetime, or whenever the player likes.
    static bool comesAgain(const std::string& table, const Row& row) {
        const Text type = row.get("type").text();
        // Rows of these three tables are never counted as coming again. In the others a positive
        // limit rules a row out: goods that can be bought three times do not make a lasting
        // source.
        return table != "server/Newcomer" && table != "server/Letter" && table != "server/Coupon" &&
               row.get("limit").integer() <= 0 && type != "noLimit" && type != "achievement" && type != "card";
    }
    // Collects the ids given by the listed tables. With again set, rows that do not come again are
    // skipped, so the result is the narrower set. A new table that gives things has to be named
    // here, or its gifts seem to come from nowhere.
    Things things(bool again) {
        Things found;
        for (const char* table :
             {"Task", "Expedition", "RewardPoint", "RewardRank", "VIPCurve", "CharEvent", "Map/isles", "Map/clouds",
              "Map/harbour", "Map/pip", "server/Goods", "server/Gacha", "server/Product", "server/Casino",
              "server/Campaign", "server/LoginBonus", "server/Newcomer", "server/Letter", "server/Coupon"})
            for (const Row& row : rows(table))
                if (!again || comesAgain(table, row)) take(row, found);
        constexpr int kTitle = 5;
        // Titles are taken from param1, which the walk above does not read as an id. They count as
        // things to be had, but not as lasting ones.
        for (const Row& patron : rows("VIPCurve"))
            if (!again && patron.get("type").integer() == kTitle) found.insert(patron.get("param1").integer());
        // Has to follow the passes above, since a card brings its duplicate item only if the card
        // itself was found.
        for (const Row& card : rows("Card"))  // whoever comes twice brings something else
            if (found.contains(card.get("id").integer())) found.insert(card.get("duplicateItemID").integer());
        return found;
    }
    // Of one step after the other; none may be missing, and each must be within reach.
    void expectPrices(const std::string& what, int from, int to, const std::function<List<Shared<Stuff>>(int)>& price) {
        // The end is exclusive: from 0 to 3 asks for the prices of steps 0, 1 and 2, and equal
        // bounds check nothing. Only the ids of the costs are compared, not their amounts.
        for (int step = from; step < to; step++) {
            const auto costs = price(step);
            EXPECT_FALSE(costs.empty()) << what << " has no price after " << step;
            for (const auto& cost : costs) EXPECT_TRUE(lasting.contains(cost->id)) << what << " asks for " << cost->id;
        }
    }

    // Filled while the fixture is constructed. The base class is complete by then, so the server's
    // tables can be read.
    const Things lasting = things(true);
};

TEST_F(WorldDealsTest, EveryThingHasASourceAndEveryRecipeAKettle) {
    const Things all = things(false);
    constexpr int kOtherPhones = 10002, kFirstThatIsCounted = 995, kIngredient = 5;
    for (const auto& item : ItemData::GetInstance()->GetTable()) {
        // Leaves out one single item and the usages from 995 up, which need no source.
        if (item->id == kOtherPhones || int(item->usage) >= kFirstThatIsCounted) continue;
        EXPECT_TRUE(all.contains(item->id)) << item->id << " " << item->GetName() << " comes from nowhere";
        // An ingredient with a positive param1 names a row of server/Gacha, and that row must
        // exist.
        if (int(item->usage) == kIngredient && item->param1 > 0)
            EXPECT_TRUE(server.tables.find("server/Gacha", item->param1) != nullptr) << item->id << item->GetName();
    }
}

TEST_F(WorldDealsTest, EveryPriceCanBePaid) {
    // Pairs each table with the column that names its currency. Rows without the column are
    // skipped.
    for (const auto& [table, key] : {std::pair("server/Goods", "priceID"), {"server/Gacha", "consumeID"}})
        for (const Row& row : rows(table))
            if (row.contains(key))
                EXPECT_TRUE(lasting.contains(row.get(key).integer())) << table << " " << row.get("id").text();
    // Cards that can be had just once are included: whoever owns one must still be able to pay for
    // its steps out of lasting things. Cards nobody can get are skipped.
    const Things all = things(false);
    for (const auto& [id, card] : CardData::GetInstance()->GetTable()) {
        if (!all.contains(id)) continue;
        const std::string who = "card " + toText(id);
        expectPrices(who + "'s limit", 0, card->limit, [&](int step) { return card->GetLimitBreakRequire(step); });
        expectPrices(who + "'s star", card->rare, card->rareMax(),
                     [&](int step) { return card->GetRareUpRequire(step); });
        // Waking is a single step, so the range is 0 to 1 and the step number is ignored.
        if (card->awakenRefineType > 0)
            expectPrices(who + " asleep", 0, 1, [&](int) { return card->GetAwakenRequire(Card::QualifyKey::awaken); });
    }
    for (const auto& piece : EquipmentData::GetInstance()->GetTable()) {
        const std::string what = "gear " + toText(piece->id);
        const auto price = [&](int type) {
            // The type is captured by value because the inner function outlives this call's
            // parameter; a reference to it would dangle. The piece lives on in the loop, so a
            // reference to it will do.
            return [&, type](int step) { return RefineData::GetInstance()->GetRefineRequire(*piece, type, step); };
        };
        expectPrices(what + "'s limit", 0, piece->limit, price(piece->refineType_limit));
        expectPrices(what + "'s star", piece->rare, piece->rareMax(), price(piece->refineType_rare));
    }
}

TEST_F(WorldDealsTest, WhoeverPaysForAStepGetsMore) {
    for (const auto& [id, card] : CardData::GetInstance()->GetTable()) {
        const List<int> chosen{card->GetSkill1(0), card->GetUltimateSkill(0)};  // battles know the levels of these only
        for (const auto& learned : card->GetAllSkill(0)) {
            const auto skill = SkillData::GetInstance()->GetDataInfo(learned.id);
            const auto at = [&](int level) { return skill->GetInfo(1000, 1000, level, 0, 0); };
            // A skill that cannot be enhanced never enters this loop. Any other must be one of the
            // two chosen above, and its description must change with each level.
            for (int level = 0; level < skill->GetEnhanceMax(false, false); level++)
                EXPECT_TRUE(chosen.contains(skill->id) && at(level) != at(level + 1)) << id << ", skill " << skill->id;
        }
    }
    for (const auto& [id, card] : CardData::GetInstance()->GetTable()) {
        const auto at = [&, id = id](int limit, int rare) {
            const auto grown = New<Card>("", id, rare, limit, 5000, card->cardType);
            // Compares the whole numbers the player gets to see. A step from 100.2 to 100.4 would
            // leave the text as it was and fail, although the raw value has grown.
            return AbilityStatus::ParseToInt(card->GetStatus_base({grown})).GetAbilityString();
        };
        // Limit and stars are raised one at a time while the other stays at its start, so a step
        // without effect cannot hide behind the other.
        for (int limit = 0; limit < card->limit; limit++)
            EXPECT_NE(at(limit, card->rare), at(limit + 1, card->rare)) << id << " at limit " << limit;
        for (int rare = card->rare; rare < card->rareMax(); rare++)
            EXPECT_NE(at(0, rare), at(0, rare + 1)) << id << " with stars " << rare;
    }
    for (const auto& piece : EquipmentData::GetInstance()->GetTable()) {
        // Strengthening is checked at the piece's own star count and without any limit raised.
        const auto strength = [&](int step) { return piece->GetAbilityString(step, 0, piece->rare, 0); };
        for (int step = 0; step < piece->GetEnhanceMax(0, piece->rare); step++)
            EXPECT_NE(strength(step), strength(step + 1)) << piece->id << " strengthened " << step << " times";
        const auto at = [&](int limit, int rare) { return piece->GetAbilityString(0, limit, rare, 0); };
        for (int limit = 0; limit < piece->limit; limit++)
            EXPECT_NE(at(limit, piece->rare), at(limit + 1, piece->rare)) << piece->id << " at limit " << limit;
        for (int rare = piece->rare; rare < piece->rareMax(); rare++)
            EXPECT_NE(at(0, rare), at(0, rare + 1)) << piece->id << " with stars " << rare;
    }
    for (const auto& piece : EquipmentData::GetInstance()->GetTable())  // nor do two engravings look the same
        for (int rare = piece->rare; piece->CanCustomize() && rare <= piece->rareMax(); rare++)
            for (int place = 1; place <= piece->max_customize; place++) {
                // A new set for each place: engravings must differ within one place and star
                // count, but may repeat in another. With 4 stats and a grade_customize of 5,
                // grades run from 1 to 10, which makes 40 different texts.
                std::set<std::string> engraved;
                for (int stat = 0; stat < piece->curveAbility_customize.count(); stat++)
                    for (int grade = 1; grade <= 2 * piece->grade_customize; grade++) {
                        const std::string brings =
                            piece->GetCustomizeAbility(rare, {{place, stat, grade}})->GetAbilityString();
                        EXPECT_TRUE(engraved.insert(brings).second) << piece->id << " " << brings;
                    }
            }
    for (const auto& buff : BuffData::GetInstance()->GetTable()) {
        // Buffs without a learnPoint are not paid for, so the rules below do not concern them.
        if (buff->learnPoint <= 0) continue;
        EXPECT_EQ(buff->learnPoint, 1) << buff->id << ": a guild pays one for each";
        if (buff->levelMax > 1)
            EXPECT_TRUE(buff->hp == 0 && buff->mp == 0) << buff->id << " heals as much at each level";
    }
}

TEST_F(WorldDealsTest, ConditionsCanBeMet) {
    // Collects the types of gear with a positive regachaID_prefix. With 4 such types a build may
    // ask for at most 4; a condition of 5 could never be met, however many pieces a player owns.
    Things blessed;  // one of each type is worn
    for (const auto& piece : EquipmentData::GetInstance()->GetTable())
        if (piece->regachaID_prefix > 0) blessed.insert(piece->type);
    for (const auto& build : BuildData::GetInstance()->GetTable())
        EXPECT_LE(build->conditionNumber, int(blessed.size())) << build->id;
    for (const Row& story : rows("CharEvent")) EXPECT_LE(story.get("kizuna").integer(), config("kizuna_max"));
    for (const Row& product : rows("server/Product"))
        EXPECT_LE(product.get("accountLevel_up").integer(), config("playerLevelMax"));
    // Counts only events with a name, so a "story" mission may not ask for more than there are
    // named stories.
    const auto stories = std::ranges::count_if(rows("CharEvent").items(),
                                               [](const Row& story) { return !story.get("eventName").text().empty(); });
    for (const Row& mission : rows("Task")) {
        const Text condition = mission.get("condition").text();
        // Here param1 is the card and param5 the limit to reach, which must not exceed what that
        // card allows.
        if (condition == "cardlimitbreak")
            EXPECT_LE(mission.get("param5").integer(),
                      CardData::GetInstance()->GetDataInfo(int(mission.get("param1").integer()))->limit);
        if (condition == "story") EXPECT_LE(mission.get("amount").integer(), stories);
        EXPECT_NE(mission.get("type").text(), "retrieve") << "the tab of missed days lists those of a day";
    }
}

TEST_F(WorldDealsTest, TheFirstPlaceOfAnArenaTakesNoMoreThanItsTickets) {
    constexpr int64_t kDay = 24 * 60 * 60, kDays = 7, kPointsOfAWin = 30;
    for (const Row& arena : rows("server/Campaign")) {
        const Text key = arena.get("key").text(), kind = arena.get("defPointKey").text();
        // A campaign without a defPointKey uses no tickets and is left out.
        if (kind.empty()) continue;
        // Asked before the rankings are read, so the points below are those the server holds after
        // its answer.
        EXPECT_EQ(ask([&](auto cb) { ServerAPI::GetPVPInfo(key, cb); }), 0);
        int64_t best = 0;
        for (const auto& [id, rival] : server.players())
            best = std::max(best, rival.object("ranking").get(key)["point"].integer());
        const Row ticket = rows("DefPoint").find([&](const Row& row) { return row.get("key").text() == kind; });
        const auto of = [&](const char* what) { return ticket.get(what).integer(); };
        // The full stock at the start, plus seven days of recovered and bought tickets. With a
        // stock of 5, one ticket per 7200 seconds and 1 * 2 bought a day, that is 5 + 7 * (12 + 2)
        // = 103 fights, or 3090 points at 30 a win. The divisions are whole-numbered and need a
        // recover_value above zero.
        const int64_t fights =
            of("max_value") + kDays * (kDay / of("recover_value") + of("consume_limit") * of("consume_times"));
        // Strictly more, so a player who wins each fight can pass the leader and not merely draw
        // level.
        EXPECT_GT(fights * kPointsOfAWin, best) << key;
    }
}

TEST_F(WorldDealsTest, GiftCodesAreTold) {
    // The code must appear in the news in both languages, though not necessarily in the same
    // entry.
    for (const Row& coupon : rows("server/Coupon"))
        for (const char* language : {"en", "tc"})
            EXPECT_TRUE(rows("server/Oshirase").any([&](const Row& news) {
                return news.get("info")[language].text().find(coupon.get("code").text()) != std::string::npos;
            })) << coupon.get("code").text();
}

TEST_F(WorldDealsTest, NobodyPaysForWhatHeHas) {
    Things once;
    for (const auto& item : ItemData::GetInstance()->GetTable()) {
        if (item->usage == int(ItemUsage::Skin)) EXPECT_EQ(item->maximum, 1) << item->id;
        // A maximum of 1 marks what a player can own once. Such an item must not have a lasting
        // source, or a second one would be paid for in vain.
        if (item->maximum == 1) once.insert(item->id);
    }
    for (const int64_t id : once) EXPECT_FALSE(lasting.contains(id)) << id << " comes again";

    std::set<std::string> stories;
    for (const Row& story : rows("CharEvent"))
        if (const Text name = story.get("eventName").text(); !name.empty())
            EXPECT_TRUE(stories.insert(name).second) << name << " is told twice";
}

TEST_F(WorldDealsTest, WhatCostsGemsIsNotToBeHadForNearlyNothing) {
    const int gems = config("itemIDForFreeGem");
    Things dear;
    // Whatever is sold for free gems counts as dear, whatever its price.
    for (const Row& goods : rows("server/Goods"))
        if (goods.get("priceID").integer() == gems) dear.insert(goods.get("id_goods").integer());
    for (const char* map : {"Map/isles", "Map/clouds", "Map/harbour", "Map/pip"})
        for (const Row& quest : rows(map))
            for (const JsonValue& loot : rewardsOf(quest, "_loots{0}"))
                if (quest.get("playLogLimit").integer() <= 0)
                    EXPECT_FALSE(dear.contains(loot["id"].integer())) << map << " " << quest.get("questID").text();
    for (const Row& mission : rows("Task"))
        for (const JsonValue& gift : rewardsOf(mission, "_{0}", "gift_"))
            if (const int64_t price = mission.get("retrieveIncomplete").integer();
                price > 0 && gift["id"].integer() == gems)
                EXPECT_GT(price, gift["amount"].integer()) << "mission " << mission.get("id").text();
}

TEST_F(WorldDealsTest, TheFerryShowsWhoMayCome) {
    for (const Row& banner : rows("server/Gacha")) {
        if (banner.get("prefabAsset").text().empty()) continue;
        const std::string page = files::read(sourceFolder() + "/sample/bundles/prefab/" +
                                             std::string(banner.get("prefabAsset").text()) + ".xml");
        std::set<std::string> prizes;
        // Gathers the picture name of each card the banner can yield, to compare with the names in
        // the page.
        for (const JsonValue& prize : listOf(banner.get("prizes")))
            prizes.insert(std::string(server.tables.find("Card", prize["id"].integer()).get("tachieAsset").text()));
        // The marker is 11 characters long and the name runs up to the next quote, so
        // cardimage0/ann" yields "ann". The check goes one way: each pictured card must be a
        // prize, but a prize need not be pictured.
        for (size_t at = page.find("cardimage0/"); at != page.npos; at = page.find("cardimage0/", at + 1)) {
            const std::string who = page.substr(at + 11, page.find('"', at) - at - 11);
            EXPECT_TRUE(prizes.contains(who)) << who << " on " << banner.get("prefabAsset").text();
        }
    }
}
