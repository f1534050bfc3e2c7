#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/local_data_cache_object.h"
#include "sample/server/lists.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

namespace {

constexpr int kPass = 20002;

struct Deal {
    const char* request;
    const char* page;  // by configuration key
    std::vector<const char*> taps;
};
const Deal kDeals[] = {
    {"GetShopList", "2_lobby_shop", {}},
    {"BuyGoods", "2_lobby_shop", {"0_000002_000005", "okBtn"}},
    {"ReceiveGifts", "2_lobby_gift", {"receiveAllBtn"}},
    {"CashierPreCheck", "2_lobby_cashier", {"0_004_000012/plate"}},
    {"CashierForNotRealMoney", "2_lobby_cashier", {"0_004_000012/plate", "ButtonYes"}},
};

// Whatever becomes of a deal, the player can go on and sees what the server has.
struct TroubleTest : RoadTest, testing::WithParamInterface<Deal> {
    TroubleTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }

    Player& book() { return *server.findPlayer(ClientData::instance->myLocalDataCache->seqID); }
    void prepare() {
        removeID(book().list("qualify"), kPass);
        book().list("giftList").add(
            JsonValue::Object{{"uuid", "g" + book().newAssetID()}, {"id", 10004}, {"amount", 100}});
        bool isThere = false;
        ServerAPI::GetUserData({"Qualify", "Gift", "Cashier"}, true, false, [&] { isThere = true; }, true);
        ASSERT_TRUE(player::waitFor([&] { return isThere; }));
    }
    void deal() {
        LobbyMode::OpenUIByConfig(GetParam().page, false, false);
        if (GetParam().page == std::string_view("2_lobby_cashier"))
            CommandManager::Execute(CommandData(CommandType::CASHIER, 12, -1));
        else
            LobbyMode::OpenUIByConfig(GetParam().page, true, false);
        for (const char* const tap : GetParam().taps) player::clickWhenShown(tap);
    }
    // Reads on until nothing more comes.
    static bool isAtRest() {
        int calm = 0;
        return player::waitFor([&] {
            const bool isBusy = UILoading::counterV0 > 0 || player::tryClick("ButtonOK") || player::tryClick("ok") ||
                                player::tryClick("closeBtn") || player::tryClick("ButtonNo");
            return (calm = isBusy ? 0 : calm + 1) > 30;
        }, 120);
    }
};

}  // namespace

TEST_P(TroubleTest, EndsWithWhatTheServerHas) {
    for (const char* const fault : {"refuse=-1:No.", "refuse=-2:No.", "refuse=-11", "empty", "half", "slow=1.5"}) {
        prepare();
        server.faults.add(std::string(fault) + "@" + GetParam().request);
        deal();
        EXPECT_TRUE(isAtRest()) << fault;
        server.faults.clear();
        for (const JsonValue& item : book().list("item"))
            EXPECT_EQ(ClientData::instance->GetItemAmount(int(item["id"].integer())), item["amount"].integer())
                << fault << ": " << item["id"].text();
        LobbyMode::instance->CloseAllUI();
        EXPECT_TRUE(isAtRest()) << fault;
    }
}

INSTANTIATE_TEST_SUITE_P(Deals, TroubleTest, testing::ValuesIn(kDeals),
                         [](const auto& info) { return std::string(info.param.request); });
