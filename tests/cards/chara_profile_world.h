#pragma once
#include "cards/chara_profile.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"
#include "net/client_data.h"
#include "tests/support/road.h"

constexpr int kPip = 1001, kNori = 1002, kJuniper = 1003;

// In the hall of an account that has seen a lot, before the page of a companion.
struct CharaProfileTest : RoadTest {
    CharaProfileTest() : RoadTest(veteran()) { launch(), arrive(); }
    void arrive() {
        reachStart(), reachLobby();
        player::frames(150);  // until the black has gone
    }
    static Shared<Card> owned(int id) {
        return ClientData::instance->myCards.find([id](const auto& card) { return card->id == id; });
    }
    static int amount(int item) { return ClientData::instance->GetItemAmount(item); }
    static Ref<CharaProfile> page() { return LobbyMode::GetCharaProfileUI(); }
    void open(int id) {
        const auto shown = page();
        shown->InitialData(owned(id)->assetID, {owned(kPip)->assetID, owned(kNori)->assetID}, false);
        shown->Open();
        player::frames(30);
    }
    void answer(const char* button = "okBtn") {
        player::click(button);
        player::frames(60);
    }
};
