/*
 * Fetches the player's teams from the server and sends changed ones to it. Both routines report
 * through isDone, which the caller shares and reads once the routine has ended.
 */
#include "cards/teams/saved_teams.h"

#include "net/client_data.h"
#include "net/player_replies.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "net/user_data_response.h"

Routine savedTeams::fetch(Shared<bool> isDone) {
    const auto fetched = New<ServerResponseObject>();
    const List<Text> wanted{APIData::CollectionName::TEAM};
    co_await ServerUtil::RESTCall("GetUserData", {{"collectionList", wanted}}, fetched);
    // A new login leaves isDone as the caller set it.
    if (fetched->reLoginRuns()) co_return;
    ServerAPI::ProcessUpdateUserData(fetched, false, [&](bool isFailed, auto...) { *isDone = !isFailed; });
}

Routine savedTeams::save(Shared<Team> team, Shared<bool> isDone) {
    const auto saved = New<ServerResponseObject>();
    co_await ServerUtil::RESTCall("UpdateTeam", {{"team", team}}, saved);
    ServerAPI::ProcessResponse(saved, [&](bool isSaved, const Text& json) {
        APIData::UpdateTeamResult reply;
        // A failed or unreadable reply leaves isDone untouched, so the caller has to start it as
        // false.
        if (!isSaved || !json::tryRead(json, reply)) return;
        ClientData::instance->KeepTeam(reply.team ? reply.team : team);
        *isDone = true;
    });
}
