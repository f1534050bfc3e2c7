/*
 * Runs a tutorial script node by node. Load reads the nodes, ShowCustomEvent starts them after a
 * short delay, and Read carries out commands until a line, a wait or the end stops it. `at` stays
 * on a line while it is shown and Next moves past it; a command is passed before it runs. onFrame
 * types the line and counts waitTime down, and SendWaitEvent resumes after an awaited event. Close
 * fades the step out and deactivates it, by which TutorialSystem knows that it is over.
 */
#include "ui/tutorial/tutorial_step.h"

#include <algorithm>

#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "core/cv_manager.h"
#include "core/file_manager.h"
#include "core/music_manager.h"
#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "engine/bundle/text_asset.h"
#include "engine/frame/game_clock.h"
#include "engine/records/json.h"
#include "engine/tween/tween_color.h"
#include "engine/tween/tween_place.h"
#include "masterdata/lang_maintain_data.h"
#include "net/client_data.h"
#include "story/event_mode.h"

DEFINE_COMPONENT(TutorialStep)
DEFINE_RECORD(TutorialStep::EventNode)

namespace {
constexpr float kFadeIn = 1.45f, kFadeOut = 0.45f;
constexpr float kOpening = 0.45f;  // until the first line: taps meant for what was there before must not skip it
constexpr std::string_view kGoesOn = "sys_auto_next";
constexpr float kPointer = 182;  // what a hand beside the light takes
constexpr float kRim = 44;       // of the light itself
constexpr float kLowest = -540;
constexpr float kMargin = 20;  // of the paper, from there
constexpr float kSide = 520;
constexpr float kPlate = -70;  // the name's, from the speaker

void slideTo(Object& object, Vec3 place, float seconds) {
    // Compared with the target of the last tween, not with the present position: a repeated call
    // with the same place would otherwise restart the slide.
    const TweenPosition* const way = object.get<TweenPosition>();
    if (place != (way ? way->to : object.position())) TweenPosition::Begin(object, seconds, place);
}

}  // namespace

void TutorialStep::onCreated() {
    MusicManager::refreshVolume();
    SystemSFX::GetInstance()->RefreshVolume();
    CVManager::GetManager()->RefreshVolume();
    // TutorialSystem passes over a step that is inactive.
    if (!SkipFlag.empty() && ClientData::instance->HasFlag(SkipFlag)) return object().active(false);
    if (!EventName.empty()) Load(EventName);
}

bool TutorialStep::Load(std::string_view name) {
    const auto script = FileManager::LoadTextAsset(name, LangMaintainData::GetLangTag());
    List<Shared<EventNode>> nodes;
    if (script) guarded([&] { nodes = json::read<List<Shared<EventNode>>>(script->text); });
    nodes = nodes.copy();
    // Read dereferences the nodes without asking, so a null in the array has to go here.
    nodes.remove(nullptr);
    if (nodes.empty()) {
        logError(format("The tutorial's script \"{0}\" is missing or broken", name));
        object().active(false);
        return false;
    }
    ShowCustomEvent(nodes);
    return true;
}

void TutorialStep::ShowCustomEvent(const List<Shared<EventNode>>& nodes) {
    if (nodes.empty()) return;
    events = nodes;
    at = 0;
    waitingEvent = "";
    Clear();
    dialogue->object().active(false);  // no empty paper before the first line
    object().active(true);
    TweenAlpha::Begin(object(), 0, 0);
    TweenAlpha::Begin(object(), kFadeIn, 1).ease = Ease::OutExponential;
    waitTime = kOpening;
}

void TutorialStep::Close() {
    TweenAlpha& fading = TweenAlpha::Begin(object(), kFadeOut, 0);
    fading.ease = Ease::OutExponential;
    fading.whenDone([this] { object().active(false); });
}

void TutorialStep::onFrame() {
    Type();
    more->active(waitTime <= 0 && waitingEvent.empty() && IsWhole());
    if (waitTime <= 0) return;
    waitTime -= GameClock::frameTime();
    if (waitTime <= 0) Read();
}

void TutorialStep::Read() {
    dialogue->object().active(true);
    while (waitingEvent.empty() && waitTime <= 0) {
        if (at >= events.count()) return Close();
        const Shared<EventNode> node = events[size_t(at)];
        if (node->command.empty()) return Say(*node);
        // Passed before it runs, so that after a wait Read resumes at the following node and does
        // not meet the same wait again.
        at++;
        if (!Execute(*node)) return;
    }
    // During waitSec the area still takes the taps, and Next ignores them; while an event is
    // awaited it is off, so that the control beneath can be tapped.
    tapArea->active(waitingEvent.empty());
}

void TutorialStep::SendWaitEvent(std::string_view eventName) {
    if (waitingEvent.empty() || eventName != waitingEvent) return;
    waitingEvent = "";
    tapArea->active(true);
    if (waitTime <= 0) Read();
}

void TutorialStep::Clear() {
    TextLabel->text("");
    NameLabel->object().parent()->active(false);
}

void TutorialStep::Say(const EventNode& node) {
    Clear();
    TextLabel->text(EventMode::RegText(node.message));
    TextLabel->shownCharacters(0);
    typed = 0;
    if (!node.name.empty()) {
        NameLabel->text(EventMode::RegText(node.name));
        NameLabel->object().parent()->active(true);
    }
    if (!node.music.empty()) MusicManager::play(node.music, 1, 1);
    if (!node.sound.empty()) SystemSFX::GetInstance()->Play(node.sound);
    if (!node.cv.empty()) CVManager::GetManager()->PlayVoice_canbeCovered(FileManager::LoadVoice(node.cv));
    ShowSpeaker(node);
    // With this param the following nodes run while the line is still being typed.
    if (node.param == kGoesOn) Next();
}

void TutorialStep::ShowSpeaker(const EventNode& node) {
    if (!CurrentSprite) return;
    if (node.faceID >= 0 && node.faceID != CurrentFace) {
        CurrentFace = node.faceID;
        const bool isThere = CurrentSprite->IsSameCard(node.faceID);
        // A card already shown gets its skin before Setup_big and is then left alone; another card
        // gets it below, after the setup was started.
        if (isThere) CurrentSprite->SetSkeletonInit(node.skin, node.skinAnimate);
        CoRoutineHub::GetInstance()->startTask(CurrentSprite->Setup_big(node.faceID));
        CurrentSprite->SetColor(kWhite);
        if (isThere) return;
    }
    if (!node.skin.empty() || !node.skinAnimate.empty())
        CurrentSprite->ChangeSkinAndAnimate(node.skin, node.skinAnimate);
}

void TutorialStep::Next() {
    if (at >= events.count()) return logInfo("currentNode is null.");
    if (waitTime > 0 || !waitingEvent.empty()) return;
    if (!IsWhole() && events[size_t(at)]->param != kGoesOn) {
        // Counted as typed to the end, so that Type stops and IsWhole lets the next tap go on.
        typed = int(TextLabel->layout().items().size());
        return TextLabel->shownCharacters(-1);
    }
    at++;
    Read();
}

void TutorialStep::Skip() {
    SystemSFX::GetInstance()->Play("cancel");
    // Read's loop needs both waits cleared to reach Close; the remaining commands, setFlag among
    // them, are not run.
    at = events.count(), waitTime = 0;
    waitingEvent = "";
    Read();
}

bool TutorialStep::IsWhole() const { return typed + 1 >= int(TextLabel->layout().items().size()); }

// Marks take no time.
void TutorialStep::Type() {
    sinceTyped += GameClock::frameTime();
    const auto& characters = TextLabel->layout().items();
    if (typed >= int(characters.size()) || sinceTyped < TypingSpeed) return;
    // Set to 0, not reduced by TypingSpeed: with the default speed and 60 frames a second, each
    // frame adds one character, so 100 of them take about 1.7 seconds.
    sinceTyped = 0;
    typed++;
    TextLabel->shownCharacters(typed < int(characters.size()) ? characters[size_t(typed)].at : -1);
}

void TutorialStep::MoveSpeaker(float x) {
    const auto moveTo = [](Object& object, float x) {
        const Vec3 place = object.position();
        slideTo(object, {x, place.y, place.z}, 0.15f);
    };
    moveTo(CurrentSprite->object(), x);
    moveTo(*NameLabel->object().parent(), x + kPlate);
}

bool TutorialStep::PointsFromBelow(const Rect& light) const {
    // A light in the upper half has the text below it, which then needs room too. With a paper 200
    // high and the light's lower edge at 100, 100 - 182 - 200 = -282 is above -540, so the hand
    // fits.
    const int paper = light.center().y > 0 ? dialogue->height() : 0;
    return light.y - kPointer - float(paper) >= kLowest;
}

void TutorialStep::KeepClearOf(const Rect& light) {
    const TweenPosition* const way = dialogue->object().get<TweenPosition>();
    Vec3 place = way ? way->to : dialogue->object().position();
    const float half = float(dialogue->height()) / 2;
    const bool isBelow = PointsFromBelow(light);
    if (light.center().y > 0) {
        // For a light's lower edge at 100 and a paper 200 high, the paper's centre may be at 100 -
        // 182 - 100 = -182 at the highest. The next line keeps it from sinking under -540 + 20 +
        // 100 = -420; that floor is applied last and wins.
        place.y = std::min(place.y, light.y - (isBelow ? kPointer : kRim) - half);
        place.y = std::max(place.y, kLowest + kMargin + half);
        MoveSpeaker(light.center().x > 0 ? -kSide : kSide);
    } else {
        place.y = std::max(place.y, light.top() + (isBelow ? kRim : kPointer) + half);
    }
    slideTo(dialogue->object(), place, 0.25f);
}
