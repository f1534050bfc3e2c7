/*
 * Shows a rank as a medal or as text and blanks the other: 2 gives "place_2", 4 a numbered
 * caption, 0 or less a question mark.
 */
#include "quests/ranking/rank_place.h"

#include "core/caption.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

DEFINE_COMPONENT(RankPlace)

void RankPlace::Setup(int rank) {
    constexpr int kMedals = 3;
    const bool hasMedal = rank > 0 && rank <= kMedals;
    medal->spriteName(hasMedal ? "place_" + toText(rank) : "");
    place->text(hasMedal ? "" : rank > 0 ? Caption::Get("20_ranking_object_rankHint", rank) : "?");
}
