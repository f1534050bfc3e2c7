/*
 * Checks which page a mission's condition leads to, with commandOf() turning a mission read from
 * JSON into a command or none. The areas, campaigns and card set up first decide the outcome, so
 * the same condition can lead to different places. The command is flattened to text and compared
 * with the table.
 */
#include "lobby/missions/task_command.h"

#include <gtest/gtest.h>

#include "engine/records/json.h"
#include "lobby/command_data.h"
#include "masterdata/battle_area_data.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/client_data.h"

TEST(TaskCommandTest, LeadsToWhereTheMissionCanBeDone) {
    BattleAreaData::GetInstance()->SetDataInfo(R"([{"id":1,"category":101,"order":1},{"id":2,"category":102,"order":2},
        {"id":8,"category":970,"order":3},{"id":9,"category":980,"order":4},{"id":10,"category":980,"order":5}])");
    ClientData& player = *ClientData::instance;
    const auto campaign = [](int area, const char* type) {
        const auto info = New<CampaignInfo>();
        info->areaID = area, info->type = type;
        info->uiPrefabBundle = "prefab", info->uiPrefabAsset = "UIFestival";
        return info;
    };
    // Area 8 is a world boss and yields -2 as its second number, whereas area 5 is normal and
    // passes on the 3 from pArray2.
    player.campaignInfo = {{"boss", campaign(8, "worldboss")}, {"fair", campaign(5, "normal")}};
    // Areas 9 and 10 share category 980, but just 9 has an entry here, so 10 leads to none.
    player.pvpInfo = {{"playercpu", campaign(9, "playercpu")}};
    // Owning card 1001 opens its profile by the id c1; 1002 is not owned and leads to
    // CHARACTER_CARD.
    player.myCards = {New<Card>("c1", 1001, 1, 0, 0, 0)};

    const std::tuple<const char*, const char*> cases[] = {
        {R"({"condition":"gacha"})", "GACHA -1 -1 "},
        {R"({"condition":"login"})", "none"},
        {R"({"condition":"equipenhance"})", "BACKPACK_EQUIP -1 -1 "},
        {R"({"condition":"cardenhance","param1":1001})", "CARD_PROFILE 1001 -1 c1"},
        {R"({"condition":"cardenhance","param1":1002})", "CHARACTER_CARD -1 -1 "},
        {R"({"condition":"changestuff","condition2":"item","param1":10011,"amount":3})", "SPEED_ACCESS 10011 3 "},
        {R"({"condition":"changestuff","condition2":"none"})", "none"},
        {R"({"condition":"battle"})", "QUEST -1 -1 "},
        {R"({"condition":"battle","pArray1":[1],"pArray2":[4,5]})", "QUEST 1 4 "},
        {R"({"condition":"battle","pArray1":[2]})", "CHARACTER_CARD -1 -1 "},
        {R"({"condition":"battle","pArray1":[8]})", "CAMPAIGN_UI -1 -2 prefab UIFestival boss"},
        {R"({"condition":"battle","pArray1":[5],"pArray2":[3]})", "CAMPAIGN_UI -1 3 prefab UIFestival fair"},
        {R"({"condition":"battle","pArray1":[9]})", "PVP -1 -1 playercpu"},
        {R"({"condition":"battle","pArray1":[10]})", "none"},
    };
    for (const auto& [json, expected] : cases) {
        const auto command = commandOf(*json::read<Shared<TaskData::Information>>(json));
        std::string text = "none";
        if (command) {
            text = format("{0} {1} {2} {3}", command->type, command->param1, command->param2, command->strParam1);
            // Added only when strParam2 is set. A command with an empty strParam1 keeps the blank
            // after its second number, as in "GACHA -1 -1 ".
            if (!command->strParam2.empty()) text += " " + command->strParam2 + " " + command->strParam3;
        }
        EXPECT_EQ(text, expected) << json;
    }
}
