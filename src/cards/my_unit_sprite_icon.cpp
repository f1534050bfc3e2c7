/*
 * Shows the small icon of a card, either as a plain sprite from an atlas or, for a main card, as
 * an icon object made from a template and given the player's hair and face. An id is first looked
 * up as a card. Both ways of showing call Clear_small first, so that the sprite and the icon
 * object don't appear together.
 */
#include "cards/my_unit_sprite.h"
#include "core/file_manager.h"
#include "engine/base/log.h"
#include "engine/template/template.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/tiles/char_icon_helper.h"

void MyUnitSprite::Setup_small(int cardID, const Profile& profile) {
    if (const Row card = CardData::GetInstance()->GetDataInfo(cardID)) return Setup_small(card, profile);
    // No card has this id, so the id itself serves as the sprite's name: 1234 looks for "1234" in
    // the configured atlas.
    Setup_small(ConfigStringData::GetInstance()->GetConfig("x_event_image_bundle_sprite"), toText(cardID));
}

void MyUnitSprite::Setup_small(const Row& card, const Profile& profile) {
    if (!card) return;
    if (!card->isMain) return Setup_small(card->atlasName, card->iconName);
    // Without a profile, the user's own is shown.
    const Profile player = profile ? profile : ClientData::instance->myProfile;
    if (!MainCharIconTransform || !player) return;
    Clear_small();
    MainCharIconTransform->active(true);
    // The icon object depends on gender and is kept between calls. Other hair or another face only
    // needs the Setup call at the end.
    if (mainCharGender_small != int(player->gender) || !mainCharHelper_small) {
        if (mainCharHelper_small) mainCharHelper_small->object().destroy();
        mainCharGender_small = int(player->gender);
        const Text asset = CardData::Information::GetMainCardAsset(card->iconName, player);
        const auto icon = FileManager::LoadTemplate(card->atlasName, asset);
        if (!icon) return logWarning("There is no icon \"" + asset + "\" in the bundle \"" + card->atlasName + "\"");
        mainCharHelper_small = icon->make(MainCharIconTransform).get<CharIconHelper>();
        if (!mainCharHelper_small) return logWarning("Didn't attach CharIconHelper: " + card->atlasName + ", " + asset);
    }
    mainCharHelper_small->Setup(player->hairID, player->faceID, mainCharIconBaseDepth);
}

void MyUnitSprite::Setup_small(std::string_view atlas, std::string_view name) {
    if (!sprite) return;
    Clear_small();
    if (!SerialDataInfo::GetSprite(sprite, atlas, name))
        logWarning("Setup MyUnitSprite failed (small sprite): ss_" + std::string(atlas) + "_" + std::string(name));
}

// The icon object is only switched off, not destroyed, so that the next set-up can use it again.
void MyUnitSprite::Clear_small() {
    sprite->atlas(nullptr);
    MainCharIconTransform->active(false);
}
