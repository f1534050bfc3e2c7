#pragma once
#include "engine/toolkit/ui_grid.h"

// The units of one side, side by side. The object around it gets smaller, and keeps off the edge of the screen, where
// there are more than the side has room for. When somebody leaves, the others move; newcomers are in their place at
// once.
class BattleRow : public UIGrid {
    COMPONENT(BattleRow, UIGrid)

protected:
    void onCreated() override;
    void arrange(const List<Ref<Object>>& children) override;

private:
    List<Ref<Object>> standing_;
    float place_ = 0, size_ = 1;  // of the object around it, with room for all
};
