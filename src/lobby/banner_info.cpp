/*
 * Registers the banner record and lets code fill its four fields at construction.
 */
#include "lobby/banner_info.h"

DEFINE_RECORD(BannerInfo)

BannerInfo::BannerInfo(const Text& bannerBundle, const Text& bannerAsset, bool bannerIsTexture, const Text& bannerURL)
    : bannerBundle(bannerBundle), bannerAsset(bannerAsset), bannerIsTexture(bannerIsTexture), bannerURL(bannerURL) {}
