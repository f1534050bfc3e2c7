// What owning the card brings beside the card itself.
#include "cards/chara_profile.h"
#include "cards/library/ui_card_library_ability_object.h"
#include "lobby/missions/ui_task.h"
#include "lobby/missions/ui_task_panel.h"
#include "masterdata/card_information.h"
#include "net/card.h"

// Shows the limit break tasks and the library ability that belong to a card, leaving the task list
// empty for another player's card. Claiming a task goes through LimitFullTaskCB, which ends in
// RefreshUI.
void CharaProfile::showCollection() {
    const auto tasks = isOtherPlayerData
                           ? List<Shared<TaskData::Information>>(kEmpty)
                           : TaskData::GetInstance()->GetTaskDataInfoByCard("cardlimitbreak", cardInfo->id, 6);
    limitFullTitle->active(!tasks.empty());
    for (size_t i = 0; i < limitFullTask.size(); i++) {
        UITask& row = *limitFullTask[i];
        row.receiveCB = On(this, [this](int task) { LimitFullTaskCB(task); });
        // The bound is tested first, so tasks[i] is not read past the end: with two tasks, rows 0
        // and 1 are tried and the rest are hidden.
        row.object().active(i < tasks.size() && row.Initialize(tasks[i], SortOrder::ASCENDING));
    }
    const bool gives = cardInfo->HasLibraryAbility();
    libraryAbilityButton->active(gives || !tasks.empty());
    uiCardLibraryAbilityObject->object().active(gives);
    if (gives) uiCardLibraryAbilityObject->ShowMax(card);
}

void CharaProfile::LimitFullTaskCB(int task) {
    UITaskPanel::ReceiveTaskGift(
        *this, [task](auto reply) { return ServerAPI::ReceiveTaskGift({task}, reply); }, [this] { RefreshUI(); });
}
