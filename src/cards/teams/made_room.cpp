/*
 * Keeps in the client config who stood at the support place of a team, and puts him back through
 * the server. remember must run while the team still holds him; giveBack then fetches the teams,
 * and where there is an entry withWhoLeft builds the filled team and save sends it. The entry is
 * cleared once the server has confirmed the team, or when the return is no longer possible.
 */
#include "cards/teams/made_room.h"

#include "cards/teams/team_places.h"
#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/project_config.h"
#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_replies.h"
#include "net/server_request.h"
#include "net/team.h"
#include "net/user_data_response.h"
#include "ui/dialogs/ui_loading.h"

static constexpr int kPlace = ProjectConfig::SUPPORT_INDEX;

static std::string keyOf(const Team& team) { return format("{0}_{1}_{2}", ofPlayer("madeRoom"), team.type(), team.id); }

void madeRoom::remember(const Team& team) {
    // The member comes before the comma and the memory after it; withWhoLeft relies on this order.
    ClientConfig::Set(keyOf(team), idAt(team.member, kPlace) + "," + idAt(team.memoryCard, kPlace));
}

void madeRoom::forget(const Team& team) {
    if (!ClientConfig::Get<Text>(keyOf(team)).empty()) ClientConfig::Set(keyOf(team), Text(""));
}

// No team has the same character or memory twice.
static bool mayJoin(const Text& id, const List<Text>& others) {
    const Shared<Card> card = ownedCard(id);
    // Compares card ids, not asset ids, so a second copy of the same character counts too.
    return card && !others.any([&](const Text& other) {
        const Shared<Card> member = ownedCard(other);
        return member && member->id == card->id;
    });
}

// None when the place is no longer his.
static Shared<Team> withWhoLeft(const Team& team, const List<Text>& left) {
    // One more than the index, so that the place exists even in a shorter team.
    TeamPlaces places(team.member, team.memoryCard, kPlace + 1);
    if (TeamPlaces::isTaken(places.members[kPlace]) || !mayJoin(left[0], places.members)) return nullptr;
    places.put(CardData::Type::Unit, kPlace, left[0]);
    // If the memory is in use elsewhere or no longer owned, the member comes back all the same.
    if (mayJoin(left[1], places.memoryCards)) places.put(CardData::Type::MemoryCard, kPlace, left[1]);
    const auto whole = New<Team>(team.id, places.members, places.memoryCards);
    whole->setType(team.type());
    return whole;
}

static bool isAnyAway() {
    return ClientData::instance->myTeams.any(
        [](const Shared<Team>& team) { return !ClientConfig::Get<Text>(keyOf(*team)).empty(); });
}

// What the server has not saved is tried again the next time.
static Routine save(Shared<Team> team) {
    const auto saved = New<ServerResponseObject>();
    co_await ServerUtil::RESTCall("UpdateTeam", {{"team", team}}, saved);
    ServerAPI::ProcessResponse(saved, [&](bool isSaved, const Text& json) {
        APIData::UpdateTeamResult reply;
        if (!isSaved || !json::tryRead(json, reply)) return;
        // The server's version wins; the one that was sent stands in when the reply has none.
        ClientData::instance->KeepTeam(reply.team ? reply.team : team);
        madeRoom::forget(*team);
    });
}

// Until they are back, nobody sets out or changes a team.
static Routine comeBack(Callback<> then) {
    const UILoading::Scope loading;
    List<Shared<Team>> teams = kEmpty;
    // The loop below waits for the server in between, so it runs over its own copy of the list.
    co_await ServerRequest::fetchOnce({APIData::CollectionName::TEAM}, false,
                                      [&] { teams = ClientData::instance->myTeams.copy(); });
    for (const Shared<Team>& team : teams) {
        const List<Text> left = split(ClientConfig::Get<Text>(keyOf(*team)), ",");
        if (left.count() < 2) continue;
        if (const Shared<Team> whole = withWhoLeft(*team, left))
            co_await save(whole);
        else
            madeRoom::forget(*team);
    }
    ClientData::changed();
    then();
}

void madeRoom::giveBack(Callback<> then) {
    // Nothing is remembered: goes on at once, without a request.
    if (!isAnyAway()) return then();
    CoRoutineHub::GetInstance()->startTask(comeBack(std::move(then)));
}
