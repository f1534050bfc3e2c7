/*
 * Carries a casino page through its rounds. Setup reads the rules and fetches the table, and Ready
 * opens play. Play sends the bets, and Settle shows the result before the page goes on and the
 * lobby is told. The flag canPlay is off from the bet until the next Ready, which also holds the
 * rules and prices still meanwhile.
 */
#include "minigames/casino/casino_game.h"

#include "core/caption.h"
#include "core/cv_manager.h"
#include "engine/base/log.h"
#include "engine/random/random.h"
#include "engine/records/json.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/server_request.h"
#include "net/stuff.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(CasinoGame)

static ServerRequest::Manner manner() {
    return {.failedCaption = "2_lobby_shop_getListFailed", .action = "2_lobby_shop_getList", .tellsLobby = false};
}

void CasinoGame::onCreated() {
    keepFresh(*this, [this] {
        if (canPlay) Refresh();  // what was won is told first
    });
}

void CasinoGame::Setup() {
    canPlay = false;
    result->object().active(false);
    // Cleared so that readRules cannot fall back on the rules of an earlier visit; if it stays
    // null the page closes.
    campaignInfo = nullptr;
    readRules();
    if (!campaignInfo) return Close();
    Reset();
    startTask(FetchTable());
}

// Those that are no use leave the ones before.
void CasinoGame::readRules() {
    const auto before = campaignInfo;
    campaignInfo = ClientData::instance->campaignInfo.get(CampaignInfo::GetType(CampaignInfo::Type::CASINO));
    // Tested after the assignment because settings() may read campaignInfo itself, as the dice
    // game's does.
    if (!campaignInfo || campaignInfo->items.empty() || !settings()) campaignInfo = before;
}

// While another request runs this one is refused, and a page without its table could not be played.
Routine CasinoGame::FetchTable() {
    auto asksOnly = manner();
    asksOnly.fetchesNothing = true;
    const auto isSent = [&] {
        return ServerRequest::run(
            this, asksOnly, [this](auto reply) { return ServerAPI::GetCasinoData(displayType, reply); },
            [this](const ServerReply& reply) {
                // The table is read before Ready, so no bet can be made on a page without it.
                ReadTable(reply);
                Speak(open);
                Ready();
            },
            On(this, [this] { Close(); }));
    };
    while (!isSent()) co_await Wait::frame();
}

void CasinoGame::Play(Map<Text, int> bets) {
    // Before Refresh, which would otherwise read new rules in the middle of a round.
    canPlay = false;
    host->Watch();
    Refresh();
    const bool isSent = ServerRequest::run(
        this, manner(), [&](auto reply) { return ServerAPI::GetCasinoResult(displayType, bets, reply); },
        [this](const ServerReply& reply) {
            const Shared<CasinoResult> won = ReadResult(*reply.read<APIData::GetCasinoResult>());
            // Settle and ShowResult use the result without asking whether it is there.
            if (!won) throw FormatError("no result");
            logWarning(json::write(*won));
            // Set before the show starts, so that a page closed halfway through still tells the
            // lobby, by way of Close.
            isLobbyUntold = true;
            startTask(Settle(won));
        },
        On(this, [this] { Ready(); }));
    // With no request under way no reply will reopen play, so it is done here.
    if (!isSent) Ready();
}

Routine CasinoGame::Settle(Shared<CasinoResult> won) {
    // Waits for the whole show; only then may the page go on and the lobby hear of what was won.
    co_await ShowResult(won);
    GoOn();
    TellLobby();
}

void CasinoGame::Ready() {
    // Must come before Refresh, which reads the rules only while this is set.
    canPlay = true;
    host->Ask();
    Refresh();
}

void CasinoGame::Refresh() {
    if (canPlay) readRules();  // the server takes the price that it has told last
    coin->Setup(0, ClientData::instance->GetItem(coinID()), nullptr, "");
}

void CasinoGame::Close() {
    UIViewFlow::Close();
    TellLobby();
}

void CasinoGame::TellLobby() {
    // Taking the flag down as it is read means that Settle and Close together tell once. Outside
    // the lobby it is dropped as well.
    if (std::exchange(isLobbyUntold, false) && LobbyMode::IsInLobby())
        LobbyMode::instance->MustTriggerAfterEveryGetUserData();
}

int CasinoGame::coins() const { return ClientData::instance->GetItemAmount(coinID()); }

void CasinoGame::ShowPrize(int id, int amount) {
    result->object().active(false);  // so that it pops in again, and the last one does not stay
    // A lost round ends here, with the prize hidden.
    if (amount <= 0) return;
    result->Setup(0, New<Stuff>(id, amount), nullptr, "");
    result->object().active(true);
}

void CasinoGame::TellFewCoins() { UIPopUpNoReply::Quick(Caption::Get("2_lobby_casino_few")); }

void CasinoGame::Speak(const List<Shared<AudioClip>>& voices) {
    // Without voices it stays silent, as there is no index to draw.
    if (!voices.empty()) CVManager::GetManager()->PlayVoice(voices[size_t(Random::range(0, voices.count()))]);
}
