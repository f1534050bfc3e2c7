/*
 * Checks how task rows are read, when they are listed, when their reward can be taken and how
 * their goal is put into words. Single rows go through task(), which completes them after parsing;
 * the listing test loads the tables instead and first sets the server clock, since the listing
 * depends on its time. The wording of goals draws on captions, item names and tag names, so these
 * are all loaded before the first goal is composed.
 */
#include "masterdata/task_data.h"

#include <gtest/gtest.h>

#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "masterdata/tag_data.h"
#include "masterdata/task_group_data.h"
#include "net/server_clock.h"
#include "net/task_progress.h"
#include "tests/support/captions.h"

namespace {
using Task = Shared<TaskData::Information>;
// Initialize is called by hand because the row does not pass through the table; the tests look at
// what it should have filled in, such as taskType and the first gift.
Task task(const std::string& json) {
    const auto row = json::read<Task>(json);
    row->Initialize();
    return row;
}
// Fixing the clock keeps the date windows independent of the day on which the tests run.
void serverTime(const char* text) { ServerClock::SetServerTime(DateTime::fromText(text).unixMilliseconds()); }
}  // namespace

TEST(TaskData, KindsHaveNamesButCardsReadAsDaily) {
    // The match is exact: a capital letter or a trailing blank makes the name unknown, and unknown
    // names fall back to Daily.
    const std::pair<const char*, TaskType> names[] = {{"weekly", TaskType::Weekly},     {"Weekly", TaskType::Daily},
                                                      {"weekly ", TaskType::Daily},     {"card", TaskType::Card},
                                                      {"retrieve", TaskType::Retrieve}, {"", TaskType::Daily}};
    for (const auto& [name, type] : names) EXPECT_EQ(TaskData::Information::GetType(name), type) << name;
    // The way back is not symmetric: "card" becomes Card, but Card is written as "daily", so a
    // round trip loses the kind.
    EXPECT_EQ(TaskData::Information::GetType(TaskType::Card), "daily");
    EXPECT_EQ(TaskData::Information::GetType(TaskType::NoLimit), "noLimit");
    EXPECT_EQ(task(R"({"type":"limit"})")->taskType, TaskType::Limit);
}

TEST(TaskData, TheUnnumberedRewardFillsAnIncompleteFirstSlot) {
    // The unnumbered gift is complete. A numbered first slot with an id but no amount gives way to
    // it as a whole, so its limit of 2 is dropped too; with an amount of its own the slot stays.
    const std::string plain = R"("gift_id":8,"gift_rare":3,"gift_amount":1)";
    EXPECT_EQ(task("{" + plain + R"(,"gift_id_1":5,"gift_limit_1":2})")->gifts[0].id, 8);
    EXPECT_EQ(task("{" + plain + R"(,"gift_id_1":5,"gift_limit_1":2})")->gifts[0].limit, 0);
    EXPECT_EQ(task("{" + plain + R"(,"gift_id_1":5,"gift_amount_1":2})")->gifts[0].id, 5);
}

TEST(TaskData, ListsShowByDateAloneGroupsAlsoByHour) {
    resetAll();
    serverTime("2024/6/5 12:00");  // a Wednesday
    // Row 1 is listed whatever its weekdays say. Rows 2 and 3 both ended on the first of June, but
    // viewDateEnd keeps 3 in view until July.
    TaskData::GetInstance()->SetDataInfo(
        R"([{"id":1,"weekdays":[1],"dateBegin":"2024/6/1","dateEnd":"2024/6/9"},{"id":2,"dateBegin":"2024/5/1","dateEnd":"2024/6/1"},
            {"id":3,"dateBegin":"2024/5/1","dateEnd":"2024/6/1","viewDateEnd":"2024/7/1"},{"id":4,"type":"weekly"},
            {"id":5,"type":"card","condition":"cardlimitbreak","param1":7,"param5":6,"dateBegin":"2023/1/1","dateEnd":"2023/1/2"}])");
    const auto daily = TaskData::GetInstance()->GetTaskDataInfos(TaskType::Daily);
    ASSERT_EQ(daily.size(), 2u);
    EXPECT_EQ(daily[1]->id, 3);
    EXPECT_TRUE(TaskData::GetInstance()->GetTaskDataInfos(List<int>()).empty());
    // The lookup by card ignores dates, so a task that ended in 2023 is still found; the condition
    // and both parameters have to match, and 5 instead of 6 finds nothing.
    EXPECT_EQ(TaskData::GetInstance()->GetTaskDataInfoByCard("cardlimitbreak", 7, 6)[0]->id, 5);
    EXPECT_TRUE(TaskData::GetInstance()->GetTaskDataInfoByCard("cardlimitbreak", 7, 5).empty());

    // It is 12:00, and hourEnd is exclusive, so the group open from 1 to 12 has just closed. The
    // third is invisible, which leaves one.
    TaskGroupData::GetInstance()->SetDataInfo(
        R"([{"id":1},{"id":2,"hourBegin":1,"hourEnd":12},{"id":3,"invisible":true}])");
    EXPECT_EQ(TaskGroupData::GetInstance()->GetDataInfos_active().size(), 1u);
}

TEST(TaskData, IsReceivedOnce) {
    // The total and the counts per index are judged apart. A received total blocks only the call
    // without an index: index 0 has 5 of the needed 3 and can still be taken, while index 1 has
    // just 2.
    const auto row = task(R"({"amount":3})");
    const auto progress = New<TaskProgress>();
    progress->count = 3;
    progress->countLog = {{"0", 5}, {"1", 2}};
    EXPECT_FALSE(row->CanReceived(nullptr));
    EXPECT_TRUE(row->CanReceived(progress));
    progress->received = true;
    EXPECT_FALSE(row->CanReceived(progress));
    EXPECT_TRUE(row->CanReceived(progress, 0));
    EXPECT_FALSE(row->CanReceived(progress, 1));
}

TEST(TaskData, GoalsAreComposedFromCaptions) {
    // A caption is picked by the condition and the parameters that are set. Daily goals get the
    // prefix in front, while an "overwrite" caption for the type replaces the whole sentence, as
    // for weekly gacha.
    const CaptionWorld world{{"2_lobby_task_condi_daily_prefix", "[D] "},
                             {"2_lobby_task_condi_weekly_overwrite_gacha", "draw {amount} this week"},
                             {"2_lobby_task_condi_login", "come {amount} times"},
                             {"2_lobby_task_condi_skillrefine_param1_param5", "{id#param1} to {param5}"},
                             {"2_lobby_task_condi_cardenhance_param1_param3", "{id#param5} {tag#param3} {cardType}"},
                             {"2_lobby_task_condi_win_condition2", "win at {condition2} {deploy}"},
                             {"2_lobby_task_condi_deploy_param2", "with {param2}"},
                             {"2_lobby_task_condi_battle", "fight in {battle}"},
                             {"2_lobby_task_condi_battle_param1", "any {0}{1}"},
                             {"2_lobby_task_condi_battle_x", "any place"},
                             {"ui_area_category_101", "story"},
                             {"2_lobby_filter_CARDTYPE_0", "figure"},
                             {"dawn", "dawn"}};
    // Items occupy 100 to 199, so that 150 can be traced to its table and shown as "Lamp".
    ConfigIntData::GetInstance()->SetDataInfo(
        R"([{"key":"serialRange","content":100},{"key":"serialIndexItem","content":1},{"key":"serialRangeItem","content":100}])");
    ItemData::GetInstance()->SetDataInfo(R"([{"id":150,"name":{"en":"Lamp"}}])");
    TagData::GetInstance()->SetDataInfo(R"([{"id":4,"name":{"en":"bright"}}])");
    // A row's own info wins and takes no prefix. A card task reads as daily. The param5 of a skill
    // is shown one higher, 2 as 3, and a placeholder whose parameter is missing stays in the text.
    // In condition2 a leading # names a caption and @ carries the text itself by language.
    // {deploy} is filled by a caption of its own, or by nothing when param2 is missing, which
    // leaves the trailing blank.
    const std::pair<const char*, const char*> goals[] = {
        {R"({"info":{"en":"Own text {amount}"},"amount":2})", "Own text 2"},
        {R"({"condition":"login","amount":3})", "[D] come 3 times"},
        {R"({"type":"card","condition":"login"})", "[D] come 0 times"},
        {R"({"type":"weekly","condition":"gacha","amount":1})", "draw 1 this week"},
        {R"({"type":"limit","condition":"skillrefine","param1":150,"param5":2})", "Lamp to 3"},
        {R"({"type":"limit","condition":"cardenhance","param1":1,"param3":4})", "{id#param5} bright figure"},
        {R"({"type":"limit","condition":"win","condition2":"#dawn","param2":1,"param4":0})", "win at dawn with 1"},
        {R"({"type":"limit","condition":"win","condition2":"@{'en':'dusk'}"})", "win at dusk "},
        {R"({"type":"limit","condition":"battle","param1":101})", "fight in any story"},
        {R"({"type":"limit","condition":"battle"})", "fight in any place"},
    };
    for (const auto& [row, goal] : goals) EXPECT_EQ(task(row)->GetInfo(), goal) << row;
}
