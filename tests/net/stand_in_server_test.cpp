#include "battle/battle_data_cache.h"
#include "engine/records/json.h"
#include "net/account_replies.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "tests/support/online.h"

// The server keeps what a player does, so that the program can be played against it.
class StandInServerTest : public OnlineTest {
protected:
    template <class T>
    static Shared<T> read(const Shared<ServerResponseObject>& outcome) {
        return outcome ? json::read<Shared<T>>(outcome->Result) : nullptr;
    }
    static Shared<UserInfo> login(StandInServerTest& test) {
        const auto reply = read<APIData::LoginResult>(test.outcomeOf([](auto cb) { ServerAPI::Login("", cb); }));
        ClientData::instance->UpdateLocalDataCache(reply->userDataCache->seqID, reply->userDataCache->publicID,
                                                   reply->userDataCache->deviceID);
        return reply->avatarData;
    }
};

TEST_F(StandInServerTest, KeepsAnAccountWithItsAvatarAndProgress) {
    ClientData::instance->UpdateLocalDataCache("", "", "");
    EXPECT_FALSE(login(*this)->HasAvatar());
    const Text account = ClientData::instance->myLocalDataCache->seqID;
    login(*this);  // without an avatar, the device gets the same account again
    EXPECT_EQ(ClientData::instance->myLocalDataCache->seqID, account);

    const ServerUtil::Parameters avatar{
        {"birthMonth", 2}, {"birthDay", 3}, {"gender", 1}, {"hairID", 4}, {"faceID", 5}};
    const auto created =
        read<APIData::LoginResult>(outcomeOf([&](auto cb) { ServerAPI::CreateAvatar(avatar, "Mira", cb); }));
    EXPECT_TRUE(created->avatarData->HasAvatar());
    EXPECT_EQ(login(*this)->name, "Mira");

    BattleDataCache::areaID = 1;
    BattleDataCache::questID = 101;
    BattleDataCache::result = BATTLE_RESULT::WIN;
    BattleDataCache::starType = {0, 1};
    read<APIData::ExitBattleResult>(outcomeOf([](auto cb) { EXPECT_TRUE(ServerAPI::ExitBattle(cb)); }));
    const auto progress = read<APIData::AreaListAndProgress>(outcomeOf(ServerAPI::GetAreaListAndProgress));
    EXPECT_EQ(progress->progress.get("1").get("101").count(), 2);
    EXPECT_EQ(login(*this)->experience, 20);
}
