/*
 * Stores where a banner's picture comes from and loads it from its bundle, in the variant for the
 * current language.
 */
#include "masterdata/banner_info.h"

#include "core/file_manager.h"
#include "engine/text/text_tools.h"
#include "masterdata/lang_maintain_data.h"

DEFINE_RECORD(BannerInfo)

BannerInfo::BannerInfo(const Text& bannerBundle, const Text& bannerAsset, bool bannerIsTexture, const Text& bannerURL)
    : bannerBundle(bannerBundle), bannerAsset(bannerAsset), bannerIsTexture(bannerIsTexture), bannerURL(bannerURL) {}

// Goes by the bundle name alone; bannerIsTexture and bannerURL play no part here.
Shared<Texture> BannerInfo::GetTexture() const {
    // Both names may carry the mark, so one entry serves all languages.
    const auto translated = [](const Text& name) { return replaceAll(name, "[lang]", LangMaintainData::GetLangTag()); };
    return bannerBundle.empty() ? nullptr : FileManager::LoadTexture(translated(bannerBundle), translated(bannerAsset));
}
