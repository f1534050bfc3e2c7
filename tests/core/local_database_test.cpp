/*
 * Checks the download of the table archive into a cache on the device, and how tables are served
 * from there or from memory. Each update runs as a task against the test server. The tests then
 * look at whether a cache exists and what GetTable returns, also after failed transfers and with
 * misplaced files.
 */
#include "core/local_database.h"

#include "engine/files/files.h"
#include "engine/task/tasks.h"
#include "tests/support/online.h"
#include "tests/support/tables.h"

class LocalDatabaseTest : public OnlineTest {
protected:
    // Starting must reset the finished flag at once, or the wait would end on the result of an
    // earlier run.
    bool update(const char* path = "/table/clientData.zip") {
        Tasks::start(nullptr, LocalDatabase::_InitialDownload(server.address() + path));
        EXPECT_FALSE(LocalDatabase::IsInitialFinish());
        EXPECT_TRUE(player::waitFor(LocalDatabase::IsInitialFinish, 60));
        return LocalDatabase::HasLocalCache;
    }
};

TEST_F(LocalDatabaseTest, DownloadsOnceAndServesTables) {
    EXPECT_TRUE(update());
    EXPECT_TRUE(LocalDatabase::GetTable("LanguageClient.json").starts_with('{'));
    EXPECT_EQ(LocalDatabase::GetTable("NoSuchTable.json"), "");
    // A missing table is an empty text and not null.
    EXPECT_FALSE(LocalDatabase::GetTable("NoSuchTable.json") == nullptr);

    server.faults.add("status=404@/*0");  // the second time there is nothing to download
    files::remove(LocalDatabase::dir() + "LanguageClient.json");
    EXPECT_TRUE(update());
    // Nothing could be downloaded, so the deleted table was restored from what the device had
    // kept.
    EXPECT_TRUE(LocalDatabase::GetTable("LanguageClient.json").starts_with('{'));
}

TEST_F(LocalDatabaseTest, ATableInMemoryCountsFirst) {
    addTable("A.json", "[1]");
    EXPECT_EQ(LocalDatabase::GetTable("A.json"), "[1]");
    LocalDatabase::ClearTable();
    EXPECT_EQ(LocalDatabase::GetTable("A.json"), "");
}

TEST_F(LocalDatabaseTest, EveryFailureEndsTheRunAndTheNextOneWorks) {
    for (const char* fault : {"error=closed@GetClientDataMD5", "empty@GetClientDataMD5*0", "half@/*0", "broken@/*2",
                              "status=500@/*0", "maintenance@GetClientDataMD5"}) {
        SCOPED_TRACE(fault);
        server.faults.add(fault);
        EXPECT_FALSE(update());
        server.faults.clear();
        EXPECT_TRUE(update());
        // Removes the cache, so that the next round has to download again and meets its fault.
        files::remove(LocalDatabase::dir());
    }
    // Some of these faults also stand in the list above, but strike less often here, and the
    // update gets past them.
    for (const char* fault : {"half@/", "broken@/", "empty@/", "status=500@/*2", "slow=0.3@/"}) {
        SCOPED_TRACE(fault);
        server.faults.add(fault);
        EXPECT_TRUE(update());
        files::remove(LocalDatabase::dir());
    }
}

TEST_F(LocalDatabaseTest, AFileWhereAFolderBelongsAndTheReverseAreCleared) {
    const std::string cache = folder / "persistent/localcache";
    for (const char* file : {"", "/Map"}) {
        files::remove(cache + file);
        files::write(cache + file, "a file");
        EXPECT_TRUE(update()) << file;
    }
    for (const char* table : {"/local.zip", "/LanguageClient.json"}) {
        // The update before left a real file here, which has to go before a folder can take its
        // name.
        files::remove(cache + table);
        files::write(cache + table + "/file", "in a folder");
        EXPECT_TRUE(update()) << table;
    }
    EXPECT_TRUE(LocalDatabase::GetTable("LanguageClient.json").starts_with('{'));
}
