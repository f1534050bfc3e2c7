/*
 * Fills one entry of the banner list with its small picture, its sort key and a prefab opened
 * beneath it. Setup can run again on the same object: the prefab is kept while bundle and asset
 * stay the same and replaced otherwise.
 */
#include "gacha/ui_gacha.h"

#include "core/download_img_manager.h"
#include "core/file_manager.h"
#include "engine/text/format.h"
#include "masterdata/lang_maintain_data.h"
#include "net/gacha_info.h"

DEFINE_COMPONENT(UIGacha)

Text UIGacha::uidOf(const GachaInfo& info) {
    // A usable banner of order 12 and id 345 gives 02_000012_000345; the zeros let text sort like
    // numbers, up to six digits.
    return format("{0:00}_{1:000000}_{2:000000}", info.CanUse() ? 2 : 1, info.order, info.id);
}

void UIGacha::Setup(const GachaInfo& info, Callback<int> click) {
    id = info.id, clkCB = std::move(click);
    if (info.smallImgURL.empty())
        smallImg->mainTexture(nullptr);
    else
        DownloadImgManager::GetInstance()->DownloadImg(info.smallImgURL, smallImg, nullptr, true);
    SetupUID(uidOf(info));

    const Text key = info.prefabBundle + "_" + info.prefabAsset;
    if (cache && cache->name() == key) return;
    if (cache) cache->destroy();
    cache =
        info.prefabBundle.empty() || info.prefabAsset.empty()
            ? nullptr
            : FileManager::OpenUI(info.prefabBundle, info.prefabAsset, object(), false, LangMaintainData::GetLangTag());
    // The name is what the next Setup compares with its key.
    if (cache) cache->name(key);
}

void UIGacha::SetSelected(bool isSelected) {
    const float light = isSelected ? 1 : 0.5f;
    smallImg->color({light, light, light});
    if (cache) cache->active(isSelected);
}
