/*
 * Handles what the player does during a story: taps, answers, automatic play, the log and
 * skipping. An answer goes through NextTo, which asks for confirmation if a new flag would be set,
 * to follow, which logs it and goes on. pickedOption ties these together: showOptions takes it
 * from the flags the player holds, follow sets it, and IsValidOption uses it to lock the other
 * answers. Skipping may pass two questions before the story closes.
 */
#include "core/caption.h"
#include "core/client_config.h"
#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "net/client_data.h"
#include "story/event_mode.h"
#include "story/event_option_card.h"
#include "story/event_stage.h"
#include "story/ui_log_panel.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_scroll_view.h"

// The first tap completes a line, the second leads on.
void EventMode::Next() {
    if (!currentNode || locking || isClose || stage->isShaking()) return;
    // At a choice a tap leads on only in automatic play with an answer already picked; otherwise
    // the answer has to come through NextTo.
    if (!currentNode->option.empty() && (!isAuto || pickedOption < 0)) return;
    // The last character counts as done: of 20, a tap at 18 finishes the line and a tap at 19
    // leads on.
    if (length - typed > 1) return finishLine();
    goOn();
}

// --- Choices. Some are made for good: a flag of the player remembers the answer, and the others are locked from then
// on.

static bool isHeld(const EventNodeOption& option) {
    return !option.pickFlagKey.empty() && ClientData::instance->HasFlag(option.pickFlagKey);
}

// Needs a current node. Either all its options carry a flag or none does; a mixture logs an error
// and makes every option invalid. Before a pick each index in range is valid, afterwards only
// options whose flag is held: with the second of three held, only index 1 remains.
bool EventMode::IsValidOption(int index) const {
    const auto& options = currentNode->option;
    if (index < 0 || index >= options.count()) return false;
    const int flagged =
        int(std::ranges::count_if(options.items(), [](const auto& o) { return !o->pickFlagKey.empty(); }));
    if (flagged != 0 && flagged != options.count())
        return logError("[EventMode] Pick Flag had not been set up correctly!"), false;
    return pickedOption < 0 || isHeld(*options[size_t(index)]);
}

void EventMode::showOptions() {
    isReading = false;
    const auto& options = currentNode->option;
    if (options.empty()) return;
    more->active(false), tap->active(false);
    EventOptionScrollView->object().active(true);
    EventOptionScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    // Runs backwards so that the lowest held option wins: with 0 and 2 held, pickedOption ends at
    // 0. It has to be settled before the rows are built, since both their lock and their text
    // depend on it.
    for (int i = options.count() - 1; i >= 0; i--)
        if (isHeld(*options[size_t(i)])) pickedOption = i;
    const Text why =
        pickedOption < 0 ? "" : Caption::Get("x_eventmode_picked", RegText(options[size_t(pickedOption)]->message));
    startTask(EventOptionScrollView->ShowList<EventOptionCard>(
        options, On(this, [this, why](int i, Shared<EventNodeOption> option, EventOptionCard& row, bool&) {
            row.Setup(i, RegText(option->message), !IsValidOption(i), why);
        })));
}

void EventMode::NextTo(int index) {
    if (!currentNode || isClose || !IsValidOption(index)) return;
    const Text flag = currentNode->option[size_t(index)]->pickFlagKey;
    // No confirmation is needed where nothing new would be remembered.
    if (flag.empty() || ClientData::instance->HasFlag(flag)) return follow(index);
    MsgBox->Msg(Caption::Get("2_lobby_quest_storyPickTitle"), Caption::Get("2_lobby_quest_storyPickMsg"),
                On(this,
                   [this, flag, index] {
                       ClientData::instance->SetFlag(flag);
                       follow(index);
                   }),
                Callback<>());
}

void EventMode::follow(int index) {
    const EventNodeOption& option = *currentNode->option[size_t(index)];
    std::string speaker = RegText(option.name.empty() ? "<name>" : option.name);
    if (!speaker.empty()) speaker += Caption::Get("x_eventmode_switchLog_prefix");
    LogPanel->Add(speaker + Caption::Get("x_eventmode_switchLog"), RegText(option.message), "");
    pickedOption = index;
    goOn();
}

// --- Buttons

void EventMode::AutoPlay() {
    isAuto = !isAuto;
    SystemSFX::GetInstance()->Play(isAuto ? "ok" : "cancel");
    autoSymbol->active(isAuto);
    ClientConfig::Set(ClientConfigKey::ForBool::eventmode_auto, isAuto);
}

void EventMode::ShowLogPanel() { LogPanel->object().active(true); }

// Then automatic play waits.
bool EventMode::isCovered() const {
    // A page that does not exist counts as closed.
    const auto isOpen = [](const auto& page) { return page && page->object().isActiveInScene(); };
    return isOpen(LogPanel) || isOpen(MsgBox) || isOpen(UIPopUp_::ins);
}

void EventMode::Skip() {
    if (isClose) return;
    if (!showSkipPoPUP) return offerOutline();
    UIPopUp_::Open(Caption::Get("uipop_Story"), Caption::Get("uipop_Story_skip"), On(this, [this] { offerOutline(); }),
                   nullptr);
}

void EventMode::offerOutline() {
    SystemSFX::GetInstance()->Play("cancel");
    // Without a message box or an outline there is nothing to offer, so the story closes at once.
    if (!MsgBox || outline.empty()) return closeBySkip();
    MsgBox->Msg(Caption::Get("2_lobby_quest_storyOutline"), outline, On(this, [this] { closeBySkip(); }), Callback<>(),
                Caption::Get("2_lobby_quest_storyOutline_yes"), Caption::Get("2_lobby_quest_storyOutline_no"));
}

void EventMode::closeBySkip() {
    // Set first, so that it already holds while close runs.
    _isEndBySkip = true;
    close();
}
