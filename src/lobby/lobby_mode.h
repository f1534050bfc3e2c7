#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"
#include "engine/task/routine.h"

class CardSelector;
class CharaProfile;
class CharaProfileLibrary;
class IPointHint;
class ItemConsumer;
class SkinPanel;
class Toggle;
class UISortNFilter;
class UITeam;
class UITexture;
class WebViewPage;
struct ConsumeRequest;
struct Stuff;

// The hub from which every feature opens. Its sources are by concern: lobby_mode.cpp the arrival, lobby_pages.cpp the
// pages, lobby_shortcuts.cpp those that many others use, lobby_blocker.cpp the black that hides changes of scene. Keep
// this header light: everybody includes it.
class LobbyMode : public Component {
    COMPONENT(LobbyMode, Component)
public:
    static constexpr bool kController = true;

    static Ref<LobbyMode> instance;
    static bool IsInLobby();

    static bool isFirstTime;       // the lobby has not been entered since the title
    static int tmpLastLevel;       // the player's level before the last news of it
    static bool isLevelUpAnimate;  // the player has not been told yet that it rose from there

    SLOT(Object, LobbyUIRoot);     // all but dialogs and the blocker; hidden while a scene stands in its place
    SLOT(Object, BackgroundRoot);  // for layers
    SLOT(UITexture, BG);           // for a single picture
    SLOT(Object, ProfileUI);       // the player's header
    SLOT(WebViewPage, webView);    // for the web pages of all who have none of their own
    SLOT(Object, PageRoot);        // holds the pages that were opened
    SLOT(Object, UIInputRoot);     // holds the dialogs of all pages, and is never hidden
    SLOT(Object, customBlackBlocker);
    SLOTS(Object, forceCloseWhenIntoQuest);  // what a root page takes the place of
    SLOTS(Toggle, navigateToggle);           // the bar that leads to the features

    // --- Pages, known by bundle and name. The first opening makes one from
    // sample/bundles/<bundleName>/<uiName>.xml; closing hides it.
    // None when there is no such page, or when it is the root page that is shown already. A root page closes all
    // others, any other lies over them.
    static Ref<Object> OpenUI(std::string_view bundleName, std::string_view uiName, bool active, bool isRoot);
    // The same for the page whose names the configuration has under key + "_uiBundle" and key + "_uiAsset".
    static Ref<Object> OpenUIByConfig(std::string_view key, bool active, bool isRoot);
    template <class T>
    static Ref<T> OpenUIByConfig(std::string_view key, bool active, bool isRoot) {
        return in<T>(OpenUIByConfig(key, active, isRoot));
    }
    Ref<Object> GetUI(std::string_view bundleName, std::string_view uiName) const;  // shown or not
    List<Ref<Object>> GetActiveUIs() const;
    void CloseAllUI();
    void ReleaseUI(std::string_view bundleName, std::string_view uiName);
    void SwitchLobbyUI(bool active);  // what root pages take the place of
    void ResetNavToggle();
    // That of both sorting and filtering when there is none of that name.
    static Ref<UISortNFilter> GetSortNFilterUI(std::string_view bundleName, std::string_view assetName);

    // --- Results (lobby_results.cpp)
    // What the last reply gave, or its extra gifts; false when there is nothing. uiType 2: with a way to try again.
    static bool ShowRewardResult(const Text& titleKey, int uiType, Callback<> closeCB, Callback<> okCB,
                                 bool isRewardList);
    // --- Pages that many others use. Who calls one includes the page's header; none where it cannot be opened.
    template <class T = CharaProfile>
    static Ref<T> GetCharaProfileUI() {
        return in<T>(openCardPage("2_lobby_charaProfile"));
    }
    template <class T = CharaProfileLibrary>
    static Ref<T> GetCharaProfileLibraryUI() {
        return in<T>(openCardPage("2_lobby_cardLibraryProfile"));
    }
    template <class T = CharaProfile>
    static Ref<T> GetMemoryCardProfileUI() {
        return in<T>(openCardPage("2_lobby_memoryCardProfile"));
    }
    template <class T = CharaProfileLibrary>
    static Ref<T> GetMemoryCardProfileLibraryUI() {
        return in<T>(openCardPage("2_lobby_memoryCardLibraryProfile"));
    }
    template <class T = CardSelector>
    static Ref<T> GetCardSelectorUI() {
        return OpenUIByConfig<T>("2_lobby_cardSelector", false, false);
    }
    template <class T = SkinPanel>
    static Ref<T> GetSkinPanelUI(bool active) {
        return OpenUIByConfig<T>("2_lobby_skinPanel", active, false);
    }
    // teamUIType: the kind of page, such as "team".
    template <class T = UITeam>
    static Ref<T> OpenTeamUI(bool active, std::string_view teamUIType) {
        const Ref<Object> page = OpenUIByConfig("2_lobby_" + std::string(teamUIType), active, false);
        const Ref<T> team = in<T>(page);
        if (page && !team) page->active(false);
        return team;
    }
    static void CopyClipboardAndNotice(const Text& input);
    // Dialogs that ask for the price of something (lobby_consume.cpp); request: items/item_consumer.h
    static Ref<ItemConsumer> OpenItemConsume(std::string_view uiKey, const ConsumeRequest& request);
    static Ref<ItemConsumer> OpenItemConsume_CardExp(const Text& assetID, Callback<List<Shared<Stuff>>> y_CB,
                                                     Callback<> n_CB, bool isUnitCard);

    Shared<IPointHint> pointHintManager;  // what the player has not seen yet


    // --- The blocker
    // Fades to black, or back to the lobby. The callback always comes: at once when another fade replaces this one.
    static void CustomBlockerStart(bool isBeginingAtAlphaZero, Callback<> endCallback, bool needCloseBlockerWhenEnd,
                                   float duration);

    // --- Arrival
    // Fetches the player's data anew and shows the lobby with them.
    void TriggerUpdateUserData();
    static void ReplayBGM();

    // --- After each refresh of the player's data
    void MustTriggerAfterEveryGetUserData() {}

protected:
    void onCreated() override;
    void onFirstFrame() override;

private:
    template <class T>
    static Ref<T> in(const Ref<Object>& page) {
        return page ? Ref<T>(page->template get<T>()) : nullptr;
    }
    static Ref<Object> openCardPage(std::string_view key);

    void registerActions();
    void showBackground();
    void ShowGemInfo();
    Routine EnterLobby();
    void GetUserDataCB();
    Routine showLobby();

    Text lastSelectUIKey = "";  // of the root page opened last
};
