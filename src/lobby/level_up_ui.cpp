/*
 * Shows the player's values before and after a level up, marks those that changed and lets the
 * main character cheer. Initialize fills the labels and then activates the object, which starts
 * the character in onEnabled. Close, by button or because a tutorial runs, hides the page and
 * calls the callback.
 */
#include "lobby/level_up_ui.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "masterdata/card_information.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(LevelUpUI)

void LevelUpUI::Initialize(const InitializeParam& before, const InitializeParam& after, const List<Text>& extraHint,
                           Callback<> cb) {
    closeCB = std::move(cb);
    before_level->text(before.level), before_apMax->text(before.apMax), before_friendMax->text(before.friendMax);
    after_level->text(after.level), after_apMax->text(after.apMax), after_friendMax->text(after.friendMax);
    after_ap->text(after.ap);
    change_level->active(before.level != after.level);
    change_apMax->active(before.apMax != after.apMax);
    change_ap->active(before.ap != after.ap);
    change_friend->active(before.friendMax != after.friendMax);
    if (before.level == after.level) logWarning(format("Check before[{0}] after[{1}]", before.level, after.level));
    // Every label is written, so no old hint remains. With three labels and two captions the third
    // turns blank; captions beyond the labels are dropped.
    for (int i = 0; i < hint.count(); i++) {
        const Text key = i < extraHint.count() ? extraHint[size_t(i)] : Text("");
        hint[size_t(i)]->text(key.empty() ? "" : Caption::Get(key));
    }
    object().active(true);
}

void LevelUpUI::onEnabled() {
    if (!who) return;
    const Ref<MyUnitSprite> hero = who;
    hero->SetSkeletonInit("happy", {});
    // The cheer is handed over before Setup_big starts.
    hero->PresetBeforeSetup([hero] { hero->CheerAnimation(); });
    hero->SetupCallback_calling();
    CoRoutineHub::GetInstance()->startTask(hero->Setup_big(CardData::GetInstance()->GetDataInfoMain()));
}

// The scripted tutorial needs the screen for itself.
void LevelUpUI::onFrame() {
    // Goes through Close so that the caller's callback still runs.
    if (TutorialSystem::InTutorial()) Close();
}

void LevelUpUI::Close() {
    // Hidden first, so a callback that calls Initialize again leaves the page visible.
    object().active(false);
    closeCB();
}
