#include "engine/text/number.h"
#include "sample/server/dice.h"
#include "sample/server/missions.h"
#include "sample/server/people.h"
#include "sample/server/stamps.h"
#include "sample/server/typed.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

constexpr int kLinesKept = 100, kLinesAtOnce = 50;
constexpr int64_t kTimeToAnswer = 2000, kTimeBetweenRemarks = 20000;  // milliseconds

// Two players find the same talk, whoever of them asks.
std::string talkOf(Call& call, const std::string& type, const std::string& target) {
    if (type != "personal") return target.empty() ? type : type + "_" + target;
    return type + "_" + std::min(call.player->id, target) + "_" + std::max(call.player->id, target);
}

Array linesOf(Call& call, const std::string& talk) {
    const Object talks = call.server.shared("talks");
    if (!talks.contains(talk)) talks.set(talk, newList());
    return listOf(talks.get(talk));
}

void say(Call& call, const Array& lines, const Text& type, const Text& from, const Text& to, const Text& message) {
    const int64_t number = lines.empty() ? 1 : lines.back()["talkID"].integer() + 1;
    lines.add(Object{{"talkID", number},
                     {"chatType", type},
                     {"UID", from},
                     {"targetUID", to},
                     {"msg", message},
                     {"createdAt", call.server.nowText()},
                     {"at", call.server.now()}});
    while (lines.count() > kLinesKept) lines.removeAt(0);
}

// The world has talked before anybody came.
Array worldTalk(Call& call) {
    const Array lines = linesOf(call, "global");
    if (lines.empty())
        for (const Tables::Row& row : call.tables().rows("server/Talk"))
            say(call, lines, "global", row.get("from").text(), "", row.get("text").text());
    return lines;
}

// Residents answer letters, and now and then talk among themselves.
void letResidentsSpeak(Call& call, const Array& lines, const Text& type, const Text& target) {
    const List<Tables::Row>& remarks = call.tables().rows("server/Remark");
    if (remarks.empty()) return;
    const Object last = lines.empty() ? Object() : objectOf(lines.back());
    const int64_t passed = passedSince(call, last, "at");
    const Text remark = remarks[size_t(dice::below(remarks.count()))].get("text").text();
    if (type == "personal") {
        const Player* const other = call.server.findPlayer(target);
        if (other && people::isResident(*other) && last.get("UID").text() == call.player->id && passed >= kTimeToAnswer)
            say(call, lines, type, other->id, call.player->id, remark);
        return;
    }
    if (passed < kTimeBetweenRemarks) return;
    const Array residents = newList();
    for (const auto& [id, player] : call.server.players())
        if (people::isResident(player) && (type != "knight" || player.profile().get("knightUID").text() == target))
            residents.add(id);
    if (!residents.empty())
        say(call, lines, type, residents[size_t(dice::below(residents.count()))].text(), "", remark);
}

// Lines with those who said them.
void send(Call& call, const Array& lines) {
    const Object speakers = newObject();
    for (const JsonValue& line : lines)
        if (const Player* const speaker = call.server.findPlayer(line["UID"].text()))
            speakers.set(speaker->id, people::shown(call, *speaker));
    call.reply.set("chatList", lines);
    call.reply.set("chatProfile", speakers);
}

}  // namespace

// What the hall tells of the world's talk.
static const Collection worldChat("WorldChat", [](Call& call) {
    const Array lines = worldTalk(call), last = newList();
    letResidentsSpeak(call, lines, "global", "");
    if (!lines.empty()) last.add(lines.back());
    send(call, last);
});

static const Endpoint updateChat("UpdateChat", [](Call& call) {
    const Text type = call.text("chatType"), target = call.text("target");
    // A talk's name is made of its type: any other one could name the letters of two other players.
    if (!List<Text>{"system", "global", "knight", "personal", "card"}.contains(type))
        return call.refuse(-1, "Nobody talks here.");
    if (isTooLong(call, "2_lobby_socialChat_msgSize", call.text("msg"))) return;
    if (type == "knight" && target != call.player->profile().get("knightUID").text())
        return call.refuse(-2, "That is the talk of another guild.");
    const Array lines = type == "global" ? worldTalk(call) : linesOf(call, talkOf(call, type, target));
    letResidentsSpeak(call, lines, type, target);
    if (!call.text("msg").empty()) {
        say(call, lines, type, call.player->id, target, call.text("msg"));
        if (type == "personal" && people::contains(people::listOfHis(*call.player, "mylist"), target))
            missions::count(call, {"letter"});
    }

    const int64_t seen = call.text("tag") == "update" ? call.number("talkID") : 0;
    const Array news = newList();
    for (const JsonValue& line : lines)
        if (line["talkID"].integer() > seen) news.add(line);
    while (news.count() > kLinesAtOnce) news.removeAt(0);
    const std::string key = type == "global" || type == "system" ? std::string(type) : type + "_" + target;
    send(call, news);
    call.reply.set("talkID", Object{{key, lines.empty() ? JsonValue(0) : lines.back()["talkID"]}});
});
