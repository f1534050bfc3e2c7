#pragma once
#include <gtest/gtest.h>

#include "engine/files/temp_folder.h"
#include "net/server_callbacks.h"
#include "net/server_response_object.h"
#include "sample/server/game_server.h"
#include "tests/support/player.h"

// A fresh device and the stand-in server, over real HTTP. Every test has its own:
//
//   using LoginTest = OnlineTest;
//   TEST_F(LoginTest, ...) { server.faults.add("error=800"); ... player::waitFor(...) ... }
class OnlineTest : public testing::Test {
protected:
    // With a file of what new accounts have, such as veteran(); or with the usual things.
    explicit OnlineTest(const std::string& belongings = "");
    ~OnlineTest() override;

    // Ends the program and takes up the device of another player, with his account at the platform.
    void takeDeviceOf(int account);

    // What every start does before the player's data come: identity, tables, login.
    static void signIn();
    // Runs it to its end.
    static void play(Routine routine);

    // Sends one call and plays until it has its outcome.
    Shared<ServerResponseObject> call(Text function, ServerCallbacks::Parameters param = nullptr);
    // The same through one of ServerAPI's functions; none when its callback does not come.
    static Shared<ServerResponseObject> outcomeOf(const std::function<void(ServerCallbacks::callback_sro)>& call);

    const TempFolder folder;
    GameServer server;

private:
    void prepareDevice();
};

// An account that has seen a lot.
std::string veteran();

// Where the build puts the sample world's files, and where the sources are.
std::string worldFolder();
std::string sourceFolder();
