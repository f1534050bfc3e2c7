#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "lobby/command_data.h"
#include "ui/lists/base_scroll_view_object.h"

// One way to a thing: a shop, a quest, or sweeping.
class SpeedAccessCard : public BaseScrollViewObject {
    COMPONENT(SpeedAccessCard, BaseScrollViewObject)
public:
    SLOT(UISprite, icon);
    SLOT(UILabel, title);
    SLOT(UILabel, subTitle);
    SLOT(UILabel, lockHint);  // why one cannot go there yet
    SLOTS(Object, whenLocked);
    SLOTS(Object, whenOpen);
    OPERATION(Clk)

    using CommandCallback = Callback<const CommandData&>;
    void Setup(const CommandData& c, CommandCallback cb);
    void Clk();
    // Shops come first, then quests by area, then sweeping.
    static Text keyOf(const CommandData& c);

private:
    void showPicture();

    CommandData command;
    CommandCallback cb;
    Text invalidHint = "";
};
