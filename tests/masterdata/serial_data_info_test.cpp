/*
 * Checks how an id is assigned to a table, how a record's name is filled in, how sort keys are
 * composed and how a picture reaches its widget. Each test builds a CaptionWorld first and then
 * fills the shared tables or the client's profile that the record reads from. The configuration
 * has to be loaded before the first lookup by id, because the ranges are kept from that moment on.
 */
#include "masterdata/serial_data_info.h"

#include <gtest/gtest.h>

#include "engine/scene/object.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "masterdata/skill_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "tests/support/captions.h"

using DataKind = SerialDataInfo::Type;

TEST(SerialDataInfo, AnIdTellsItsKind) {
    const CaptionWorld world;
    // A kind begins at its index times serialRange and holds as many ids as its own range: cards
    // run from 1000 to 2499, items from 2 * 1000 = 2000 to 2799. Where the two overlap the card
    // wins, so 2499 is a card and 2500 the first id to read as an item.
    ConfigIntData::GetInstance()->SetDataInfo(
        R"([{"key":"serialRange","content":1000},{"key":"serialIndexCard","content":1},{"key":"serialRangeCard","content":1500},
            {"key":"serialIndexItem","content":2},{"key":"serialRangeItem","content":800},
            {"key":"serialIndexSkill","content":5},{"key":"serialRangeSkill","content":10},
            {"key":"serialIndexBuff","content":6},{"key":"serialRangeBuff","content":10}])");
    const std::pair<int, DataKind> kinds[] = {
        {999, DataKind::UNKNOWN}, {1000, DataKind::CARD},    {2499, DataKind::CARD},  {2500, DataKind::ITEM},
        {2799, DataKind::ITEM},   {2800, DataKind::UNKNOWN}, {5000, DataKind::SKILL}, {6009, DataKind::BUFF}};
    for (const auto& [id, kind] : kinds) EXPECT_EQ(SerialDataInfo::GetDataTypeByID(id), kind) << id;

    ItemData::GetInstance()->SetDataInfo(R"([{"id":2600}])");
    EXPECT_TRUE(SerialDataInfo::GetDataInfoByID(2600).as<ItemData::Information>());
    EXPECT_TRUE(SerialDataInfo::GetDataInfoByID(5000).as<SkillData::Information>())
        << "an unknown skill is a plain blow";
    // 6000 is a buff by its range but has no row, and a buff gets no substitute as a skill does.
    EXPECT_EQ(SerialDataInfo::GetDataInfoByID(6000), nullptr);

    ConfigIntData::GetInstance()->SetDataInfo("");
    EXPECT_EQ(SerialDataInfo::GetDataTypeByID(1000), DataKind::CARD) << "ranges are fixed at their first use";
}

TEST(SerialDataInfo, NamesMayHoldThePlayers) {
    const CaptionWorld world;
    SerialDataInfo record;
    record.name = {{"en", "<name>, friend of <name>"}};
    // Without a profile the placeholders stay as they are; with one, both occurrences are
    // replaced.
    EXPECT_EQ(record.GetName(), "<name>, friend of <name>");
    ClientData::instance->myProfile = New<UserInfo>();
    ClientData::instance->myProfile->name = "Ann";
    EXPECT_EQ(record.GetName(), "Ann, friend of Ann");
}

TEST(SerialDataInfo, SortKeysAndSmallRules) {
    const CaptionWorld world{{"2_lobby_sort_format_8_8", "{0:00000000}_{1:00000000}"}};
    auto record = json::read<SerialDataInfo>(R"({"id":42,"order":7,"rare":3,"id_extraRequire2":9})");
    double shown = 0;
    // GAIN puts the passed value 5 before the id, while LEVEL leads with the record's order 7 and
    // appends the value last.
    EXPECT_EQ(record.GetSortUID("GAIN", 5, shown), "00000005_00000042");
    EXPECT_EQ(record.GetSortUID("LEVEL", 5, shown), "00000007_00000042_0005");
    // -1 says that this sorting has no number to show beside the entry.
    EXPECT_EQ(shown, -1);
    // Until a maximum is set, the record's own rarity stands in for it.
    EXPECT_EQ(record.rareMax(), 3);
    record.setRareMax(5);
    EXPECT_EQ(record.rareMax(), 5);
    // Count 2 reads id_extraRequire2; counts with no requirement, 0 and 7 among them, give -1.
    const std::pair<int, int> extras[] = {{0, -1}, {1, -1}, {2, 9}, {7, -1}};
    for (const auto& [count, id] : extras) EXPECT_EQ(record.GetExtraRequireByCount(count), id) << count;
}

TEST(SerialDataInfo, AMissingPictureHidesItsWidget) {
    const CaptionWorld world;
    auto& sprite = Object::make("icon").add<UISprite>();
    SerialDataInfo record;
    record.iconName = "lamp";
    sprite.atlas(New<Atlas>(New<Texture>(8, 8), List<Sprite>{{"lamp", {0, 0, 8, 8}}}));
    EXPECT_TRUE(record.GetSprite(sprite)) << "without an atlas of its own it uses the widget's";
    record.iconName = "soup";
    EXPECT_FALSE(record.GetSprite(sprite));
    // A failed lookup switches off the whole object, so a later success has to switch it on again.
    EXPECT_FALSE(sprite.object().active());
    record.iconName = "lamp";
    EXPECT_TRUE(record.GetSprite(sprite) && sprite.object().active());
    // A named atlas that cannot be found is not replaced by the widget's, though that one does
    // hold the lamp.
    record.atlasName = "icon/nowhere";
    EXPECT_FALSE(record.GetSprite(sprite) || sprite.object().active());
    EXPECT_FALSE(record.GetSprite(nullptr));
}
