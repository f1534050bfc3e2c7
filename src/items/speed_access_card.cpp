#include "items/speed_access_card.h"

#include "core/caption.h"
#include "lobby/command_manager.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(SpeedAccessCard)

void SpeedAccessCard::Setup(CommandData newCommand, Callback<CommandData> callback) {
    command = std::move(newCommand);
    cb = std::move(callback);
    title->text(command.strParam1);
    subTitle->text(command.strParam2);
    const Text reason = CommandManager::PrecheckCanExecute(command);
    lockHint->object().active(!reason.empty());
    lockHint->text(reason);
    SetupUID(format("{0:000}_{1:000000}_{2:000}", int(command.type), command.param1, command.param2));
}

void SpeedAccessCard::Clk() {
    const Text reason = CommandManager::PrecheckCanExecute(command);
    reason.empty() ? cb(command) : UIPopUp_::Open(Caption::Get("uipop_system"), reason, nullptr);
}
