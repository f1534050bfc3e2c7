/*
 * Fills the row of one rank and keeps the callback that SelectThis calls with it.
 */
#include "social/guild/ui_knight_position.h"

#include "core/caption.h"
#include "engine/text/format.h"

DEFINE_COMPONENT(UIKnightPosition)

void UIKnightPosition::Setup(KnightPosition p, bool clickPermission, Callback<KnightPosition> onClick) {
    position = p;
    cb = std::move(onClick);
    positionLabel->text(Caption::GetKnight_Position(int(p)));
    btn->enable(clickPermission);
    for (const auto& sign : activeGO) sign->active(!clickPermission);
    // Padded to three digits: rank 7 gets the id 007.
    SetupUID(format("{0:000}", int(p)));
}
