#pragma once
#include "core/my_scene_manager.h"
#include "engine/base/callback.h"
#include "engine/scene/slot.h"
#include "engine/task/routine.h"

enum class CVType : int;
class CardSelector;
class CharaProfile;
class CharaProfileLibrary;
class IAPManager;
class IdleGame;
class IPointHint;
class MobileScreenOrientation;
class MyUnitSprite;
class SkinPanel;
class Toggle;
class UILabel;
class UISortNFilter;
class UITeam;
class UITexture;
class UIWatchDog;
class WebViewPage;
struct BattleResult;
struct Card;
struct Notify;
struct ServerReply;

// The hub from which every feature opens. Its sources are by concern: lobby_mode.cpp the arrival, lobby_pages.cpp the
// pages, lobby_shortcuts.cpp those that many others use, lobby_battles.cpp the way into battles, lobby_scenes.cpp whole
// scenes in the lobby, lobby_character.cpp who welcomes the player, lobby_stories.cpp the stories, lobby_blocker.cpp
// the black that hides changes of scene, lobby_return.cpp the way back. Keep this header light: everybody includes it.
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
    SLOT(Object, CanVisibleUIRoot);  // all that can be hidden to look at the hall
    SLOT(Object, lobbyTopUI);        // what is on now: banners and campaigns
    SLOT(IdleGame, idleGameUI);
    SLOTS(Object, forceCloseWhenIntoQuest);  // what a root page takes the place of
    SLOTS(Toggle, navigateToggle);           // the bar that leads to the features
    SLOT(UIWatchDog, watchdog_worldChat);    // tells the hall when the world chat is open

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
    template <class T>
    static Ref<T> GetShownUI(std::string_view key) {  // of the configuration; none while it is hidden
        return in<T>(GetShownUI(key));
    }
    // To be filled before it is shown. One that is shown already stays so.
    template <class T>
    static Ref<T> PrepareUI(std::string_view key) {
        const auto shown = GetShownUI<T>(key);
        return shown ? shown : OpenUIByConfig<T>(key, false, false);
    }
    List<Ref<Object>> GetActiveUIs() const;
    void CloseAllUI();
    void ReleaseUI(std::string_view bundleName, std::string_view uiName);
    void SwitchLobbyUI(bool active);  // what root pages take the place of
    void ResetNavToggle();
    // That of both sorting and filtering when there is none of that name.
    static Ref<UISortNFilter> GetSortNFilterUI(std::string_view bundleName, std::string_view assetName);

    // --- Results (lobby_results.cpp)
    // What the last reply gave, or its extra gifts; false when there is nothing. uiType 1: as after a battle, 2: with a
    // way to try again.
    static bool ShowRewardResult(const Text& titleKey, int uiType, Callback<> closeCB, Callback<> okCB,
                                 bool isRewardList);
    // Reveals the cards that the last reply gave, one after the other; endCallback then shows all it gave.
    static void TriggerCardAnimate(Callback<> endCallback);
    // What a battle, a story or an expedition gave; false when that is nothing. overwriteUI: the page's variant, such
    // as "onlyExp_". members: the asset ids of those who were there.
    static bool OpenRewardSettleUI(const Text& titleKey, const Shared<BattleResult>& rewards, const Text& overwriteUI,
                                   Callback<> closeCB, const List<Text>& members = nullptr);
    // Whether the page closes by itself or by a tap.
    static void WhenClosed(const Ref<Object>& page, Callback<> closeCB);
    // The page with which the server celebrates what was done; false when its reply names none.
    static bool ShowReplyPage(const ServerReply& reply, Callback<> closeCB);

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
    // Whatever an id names: a card, a piece of equipment, an item. idList: what one can turn to from there.
    static void ShowProfile(int id, const List<int>& idList, Callback<> uiCloseCB, Callback<> profileCloseCB);
    static void CopyClipboardAndNotice(const Text& input);
    void ChatWithWorld();

    Shared<IPointHint> pointHintManager;  // what the player has not seen yet
    Shared<IAPManager> iapManager;        // sells things (shop/cashier)

    // --- The companion who welcomes the player
    SLOT(MyUnitSprite, lobbyCard);        // left out, the card's large picture fills the hall,
    SLOT(MobileScreenOrientation, gyro);  // and follows the tilt of the phone
    SLOT(Object, CVWidget);               // the bubble for what she says
    SLOT(UILabel, lobbyCardName);
    SLOT(Object, changeCV_prev);
    SLOT(Object, changeCV_next);
    OPERATION(CV)
    OPERATION(CV_prev)
    OPERATION(CV_next)
    OPERATION(SwitchUIVisible)
    enum WhichCard { KEEP = -1, RANDOM = 0, PREVIOUS = 1, NEXT = 2, FIRST = 3 };
    void InitializeLobbyChar();
    void RefreshLobbyCard(int which);  // of those that the player has chosen for the hall
    void CV();                         // says something
    static CVType playCVType();        // on which occasion it was recorded
    static bool autoPlayCV();          // companions speak by themselves, in the hall and on their pages
    void ForceStopCV();
    void CV_prev() { RefreshLobbyCard(PREVIOUS), CV(); }
    void CV_next() { RefreshLobbyCard(NEXT), CV(); }
    void SetUIVisible(bool active) { CanVisibleUIRoot->active(active); }
    void SwitchUIVisible() { SetUIVisible(!CanVisibleUIRoot->active()); }

    // --- The way into a battle and back. The screen is blocked until the server has answered.
    // cb: after a quest that is only a story; recoverPointCB: after the player has bought the points that it lacked.
    static void EnterBattleInit(int area, int quest, const Text& type, Callback<> cb, Callback<> recoverPointCB);
    static void LeaveLobby(MySceneManager::Type goWhere);
    // For pages that close back to the hall; with the companion of that choice where the player chooses by hand.
    static void BackToLobby(int overwriteManualType = KEEP);
    void BackToLobbysCallback(int which);

    // --- Scenes in the lobby: the gacha, its animation and the castle's editor
    // closeLobby: it stands in place of the lobby, whose pages cannot be opened until it is released. A scene keeps
    // the first caller's choice and callback.
    void LoadSceneIntoLobby(MySceneManager::Type target, bool closeLobby, Callback<> cb);
    void ReleaseScene(MySceneManager::Type target, bool forceDestroy);  // forceDestroy: or else it is only hidden
    Ref<Object> GetScene(MySceneManager::Type target) const { return scenes.get(target).root; }

    // --- The blocker
    // Fades to black, or back to the lobby. The callback always comes: at once when another fade replaces this one.
    static void CustomBlockerStart(bool isBeginingAtAlphaZero, Callback<> endCallback, bool needCloseBlockerWhenEnd,
                                   float duration);

    // --- Stories
    // Plays one over everything but dialogs; with both indexes only these nodes. cb runs after it, also when there is
    // no such story.
    static void TriggerEvent(Text name, std::string outline, Callback<> cb, bool showSkipPoPUP, int startIndex,
                             int endIndex);

    // --- Arrival
    // Fetches the player's data anew and shows the lobby with them.
    void TriggerUpdateUserData();
    static void ReplayBGM();

    // --- After each refresh of the player's data (lobby_pop_ups.cpp, lobby_notices.cpp)
    // Guides while the story is young, then all that the pop-up queue is to show.
    void MustTriggerAfterEveryGetUserData();
    static void TriggerLevelUp(int before_level);
    // forceShow: the player has asked for it.
    static void TriggerAnnouncement(bool forceShow);
    static void TriggerLoginBonusPage(bool forceShow);
    static void TriggerLobbyPopUp(bool forceShow);  // banners
    void TriggerNotify(bool triggerPOPUP);          // a notice of the server

protected:
    void onCreated() override;
    void onFirstFrame() override;

private:
    template <class T>
    static Ref<T> in(const Ref<Object>& page) {
        return page ? Ref<T>(page->template get<T>()) : nullptr;
    }
    static Ref<Object> GetShownUI(std::string_view key);
    static Ref<Object> openCardPage(std::string_view key);

    void registerActions();
    void InitializeIAPManager();
    void showBackground();
    void UpdateLobbyUI_campaign();
    void ShowGemInfo();
    void ChangeLobbyDisplay();
    Routine EnterLobby();
    void GetUserDataCB();
    Routine showLobby();

    Routine LoadScene(MySceneManager::Type target);
    bool TriggerAfterBackLobby();
    void Greet();
    void showPicture(const Shared<Card>& card);
    Ref<MyUnitSprite> CVTarget() const;

    bool ShowGuide();
    Routine ShowNotify(Shared<Notify> notice);
    void FinishNotify(Shared<Notify> notice);

    Ref<Object> lobbyCampaignUI;  // keeps itself up to date
    Text lastSelectUIKey = "";    // of the root page opened last
    List<Text> shownGuides;
    List<int64_t> notifyQueue;  // stamps of notices that were shown and of which the server does not know yet
    struct LoadedScene {
        Ref<Object> root;
        bool closesLobby = false;
        Callback<> whenThere;
    };
    Map<MySceneManager::Type, LoadedScene> scenes;
    bool isBackLobby = true;  // it has not looked yet where the player came from
};
