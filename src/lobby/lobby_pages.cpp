/*
 * Opens, finds and closes the pages of the lobby, which stay under PageRoot as children named
 * after bundle and asset. OpenUI takes a kept page or loads a new one, and makePage gives a new
 * one the LobbyPage component that from then on decides when it comes into sight. Pages with a
 * UIViewFlow are opened and closed through it, the others by being switched on and off. The time
 * of the last closing is shared by all pages, so that one opened right after another can keep the
 * old picture for a moment.
 */
#include <climits>

#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "core/project_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/effect/dissolve.h"
#include "engine/frame/game_clock.h"
#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/toggle.h"
#include "engine/toolkit/ui_panel.h"
#include "lobby/hall.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "masterdata/lang_maintain_data.h"
#include "net/server_request.h"
#include "ui/dialogs/android_back_manager.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/ui_sort_n_filter.h"
#include "ui/pages/keep_fresh.h"
#include "ui/pages/ui_view_flow.h"
#include "ui/tutorial/tutorial_system.h"

namespace {

constexpr int kPageOrder = 50;
constexpr std::string_view kStaysOpen = "lobbyui_LevelUp_player";
constexpr std::string_view kCastleEntrance = "lobbyui_CastleEntrance", kGachaEntrance = "lobbyui_GachaEntrance";
constexpr float kEntranceSeconds = 1.45f;

// In seconds: how long a page filled before waits until it may show what is known, how long the
// old picture is held, and how close a closing must be to the next opening. Closed at 10.00 and
// shown at 10.03 counts as just now, shown at 10.05 does not.
constexpr double kKnownSeconds = 0.1, kStillSeconds = 0.25, kJustNow = 0.04;

bool belongsToNoPage(const Ref<Object>& page) {
    return TutorialSystem::IsTutorial(page) || UILoading::IsUILoading(page);
}

// Whoever shows a kept page again brings it to the front; whoever closes the last one is back in the hall.
//
// Nobody sees a page without what it asks the server for: until the reply is there, what was in sight stays there. One
// that was filled before does not wait that long: it begins with what is known.
class LobbyPage : public Component {
    COMPONENT(LobbyPage, Component)
public:
    static constexpr bool kEarly = true;  // the page itself may open others over it
    static void forget() { closedAt = 0; }
    bool isOpening() const { return state == State::Opens; }

protected:
    // Runs at every showing, so a kept page goes through the states again, while wasFilled keeps
    // its value.
    void onEnabled() override {
        Dissolve::begin();
        object().indexInParent(INT_MAX);
        state = State::Opens;
        shownAt = GameClock::time();
    }
    // Moves the state on once a frame. A page that asks the server goes from Opens to Waits and is
    // hidden, then to Draws in the first frame without a request, and to InSight in the frame
    // after. One that waits for nothing goes from Opens straight to InSight and is never hidden.
    void onLateFrame() override {
        if (state == State::InSight) return;
        const bool asks = ServerRequest::isAsking(object()), waits = asks || UILoading::counterV0 > 0;
        const bool isDrawing = !waits && state == State::Waits;  // what came is there within another frame
        if (isDrawing) Dissolve::begin();
        // The order matters: drawKnown, inside showsKnown, draws on the page, so it is called last
        // and just while a request runs.
        if ((!waits && !isDrawing) || !isBeforeOthers() || (asks && showsKnown())) {
            wasFilled = true;
            return comeIntoSight();
        }
        // Hidden once, on leaving Opens. Later frames find Waits or Draws and leave the alpha
        // alone.
        if (state == State::Opens) hide(true);
        state = waits ? State::Waits : State::Draws;
        // The page before this one is gone already. Its picture stays, so that quick replies don't show the hall.
        const bool isStill = closedAt > shownAt - kJustNow && GameClock::time() - shownAt < kStillSeconds;
        if (isStill || isDrawing) Dissolve::hold();
    }
    void onDisabled() override {
        // A page closed while still hidden gets its alpha back here. The next showing starts with
        // Opens, from where comeIntoSight does not touch the alpha, and the page would stay
        // invisible.
        comeIntoSight();
        closedAt = GameClock::time();
        Dissolve::begin();
        Hall::ShowWhenBack();
        const UIViewFlow* const flow = object().get<UIViewFlow>();
        if (flow && flow->isRootUI) Hall::GreetWhenBack();
    }

private:
    enum class State { Opens, Waits, Draws, InSight };

    // Staying hidden makes sense while there is something else to look at: CanVisibleUIRoot or
    // another active page. Tutorials and the loading screen neither wait nor count as something
    // behind.
    bool isBeforeOthers() const {
        if (belongsToNoPage(object()) || !LobbyMode::instance) return false;
        const auto isBehind = [this](const Ref<Object>& page) {
            return page != Ref(&object()) && !belongsToNoPage(page);
        };
        return LobbyMode::instance->CanVisibleUIRoot->active() || LobbyMode::instance->GetActiveUIs().any(isBehind);
    }
    // Until drawKnown succeeds it is tried again in each late frame of the wait.
    bool showsKnown() const { return wasFilled && GameClock::time() - shownAt > kKnownSeconds && drawKnown(object()); }
    void comeIntoSight() {
        if (state == State::Waits || state == State::Draws) hide(false);
        state = State::InSight;
    }
    // Works on the alpha and leaves the object active, because an inactive page would get no more
    // late frames to bring it back. Needs the UIPanel that makePage adds.
    void hide(bool isHidden) {
        object().get<UIPanel>()->alpha(isHidden ? 0 : 1);
        Dissolve::begin();
    }

    static double closedAt;  // when one closed
    double shownAt = 0;
    State state = State::InSight;
    bool wasFilled = false;
};
DEFINE_COMPONENT(LobbyPage)
double LobbyPage::closedAt = 0;
const ResetStep reset([] { LobbyPage::forget(); });

// For example "lobbyui" and "LevelUp_player" give "lobbyui_LevelUp_player", the form in which the
// constants above name their pages.
std::string keyOf(std::string_view bundle, std::string_view name) { return format("{0}_{1}", bundle, name); }

// "[lang]" in a bundle's name asks for the page in the player's language.
std::pair<std::string, Text> withoutLanguage(std::string_view bundle) {
    if (bundle.find(ProjectConfig::KeyWord::LANGUAGE) == bundle.npos) return {std::string(bundle), ""};
    // The language goes separately and is no part of the page's name, so GetUI finds the same page
    // with or without the keyword.
    return {replaceAll(bundle, ProjectConfig::KeyWord::LANGUAGE, ""), LangMaintainData::GetLangTag()};
}

// The panel comes before LobbyPage, which changes its alpha. An order already set in the page
// itself is kept, and 0 counts as not set.
void makePage(Object& page, const std::string& key) {
    page.name(key);
    UIPanel& panel = page.getOrAdd<UIPanel>();
    if (panel.sortingOrder() == 0) panel.sortingOrder(kPageOrder);
    page.add<LobbyPage>();
}

void closePage(Object& page) {
    if (UIViewFlow* const flow = page.get<UIViewFlow>())
        flow->Close();
    else
        page.active(false);
}

// Entrances are hidden by the blocker, the others stand there at once.
void enter(const Ref<UIViewFlow>& flow, std::string_view key, bool active) {
    // The back key stays locked until the page has arrived, so that it can't be closed halfway in.
    const Ref<AndroidBackManager> back = AndroidBackManager::GetInstance();
    back->LockBack();
    flow->FirstSetting(active);
    // The page may be gone when the blocker is done. The lock is released all the same, or the
    // back key would stay dead.
    const auto arrived = [flow, back] {
        if (flow) flow->FadeOutFinished();
        back->unlockBack();
    };
    if (key == kCastleEntrance || key == kGachaEntrance)
        LobbyMode::CustomBlockerStart(true, arrived, key == kCastleEntrance, kEntranceSeconds);
    else
        arrived();
    CoRoutineHub::GetInstance()->startTask(flow->PrepareState());
}

}  // namespace

// Gives null outside the lobby, for an empty name, for a page that can't be loaded, and also when
// the wanted root page is already open. Callers must therefore check the result, and null does not
// always mean a failure.
Ref<Object> LobbyMode::OpenUI(std::string_view bundleName, std::string_view uiName, bool active, bool isRoot) {
    if (!IsInLobby() || bundleName.empty() || uiName.empty()) return nullptr;
    const auto [bundle, language] = withoutLanguage(bundleName);
    const std::string key = keyOf(bundle, uiName);
    Ref<Object> page = instance->GetUI(bundle, uiName);
    if (isRoot) {
        if (key == instance->lastSelectUIKey && page && page->active()) return nullptr;
        instance->lastSelectUIKey = key;
        // Goes through a copy of the children, since closing a page may change them. For the same
        // reason each one is checked again before its turn.
        for (const auto& open : instance->GetActiveUIs())
            if (open && open->active() && !belongsToNoPage(open)) closePage(*open);
    }
    if (!page) {
        page = FileManager::OpenUI(bundle, uiName, instance->PageRoot, false, language);
        if (!page) return logError(format("Open UI failed from bundl:{0} asset:{1}", bundle, uiName)), nullptr;
        makePage(*page, key);
    }
    if (UIViewFlow* const flow = page->get<UIViewFlow>())
        enter(flow, key, active);
    else
        page->active(active);
    return page;
}

Ref<Object> LobbyMode::OpenUIByConfig(std::string_view key, bool active, bool isRoot) {
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    return OpenUI(config.GetConfig(Text(key) + "_uiBundle"), config.GetConfig(Text(key) + "_uiAsset"), active, isRoot);
}

// Finds inactive pages too, which is how a closed page gets reused. One that is leaving is passed
// over, so that OpenUI loads a fresh one instead.
Ref<Object> LobbyMode::GetUI(std::string_view bundleName, std::string_view uiName) const {
    const std::string key = keyOf(withoutLanguage(bundleName).first, uiName);
    for (Object* const page : PageRoot->children())
        if (page->name() == key && !page->isLeaving()) return page;
    return nullptr;
}

Ref<Object> LobbyMode::GetShownUI(std::string_view key) {
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    const Ref<Object> page =
        instance ? instance->GetUI(config.GetConfig(Text(key) + "_uiBundle"), config.GetConfig(Text(key) + "_uiAsset"))
                 : nullptr;
    return page && page->active() ? page : nullptr;
}

List<Ref<Object>> LobbyMode::GetActiveUIs() const {
    List<Ref<Object>> open = kEmpty;
    for (Object* const page : PageRoot->children())
        if (page->active() && !page->isLeaving()) open.add(page);
    return open;
}

bool Hall::IsHome() {
    // Unlike in belongsToNoPage, a tutorial counts as a page here: while one is open, the player
    // is not home.
    const auto isPage = [](const Ref<Object>& page) { return !UILoading::IsUILoading(page); };
    return LobbyMode::IsInLobby() && !LobbyMode::instance->GetActiveUIs().any(isPage);
}

bool Hall::IsOpening(const Object& part) {
    const LobbyPage* const page = part.getInParents<LobbyPage>();
    return page && page->isOpening();
}

// Pages that close may open or close others. What was to be opened again goes first, or it would come back.
void LobbyMode::CloseAllUI() {
    // Collected first, because Close may change the children that the loop goes through.
    List<Ref<UIViewFlow>> aside = kEmpty;
    for (Object* const page : PageRoot->children())
        if (UIViewFlow* const flow = page->get<UIViewFlow>(); flow && flow->needReOpen) aside.add(flow);
    for (const auto& flow : aside)
        if (flow && std::exchange(flow->needReOpen, false)) flow->Close();
    // The list is taken after the first round, so it holds what is open by now. A page closed by
    // an earlier one in this loop is skipped.
    for (const auto& page : GetActiveUIs()) {
        if (!page || !page->active() || page->name() == kStaysOpen || belongsToNoPage(page)) continue;
        if (!page->get<UIViewFlow>()) logWarning("[CloseAll] NoCloseCB:" + page->name());
        closePage(*page);
    }
}

void LobbyMode::ReleaseUI(std::string_view bundleName, std::string_view uiName) {
    if (const Ref<Object> page = GetUI(bundleName, uiName)) page->destroy();
}

void LobbyMode::SwitchLobbyUI(bool active) {
    for (const auto& part : forceCloseWhenIntoQuest)
        if (part) part->active(active);
}

void LobbyMode::ResetNavToggle() {
    const List<Slot<Toggle>> toggles = navigateToggle.copy();  // their handlers may change the bar
    for (const auto& toggle : toggles)
        if (toggle) toggle->value(false);
}

// Falls back to the common page from the config when a name is empty or the named page can't be
// opened. The page is requested inactive, and showing it is left to the caller.
Ref<UISortNFilter> LobbyMode::GetSortNFilterUI(std::string_view bundleName, std::string_view assetName) {
    Ref<Object> page = bundleName.empty() || assetName.empty() ? nullptr : OpenUI(bundleName, assetName, false, false);
    if (!page) page = OpenUIByConfig("2_lobby_sortNFilter", false, false);
    return page ? page->getInChildren<UISortNFilter>() : nullptr;
}
