#include "cards/teams/made_room.h"

#include <memory>

#include "cards/teams/team_places.h"
#include "core/client_config.h"
#include "core/project_config.h"
#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_replies.h"
#include "net/server_response_object.h"
#include "net/team.h"
#include "net/user_info.h"

static constexpr int kPlace = ProjectConfig::SUPPORT_INDEX;

static std::string keyOf(const Team& team) {
    const auto& player = ClientData::instance->myProfile;
    return format("madeRoom_{0}_{1}_{2}", player ? player->UID : Text(), team.type(), team.id);
}

void madeRoom::remember(const Team& team) {
    ClientConfig::Set(keyOf(team), idAt(team.member, kPlace) + "," + idAt(team.memoryCard, kPlace));
}

void madeRoom::forget(const Team& team) {
    if (!ClientConfig::Get<Text>(keyOf(team)).empty()) ClientConfig::Set(keyOf(team), Text(""));
}

// No team has the same character or memory twice.
static bool mayJoin(const Text& id, const List<Text>& others) {
    const Shared<Card> card = ownedCard(id);
    return card && !others.any([&](const Text& other) {
        const Shared<Card> member = ownedCard(other);
        return member && member->id == card->id;
    });
}

// None when the place is no longer his.
static Shared<Team> withWhoLeft(const Team& team, const List<Text>& left) {
    TeamPlaces places(team.member, team.memoryCard, kPlace + 1);
    if (TeamPlaces::isTaken(places.members[kPlace]) || !mayJoin(left[0], places.members)) return nullptr;
    places.put(CardData::Type::Unit, kPlace, left[0]);
    if (mayJoin(left[1], places.memoryCards)) places.put(CardData::Type::MemoryCard, kPlace, left[1]);
    const auto whole = New<Team>(team.id, places.members, places.memoryCards);
    whole->setType(team.type());
    return whole;
}

static bool isSaved(const ServerResponseObject& response) {
    APIData::Response reply;
    return !response.IsFailed && !response.IsDisconnect && json::tryRead(response.Result, reply) &&
           reply.errorCode >= 0;
}

// What the server has not saved is tried again the next time.
void madeRoom::giveBack() {
    static std::weak_ptr<bool> saving;
    if (!saving.expired()) return;
    const auto isSaving = std::make_shared<bool>(true);
    saving = isSaving;
    for (const Shared<Team>& team : ClientData::instance->myTeams.copy()) {
        const List<Text> left = split(ClientConfig::Get<Text>(keyOf(*team)), ",");
        if (left.count() < 2) continue;
        const Shared<Team> whole = withWhoLeft(*team, left);
        if (!whole) {
            forget(*team);
            continue;
        }
        ClientData::instance->UpdateTeammate(whole, [team, whole, isSaving](const auto& response) {
            const Shared<Team> now = ClientData::instance->GetTeam(whole->type(), whole->id);
            if (isSaved(*response)) {
                // He may have made room again meanwhile.
                if (TeamPlaces::isTaken(idAt(now->member, kPlace))) forget(*whole);
            } else if (now == whole) {
                ClientData::instance->KeepTeam(team);
                ClientData::changed();
            }
        });
        ClientData::changed();
    }
}
