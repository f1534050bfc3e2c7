#pragma once
#include "engine/motion/animation_player.h"
#include "engine/toolkit/ui_container.h"
#include "net/server_callbacks.h"
#include "startup/user_treaty_panel.h"
#include "ui/controls/switch_button.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/dialogs/ui_pop_up_options.h"

// The scene "0_Title": gets the game's data ready, lets the player start, and logs in. Every launch, forced re-login
// and change of language comes through here. Its tasks end with it, so that the next title starts afresh.
class TitleMode : public Component {
    COMPONENT(TitleMode, Component)
public:
    static constexpr bool kController = true;
    static Ref<TitleMode> instance;
    static bool isFirstTime;           // no title was entered before, or the account is a new one
    static bool transferAccountBySDK;  // the platform's login led to another account than the device's

    SLOT(Object, UI);
    SLOT(Object, FadeOutGO);  // from black
    SLOT(Object, FadeInGO);   // to black; then comes ToNextScene
    SLOT(Object, BackgroundRoot);
    SLOT(SwitchObjectButton, firstTime_systemSetting);  // open until the first settings are made
    SLOT(AnimationPlayer, titleCV);                     // calls TitleCV
    SLOT(UIPopUp_, MsgBox);
    SLOT(UIPopUpInput, InputBox);
    SLOT(UIPopUpNoReply, MsgNoReply);
    SLOT(UIPopUpOptions, OptionBox);
    SLOT(UILabel, UILabelMessage);  // what is being done
    SLOT(UILabel, PublicID);
    SLOT(UILabel, VersionInfo);
    FIELD(Text, CopyrightInfo) = "";  // before the version
    SLOT(Object, StartButton);
    SLOT(Object, RetryButton);   // in its place while the game's data are missing
    SLOT(Object, UpdateButton);  // or the program is too old
    SLOT(UIContainer, buttonGrid);
    SLOT(UIButton, menuButton);
    SLOT(UserTreatyPanel, UserTreatyUI);
    SLOT(WebViewPage, webViewPage);

    OPERATION(StartGame)
    OPERATION(OpenUserTreatyPanel)
    OPERATION(RetryDownloadMasterData)
    OPERATION(CanLoginNow)
    OPERATION(ClickUpdateApp)
    OPERATION(TitleCV)
    OPERATION(ToNextScene)
    OPERATION(TransferAccount)
    OPERATION(ClearCache)

    // Languages write the same characters in forms of their own.
    static void chooseFonts();

    bool isMasterDataDownloadFinished = false;
    bool isPreparseStartFinished = false;  // the player can start

    void RetryDownloadMasterData();
    void CanLoginNow(bool canLogin) { StartButton->active(canLogin); }
    void ClickUpdateApp() { ForceUpdateApplication(); }
    void TitleCV();
    void ToNextScene();
    static void ForceUpdateApplication();  // opens the store

    // --- Login (title_login.cpp)
    void StartGame();
    void OpenUserTreatyPanel();

    // --- Another account, and a fresh start for damaged downloads (title_account.cpp)
    void TransferAccount();
    // Makes another device's account this one's. `failed` gets the error's code and why the old one stays.
    static void takeAccount(const Text& transferID, const Text& password, Callback<int, Text> failed, Callback<> done);
    void ClearCache();

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    Routine EnterTitle();
    static Routine findAccount();
    void ResetInfo();
    void ResetUI();
    void InitializeSystemSetting();
    Routine checkFirstSettings();
    void UpdateUI();
    void SwitchButton(const Slot<UIButton>& target, bool visible);
    void showStatus(std::string_view caption);
    static void tell(std::string_view message, Callback<> ok, std::string_view title = "uipop_system");
    // Says why it does not go on, and leaves the button that helps.
    void stop(std::string_view caption, const Slot<Object>& button);
    static bool hasRoomForAccount();
    // The account is in memory; until it is on the device too, or the player has enough of it.
    static void saveAccount(Callback<> then);
    Callback<> backToStart();

    // --- Getting ready (title_data.cpp)
    void DownloadClientInfo();
    void DownloadClientInfoCB(const ServerCallbacks::Response& response);
    bool IsCurrectVersion();
    Routine DownloadMasterData();
    Routine downloadArchive();
    void askToRetryDownload();

    Routine CheckUserTreaty();
    Routine _LoginCB_CheckUserTreaty(ServerCallbacks::Response response);
    Routine describeSDKFailure(Shared<std::string> description);
    void LoginCB_ToNextScene();

    void ToTransferAccount();
    void TransferAccountYes(const Text& inputValue);
    void ClearCacheYes();

    static constexpr const char* defaultBackground = "TITLE_01";
    static constexpr const char* defaultBackgroundMusic = "main";
};
