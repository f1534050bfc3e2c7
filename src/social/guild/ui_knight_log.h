#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "ui/lists/base_scroll_view_object.h"

struct KnightActionLog;

// What has happened in a guild, told by the caption of its kind: {0} is who did it, {1} to whom, {2} several of them,
// {3} how much was given, {4} a rank.
class UIKnightLog : public BaseScrollViewObject {
    COMPONENT(UIKnightLog, BaseScrollViewObject)
public:
    SLOT(UILabel, logLabel);
    SLOT(UILabel, timeLabel);
    SLOT(UISprite, sign);
    SLOT(UISprite, ground);

    // False for a kind that this version has no words for.
    bool Setup(const Shared<KnightActionLog>& log);

private:
    void showSign(std::string_view actionType);
};
