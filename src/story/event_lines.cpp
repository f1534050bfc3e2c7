/*
 * Stages a story's lines and types them out. EventMode::say chooses the border, writes the text,
 * sets stage and figures and then plays the voice; from there the frames reveal the text, and
 * automatic play calls Next once the line has had its time. `message`, `length` and `typed` carry
 * the text between these steps, and `sinceTyped` measures both the typing pace and the reading
 * time.
 */
#include "core/caption.h"
#include "core/cv_manager.h"
#include "core/file_manager.h"
#include "core/music_manager.h"
#include "core/system_sfx.h"
#include "core/typed_text.h"
#include "engine/frame/game_clock.h"
#include "engine/text/characters.h"
#include "engine/text/text_tools.h"
#include "engine/text_print/markup.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/tween/tween_color.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "startup/avatar_mode.h"
#include "story/event_figures.h"
#include "story/event_mode.h"
#include "story/event_stage.h"
#include "story/ui_log_panel.h"

void EventMode::say(const EventNode& node) {
    if (AvatarMode::instance) AvatarMode::instance->TakeGender(node.tag);
    // The border goes first, because write fills whichever label belongs to the border now active.
    style(node.style);
    write(RegText(node.message));
    const Text speaker = RegText(node.name);
    NameLabel->text(speaker);
    namePlate->active(!speaker.empty());

    if (!node.music.empty()) MusicManager::play(node.music, 0.3f, 0.3f);
    if (!node.background.empty()) stage->showBackground(node.background);
    if (!node.prefab.empty()) stage->playCutScene(node.prefab);
    figures->talk(node);
    const Vec3 place = namePlate->position();
    // Starting from the absolute value lets the plate change sides any number of times: 200
    // becomes -200 for the left and 200 for the right.
    namePlate->position({figures->isLeftTalking() ? -std::abs(place.x) : std::abs(place.x), place.y});
    if (isPreview) return;

    LogPanel->Add(speaker, message, node.cv);
    if (!node.sound.empty()) SystemSFX::GetInstance()->Play(node.sound);
    const auto voice = node.cv.empty() ? nullptr : FileManager::LoadVoice(node.cv);
    voiceSeconds = voice ? voice->length : 0;
    voice ? CVManager::GetManager()->PlayVoice_canbeCovered(voice) : CVManager::GetManager()->Stop();
}

std::string EventMode::RegText(std::string_view text) {
    const auto& player = ClientData::instance->myProfile;
    std::string own = replaceAll(text, "\\n", "\n");
    if (player)
        own = replaceAll(
            own, "<title>",
            Caption::Get(player->gender == Gender::FEMALE ? "eventmode_femaleTitle" : "eventmode_maleTitle"));
    // A player without a name yet goes by the avatar's, and without an avatar either the mark
    // stays in the text.
    if (player && !player->name.empty()) return replaceAll(own, "<name>", typedText(player->name));
    return AvatarMode::instance ? replaceAll(own, "<name>", typedText(AvatarMode::instance->GetAvatar()->name)) : own;
}

// Without a name it is the usual border.
void EventMode::style(const Text& name) {
    const bool isBare = name == "noborder";
    NormalBorder->active(!isBare);
    NoBorder->active(isBare);
    // The first tween takes no time and sets the alpha to 0.1; the second raises it to 1 within
    // 0.4 seconds.
    if (isBare) TweenAlpha::Begin(*NoBorder, 0, 0.1f), TweenAlpha::Begin(*NoBorder, 0.4f, 1);
    if (!isBare) normalBorderSprite->spriteName(name.empty() ? usualBorder : name);
}

UILabel& EventMode::shownLine() const { return NoBorder->active() ? *NoBorderText : *line; }

// --- Writing

void EventMode::write(std::string text) {
    message = std::move(text);
    length = characterCount(message);
    typed = 0;
    shownLine().text(message);
    showTyped();
}

void EventMode::showTyped() {
    sinceTyped = 0;
    shownLine().shownCharacters(typed);
    more->active(typed >= length && length > 0);
}

// A character each time, or a whole mark.
void EventMode::typeOn() {
    std::string_view rest = std::string_view(message).substr(firstCharacters(message, typed).size());
    const int left = characterCount(rest);
    // A mark of 8 characters with 20 left leaves 12, so `typed` jumps by 8 and no half mark is
    // shown.
    typed += Markup().take(rest) ? left - characterCount(rest) : 1;
    showTyped();
}

void EventMode::finishLine() {
    typed = length;
    showTyped();
}

void EventMode::onFrame() {
    if (isClose || !currentNode) return;
    sinceTyped += GameClock::frameTime();
    if (typed < length) {
        if (sinceTyped > TypingSpeed) typeOn();
    } else if (isAuto && sinceTyped > readingTime() && !isCovered()) {
        Next();
    }
}

// What automatic play leaves the player for this line.
double EventMode::readingTime() const {
    // Without a picked answer, 20 characters give 2 seconds and 50 give 3, the upper bound; a
    // 4-second voice raises either to 4.5. The time counts from the last character, since
    // showTyped resets `sinceTyped`.
    const double forLetters = std::clamp(length * 0.1, 1.0, 3.0) + (pickedOption >= 0 ? 2 : 0);
    return std::max(forLetters, voiceSeconds + 0.5);
}
