/*
 * Builds teams and presets in the form the server accepts, and adds up what a team costs.
 */
#include "net/team.h"

#include "core/caption.h"
#include "core/project_config.h"
#include "engine/base/empty.h"
#include "items/ui_preset_panel.h"
#include "net/card.h"
#include "net/client_data.h"

DEFINE_RECORD(Team)
DEFINE_RECORD(Preset)

namespace {
// The server wants an empty list, not none.
List<Text> orEmpty(const List<Text>& list) {
    // Tells a list that is null from one that is merely empty.
    if (list == nullptr) return kEmpty;
    return list;
}
}  // namespace

Team::Team(int id, List<Text> mem, List<Text> memoryMem)
    : id(id), member(orEmpty(mem)), memoryCard(orEmpty(memoryMem)) {}

void Team::setType(const Text& type) {
    // The first type that is not empty stays; a different one later is logged and ignored.
    if (type_.empty())
        type_ = type;
    else if (type_ != type)
        logError("Why change Team.type !? Need record stack or log.");
}

int Team::GetTotalCost() const {
    int cost = 0;
    for (int slot = 0; slot < member.count(); slot++) {
        const Text assetID = member[size_t(slot)];
        // A fifth slot for the supporter is free; the fourth is not.
        if (assetID.empty() || (ProjectConfig::SUPPORT_INDEX == 4 && slot == 4)) continue;
        // A member that is not among the player's cards adds nothing to the cost.
        const auto card =
            ClientData::instance->myCards.find([&](const Shared<Card>& c) { return c->assetID == assetID; });
        if (card) cost += card->GetCost();
    }
    return cost;
}

Preset::Preset(int id) : id(id), reference(kEmpty) {
    // Each group counts from 1: if the VIP presets began at 5, id 4 would get number 5, and id 5
    // number 1 under the VIP caption.
    const int firstVip = UIPresetPanel::preset_vipStartID();
    name = id < firstVip ? Caption::Get("2_lobby_preset_defaultName", id + 1)
                         : Caption::Get("2_lobby_preset_defaultName_vip", id - firstVip + 1);
}
