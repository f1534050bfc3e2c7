/*
 * Turns the command name of a story node into an action on the figures, the stage or the story
 * itself. run offers the name to one table after another, and to the last one only outside a
 * preview. The waiting commands pause the story and call goOn once their time is up or their flag
 * is there. Subtitles and name questions clear isReading instead, and a scene change clears the
 * story before it loads.
 */
#include <map>

#include "core/file_manager.h"
#include "core/music_manager.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "engine/template/template.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_label.h"
#include "net/answered_flags.h"
#include "net/client_data.h"
#include "startup/avatar_mode.h"
#include "story/event_figures.h"
#include "story/event_mode.h"
#include "story/event_stage.h"
#include "story/sub_title.h"
#include "ui/controls/ui_button.h"

// What a story's nodes can order by name. A new command is a line in one of these tables.

using Node = EventNode;
// The keys are views, so they need text that outlives the table, as literals do. The handlers are
// plain function pointers, so their lambdas cannot capture anything.
template <class Of>
using Table = std::map<std::string_view, void (*)(Of&, const Node&)>;

static const Table<EventFigures> kFigures{
    {"char on", [](EventFigures& f, const Node& n) { f.enter(n); }},
    {"char off", [](EventFigures& f, const Node& n) { f.leave(n); }},
    {"char move", [](EventFigures& f, const Node& n) { f.move(n); }},
    {"char change", [](EventFigures& f, const Node& n) { f.change(n); }},
    {"char highlight", [](EventFigures& f, const Node& n) { f.highlight(n); }},
    {"wipe on", [](EventFigures& f, const Node& n) { f.openWipe(n); }},
    {"wipe off", [](EventFigures& f, const Node&) { f.leaveWipe(); }},
    {"wipe close", [](EventFigures& f, const Node&) { f.closeWipe(); }},
};

// Which field of the node counts depends on the command: the image commands read cg, effects and
// animations read param.
static const Table<EventStage> kStage{
    {"clearBG", [](EventStage& s, const Node&) { s.showBackground(""); }},
    {"image on", [](EventStage& s, const Node& n) { s.showImage(n.cg); }},
    {"image off", [](EventStage& s, const Node&) { s.hideImage(); }},
    {"cg", [](EventStage& s, const Node& n) { s.downloadImage(n.cg); }},
    {"fx", [](EventStage& s, const Node& n) { s.playEffect(n.param); }},
    {"fx_open", [](EventStage& s, const Node& n) { s.openEffect(n.param, {n.x, n.y}); }},
    {"fx_close", [](EventStage& s, const Node& n) { s.closeEffect(n.param); }},
    {"spine on", [](EventStage& s, const Node& n) { s.showAnimation(n.param); }},
    {"spine animation", [](EventStage& s, const Node& n) { s.playAnimation(n.param); }},
    {"spine off", [](EventStage& s, const Node&) { s.hideAnimation(); }},
};

// These steer the story itself. Where a slice only sets its stage, nothing shakes, waits, asks or is remembered.
struct EventCourse {
    // As static members, the tables are filled with the access rights of this struct, and so are
    // their lambdas; a table at file level would not have these.
    static const Table<EventMode> always, whenPlayed;
};
const Table<EventMode> EventCourse::always{
    {"clear", [](EventMode& s, const Node&) { s.Clear(); }},
    {"lock", [](EventMode& s, const Node& n) { s.lockSkip(n.param, true); }},
    {"unlock", [](EventMode& s, const Node& n) { s.lockSkip(n.param, false); }},
    {"mute", [](EventMode&, const Node&) { MusicManager::stop(1); }},
};
const Table<EventMode> EventCourse::whenPlayed{
    {"impact", [](EventMode& s, const Node&) { s.stage->shake(); }},
    {"setFlag", [](EventMode&, const Node& n) { ClientData::instance->SetFlag(n.param); }},
    {"waitFlag", [](EventMode& s, const Node& n) { s.waitForFlag(n.param); }},
    {"wait", [](EventMode& s, const Node& n) { s.wait(n.duration); }},
    {"sub title", [](EventMode& s, const Node& n) { s.showSubTitle(n); }},
    {"switch", [](EventMode& s, const Node&) { s.showOptions(); }},
    {"input", [](EventMode& s, const Node& n) { s.askName(n.message); }},
    {"changeScene", [](EventMode& s, const Node& n) { s.changeScene(n.message); }},
};

// A name that is not in the table is no error, since run offers the same name to several tables.
template <class Of>
static void order(const Table<Of>& table, Of& of, const Node& node) {
    if (const auto command = table.find(node.command); command != table.end()) command->second(of, node);
}

void EventMode::run(const EventNode& node) {
    if (!node.music.empty()) MusicManager::play(node.music, 1, 1);
    // A choice or a name question leaves the count of typed characters alone; any other command,
    // even an empty or unknown one, sets it back to 0.
    if (node.command != "switch" && node.command != "input") typed = 0;
    order(kFigures, *figures, node);
    order(kStage, *stage, node);
    order(EventCourse::always, *this, node);
    if (!isPreview) order(EventCourse::whenPlayed, *this, node);
}

// Also true for commands that a preview passes over.
bool EventMode::knowsCommand(std::string_view name) {
    return kFigures.contains(name) || kStage.contains(name) || EventCourse::always.contains(name) ||
           EventCourse::whenPlayed.contains(name);
}

// Only "skipButton" can be locked; other names change nothing. The lock image follows even if
// skipBtn has no UIButton.
void EventMode::lockSkip(std::string_view what, bool on) {
    if (what != "skipButton") return;
    if (UIButton* const button = skipBtn->get<UIButton>()) button->enable(!on);
    lockImg->active(on);
}

// --- What the story waits for

void EventMode::wait(double seconds) {
    pause();
    callLater("wait", seconds, [this] { goOn(); });
}

void EventMode::waitForFlag(const Text& flag) {
    // Has to return before pause, so that a node without a flag does not hold the story.
    if (flag.empty()) return;
    pause();
    startTask(flagHeld(flag));
}

// Takes the flag by value: the routine goes on after its caller has returned, when a reference
// could be dangling.
Routine EventMode::flagHeld(Text flag) {
    waiting->active(true);
    // Either source ends the wait, the player's flags or the answered ones.
    co_await Wait::until([flag] { return ClientData::instance->HasFlag(flag) || AnsweredFlags::has(flag); });
    waiting->active(false);
    goOn();
}

void EventMode::showSubTitle(const EventNode& node) {
    std::string bundle, asset;
    FileManager::AnalysisPath(node.assetName, bundle, asset);
    const auto page = FileManager::LoadTemplate(bundle, asset);
    // Without a template the story is left as it was, since isReading is cleared only below.
    if (!page) return;
    isReading = false;
    subTitle = page->make(object());
    const List<Text> texts = split(node.message, "|");  // the smaller one first
    // "Prologue|Chapter 1" passes "Chapter 1" first and "Prologue" second. A single text goes in
    // second place, with the first left empty.
    if (SubTitle* const labels = subTitle->getInChildren<SubTitle>())
        labels->Setup(texts.count() > 1 ? RegText(texts[1]) : "", RegText(texts[0]));
    // A duration of 0 sets no timer, so something else has to lead on. The timer keeps the
    // subtitle it was started for, because the field may hold a later one by then.
    if (node.duration > 0)
        callLater("subtitle", node.duration, [this, shown = subTitle] {
            if (shown) goOn();  // unless a tap has led on
        });
}

void EventMode::askName(const Text& question) {
    isReading = false;
    more->active(false);
    if (!AvatarMode::instance) return logError("Only for create avatar");
    // Locked only after the check above, so that the story is not locked when there is nobody to
    // ask the question.
    SetLocker(true);
    AvatarMode::instance->AskName(question);
}

void EventMode::changeScene(const Text& number) {
    // The message holds a scene index as text. With 5 scenes defined, "4" is the last valid one;
    // "5" or "abc" logs an error and returns before anything is cleared.
    int index = -1;
    if (!parseNumber(number, index) || index < 0 || index >= Scene::definedCount())
        return logError("Invalid change scene command!!");
    isReading = false;
    Clear();
    Scene::load(Scene::definedName(index));
}
