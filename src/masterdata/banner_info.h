#pragma once
#include "engine/records/record.h"

class Texture;

// Names the picture of a banner: an object or texture of a bundle, or a picture to download.
struct BannerInfo {
    virtual ~BannerInfo() = default;

    RECORD(BannerInfo)
    FIELD(Text, bannerBundle);
    FIELD(Text, bannerAsset);
    FIELD(bool, bannerIsTexture) = false;
    FIELD(Text, bannerURL);

    // None when it names no picture of a bundle.
    Shared<Texture> GetTexture() const;

    BannerInfo() = default;
    BannerInfo(const Text& bannerBundle, const Text& bannerAsset, bool bannerIsTexture, const Text& bannerURL);
};
