/*
 * Rotates the active banners over two widgets that swap roles. LoadNextBanner downloads into the
 * hidden one, WaitingTime lets the display time and that download pass, and ChangeImg cross-fades
 * and calls LoadNextBanner again. With a single banner no fade follows, so the loop does not
 * start.
 */
#include <algorithm>

#include "core/download_img_manager.h"
#include "engine/scene/object.h"
#include "masterdata/banner_data.h"
#include "masterdata/config_data.h"
#include "startup/download_mode.h"

// The banners of the download screen: the next one loads while the last one is shown.

void DownloadMode::LoadNextBanner() {
    const auto banners = BannerData::GetInstance()->GetActiveList(BannerData::Type::LOADING_AD);
    std::ranges::stable_sort(banners.items(), {}, [](const auto& banner) { return banner->order; });
    defaultUI->active(banners.empty());
    downloadImgUI->active(!banners.empty());
    if (banners.empty()) {
        isReadADDone = true;
        return;
    }
    canLoadNextBanner = banners.count() > 1;
    // ChangeImg only counts up, so the wrap happens here: with 3 banners, index 3 becomes 0. A
    // list that has become shorter meanwhile is covered too.
    if (loadingBannerListIndex >= banners.count()) loadingBannerListIndex = 0;
    const Text url = banners[size_t(loadingBannerListIndex)]->bannerURL;
    DownloadImgManager::GetInstance()->DownloadImg(url, currentImg == 1 ? Img0 : Img1, nullptr, true);
    if (canLoadNextBanner) startTask(WaitingTime());
}

Routine DownloadMode::WaitingTime() {
    if (std::exchange(isFirstTimeLoadBanner, false))
        co_await Wait::frame();
    else
        co_await Wait::seconds(ConfigIntData::GetInstance()->GetConfig("1_download_bannerResidenceTime"));
    // Picked before currentImg flips: at 0, Img1 fades in over Img0, and the next download then
    // goes to Img0.
    const Ref<UITexture> next = currentImg == 1 ? Img0 : Img1, last = currentImg == 1 ? Img1 : Img0;
    co_await Wait::whilst([next] { return DownloadImgManager::GetInstance()->IsDownloading(next); });
    currentImg = 1 - currentImg;
    startTask(ChangeImg(next, last));
}

Routine DownloadMode::ChangeImg(Ref<UITexture> showImg, Ref<UITexture> hideImg) {
    showImg->object().parent()->active(true);
    // About a hundred steps of one frame each, so the fade's length follows the frame rate.
    for (float alpha = 0.01f; alpha < 1; alpha += 0.01f) {
        showImg->alpha(alpha);
        hideImg->alpha(1 - alpha);
        co_await Wait::frame();
    }
    showImg->alpha(1);
    hideImg->alpha(0);
    hideImg->object().parent()->active(false);
    loadingBannerListIndex++;
    LoadNextBanner();
}
