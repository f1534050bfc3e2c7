#include <gtest/gtest.h>

#include "core/local_file_handler.h"
#include "engine/base/reset.h"
#include "engine/device/device.h"
#include "net/client_data.h"
#include "tests/support/temp_folder.h"

TEST(DeviceIdentityTest, IsKeptInAnEncipheredFile) {
    const TempFolder folder;
    resetAll();
    ClientData::instance->UpdateLocalDataCache("123", "P9", "");
    EXPECT_EQ(LocalFileHandler::instance->Load("userDataCache", true),
              R"({"seqID":"123","deviceID":")" + device().id + R"(","publicID":"P9"})");
    EXPECT_EQ(files::read(folder / "persistent/userDataCache").find("123"), std::string::npos);
}
