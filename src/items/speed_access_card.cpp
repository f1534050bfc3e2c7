#include "items/speed_access_card.h"

#include "core/caption.h"
#include "engine/text/format.h"
#include "lobby/command_manager.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(SpeedAccessCard)

Text SpeedAccessCard::keyOf(const CommandData& c) {
    return format("{0:000}_{1:000000}_{2:000}", int(c.type), c.param1, c.param2);
}

void SpeedAccessCard::Setup(const CommandData& c, CommandCallback click) {
    command = c;
    cb = std::move(click);
    title->text(c.strParam1);
    subTitle->text(c.strParam2);
    invalidHint = CommandManager::PrecheckCanExecute(c);
    lockHint->object().active(!invalidHint.empty());
    lockHint->text(invalidHint);
    SetupUID(keyOf(c));
}

void SpeedAccessCard::Clk() {
    if (invalidHint.empty()) return cb(command);
    UIPopUp_::Open(Caption::Get("uipop_system"), invalidHint);
}
