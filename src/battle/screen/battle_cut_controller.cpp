/*
 * Keeps one large picture for each distinct look and shows the one that belongs to the unit now
 * acting. AddNewSkeleton makes a picture, hidden at first, and returns its key; an ActionObject
 * passes its unit's cacheKey to OpenSkeleton when enabled and calls CloseSkeleton when disabled.
 * prevActionObject decides whose request to close counts.
 */
#include "battle/screen/battle_cut_controller.h"

#include "battle/battle_unit_data.h"
#include "core/co_routine_hub.h"
#include "engine/scene/component_of.h"
#include "masterdata/card_information.h"
#include "net/player_data.h"

DEFINE_COMPONENT(ActionObject)
DEFINE_COMPONENT(BattleCutController)

Ref<BattleCutController> BattleCutController::instance;

void ActionObject::onEnabled() {
    if (const auto pictures = BattleCutController::GetInstance(); pictures && BattleUnitData)
        pictures->OpenSkeleton(BattleUnitData->cacheKey, this);
}

void ActionObject::onDisabled() {
    if (const auto pictures = BattleCutController::GetInstance()) pictures->CloseSkeleton(this);
}

Text BattleCutController::AddNewSkeleton(const CardData::Row& card, const Shared<PlayerData>& player) {
    if (!skeletonRef || !card) return "";
    const Shared<UserInfo> profile = player ? player->profile : nullptr;
    const Text asset = card->isMain ? CardData::Information::GetMainCardAsset(card->tachieSpineAsset, profile)
                                    : card->tachieSpineAsset;
    // The asset is part of the key because a main character's picture depends on the profile, so
    // two players may need different ones.
    const Text key = card->tachieSpineBundle + "_" + asset;
    if (skeletonList.contains(key)) return key;
    Object& copy = skeletonRef->object().copy(skeletonRef->object().parent());
    copy.active(false);
    MyUnitSprite& picture = componentOf<MyUnitSprite>(copy);
    CoRoutineHub::GetInstance()->startTask(picture.Setup_big(card, profile));
    skeletonList.set(key, picture);
    return key;
}

void BattleCutController::OpenSkeleton(const Text& key, Ref<ActionObject> shownBy) {
    // The new owner is stored before the old one is switched off: the old one's onDisabled calls
    // CloseSkeleton, which then sees a different owner and leaves the pictures alone.
    const Ref<ActionObject> before = std::exchange(prevActionObject, shownBy);
    if (before && before != shownBy) before->object().active(false);
    if (!skeletonList.contains(key)) return;
    for (const auto& [other, picture] : skeletonList) picture->object().active(other == key);
}

void BattleCutController::CloseSkeleton(Ref<ActionObject> shownBy) {
    if (prevActionObject != shownBy) return;
    for (const auto& [key, picture] : skeletonList)
        if (picture) picture->object().active(false);
}
