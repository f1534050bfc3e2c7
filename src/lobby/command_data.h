#pragma once
#include "engine/records/record.h"

// Where a command leads.
enum class CommandType : int {
    NONE = 0,
    SHOP = 1,
    TASK = 2,
    GACHA = 3,
    QUEST = 4,
    CARD_PROFILE = 5,
    EQUIP_PROFILE = 6,
    SHOP_ABOVE = 7,
    CASHIER = 8,
    CASHIER_BUTTON = 9,
    PVP = 10,
    PVE = 11,
    MEMORY_STORY = 12,
    MOBUP = 13,
    CHARACTER_CARD = 51,
    CHARACTER_ITEM = 52,
    BACKPACK_ITEM = 61,
    BACKPACK_EQUIP = 62,
    SPEED_ACCESS = 100,
    CAMPAIGN_UI = 101,
    EXPRESS_CASHIER = 102,
    TASK_GROUP = 103,
};

// A destination in the lobby and what its page is to show there. Banners, buttons and the server's texts carry it as
// JSON: {"type": 1, "param1": 3}.
struct CommandData {
    RECORD(CommandData)
    FIELD(CommandType, type) = CommandType::NONE;
    FIELD(int, param1) = -1;  // -1: not given
    FIELD(int, param2) = -1;
    FIELD(Text, strParam1) = "";
    FIELD(Text, strParam2) = "";
    FIELD(Text, strParam3) = "";
    FIELD(Text, atlasName) = "";  // how a button shows it
    FIELD(Text, iconName) = "";
    FIELD(Text, displayContent) = "";

    CommandData() = default;
    CommandData(CommandType type, int param1, int param2) : type(type), param1(param1), param2(param2) {}
};
