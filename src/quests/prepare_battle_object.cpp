/*
 * Fills one tile with an enemy, a reward or a line of words. The enemy's Setup and SetupHint both
 * go through the reward's Setup, which alone switches the card and the mark of completion.
 */
#include "quests/prepare_battle_object.h"

#include "engine/text/format.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/player_data.h"
#include "net/stuff.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(PrepareBattleObject)

static int levelOf(const BattleMapData::Information& quest, const BattleMapData::Information::PointData& point,
                   const Shared<PlayerData>& opponent) {
    // The first level above 0 counts: the point's own, then that of the opponent's card with the
    // same id, then the quest's. If all are 0 the result is 1.
    if (point.level > 0) return point.level;
    if (opponent && point.id != -1) {
        const auto card = opponent->cards.find([&](const auto& card) { return card->id == point.id; });
        if (card && card->GetLevel() > 0) return card->GetLevel();
    }
    return std::max(1, quest.level);
}

void PrepareBattleObject::Setup(const Quest& mapInfo, const Point& point, const Shared<PlayerData>& targetData) {
    // Takes back what SetupHint may have shown on this tile.
    hintLabel->object().active(false);
    const auto card = CardData::GetInstance()->GetDataInfo(point->id);
    // An id without card data leaves the tile without a card; the two arguments choose the
    // overload for rewards.
    if (!card) return Setup(nullptr, false);
    Setup(New<Stuff>(card->id, 1), false);
    elementSprite->spriteName(toText(card->elem));
    levelLabel->text(levelOf(*mapInfo, *point, targetData));
    nameLabel->text(format("{0} {1}", card->GetTitle(), card->GetName(targetData ? targetData->profile : nullptr)));
}

void PrepareBattleObject::Setup(const Shared<Stuff>& reward, bool isComplete) {
    // Without a reward the mark stays hidden too, even for a star already won.
    stuff->object().active(reward != nullptr);
    if (reward) stuff->Setup(0, reward, nullptr, "");
    completed->active(reward && isComplete);
}

void PrepareBattleObject::SetupHint(const Text& hint) {
    Setup(nullptr, false);
    hintLabel->text(hint);
    hintLabel->object().active(true);
}
