/*
 * Loads the figure that a story node names into a unit sprite and keeps its skin, animation and
 * light. show chooses between card and asset and starts the loading; look and light change the
 * kept values. Both loaders end in refresh, which applies what is kept by then, so changes made
 * meanwhile count.
 */
#include "story/event_figure.h"

#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "engine/text/number.h"
#include "masterdata/card_data.h"
#include "startup/avatar_mode.h"
#include "story/event_node.h"

DEFINE_COMPONENT(EventFigure)

bool EventFigure::show(const EventNode& node) {
    std::string bundle, asset;
    FileManager::AnalysisPath(node.assetName, bundle, asset);
    int card = node.faceID;
    // A line takes its card from faceID. For other nodes an assetName without both bundle and
    // asset has to be a card number, such as "1024"; otherwise show returns false and changes
    // nothing.
    const bool isCard = node.IsLine() || bundle.empty() || asset.empty();
    if (isCard && !node.IsLine() && !parseNumber(node.assetName, card)) return false;
    skin_ = node.skin, animations_ = node.skinAnimate;
    CoRoutineHub::GetInstance()->startTask(isCard ? loadCard(card) : loadAsset(bundle, asset));
    return true;
}

Routine EventFigure::loadCard(int id) {
    if (const auto card = CardData::GetInstance()->GetDataInfo(id)) {
        const auto& newcomer = AvatarMode::instance;
        // Until the avatar has been created, the newcomer's avatar goes along with the card.
        co_await unit->Setup_big(card, newcomer && !newcomer->isCreateAvatarSuccess ? newcomer->GetAvatar() : nullptr);
    } else {
        co_await unit->Setup_big(id);
        showFigure();
    }
    refresh();
}

Routine EventFigure::loadAsset(Text bundle, Text asset) {
    // "spine" anywhere in the bundle or asset name means a skeleton, anything else a plain
    // texture.
    if ((bundle + asset).find("spine") == bundle.npos) {
        unit->Setup_big_texture(bundle, asset);
    } else {
        co_await unit->Setup_big_skeleton(bundle, asset);
        showFigure();
    }
    refresh();
}

// Only cards place their figures themselves.
void EventFigure::showFigure() {
    if (unit->skeletonChar) unit->SetSkeletonRootPosition(nullptr);
}

void EventFigure::look(const EventNode& node) {
    // A node that names neither keeps the present look; one that names either replaces both.
    if (node.skin.empty() && node.skinAnimate.empty()) return;
    skin_ = node.skin;
    animations_ = node.skinAnimate;
    refresh();
}

void EventFigure::light(bool on) {
    isLit_ = on;
    refresh();
}

void EventFigure::refresh() {
    unit->ChangeSkinAndAnimate(skin_, animations_);
    unit->SetColor(isLit_ ? kWhite : Color{0.5f, 0.5f, 0.5f, 1});
}
