/*
 * Fills the lobby's header from the player's profile when it is enabled, and again in a frame that
 * finds needForceUpdateUI set.
 */
#include "lobby/lobby_profile_ui.h"

#include "cards/my_unit_sprite.h"
#include "core/caption.h"
#include "engine/text/format.h"
#include "masterdata/card_information.h"
#include "net/client_data.h"
#include "net/user_info.h"

DEFINE_COMPONENT(LobbyProfileUI)

void LobbyProfileUI::UpdateUI() {
    // Taken back even without a profile, so an early request isn't repeated every frame.
    needForceUpdateUI = false;
    const auto& player = ClientData::instance->myProfile;
    if (!player) return;
    face->Setup_small(CardData::GetInstance()->GetDataInfoMain(false), player);
    MyName->text(player->name);
    MyLvel->text(Caption::Get("2_lobby_playerLevel", player->GetLevel()));
    const int now = player->GetNowLevelExperience(), next = player->GetNextLevelExperience();
    // A next value of 0 counts as the highest level too, which also keeps the division below from
    // dividing by zero. With 150 of 600 the bar stands at 0.25.
    const bool isHighest = player->GetLevel() >= player->GetLevelMax() || next <= 0;
    MyExpProgress->value(isHighest ? 1 : float(now) / float(next));
    MyExpLabel->text(isHighest ? Caption::Get("ui_max") : Text(format("{0:#,0} / {1:#,0}", now, next)));
}
