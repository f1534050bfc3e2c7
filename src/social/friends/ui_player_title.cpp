/*
 * Looks up a player's title and shows its item, or the empty mark in its place.
 */
#include "social/friends/ui_player_title.h"

#include "net/client_data.h"
#include "net/player_data.h"
#include "ui/tiles/ui_item.h"

DEFINE_COMPONENT(UIPlayerTitle)

void UIPlayerTitle::SetUID(Text uid) {
    UID = std::move(uid);
    // Switching on runs onEnabled, which refreshes, so only a visible title needs the direct call.
    if (isOn())
        RefreshUI();
    else
        object().active(true);
}

void UIPlayerTitle::RefreshUI() {
    const ClientData& data = *ClientData::instance;
    const bool isOwn = UID.empty() || (data.myProfile && UID == data.myProfile->UID);
    const auto other = data.GetPlayerInfo(UID);
    const auto profile = isOwn ? data.myProfile : other ? other->profile : nullptr;
    const int title = profile ? profile->titleID : 0;
    const bool isWorn = title > 0 && ui->PreSetup(title, nullptr);
    ui->object().active(isWorn);
    empty->active(!isWorn);
    // Without an empty mark the whole object hides, and SetUID switches it on again for the next
    // player.
    if (!empty) object().active(isWorn);
}
