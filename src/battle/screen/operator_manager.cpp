/*
 * Shows a random line of the wanted type, with face and voice, in arena battles. Talk drops a
 * request that comes too soon after the last line, and has the panel closed again after a while.
 */
#include "battle/screen/operator_manager.h"

#include "battle/turn_base_battle_controller.h"
#include "core/cv_manager.h"
#include "core/file_manager.h"
#include "core/system_sfx.h"
#include "engine/frame/game_clock.h"
#include "engine/random/random.h"
#include "masterdata/pvp_line_data.h"

DEFINE_COMPONENT(OperatorManager)

Ref<OperatorManager> OperatorManager::ins;

void OperatorManager::onFirstFrame() {
    // The reference is set before the object is hidden, so that Talk can still be reached and show
    // it again.
    ins = this;
    object().active(false);
}

void OperatorManager::Talk(std::string_view dialogueType) {
    constexpr double kPause = 4;  // seconds, or one line would cut off the other
    if (!isPVP || GameClock::time() - timestamp < kPause) return;
    List<Shared<PvPLineData::Information>> lines;
    for (const auto& line : PvPLineData::GetInstance()->GetTable())
        if (line->dialogueType == dialogueType) lines.add(line);
    if (lines.empty()) return;
    const auto& line = lines[size_t(Random::range(0, lines.count()))];
    const auto battle = TurnBaseBattleController::Instance;
    // These two types come when the player is to choose a command; with auto battle nobody is
    // asked.
    const bool asksNext = battle && !battle->isAuto && (dialogueType == "stage" || dialogueType == "command");
    if (const Ref<Object> place = asksNext ? whileAsked : whileActing) object().parent(place, false);
    object().active(true);
    Name->text(line->GetName());
    Message->text(line->GetDialogue());
    Sprite->spriteName(line->face);
    if (const auto voice = FileManager::LoadVoice(line->cv)) {
        CVManager::GetManager()->PlayVoice(voice);
        SystemSFX::GetInstance()->Play("crown1");
    }
    timestamp = GameClock::time();
    // Gone after 3.5 seconds, half a second before the next line may come.
    callLater("close", kPause - 0.5, Close);
}
