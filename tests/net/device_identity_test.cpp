/*
 * Checks how the account is kept on the device: enciphered, in a file and its copy, of which
 * either one can restore the other. UpdateLocalDataCache writes both, and the tests then load
 * again, either as after a restart or as on a return to the title.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "core/local_file_handler.h"
#include "engine/base/reset.h"
#include "engine/device/device.h"
#include "engine/files/temp_folder.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "tests/support/full_disk.h"

class DeviceIdentityTest : public testing::Test {
protected:
    // The temporary folder is built before this body runs and removed after the destructor's, so
    // both resets happen while it exists.
    DeviceIdentityTest() { resetAll(); }
    ~DeviceIdentityTest() override { resetAll(); }

    static Text accountAfterRestart() {
        resetAll();
        return accountOnTitle();
    }
    // Replaces only ClientData. What other objects of the process still hold in memory survives
    // here, but not in accountAfterRestart.
    static Text accountOnTitle() {
        ClientData::Reset();
        ClientData::instance->LoadLocalDataCache();
        return ClientData::instance->myLocalDataCache->seqID;
    }
    const TempFolder folder;
    const std::string file = folder / "persistent/userDataCache";
};

TEST_F(DeviceIdentityTest, IsKeptInAnEncipheredFile) {
    ClientData::instance->UpdateLocalDataCache("123", "P9", "");
    EXPECT_EQ(LocalFileHandler::instance->Load("userDataCache", true),
              R"({"seqID":"123","deviceID":")" + device().id + R"(","publicID":"P9"})");
    EXPECT_EQ(files::read(file).find("123"), std::string::npos);
}

TEST_F(DeviceIdentityTest, OneDamagedFileLosesNoAccount) {
    ClientData::instance->UpdateLocalDataCache("123", "P9", "");
    const std::string whole = files::read(file);
    std::string flipped = whole;
    // One changed bit leaves the length as it was, so the damage can only be noticed from the
    // content.
    flipped[5] ^= 1;
    for (const std::string& damage : {flipped, std::string(), std::string("{}"), std::string("no Base64!")}) {
        for (const char* copy : {"", "_copy"}) {
            files::write(file + copy, damage);
            EXPECT_EQ(accountAfterRestart(), "123") << damage << copy;
            EXPECT_EQ(files::read(file + copy), whole) << "mended for the next damage";
        }
    }
}

TEST_F(DeviceIdentityTest, IsForNobodyElseToRead) {
    ClientData::instance->UpdateLocalDataCache("123", "P9", "");
    using std::filesystem::perms;
    for (const char* copy : {"", "_copy"}) {
        std::filesystem::permissions(file + copy, perms(0644));  // by an earlier version
        accountAfterRestart();
        EXPECT_EQ(std::filesystem::status(file + copy).permissions(), perms(0600)) << copy;
    }
}

// Saving the same data succeeds on a full disk because nothing has to be written. New data reports
// failure but stays in memory, and the load on the title after the disk has room again writes it,
// so that the restart finds "456".
TEST_F(DeviceIdentityTest, WhatTheDiskDoesNotTakeIsTriedAgain) {
    ClientData::instance->UpdateLocalDataCache("123", "P9", "");
    {
        const FullDisk full;
        EXPECT_TRUE(ClientData::instance->UpdateLocalDataCache("123", "P9", "")) << "it is there already";
        EXPECT_FALSE(ClientData::instance->UpdateLocalDataCache("456", "P8", ""));
        EXPECT_EQ(accountOnTitle(), "456");
    }
    EXPECT_EQ(accountOnTitle(), "456");
    EXPECT_EQ(accountAfterRestart(), "456");
}
