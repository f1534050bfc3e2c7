/*
 * Draws a banner either as an object made from a template or as a picture in a texture. The
 * object's name holds the banner's key, so a later call can tell whether the same banner is
 * already there. A caller passes the returned object back as `old` next time, since it is
 * destroyed here when another banner replaces it.
 */
#include "lobby/banner_picture.h"

#include "core/download_img_manager.h"
#include "core/file_manager.h"
#include "core/misc_utilities.h"
#include "engine/scene/object.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/banner_info.h"

static Ref<Object> showObject(const BannerInfo& banner, const Ref<Object>& parent, const Ref<Object>& old) {
    const Text key = banner::keyOf(banner);
    if (old && old->name() == key) return old;
    if (old) old->destroy();
    const auto source = parent ? FileManager::LoadTemplate(banner.bannerBundle, banner.bannerAsset) : nullptr;
    if (!source) return nullptr;
    Object& made = source->make(parent);
    made.name(key);
    MiscUtilities::ResetLocalTransformation(made);
    return made;
}

// A URL wins over the bundle and asset: "ad" and "spring" without a URL give "ad_spring".
Text banner::keyOf(const BannerInfo& banner) {
    return banner.bannerURL.empty() ? Text(banner.bannerBundle + "_" + banner.bannerAsset) : banner.bannerURL;
}

Ref<Object> banner::show(const BannerInfo& banner, const Ref<Object>& parent, const Ref<Object>& old,
                         const Ref<UITexture>& texture) {
    // Only a banner that is no texture and has no URL becomes an object.
    if (!banner.bannerIsTexture && banner.bannerURL.empty()) {
        if (texture) texture->mainTexture(nullptr);
        return showObject(banner, parent, old);
    }
    if (old) old->destroy();
    showPicture(banner, texture);
    return nullptr;
}

void banner::showPicture(const BannerInfo& banner, const Ref<UITexture>& texture) {
    if (!texture) return;
    if (texture->object().name() != keyOf(banner)) {
        texture->object().name(keyOf(banner));
        texture->mainTexture(banner.GetTexture());
    }
    // Asked again on each call as long as the texture is empty, even when the name already
    // matches.
    if (!texture->mainTexture() && !banner.bannerURL.empty())
        DownloadImgManager::GetInstance()->DownloadImg(banner.bannerURL, texture, nullptr, true);
}
