#include "sample/server/cards.h"

#include "engine/text/number.h"
#include "sample/server/missions.h"
#include "sample/server/quests.h"
#include "sample/server/refine.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

// The card that the call speaks of, and its row; refuses the call when it is not the player's.
struct Chosen {
    explicit Chosen(Call& call)
        : card(call.player->card(call.text("assetID"))), row(call.tables().find("Card", card.get("id").integer())) {
        if (card == nullptr) call.refuse(-1, "This companion is not with you yet.");
    }
    int64_t at(std::string_view key) const { return card.get(key).integer(); }
    int64_t rowAt(std::string_view key) const { return row.get(key).integer(); }
    const Object card;
    const Tables::Row row;
};

// For another star the bond must be deep, and the card's own quest won where there is one.
bool hasEarnedStar(Call& call, const Chosen& chosen) {
    Tables& tables = call.tables();
    const int bond = tables.level(refine::attribute(chosen.card, "kizuna"), tables.config("kizuna_curve", 1));
    if (bond < tables.config("2_rareUp_condition_kizunaLv", 50)) return false;
    const int area = int(chosen.at("id")), quest = area * 1000 + tables.config("2_rareUp_condition_questIDsuffix", 50);
    return tables.quest(area, quest) == nullptr || quests::isPassed(*call.player, area, quest);
}

std::string skillKey(int64_t skill) { return "skill@" + toText(skill); }

// At high limits skills turn into better ones, which know what the old ones have learned.
void keepSkillLevels(Call& call, const Chosen& chosen) {
    for (const char* skill : {"skill1", "ultimate", "pskill"}) {
        const int64_t old = chosen.rowAt(skill);
        const int64_t next = call.tables().find("Skill", old).get("bonusSkillID").integer();
        const int64_t level = refine::attribute(chosen.card, skillKey(old));
        if (next > 0 && level > refine::attribute(chosen.card, skillKey(next)))
            refine::setAttribute(chosen.card, skillKey(next), level);
    }
}

}  // namespace

static const Endpoint limitBreak("LimitBreakCard", [](Call& call) {
    const Chosen chosen(call);
    if (chosen.card == nullptr) return;
    if (chosen.at("limit") >= chosen.rowAt("limit")) return call.refuse(-1, "It has no limits left.");
    if (!refine::pay(call, chosen.rowAt("refineType_limitBreak"), chosen.at("limit"), chosen.row)) return;
    chosen.card.set("limit", chosen.at("limit") + 1);
    keepSkillLevels(call, chosen);
    missions::count(call,
                    {.condition = "cardlimitbreak", .param1 = int(chosen.at("id")), .limit = int(chosen.at("limit"))});
    call.send({"Card", "UserData"});
});

static const Endpoint rareUp("RareUpCard", [](Call& call) {
    const Chosen chosen(call);
    if (chosen.card == nullptr) return;
    if (chosen.at("rare") >= chosen.rowAt("rareMax")) return call.refuse(-1, "It shines as brightly as it can.");
    if (!hasEarnedStar(call, chosen)) return call.refuse(-1, "You do not know each other well enough.");
    if (!refine::pay(call, chosen.rowAt("refineType_rareUp"), chosen.at("rare"), chosen.row)) return;
    chosen.card.set("rare", chosen.at("rare") + 1);
    call.send({"Card", "UserData"});
});

static const Endpoint refineSkill("DoAction/card/refine", [](Call& call) {
    const Chosen chosen(call);
    if (chosen.card == nullptr) return;
    const int64_t id = call.param.get("json")["id"].integer();
    const Tables::Row skill = call.tables().find("Skill", id);
    const int64_t level = refine::attribute(chosen.card, skillKey(id));
    if (!refine::pay(call, skill.get("refineType").integer(), level, chosen.row)) return;
    refine::setAttribute(chosen.card, skillKey(id), level + 1);
    missions::count(call, {"skillrefine", int(chosen.at("id"))});
    call.send({"Card"});
});

static const Endpoint awaken("DoAction/card/awaken", [](Call& call) {
    const Chosen chosen(call);
    if (chosen.card == nullptr) return;
    const Text qualify = call.param.get("json")["qualify"].text();
    const bool isSpecial = qualify == "awaken_sp";
    if (chosen.card.get("extraQualify")[qualify].boolean()) return call.refuse(-1, "It is awake already.");
    if (call.tables().level(chosen.at("experience"), int(chosen.rowAt("expCurve"))) <
        chosen.rowAt(isSpecial ? "awakenSPLevel" : "awakenLevel"))
        return call.refuse(-1, "It has to learn more first.");
    if (!refine::pay(call, chosen.rowAt(isSpecial ? "awakenSPRefineType" : "awakenRefineType"), 0, chosen.row)) return;
    if (!chosen.card.get("extraQualify").as<Object>()) chosen.card.set("extraQualify", newObject());
    objectOf(chosen.card.get("extraQualify")).set(qualify, true);
    call.reply.set("responsePrefab_uiBundle", "lobbyui");
    call.reply.set("responsePrefab_uiAsset", "Awakened_" + chosen.row.get("tachieAsset").text());
    call.send({"Card"});
});

static const Endpoint changeSkin("DoAction/card/changeSkin", [](Call& call) {
    const Chosen chosen(call);
    if (chosen.card == nullptr) return;
    const int64_t skin = call.param.get("json")["id"].integer();
    if (skin != 0 && call.owned(int(skin)) == 0) return call.refuse(-1, "That hangs in somebody else's wardrobe.");
    refine::setAttribute(chosen.card, "skin", skin);
    call.send({"Card"});
});

static const Endpoint updateTeam("UpdateTeam", [](Call& call) {
    const Object team = call.object("team");
    const Array members = listOf(team.get("member"));
    int64_t cost = 0;
    for (const JsonValue& member : members) {
        if (member.text().empty()) continue;
        const Object card = call.player->card(member.text());
        if (card == nullptr) return call.refuse(-1, "Somebody in this team is not with you.");
        cost += call.tables().find("Card", card.get("id").integer()).get("baseCost").integer();
    }
    if (cost == 0) return call.refuse(-1, "A team needs somebody.");
    const Array teams = call.player->list("team");
    const auto isSame = [&](const JsonValue& other) {
        return other["type"].text() == team.get("type").text() && other["id"].integer() == team.get("id").integer();
    };
    teams.removeIf(isSame);
    teams.add(team);
    quests::noteMainTeam(*call.player, team.get("type").text(), int(team.get("id").integer()));
    call.reply.set("team", team);
});

static const Endpoint doAction("DoAction", [](Call& call) {
    const std::string action = "DoAction/" + call.text("assetType") + "/" + call.text("action");
    const Endpoint* const found = Endpoint::find(action);
    if (const auto fault = call.server.faults.take(action, "refuse"))
        call.refuse(numberOr(fault->value, -1), "");
    else if (found)
        found->answer(call);
    else
        call.refuse(-1, "Nobody knows how to do that.");
});
