/*
 * Takes a story from its script to its end. EventMode::Play hands the page to Load, which links
 * the nodes and starts them; after the entrance, Read runs nodes until a line or a pause, and goOn
 * moves to the following node and reads again. When no node is left, close darkens the picture and
 * destroys the page, which is what Play waits for.
 */
#include "story/event_mode.h"

#include "core/client_config.h"
#include "core/cv_manager.h"
#include "core/file_manager.h"
#include "core/music_manager.h"
#include "engine/base/log.h"
#include "engine/bundle/asset_source.h"
#include "engine/bundle/text_asset.h"
#include "engine/records/json.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/tween/tween_color.h"
#include "masterdata/lang_maintain_data.h"
#include "story/event_figures.h"
#include "story/event_stage.h"
#include "story/ui_log_panel.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(EventMode)

static constexpr float kDawn = 0.4f;  // seconds out of the dark

int EventMode::eventRefCount = 0;
bool EventMode::_isEndBySkip = false;

Routine EventMode::Play(Ref<Object> page, Text name, std::string outline, bool showSkipPoPUP, int startIndex,
                        int endIndex) {
    const Ref<EventMode> player = page ? page->get<EventMode>() : nullptr;
    if (!player) logWarning(page ? "The page carries no story player." : "Load resource in \"EventMode\" failed.");
    if (page) page->active(true);
    // A page that cannot play goes at once, so the wait below ends instead of holding the caller
    // forever.
    if (page && (!player || !player->Load(name, outline, showSkipPoPUP, startIndex, endIndex))) page->destroy();
    if (page) co_await Wait::whilst([page] { return bool(page); });
    AssetSource::releaseUnused();
}

void EventMode::onCreated() {
    _isEndBySkip = false;
    usualBorder = normalBorderSprite->spriteName();
    isAuto = ClientConfig::Get<bool>(ClientConfigKey::ForBool::eventmode_auto);
    Clear();
}

// Whatever ends it: a change of scene does too.
void EventMode::onDestroyed() {
    if (!isCounted) return;
    eventRefCount--;
    CVManager::GetManager()->Stop();
    TutorialSystem::SendEvent("wait_event_mode");
}

// --- Beginning

// Also while a guide runs, which waits for it: a page that the guide leads to may have a story of its own.
bool EventMode::Load(const Text& name, std::string newOutline, bool showSkip, int startIndex, int endIndex) {
    const auto script = FileManager::LoadTextAsset(name, LangMaintainData::GetLangTag());
    EventNodes all;
    if (!script || !json::tryRead(script->text, all) || all.empty())
        return logWarning("Can't find " + name + " story"), false;
    showSkipPoPUP = showSkip;
    outline = std::move(newOutline);
    linkEvents(all);
    // The default -1 for both plays the whole story; an end beyond the last node is cut by
    // sliceOfEvents.
    const bool isSlice = startIndex >= 0 && startIndex <= endIndex && startIndex < all.count();
    start(isSlice ? sliceOfEvents(all, startIndex, endIndex) : all);
    if (!isSlice) return true;
    isPreview = true;
    // Walks from the first node towards `startIndex` in preview, where lines set the stage without
    // voice or log. It takes at most `startIndex` steps, as links may run in a circle, and leaves
    // `currentNode` where the delayed Read begins.
    for (int i = 0; i < startIndex && currentNode && currentNode != all[size_t(startIndex)].get(); i++) {
        read(*currentNode);
        currentNode = currentNode->next;
    }
    isPreview = false;
    return true;
}

void EventMode::ShowCustomEvent(const EventNodes& custom) {
    if (custom.empty()) return;
    linkEvents(custom);
    start(custom);
}

void EventMode::start(const EventNodes& newNodes) {
    constexpr double kEntrance = 0.45;
    // Counts the page once, even if another story starts on it, to match the single decrease in
    // onDestroyed.
    if (!std::exchange(isCounted, true)) eventRefCount++;
    nodes = newNodes;
    currentNode = nodes[0].get();
    pickedOption = -1;
    isClose = false;
    LogPanel->Clear();
    Clear();
    stage->showBackground("");
    SetLocker(true);
    callLater("begin", kEntrance, [this] {
        TweenAlpha::Begin(*EndFadeObject, kDawn, 0);
        SetLocker(false), Read();
    });
}

// --- From node to node

// Commands run in one go up to the next line or pause.
void EventMode::Read() {
    int commandsInOneGo = 0;
    for (isReading = true; currentNode; currentNode = currentNode->next) {
        voiceSeconds = 0;
        EventOptionScrollView->object().active(false), tap->active(true);
        read(*currentNode);
        // `currentNode` stays on the line or the pausing command, because goOn asks that node for
        // its successor.
        if (!isReading || currentNode->IsLine()) return;
        // More commands in a row than there are nodes means that one came twice: with 10 nodes,
        // the 11th stops the loop and ends the story.
        if (++commandsInOneGo > nodes.count()) {
            logError("A story's commands lead back to themselves.");
            break;
        }
    }
    close();
}

void EventMode::read(const EventNode& node) { node.IsLine() ? say(node) : run(node); }

void EventMode::goOn() {
    SetLocker(false);
    if (!currentNode || isClose) return;
    if (subTitle) subTitle->destroy();
    // The answer is used up here: 1 leads along the second option's link, and the next step finds
    // -1 and follows the node's own.
    currentNode = currentNode->Next(std::exchange(pickedOption, -1));
    Read();
}

// --- The end

void EventMode::Clear() {
    stage->Clear();
    figures->Clear();
    write("");
    for (const auto& shown : {NormalBorder, NoBorder, namePlate}) shown->active(false);  // until somebody speaks
    autoSymbol->active(isAuto);
}

// The whole picture darkens, and whatever comes next appears out of the dark, which outlives the story for that.
void EventMode::close() {
    if (std::exchange(isClose, true)) return;
    MusicManager::stop(0.5f);
    TweenAlpha::Begin(*EndFadeObject, EndFadeDuration, 1);
    callLater("close", EndFadeDuration, [this] {
        const Ref<Object> dark = EndFadeObject;
        // The dark leaves the page first, or it would be destroyed along with it; the last
        // callback holds only `dark`, as the page is gone by then.
        dark->parent(object().parent());
        TweenAlpha::Begin(*dark, kDawn, 0).whenDone([dark] { dark->destroy(); });
        object().destroy();
    });
}
