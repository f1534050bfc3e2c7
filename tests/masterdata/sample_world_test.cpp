// The sample world's own tables: what they refer to must exist.
#include "tests/support/sample_world.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "core/local_database.h"
#include "engine/archive/zip_reader.h"
#include "engine/records/mending.h"
#include "engine/text/text_tools.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/buff_data.h"
#include "masterdata/card_information.h"
#include "masterdata/char_info_data.h"
#include "masterdata/config_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/expedition_data.h"
#include "masterdata/item_data.h"
#include "masterdata/master_data_manager.h"
#include "masterdata/qualification_data.h"
#include "masterdata/refine_data.h"
#include "masterdata/reward_data.h"
#include "masterdata/skill_data.h"
#include "masterdata/tag_data.h"
#include "masterdata/task_data.h"
#include "net/stuff.h"
#include "story/event_node.h"
#include "tests/support/captions.h"

namespace {

// Loads the sample world's tables from its zip into the local database and runs the whole setup,
// so each test body starts with filled tables. The helpers check that ids named in one table exist
// in another, and take a text that tells who named them.
class SampleWorld : public testing::Test {
protected:
    SampleWorld() {
        const ZipReader archive(worldFolder() + "/content/table/clientData.zip");
        for (int i = 0; i < archive.count(); i++) LocalDatabase::AddTable(archive.name(i), archive.read(i));
        Routine setup = MasterDataManager::instance->Setup();
        // The loop needs no body: each step does its part of the load, and false marks the end.
        while (setup.step()) {
        }
    }
    // Looks the id up across the kinds of things, since a reward need not be an item.
    static void expectThings(std::span<const GiftSlot> slots, const std::string& who) {
        for (const auto& reward : rewardsOf(slots, 99))
            EXPECT_TRUE(SerialDataInfo::GetDataInfoByID(reward->id)) << who << " gives " << reward->id;
    }
    static void expectSkills(const List<int>& ids, const std::string& who) {
        // Ids of 0 or less are passed over as places without a skill. Buff lists below have no
        // such exception.
        for (const int id : ids)
            if (id > 0) EXPECT_EQ(SkillData::GetInstance()->GetDataInfo(id)->id, id) << who;
    }
    static void expectBuffs(const List<int>& ids, const std::string& who) {
        for (const int id : ids) EXPECT_TRUE(BuffData::GetInstance()->GetDataInfo(id)) << who;
    }

    // Members are built before the constructor's body runs, so the captions are in place before
    // the tables load, and they remain until the test ends.
    const CaptionWorld world;
};

// Keys that no field takes: misspelt, they leave their field at the default, and goods have no price.
struct LostKeys {
    // Puts a hook into the JSON reader that notes each unknown key as record and key. It sees only
    // what is read while this object lives, so it has to be created before the load in question.
    LostKeys() {
        json::unknownKey = [this](const RecordInfo& record, const std::string& key) {
            found.insert(record.name() + ("." + key));
        };
    }
    // The hook holds a pointer to this object and would outlive it if it were not taken out here.
    ~LostKeys() { json::unknownKey = nullptr; }
    std::set<std::string> found;
};

}  // namespace

TEST_F(SampleWorld, LoadsWithoutAWarning) {
    // The fixture has already loaded everything by now, so the setup runs again with the log being
    // captured.
    LogCapture log;
    Routine setup = MasterDataManager::instance->Setup();
    while (setup.step()) {
    }
    // Reports every line as a failure of its own, so that one run shows all the warnings.
    for (const auto& line : log.lines) ADD_FAILURE() << line.text;
}

TEST_F(SampleWorld, EveryKeyHasAField) {
    LostKeys keys;
    Routine setup = MasterDataManager::instance->Setup();
    while (setup.step()) {
    }
    // The maps are loaded area by area, by name. The stories are parsed only to send their keys
    // past the hook, and the result is dropped.
    for (const auto& area : BattleAreaData::GetInstance()->GetTable())
        MasterDataManager::instance->SetupMap(area->mapName);
    for (const auto& story : std::filesystem::directory_iterator(worldFolder() + "/stories/event_en"))
        json::read<EventNodes>(files::read(story.path().string()));
    EXPECT_THAT(keys.found, testing::IsEmpty());
}

// The second one would never be read.
TEST_F(SampleWorld, EverySettingIsThereOnce) {
    // The set is new for each call, so the same key may stand in two different tables but not
    // twice in one.
    const auto check = [](const auto& rows) {
        std::set<std::string> keys;
        for (const auto& row : rows) EXPECT_TRUE(keys.insert(row->key).second) << row->key;
    };
    check(ConfigIntData::GetInstance()->GetTable());
    check(ConfigDoubleData::GetInstance()->GetTable());
    check(ConfigStringData::GetInstance()->GetTable());
}

TEST_F(SampleWorldTest, OnlyTheServersOwnNotesHaveNoField) {
    LostKeys keys;
    fetch();
    // The listed keys may be absent, but any key outside the list fails. A new field in the
    // server's data therefore needs either a field in its record or an entry here.
    EXPECT_THAT(keys.found,
                testing::IsSubsetOf({"Benefit.gift", "CampaignInfo.key", "CashierData::Product.vip", "ChatLog.at",
                                     "Gift.day", "GoodsInfo.shelf", "PlayLog.from", "PlayLog.until",
                                     "ProductContent.days", "Ranking.season", "TaskProgress.day"}));
}

TEST_F(SampleWorld, EveryIdIsInTheRangeOfItsKind) {
    // The kind is asked of the row itself and compared with the table it stands in, so an id that
    // belongs to another kind shows up here.
    const auto check = [](const auto& rows, SerialDataInfo::Type kind) {
        for (const auto& row : rows) EXPECT_EQ(row->GetDataType(), kind) << row->id;
    };
    check(ItemData::GetInstance()->GetTable(), SerialDataInfo::Type::ITEM);
    check(QualificationData::GetInstance()->GetTable(), SerialDataInfo::Type::QUALIFY);
    check(EquipmentData::GetInstance()->GetTable(), SerialDataInfo::Type::EQUIPMENT);
    check(SkillData::GetInstance()->GetTable(), SerialDataInfo::Type::SKILL);
    check(BuffData::GetInstance()->GetTable(), SerialDataInfo::Type::BUFF);
    // The card table is a map from id to row, so it needs its own loop.
    for (const auto& [id, card] : CardData::GetInstance()->GetTable())
        EXPECT_EQ(card->GetDataType(), SerialDataInfo::Type::CARD) << id;
}

TEST_F(SampleWorld, RewardsAndCostsAreThings) {
    for (const auto& task : TaskData::GetInstance()->GetTaskDataInfos())
        expectThings(task->gifts, "task " + toText(task->id));
    for (const auto& trip : ExpeditionData::GetInstance()->GetTable())
        expectThings(trip->gifts, "expedition " + toText(trip->id));
    for (const auto& tier : RewardPointData::GetInstance()->GetTable()) expectThings(tier->gifts, "tier");
    for (const auto& rank : RewardRankData::GetInstance()->GetTable()) expectThings(rank->gifts, "rank");
    for (const auto& step : RefineData::GetInstance()->GetTable())
        for (const auto& cost : step->GetAllRequire())
            if (cost->id > 4) EXPECT_TRUE(ItemData::GetInstance()->GetDataInfo(cost->id)) << "refine " << step->type;
    for (const auto& who : CharInfoData::GetInstance()->GetTable())
        for (const int id : who->favoriteItem) EXPECT_TRUE(ItemData::GetInstance()->GetDataInfo(id)) << who->id;
}

TEST_F(SampleWorld, CardsSkillsAndQuestsFitTogether) {
    for (const auto& [id, card] : CardData::GetInstance()->GetTable()) {
        List<int> skills;
        // Limit 0 gives the card's skills before any of them turns into its bonus skill.
        for (const auto& skill : card->GetAllSkill(0)) skills.add(skill.id);
        expectSkills(skills, "card " + toText(id));
        expectBuffs(card->bufResist, "card " + toText(id));
        if (card->awakenRefineType > 0)
            EXPECT_GT(card->awaken_pskill, 0) << id << " pays for waking up, and gets nothing";
    }
    // Each skill has four lists of buffs, and an id in any of them must have a row.
    for (const auto& skill : SkillData::GetInstance()->GetTable())
        for (const auto& buffs : {skill->buf, skill->bufSelf, skill->bufSelfFirst, skill->bufFirst})
            expectBuffs(buffs, "skill " + toText(skill->id));
    for (const auto& area : BattleAreaData::GetInstance()->GetTable()) {
        const auto quests = BattleMapData::GetInstance()->GetDataInfos(area->id, area);
        EXPECT_FALSE(quests.empty()) << "area " << area->id;
        for (const auto& quest : quests) {
            const std::string who = "quest " + toText(area->id) + "-" + toText(quest->questID);
            EXPECT_FALSE(quest->GetName().empty()) << who;
            expectThings(quest->giftColumns, who);
            expectThings(quest->lootColumns, who);
            expectBuffs(quest->globalBuff, who);
            // A quest that leads on by itself needs a quest with the next number in the same area.
            if (quest->canAutoNext)
                EXPECT_TRUE(BattleMapData::GetInstance()->GetDataInfo(area->id, quest->questID + 1)) << who;
            for (const auto& unit : quest->pointObject) {
                // Points without a positive id name no card, but their skills are checked all the
                // same.
                if (unit->id > 0) EXPECT_TRUE(CardData::GetInstance()->GetDataInfo(unit->id)) << who;
                expectSkills(unit->skills, who);
            }
        }
    }
}

// The team's page shows four places, or three times four.
TEST_F(SampleWorld, EveryBattleHasPlacesForTheTeam) {
    using Point = BattleMapData::Information::PointType;
    for (const auto& area : BattleAreaData::GetInstance()->GetTable())
        for (const auto& quest : BattleMapData::GetInstance()->GetDataInfos(area->id, area)) {
            const std::string who = "quest " + toText(area->id) + "-" + toText(quest->questID);
            // Collects the numbers of the battles that have teammates and of those that have
            // enemies. The sets must be equal: enemies in battles 0 and 1 with places only in 0
            // would fail.
            std::set<int> manned, fought;
            for (const auto& point : quest->pointObject) {
                if (point->type() == Point::Teammate) manned.insert(point->battle);
                if (point->type() == Point::Enemy) fought.insert(point->battle);
            }
            EXPECT_EQ(manned, fought) << who << " has a battle without places, or without enemies";
            const auto places = quest->teamPlaces();
            EXPECT_TRUE(places.count() <= 4 || places.count() == 12) << who << " has places that no page shows";
            // Runs only for twelve places. They must come in groups of four in the order of the
            // battles: places 0 to 3 in battle 0, 4 to 7 in battle 1 and 8 to 11 in battle 2.
            for (int i = 0; i < places.count() && places.count() == 12; i++)
                EXPECT_EQ(places[size_t(i)]->battle, i / 4) << who;
            // A helper is possible only with exactly four places, so a quest in three battles
            // cannot allow one.
            if (quest->canSupport) EXPECT_EQ(places.count(), 4) << who << " has no place for the helper";
        }
}

TEST_F(SampleWorld, PicturesExist) {
    const auto check = [&](const SerialDataInfo& row) {
        // A row without an atlas has no picture to look for.
        if (row.atlasName.empty()) return;
        const std::string file = worldFolder() + "/../painted/bundles/" + row.atlasName + ".atlas";
        const std::string text = files::read(file);
        // The quotes belong to the search: without them a name would also be found inside a longer
        // one.
        EXPECT_NE(text.find('"' + row.iconName + '"'), std::string::npos) << row.id << " " << row.iconName;
    };
    for (const auto& row : ItemData::GetInstance()->GetTable()) check(*row);
    for (const auto& row : EquipmentData::GetInstance()->GetTable()) check(*row);
    for (const auto& row : SkillData::GetInstance()->GetTable()) check(*row);
    for (const auto& row : BuffData::GetInstance()->GetTable()) check(*row);
    for (const auto& row : TaskData::GetInstance()->GetTaskDataInfos()) check(*row);
    for (const auto& [id, row] : CardData::GetInstance()->GetTable()) {
        if (!row->isMain) check(*row);
        // A main card's iconName holds one name per gender, split at the #, and each needs an xml
        // file in the atlas's folder. Other cards get an empty list here, as their icon was
        // checked above.
        for (const Text& gender : row->isMain ? split(row->iconName, "#") : List<Text>{})
            EXPECT_FALSE(
                files::tryRead(worldFolder() + "/../painted/bundles/" + row->atlasName + "/" + gender + ".xml").empty())
                << gender;
    }
}
