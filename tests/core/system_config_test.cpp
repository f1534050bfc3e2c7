/*
 * Saves five versions of Global.txt in turn and checks the gateway address, product and game
 * version that come out of each. Unusable content gives the built-in address, while a usable file
 * sets host and port.
 */
#include "core/system_config.h"

#include <gtest/gtest.h>

#include "core/local_file_handler.h"
#include "engine/base/reset.h"
#include "engine/device/device.h"
#include "engine/files/temp_folder.h"
#include "net/server_util.h"

TEST(SystemConfigTest, ReadsTheFileOrWritesTheBuiltInProfile) {
    struct Case {
        const char* file;
        const char* gateway;
    };
    const Case cases[] = {
        {"", "https://localhost:12320/"},
        {"{}", "https://localhost:12320/"},
        {"damaged", "https://localhost:12320/"},
        {R"({"game_server_address":"a","game_server_port":"1","game_server_protocol":"HTTPS"})", "http://a:1/"},
        {R"({"game_server_address":"a","game_server_port":1,"product_id":"x"})", "http://a:1/"},
    };
    const TempFolder folder;
    for (const Case& c : cases) {
        SCOPED_TRACE(c.file);
        resetAll();
        LocalFileHandler::instance->Save(c.file, "Global.txt", false);
        EXPECT_EQ(ServerUtil::GetDefaultGateWay(), c.gateway);
        EXPECT_EQ(SystemConfig::instance->global().get("product_id"), "qd07_android");
        EXPECT_EQ(SystemConfig::instance->global().get("game_version"), device().gameVersion);
    }
    resetAll();
    // The last file named the product "x" and the built-in product was reported all the same, yet
    // the text on disk stays as it was saved.
    EXPECT_EQ(LocalFileHandler::instance->Load("Global.txt", false), cases[4].file);
}
