#include "net/team.h"

#include "core/caption.h"
#include "core/project_config.h"
#include "items/ui_preset_panel.h"
#include "net/card.h"
#include "net/client_data.h"

DEFINE_RECORD(Team)
DEFINE_RECORD(Preset)

namespace {
// A list of its own, so that the server gets an empty one and not none.
List<Text> orEmpty(List<Text> list) { return list == nullptr ? List<Text>(std::vector<Text>()) : std::move(list); }
}  // namespace

Team::Team(int id, List<Text> mem, List<Text> memoryMem)
    : id(id), member(orEmpty(std::move(mem))), memoryCard(orEmpty(std::move(memoryMem))) {}

void Team::setType(const Text& type) {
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
        const auto card =
            ClientData::instance->myCards.find([&](const Shared<Card>& c) { return c->assetID == assetID; });
        if (card) cost += card->GetCost();
    }
    return cost;
}

Preset::Preset(int id) : id(id) {
    reference.clear();  // empty, not none
    const int firstVip = UIPresetPanel::preset_vipStartID();
    name = id < firstVip ? Caption::Get("2_lobby_preset_defaultName", id + 1)
                         : Caption::Get("2_lobby_preset_defaultName_vip", id - firstVip + 1);
}
