#include "sample/server/knights.h"

#include <algorithm>

#include "core/project_config.h"
#include "engine/records/json.h"
#include "engine/text/characters.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "net/knight_info.h"
#include "sample/server/campaigns.h"
#include "sample/server/levels.h"
#include "sample/server/people.h"
#include "sample/server/play_logs.h"
#include "sample/server/points.h"
#include "sample/server/refine.h"
#include "sample/server/typed.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

void sendOrders(Call& call, const char* tab, const std::function<bool(const Object&)>& belongs) {
    const Array found = newList();
    for (const auto& [id, order] : knights::all(call))
        if (belongs(objectOf(order))) found.add(knights::shown(call, objectOf(order)));
    call.reply.set("knightFreeList", Object{{tab, found}});
    call.send({"UserData"});
}
void sendApplies(Call& call) {
    sendOrders(call, "tab_knight_apply",
               [&](const Object& order) { return people::contains(knights::part(order, "applies"), call.player->id); });
}
void sendInvitations(Call& call) {
    sendOrders(call, "tab_knight_invite",
               [&](const Object& order) { return people::contains(knights::part(order, "invites"), call.player->id); });
}

void sendPeople(Call& call, const Object& order) {
    const Object lists = newObject();
    for (const auto& [key, part] : {std::pair("tab_knight_members", "members"),
                                    {"tab_knight_applies", "applies"},
                                    {"tab_knight_invitations", "invites"}}) {
        const Array shown = people::shown(call, knights::part(order, part));
        const Object letters = objectOf(order.get("letters"));
        for (const JsonValue& player : part == std::string_view("applies") ? shown : Array())
            objectOf(player).set("applyMsg", letters.get(player["profile"]["UID"].text()));
        lists.set(key, shown);
    }
    call.reply.set("socialList", lists);
}

// As the table KnightJob numbers them.
enum class Job { Any = 0, KickOut = 3, AnswerApplies = 4, Invite = 5, Edit = 6, ChangePosition = 22 };

using knights::positionOf;

bool mayDo(Call& call, Job job) {
    const Array positions = listOf(call.tables().find("KnightJob", int(job), "job").get("position"));
    return std::ranges::any_of(positions.items(),
                               [&](const JsonValue& p) { return p.integer() == positionOf(*call.player); });
}

// Whether the player has another order by now than the one that he still sees, and speaks of.
bool hasMoved(Call& call, const Object& own) {
    return call.param.contains("knightUID") && call.text("knightUID") != own.get("knightUID").text();
}

// An endpoint for those who are in an order, and whose position lets them do that job.
void inOrder(Call& call, Job job, const std::function<void(const Object&)>& act) {
    const Object order = knights::own(call);
    if (order == nullptr) return call.refuse(-2, "You belong to no guild.");
    if (job != Job::Any && hasMoved(call, order)) return call.refuse(-2, "You belong to another guild by now.");
    if (job != Job::Any && !mayDo(call, job)) return call.refuse(-1, "That is for those who lead the guild.");
    act(order);
    if (call.isRefused()) return;
    call.send({"KnightData", "UserData"});
}

// The members that are named, if all of them stand below the player; otherwise the call is refused.
std::vector<Player*> subordinates(Call& call, const Object& order, const char* list) {
    std::vector<Player*> found;
    for (const JsonValue& id : call.list(list)) {
        Player* const member = call.server.findPlayer(id.text());
        if (!member || !people::contains(knights::part(order, "members"), id.text())) continue;
        if (positionOf(*member) <= positionOf(*call.player))
            return call.refuse(-1, "They don't stand below you."), std::vector<Player*>();
        found.push_back(member);
    }
    return found;
}

bool isFull(Call& call, const Object& order) { return knights::room(call, order) == 0; }

// What the player has written about an order. It goes to everybody: one that a client cannot read would close the list
// of all of them.
bool takeForm(Call& call, const Object& order) {
    KnightInfo form;
    if (!json::tryRead(json::write(JsonValue(call.param)), form))
        return call.refuse(-1, "Nobody can read that."), false;
    const Text message = form.recruitment ? form.recruitment->message : Text("");
    if (isTooLong(call, "2_lobby_knight_nameSize", form.name) ||
        isTooLong(call, "2_lobby_knight_hireBoardSize", message) ||
        isTooLong(call, "2_lobby_knight_bulletinBoardSize", form.bulletinBoard))
        return false;
    for (const char* part : {"recruitment", "flag", "bulletinBoard"})
        if (call.param.contains(part)) order.set(part, call.param.get(part));
    return true;
}

}  // namespace

static const Collection knightData("KnightData", [](Call& call) {
    const Object order = knights::own(call);
    int invited = 0, waiting = 0;
    if (order == nullptr)
        for (const auto& [id, other] : knights::all(call))
            invited += people::contains(knights::part(objectOf(other), "invites"), call.player->id);
    else if (mayDo(call, Job::AnswerApplies))
        waiting = knights::part(order, "applies").count();
    call.hint("knight", invited + waiting);
    call.hint("knight_tab_knight_invite", invited);
    call.hint("knight_tab_knight_applies", waiting);
    if (order == nullptr) return;
    call.reply.set("myKnightInfo", knights::shown(call, order));
    const Tables::Row contest = campaigns::find(call, "player3v3");
    if (contest != nullptr)
        call.reply.set("rankingKnight", Object{{contest.get("type").text(), campaigns::rankOrders(call, contest)}});
    sendPeople(call, order);
});

// --- Finding one

static const Endpoint recommended("GetRecommandOfKnightList", [](Call& call) {
    sendOrders(call, "tab_knight_recommand",
               [](const Object& order) { return order.get("recruitment")["isOpening"].boolean(true); });
});
static const Endpoint applies("GetApplyOfKnightList", sendApplies);
static const Endpoint invitations("GetInvitationOfKnightList", sendInvitations);

static const Endpoint search("SearchKnight", [](Call& call) {
    const std::string name = lowerCase(call.text("name"));
    sendOrders(call, "tab_knight_search", [&](const Object& order) {
        const JsonValue recruitment = order.get("recruitment");
        for (const char* rule : {"mode", "policy"})
            if (call.param.contains(rule) && recruitment[rule].integer() != call.number(rule)) return false;
        return lowerCase(order.get("name").text()).find(name) != std::string::npos;
    });
});

static const Endpoint apply("SendKnightApply", [](Call& call) {
    if (knights::own(call) != nullptr) return call.refuse(-1, "You have a guild already.");
    const Object order = knights::find(call, call.text("knightUID"));
    if (order == nullptr || !order.get("recruitment")["isOpening"].boolean(true))
        return call.refuse(-1, "They take nobody in at the moment.");
    if (isFull(call, order)) return call.refuse(-1, "They have no room for you.");
    if (isTooLong(call, "2_lobby_knight_apply_msgSize", call.text("applyMsg"))) return;
    constexpr int kAutomatic = 0;
    if (order.get("recruitment")["mode"].integer() == kAutomatic) {
        knights::join(call, order, *call.player, knights::Member);
        return call.send({"KnightData", "UserData"});
    }
    people::add(knights::part(order, "applies"), call.player->id);
    if (!order.get("letters").as<Object>()) order.set("letters", newObject());
    objectOf(order.get("letters")).set(call.player->id, call.text("applyMsg"));
    sendApplies(call);
});

static const Endpoint cancelApply("CancelKnightApply", [](Call& call) {
    if (const Object order = knights::find(call, call.text("knightUID")); order != nullptr)
        people::remove(knights::part(order, "applies"), call.player->id);
    sendApplies(call);
});

static const Endpoint replyInvitation("ReplyInvitationOfKnight", [](Call& call) {
    const Object order = knights::find(call, call.text("knightUID"));
    if (order == nullptr || !people::contains(knights::part(order, "invites"), call.player->id))
        return call.refuse(-1, "The invitation is no longer good.");
    if (call.param.get("agree").boolean() && isFull(call, order)) return call.refuse(-1, "They have no room for you.");
    people::remove(knights::part(order, "invites"), call.player->id);
    if (!call.param.get("agree").boolean()) return sendInvitations(call);
    knights::join(call, order, *call.player, knights::Member);
    call.send({"KnightData", "UserData"});
});

static const Endpoint create("CreateKnight", [](Call& call) {
    if (knights::own(call) != nullptr) return call.refuse(-1, "You have a guild already.");
    if (isBlank(call.text("name"))) return call.refuse(-1, "A guild needs a name.");
    const auto condition = [&](const std::string& key) {
        return call.tables().config("2_lobby_knight_create" + key, 0);
    };
    if (call.player->profile().get("experience").integer() < condition("Condition_totalExp"))
        return call.refuse(-1, "Your level is too low to lead a guild.");
    const Array costs = newList();
    for (int i = 0; i < condition("Condition_count"); i++)
        costs.add(Object{{"id", condition("Cond_id_" + toText(i))}, {"amount", condition("Cond_amount_" + toText(i))}});
    const Object order{{"name", call.text("name")}, {"contribution", 0}, {"knightSkills", newList()}};
    if (!takeForm(call, order) || !call.pay(costs)) return;
    const std::string id = "K" + call.player->newAssetID();
    order.set("knightUID", id);
    knights::all(call).set(id, order);
    knights::join(call, order, *call.player, knights::President);
    call.send({"KnightData", "UserData"});
});

// --- Being in one

static const Endpoint myKnightInfo("GetMyKnightInfo", [](Call& call) {
    if (const Object order = knights::own(call); order != nullptr) knights::letResidentsAct(call, order);
    call.send({"KnightData", "UserData"});
});
static const Endpoint people_("GetKnightApplyAndInvitationOfPlayers",
                              [](Call& call) { inOrder(call, Job::Any, [](const Object&) {}); });

static const Endpoint leave("LeaveKnight", [](Call& call) {
    const Object own = knights::own(call);
    if (own == nullptr || hasMoved(call, own)) return call.send({"KnightData", "UserData"});  // he is gone already
    inOrder(call, Job::Any, [&](const Object& order) { knights::leave(call, order, *call.player); });
});

static const Endpoint actionLog("GetActionLogOfKnight", [](Call& call) {
    inOrder(call, Job::Any,
            [&](const Object& order) { call.reply.set("knightActionLog", knights::part(order, "log")); });
});

// The first of a day costs nothing, the next ones a point and coins.
static const Endpoint donate("DonateKnight", [](Call& call) {
    inOrder(call, Job::Any, [&](const Object& order) {
        const Tables::Row kind = call.tables().find("DefPoint", 24);
        const Text counter = kind.get("playLogKey").text(), key = kind.get("key").text();
        if (playLogs::count(call, counter) > 0) {
            const double left = points::now(call, key);
            if (left < 1) return call.refuse(-1, "That was all for now. Come back later.");
            int64_t price = kind.get("consume_value").integer(100);
            if (kind.get("consume_rule").text() == "curve")
                price = call.tables().curve(price, kind.get("max_limit").integer() - int64_t(left) + 1);
            if (!call.pay(10000, price)) return;
            points::add(call, key, -1);
        }
        playLogs::add(call, counter, 1);
        knights::give(call, order, *call.player);
        call.reward({Object{{"id", 10031}, {"amount", 2}}});
    });
});

// --- Leading one

static const Endpoint invite("SendKnightInvitation", [](Call& call) {
    inOrder(call, Job::Invite, [&](const Object& order) {
        Player* const guest = call.server.findPlayer(call.text("inviteeUID"));
        if (!guest || !guest->profile().get("knightUID").text().empty())
            return call.refuse(-1, "They belong to a guild already.");
        if (people::isResident(*guest) && !isFull(call, order))  // residents like to be asked
            return knights::join(call, order, *guest, knights::Member);
        people::add(knights::part(order, "invites"), guest->id);
    });
});

static const Endpoint cancelInvitation("CancelKnightInvitation", [](Call& call) {
    inOrder(call, Job::Invite, [&](const Object& order) {
        for (const JsonValue& guest : call.list("inviteeUIDs"))
            people::remove(knights::part(order, "invites"), guest.text());
    });
});

static const Endpoint replyApply("ReplyApplyOfKnight", [](Call& call) {
    inOrder(call, Job::AnswerApplies, [&](const Object& order) {
        std::vector<Player*> senders;
        for (const JsonValue& id : call.list("senderUIDs"))
            if (Player* const sender = call.server.findPlayer(id.text());
                sender && people::contains(knights::part(order, "applies"), id.text()))
                senders.push_back(sender);
        const bool agrees = call.param.get("agree").boolean();
        if (const int64_t room = knights::room(call, order); agrees && int64_t(senders.size()) > room)
            return call.refuse(-1, format("Your guild has room for {0} more.", room));
        for (Player* const sender : senders) {
            people::remove(knights::part(order, "applies"), sender->id);
            if (agrees) knights::join(call, order, *sender, knights::Member);
        }
    });
});

static const Endpoint kickOut("KickOutFromKnight", [](Call& call) {
    inOrder(call, Job::KickOut, [&](const Object& order) {
        for (Player* member : subordinates(call, order, "kickedUIDs")) {
            knights::note(call, order, "kickOut", *call.player, {{"targetUID", member->id}});
            knights::leave(call, order, *member);
        }
    });
});

static const Endpoint changePosition("ChangePositionOfKnight", [](Call& call) {
    inOrder(call, Job::ChangePosition, [&](const Object& order) {
        const int position = call.number("knightPosition");
        const int64_t own = positionOf(*call.player);
        if (position < knights::President || position > knights::Member ||
            (own != knights::President && position <= own))
            return call.refuse(-1, "That is not yours to give.");
        const auto members = subordinates(call, order, "changedUIDs");
        if (position == knights::President && members.size() > 1) return call.refuse(-1, "A guild has one captain.");
        for (Player* member : members) {
            member->profile().set("knightPosition", position);
            if (position == knights::President)
                call.player->profile().set("knightPosition", int(knights::VicePresident));
            knights::note(call, order, "position", *call.player,
                          {{"targetUID", member->id}, {"knightPosition", position}});
        }
    });
});

static const Endpoint changeRecruitment("ChangeRecruitmentOfKnight", [](Call& call) {
    inOrder(call, Job::Edit, [&](const Object& order) {
        if (takeForm(call, order)) knights::note(call, order, "edit", *call.player);
    });
});

// --- Skills: of the order, and of the player's own guild master

namespace {

// Learns or forgets; -1 forgets all of them. A skill without a price of its own takes the usual one.
void changeSkills(Call& call, const char* table, const Array& learned, int64_t pointsLeft, int64_t usualPrice = 0) {
    const int id = call.number("skillID");
    const Tables::Row skill = call.tables().find(table, id);
    const int64_t level = std::ranges::count_if(learned.items(), [&](const auto& s) { return s.integer() == id; });
    const bool forgets = call.number("changeType") == 1;
    const bool isTaught =  // others belong to companions
        skill != nullptr && (skill.get("learnPoint").integer() > 0 || id == ProjectConfig::TUTORIAL_GUILD_SKILL_ID);
    if (id != -1 && (!isTaught || (!forgets && level >= std::max<int64_t>(skill.get("levelMax").integer(), 1))))
        return call.refuse(-1, "There is nothing to learn.");
    if (forgets && (id == -1 ? learned.empty() : level == 0)) return call.refuse(-1, "There is nothing to forget.");
    if (!forgets && pointsLeft < std::max<int64_t>(skill.get("learnPoint").integer(), 1))
        return call.refuse(-1, "You have too few tokens for that.");
    int64_t price = id == -1 ? call.tables().config("knight_skill_forgetRefine", 0)
                             : skill.get(forgets ? "forgetRefineType" : "learnRefineType").integer();
    if (price == 0) price = usualPrice;
    if (price > 0 && !refine::pay(call, price, 0, skill)) return;
    if (forgets)
        learned.removeIf([&](const JsonValue& s) { return id == -1 || s.integer() == id; });
    else
        learned.add(id);
}

}  // namespace

static const Endpoint knightSkill("ChangeKnightSkill", [](Call& call) {
    inOrder(call, Job::Any, [&](const Object& order) {
        if (positionOf(*call.player) != knights::President) return call.refuse(-1, "That is for the captain.");
        const Array learned = knights::part(order, "knightSkills");
        changeSkills(call, "Buff", learned, levels::ofOrder(call, order) - learned.count());
    });
});

// Rarities that companions have gained bring points too.
static int64_t pointsOfRarity(Call& call) {
    int64_t points = 0;
    for (const JsonValue& card : call.player->list("card")) {
        const int64_t gained =
            card["rare"].integer() - call.tables().find("Card", card["id"].integer()).get("rare").integer();
        points += std::max<int64_t>(gained, 0) * call.tables().config("2_rareUp_addGuildPoint_perRare", 10);
    }
    return points;
}

static const Endpoint guildSkill("ChangeGuildSkill", [](Call& call) {
    const Object profile = call.player->profile();
    if (!profile.get("guildSkills").as<Array>()) profile.set("guildSkills", newList());
    const Array learned = listOf(profile.get("guildSkills"));
    int64_t left = profile.get("attribute")["cardLevelSummary"].integer() + pointsOfRarity(call) +
                   levels::privilege(call, *call.player, levels::Privilege::GuildPoints);
    for (const JsonValue& skill : learned)
        left -= call.tables().find("Skill", skill.integer()).get("learnPoint").integer();
    const char* const usual = call.number("changeType") == 1 ? "guild_skill_forgetRefine" : "guild_skill_learnRefine";
    changeSkills(call, "Skill", learned, left, call.tables().config(usual, 0));
    if (!call.isRefused()) call.send({"UserData"});
});
