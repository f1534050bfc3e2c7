#pragma once
#include "engine/records/record.h"

// One of the player's numbered teams of a team type.
struct Team {
    RECORD(Team)
    PROPERTY(Text, type, &Self::type, &Self::setType)
    FIELD(int, id) = 0;
    FIELD(List<Text>, member);      // asset ids by slot; an empty one is an empty slot
    FIELD(List<Text>, memoryCard);  // the same for the memory cards
    FIELD(Text, UID_origin);
    int64_t changedAt = 0;  // on this device, a stamp

    Team() = default;
    Team(int id, List<Text> mem, List<Text> memoryMem = nullptr);

    const Text& type() const { return type_; }
    void setType(const Text& type);  // once set, it stays
    int GetTotalCost() const;

private:
    Text type_ = "";
};

// A saved set of equipment.
struct Preset {
    RECORD(Preset)
    FIELD(int, id) = 0;
    FIELD(Text, name);
    FIELD(Map<Text, Text>, reference);  // slot to the asset id of the equipment

    Preset() = default;
    explicit Preset(int id);  // with the default name of that number
};
