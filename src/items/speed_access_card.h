#pragma once
#include "engine/toolkit/ui_label.h"
#include "lobby/command_data.h"
#include "ui/lists/base_scroll_view_object.h"

// A row of a list of places to go to: a command by its two texts. One that cannot run now says why.
class SpeedAccessCard : public BaseScrollViewObject {
    COMPONENT(SpeedAccessCard, BaseScrollViewObject)
public:
    SLOT(UILabel, title);
    SLOT(UILabel, subTitle);
    SLOT(UILabel, lockHint);
    OPERATION(Clk)

    void Setup(CommandData command, Callback<CommandData> cb);
    void Clk();

private:
    CommandData command;
    Callback<CommandData> cb;
};
