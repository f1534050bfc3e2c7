#pragma once
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tween_color.h"
#include "startup/download_page.h"
#include "ui/dialogs/ui_pop_up.h"

// The scene "1_Download_Avatar", between the title and the lobby: brings the bundles up to date, makes the main
// character of a new player and gets the player's data. Banners keep the player company.
class DownloadMode : public Component {
    COMPONENT(DownloadMode, Component)
public:
    static constexpr bool kController = true;
    static Ref<DownloadMode> instance;
    static Ref<DownloadMode> GetInstance() { return instance; }
    static bool isOpenAvatar;  // the player has no main character yet

    SLOT(TweenAlpha, FadeOutGO);  // from black
    SLOT(TweenAlpha, FadeInGO);   // to black
    SLOT(Object, dlRoot);
    SLOT(Object, bgRoot);
    SLOT(DownloadPage, DLPage);
    SLOT(Object, GoNextSceneButton);
    SLOT(UIPopUp_, MsgBox);
    SLOT(Object, defaultUI);  // in place of banners
    SLOT(Object, downloadImgUI);
    SLOT(UITexture, Img0);  // two, so that one banner can fade into the next
    SLOT(UITexture, Img1);
    SLOT(Object, LoadingUI);
    OPERATION(SetReadADDone)

    void FadeOut() { FadeOutGO->enabled(true); }
    void FadeIn(bool active);
    void SwitchUI(bool active);
    void SetLoading(bool active) { LoadingUI->active(active); }
    void SetReadADDone();

protected:
    void onCreated() override;
    void onEnabled() override;
    void onDestroyed() override;

private:
    Routine InitResource();
    Routine BundleInitialize();
    Routine loadManifest();
    Routine answerOf(Text title, Text message);
    Routine createAvatar();
    Routine updateUserData();
    Routine ToNextScene();

    // Banners (download_banners.cpp)
    void LoadNextBanner();
    Routine WaitingTime();
    Routine ChangeImg(Ref<UITexture> showImg, Ref<UITexture> hideImg);

    bool canLoadNextBanner = true;
    int currentImg = 0;  // 0: Img1 shows the next banner, 1: Img0
    int loadingBannerListIndex = 0;
    bool isFirstTimeLoadBanner = true;
    bool areBundlesReady = false;
    bool isUpdatingUserData = false;
    bool isReadADDone = false;
};
