// Who welcomes the player in the hall.
#include <algorithm>

#include "cards/card_selector.h"
#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "core/cv_type.h"
#include "engine/base/reset.h"
#include "engine/random/random.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "net/user_info.h"
#include "ui/movers/mobile_screen_orientation.h"
#include "ui/tiles/character_card_cg.h"

static int CardDisplayIndex = 0;  // among the player's choice, also in the next lobby
static const ResetStep reset([] { CardDisplayIndex = 0; });

static bool isSetTo1(const char* key) { return ConfigIntData::GetInstance()->GetConfig(key) == 1; }

// Turns a wish into an index of the list, given at least one card; the caller has ruled out an
// empty one.
static int chosen(int which, int count) {
    const bool goesRound = isSetTo1("menu_charaDisplay_changeType");
    // With 3 cards, one step back from 0 gives (-1 + 3) % 3 = 2 when going round, and 0 when
    // clamped; one step on from 2 gives 0 or stays 2. Adding count matters because -1 % 3 is -1 in
    // C++.
    const auto bounded = [&](int i) { return goesRound ? (i + count) % count : std::clamp(i, 0, count - 1); };
    // The index outlives the list it was made for. If it was 4 and only 3 cards are chosen now,
    // the first is shown, whatever was asked for.
    if (CardDisplayIndex < 0 || CardDisplayIndex >= count) return 0;
    switch (which) {
        case LobbyMode::RANDOM: return Random::range(0, count);
        case LobbyMode::PREVIOUS: return bounded(CardDisplayIndex - 1);
        case LobbyMode::NEXT: return bounded(CardDisplayIndex + 1);
        case LobbyMode::FIRST: return 0;
        default: return CardDisplayIndex;
    }
}

// With the setting at 1 the companion of the last lobby stays; with any other value each arrival
// draws one.
void LobbyMode::InitializeLobbyChar() { RefreshLobbyCard(isSetTo1("menu_charaDisplay_Type") ? KEEP : RANDOM); }

void LobbyMode::RefreshLobbyCard(int which) {
    const List<Shared<Card>> cards = ClientData::instance->myProfile->GetLobbyDisplayCards();
    if (cards.empty()) return;
    CardDisplayIndex = chosen(which, cards.count());
    const bool hasOthers = cards.count() > 1, goesRound = isSetTo1("menu_charaDisplay_changeType");
    // Without going round, an arrow disappears at its end of the list: of 3 cards, index 0 hides
    // the left one and index 2 the right one. A single card hides both.
    changeCV_prev->active(hasOthers && (goesRound || CardDisplayIndex > 0));
    changeCV_next->active(hasOthers && (goesRound || CardDisplayIndex < cards.count() - 1));
    const auto& card = cards[size_t(CardDisplayIndex)];
    // The index and the arrows have moved by now, so the player can step past an empty entry while
    // the former name and picture remain.
    if (!card) return;
    const auto look = card->GetSkinInfo();
    lobbyCardName->text(look->GetName());
    if (lobbyCard)
        CoRoutineHub::GetInstance()->startTask(lobbyCard->Setup_big(look));
    else
        showPicture(card);
}

void LobbyMode::showPicture(const Shared<Card>& card) {
    const auto picture = CharacterCardCG::Open(card->GetSkinInfo(), card, BackgroundRoot);
    if (!picture) return;
    // The tilt is pointed at each new picture; it would otherwise go on moving the one before.
    gyro->target = picture->object();
    gyro->object().active(true);
}

Ref<MyUnitSprite> LobbyMode::CVTarget() const {
    if (lobbyCard) return lobbyCard;
    const auto picture = CharacterCardCG::GetActive();
    if (!picture || !picture->myUnitSprite) return nullptr;
    // Attached on every call, since the picture may have been replaced since the last one. A
    // lobbyCard is returned above without this.
    picture->myUnitSprite->CVPopUpWidget = CVWidget->get<UIWidget>();
    picture->myUnitSprite->CVPopUpMessage = CVWidget->getInChildren<UILabel>();
    return picture->myUnitSprite;
}

CVType LobbyMode::playCVType() {
    const int type = ConfigIntData::GetInstance()->GetConfig("2_lobby_playCVType");
    // A negative setting means the stage lines; any other number is taken as the CVType itself,
    // without a range check.
    return type < 0 ? CVType::stage : CVType(type);
}

bool LobbyMode::autoPlayCV() { return isSetTo1("2_lobby_autoPlayCV"); }

// A tap brings back what was hidden to look at the hall.
void LobbyMode::CV() {
    if (!CanVisibleUIRoot->active()) return SetUIVisible(true);
    if (const auto who = CVTarget()) who->CV_TriggerSpeak(playCVType());
}

void LobbyMode::ForceStopCV() {
    if (const auto who = CVTarget()) who->CV_Close(true);
}

void LobbyMode::ChangeLobbyDisplay() {
    const Ref<CardSelector> picker = GetCardSelectorUI();
    if (!picker) return;
    const ClientData& data = *ClientData::instance;
    const auto save = On(this, [this](const List<Text>& cards) {
        // The choice goes into a separate object that is sent to the server; it is not set on
        // myProfile here.
        const auto profile = New<UserInfo>(ClientData::instance->myProfile);
        profile->SetLobbyDisplay(cards);
        ServerRequest::run(
            this,
            {.failedCaption = "2_profile_personal_changeProfileFailed", .action = "2_profile_personal_changeProfile"},
            [profile](auto reply) { ServerAPI::ChangeProfile(profile, reply); },
            [](const ServerReply&) { BackToLobby(FIRST); });
    });
    // The page was opened hidden, so it is filled with the cards and the present choice before
    // Open.
    picker->Setup(CardSelector::Type::OTHER,
                  data.GetAssets(SerialDataInfo::Type::CARD, data.GetAssets(SerialDataInfo::Type::CARD)),
                  data.myProfile->GetLobbyDisplayAssetIDs(),
                  ConfigIntData::GetInstance()->GetConfig("2_lobbyDisplaySize"), false, "2_lobby_change_display", save,
                  nullptr);
    picker->Open();
}
