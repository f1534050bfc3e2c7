#include "engine/text/number.h"
#include "sample/server/campaigns.h"
#include "sample/server/dice.h"
#include "sample/server/play_logs.h"
#include "sample/server/prices.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

constexpr int kSlotSymbols = 7;

Object tableOf(Call& call, const Text& game) {
    return call.tables().rows("server/Casino").find([&](const Tables::Row& row) {
        return row.get("game").text() == game;
    });
}
std::string nameOf(Call& call) {
    std::string game(call.text("type"));
    for (char& c : game) c = char(std::tolower(c));
    return game;
}

// Takes the coins of all bets, or one of the day's free plays; none is left when the call is refused. `most` chips may
// lie on one place.
bool takeBets(Call& call, const Object& rules, const Array& table, const Object& bets, int64_t most) {
    int64_t chips = 0;
    for (const auto& [place, amount] : bets) {
        const bool isThere = table.any([&place = place](const JsonValue& row) {
            return row["summary"].text() == place || row["id"].text() == place;
        });
        if (!isThere || amount.integer() < 1 || amount.integer() > most)
            return call.refuse(-1, "The house takes no such bet."), false;
        chips += amount.integer();
    }
    if (bets != nullptr && chips == 0) return call.refuse(-1, "The house takes no such bet."), false;
    if (bets == nullptr && !rules.get("playLogKey").text().empty() && playLogs::allows(call, rules))
        return playLogs::use(call, rules);
    const int coin = int(campaigns::find(call, "casino").get("items")[size_t(0)].integer());
    if (!prices::hold(call, "game_" + nameOf(call), {{"id", coin}, {"amount", rules.get("consume")}})) return false;
    return call.pay(coin, rules.get("consume").integer() * (bets == nullptr ? 1 : chips));
}

void win(Call& call, const Object& result, int64_t amount) {
    const int coin = int(campaigns::find(call, "casino").get("items")[size_t(0)].integer());
    result.set("id", coin);
    result.set("amount", amount);
    if (amount > 0) call.give(coin, int(amount));
}

Object rollDice(Call& call, const Array& table, const Object& bets, int64_t consume) {
    const int64_t one = 1 + dice::below(6), two = 1 + dice::below(6);
    const Object result{{"dice1", one}, {"dice2", two}, {"summary", one + two}};
    const int64_t chips = bets.get(toText(one + two)).integer();
    const JsonValue area = table.find([&](const JsonValue& a) { return a["summary"].integer() == one + two; });
    win(call, result, chips * area["pay"].integer() * consume);
    return result;
}

// Who is fitter wins more often, and pays less. The result tells what each chip brings.
Object runRace(Call& call, const Array& runners, const Object& bets, int64_t consume) {
    double place = dice::share();
    JsonValue winner = runners.back();
    for (const JsonValue& runner : runners) {
        if ((place -= runner["predictWinRate"].number()) >= 0) continue;
        winner = runner;
        break;
    }
    const Object result{{"cardID", winner["id"]}};
    const int64_t each = int64_t(winner["pay"].number() * double(consume) + 0.5);
    win(call, result, bets.get(winner["id"].text()).integer() * each);
    result.set("amount", each);
    return result;
}

// It stops anywhere on the field that has won, but never on its edge.
Object turnWheel(Call& call, const Array& segments) {
    const int64_t segment = dice::below(segments.count());
    const JsonValue prize = segments[size_t(segment)];
    const double stop = (double(segment) + 0.8 * (dice::share() - 0.5)) / segments.count();
    const Object result{
        {"normalize", stop < 0 ? stop + 1 : stop}, {"id", prize["id_reward"]}, {"amount", prize["amount_reward"]}};
    call.give(int(prize["id_reward"].integer()), int(prize["amount_reward"].integer()));
    return result;
}

Object pullHandle(Call& call, const Array& table) {
    const Array symbols = newList();
    if (dice::below(4) == 0) {  // one in four wins something, mostly little
        const JsonValue line = table[size_t(std::max(dice::below(table.count()), dice::below(table.count())))];
        for (const char* symbol : {"symbol1", "symbol2", "symbol3"}) symbols.add(line[symbol]);
    } else {
        for (int reel = 0; reel < 3; reel++) symbols.add(1 + dice::below(kSlotSymbols));
    }
    const JsonValue line = table.find([&](const JsonValue& l) {
        return l["symbol1"].integer() == symbols[0].integer() && l["symbol2"].integer() == symbols[1].integer() &&
               l["symbol3"].integer() == symbols[2].integer();
    });
    const Object result{{"symbol", symbols}};
    win(call, result, line["pay"].integer());
    return result;
}

}  // namespace

static const Endpoint casinoData("GetCasinoData", [](Call& call) {
    const Object game = tableOf(call, nameOf(call));
    if (game == nullptr) return call.refuse(-2, "This table is closed.");
    call.reply.set("casinoData", game.get("table"));
    call.send({"campaign", "Item", "PlayLog"});
});

static const Endpoint casinoResult("GetCasinoResult", [](Call& call) {
    const std::string game = nameOf(call);
    const Object rules = objectOf(campaigns::find(call, "casino").get(game));
    const Array table = listOf(tableOf(call, game).get("table"));
    if (rules == nullptr || table.empty()) return call.refuse(-2, "This table is closed.");
    const Object bets = game == "dice" ? call.object("dice") : game == "race" ? call.object("cardList") : Object();
    const int64_t consume = rules.get("consume").integer(), limit = rules.get("limit").integer();
    if (!takeBets(call, rules, table, bets, game == "race" ? limit / consume : limit)) return;
    call.reply.set(game, game == "dice"       ? rollDice(call, table, bets, consume)
                         : game == "race"     ? runRace(call, table, bets, consume)
                         : game == "roulette" ? turnWheel(call, table)
                                              : pullHandle(call, table));
    call.send({"Item"});
});

// --- The tap game

static void sendStanding(Call& call, const Tables::Row& game) {
    campaigns::rank(call, game);
    const Object rankings = campaigns::rankings(call, *call.player);
    const Array own = newList();
    own.add(campaigns::standing(call, *call.player, game));
    rankings.set("combocombat", own);  // its own name for it
    call.reply.set("ranking", rankings);
    call.send({"campaign"});
}

static const Endpoint miniGameData("GetMiniGameData", [](Call& call) {
    const Tables::Row game = campaigns::find(call, "minigame");
    game == nullptr ? call.refuse(-2, "The festival is over.") : sendStanding(call, game);
});

static const Endpoint miniGameResult("GetMiniGameResult", [](Call& call) {
    const Tables::Row game = campaigns::find(call, "minigame");
    if (game == nullptr) return call.refuse(-2, "The festival is over.");
    campaigns::turnSeasons(call);  // a game that ends in the new week counts for it
    const int64_t point =
        std::min<int64_t>(call.number("point"), game.get("comboCombat")["MaximumPoint"].integer(100000));
    const Object row = campaigns::standing(call, *call.player, game);
    const std::pair<const char*, int64_t> bests[] = {{"point", point},
                                                     {"highestPoint", point},
                                                     {"highestCombo", call.number("combo")},
                                                     {"highestKill", call.number("kill")}};
    for (const auto& [best, value] : bests) row.set(best, std::max(row.get(best).integer(), value));
    row.set("totalPoint", row.get("totalPoint").integer() + point);
    campaigns::payTiers(call, game);
    // One may play on, but only the first games of a day bring gifts.
    const bool isPaid = playLogs::allows(call, game) && playLogs::use(call, game);
    call.reward(isPaid ? Array{Object{{"id", 10005}, {"amount", 1 + point / 1000}}} : newList());
    sendStanding(call, game);
});
