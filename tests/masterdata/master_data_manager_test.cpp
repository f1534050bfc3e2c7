/*
 * Steps the setup routine by hand to fix which data is ready after which frame, and what remains
 * after a failure. Tables are put into the local database first, because the routine reads them
 * from there.
 */
#include "masterdata/master_data_manager.h"

#include <gtest/gtest.h>

#include "core/caption.h"
#include "masterdata/config_data.h"
#include "masterdata/tag_data.h"
#include "tests/support/captions.h"
#include "tests/support/tables.h"

TEST(MasterDataManager, LoadsInSixFrames) {
    const CaptionWorld world{{"title", "System"}};
    addTable("LanguageClient.json", R"({"title":{"en":"Client"}})");
    addTable("ConfigInt.json", R"([{"key":"a","content":3}])");
    addTable("Tag.json", R"([{"id":4}])");
    Routine setup = MasterDataManager::instance->Setup();
    EXPECT_TRUE(setup.step());
    // The first step leaves the config table empty, and the second fills it.
    EXPECT_FALSE(ConfigIntData::GetInstance()->GetTable().any([](const auto&) { return true; }));
    EXPECT_TRUE(setup.step());
    EXPECT_EQ(ConfigIntData::GetInstance()->GetConfig("a"), 3);
    // The client's captions are not in force yet, and replace the system's only later in the load.
    EXPECT_EQ(Caption::Get("title"), "System");
    for (int i = 0; i < 3; i++) EXPECT_TRUE(setup.step());
    EXPECT_FALSE(MasterDataManager::instance->IsSetup());
    EXPECT_FALSE(setup.step());
    EXPECT_TRUE(MasterDataManager::instance->IsSetup());
    EXPECT_EQ(TagData::GetInstance()->GetDataInfo(4)->id, 4);
    EXPECT_EQ(Caption::Get("title"), "Client");
}

TEST(MasterDataManager, ABrokenTableEndsTheLoad) {
    const CaptionWorld world;
    addTable("Buff.json", R"([{"id":"x"}])");
    Routine setup = MasterDataManager::instance->Setup();
    // The exception comes out of step(), so the caller that drives the routine has to catch it.
    // IsSetup stays false.
    EXPECT_THROW(while (setup.step()), FormatError);
    EXPECT_FALSE(MasterDataManager::instance->IsSetup());
}
