// The player's teams and equipment presets.
#include "core/client_config.h"
#include "engine/frame/stamp.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/team.h"

namespace {
// The lambda captures the view, not the text behind it, so it must be used while that text lives.
// GetTeam and KeepTeam both finish their search within the same expression.
auto isTeam(std::string_view type, int id) {
    return [=](const Shared<Team>& team) { return team->type() == type && team->id == id; };
}
}  // namespace

// Without a match the caller gets a new team with this id, which is not added to myTeams; it stays
// unknown there until KeepTeam receives it.
Shared<Team> ClientData::GetTeam(std::string_view teamType, int id) const {
    const Shared<Team> team = myTeams.find(isTeam(teamType, id));
    return team ? team : New<Team>(id, nullptr);
}

// Takes the first team of the type whatever its id and, unlike GetTeam, makes no substitute.
Shared<Team> ClientData::GetInit3v3Team(std::string_view teamType) const {
    return myTeams.find([&](const Shared<Team>& team) { return team->type() == teamType; });
}

int ClientData::GetTeamStatus(std::string_view teamType) {
    return ClientConfig::CustomGet(_teamStatus, ofPlayer(ClientConfigKey::teamTypeIndex), teamType);
}

Shared<Team> ClientData::chosenTeam(std::string_view teamType) { return GetTeam(teamType, GetTeamStatus(teamType)); }

void ClientData::UpdateTeam(std::string_view teamType, int selectID) {
    ClientConfig::CustomSet(_teamStatus, ofPlayer(ClientConfigKey::teamTypeIndex), teamType, selectID);
}

// Replaces the team of the same type and id in its place, so the order of myTeams stays; an
// unknown team goes to the end, without a log line.
void ClientData::KeepTeam(const Shared<Team>& team) {
    team->changedAt = newStamp();
    const auto place = std::ranges::find_if(myTeams.items(), isTeam(team->type(), team->id));
    if (place == myTeams.items().end()) return myTeams.add(team);
    logInfo(format("[UpdateTeam] {0} {1}", team->type(), json::write(team->member)));
    *place = team;
}

// The local list changes before the request leaves, so it does not wait for the answer. A null
// team is neither kept nor sent, and cb is not called.
void ClientData::UpdateTeammate(const Shared<Team>& team, Callback<Shared<ServerResponseObject>> cb) {
    if (!team) return;
    KeepTeam(team);
    ServerAPI::UpdateTeam(team, std::move(cb));
}

// Keys are "id_" and the number, so 3 looks up "id_3". A substitute is not stored in preset.
Shared<Preset> ClientData::GetPreset(int id) const {
    const Shared<Preset> saved = preset.get("id_" + toText(id));
    return saved ? saved : New<Preset>(id);
}
