/*
 * Finds pictures, templates, sounds, videos, texts and figures by bundle and name, or by a single
 * path that AnalysisPath splits into the two. Most loaders ask BundleManager; some also look in
 * the resources shipped with the game, and videos come from there alone. Textures, icons and
 * skeletons are prepared before they are returned, and icons are also kept in a shared cache until
 * forgetIcons empties it. A missing asset comes back as null, so callers have to check.
 */
#include "core/file_manager.h"

#include "core/misc_utilities.h"
#include "core/title_step.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/bundle/shipped.h"
#include "engine/bundle/text_asset.h"
#include "engine/draw/atlas.h"
#include "engine/figure/skeleton_data.h"
#include "engine/sound/audio_clip.h"
#include "engine/template/template.h"
#include "engine/text/text_tools.h"
#include "masterdata/lang_empty_redirect_data.h"
#include "startup/bundle_manager.h"

namespace {

// A path split into its two parts, with a usual bundle for paths that name none: with "bg" as the
// usual one, "Forest" becomes bg and Forest, while "Event/Forest" becomes event and Forest.
struct AssetPath {
    std::string bundle, asset;

    explicit AssetPath(std::string_view path, std::string_view usualBundle = "") {
        FileManager::AnalysisPath(path, bundle, asset);
        if (bundle.empty()) bundle = usualBundle;
    }
};

template <class T>
Shared<T> shipped(std::string_view folder, std::string_view name) {
    // Folder and name are joined with a slash, so "SFX" and "click" load "SFX/click".
    return shippedResources()->load<T>(std::string(folder) + "/" + std::string(name));
}

// What is loaded to be shown is made ready while the page opens.
template <class T>
Shared<T> prepared(Shared<T> asset) {
    // Null passes through untouched, so loaders can wrap a lookup without checking it first.
    if (asset) asset->prepare();
    return asset;
}

Shared<Texture> pictureAt(std::string_view path, std::string_view usualBundle) {
    const AssetPath at(path, usualBundle);
    const auto picture = FileManager::LoadTexture(at.bundle, at.asset);
    // An empty name is taken as no picture wanted and gives null without a warning.
    if (!picture && !at.asset.empty()) logWarning("there is no picture " + at.bundle + "/" + at.asset);
    return picture;
}

// From the bundle in the player's language, or in the one that stands in for it: not every language has everything.
template <class T>
Shared<T> translated(std::string_view bundle, std::string_view name, std::string_view langTag) {
    if (langTag.empty()) return nullptr;
    const auto in = [&](std::string_view tag) {
        // A translated bundle carries the tag as a suffix: "page" in "en" is looked up as
        // "page_en".
        return BundleManager::GetAsset<T>(std::string(bundle) + "_" + std::string(tag), name);
    };
    if (const auto own = in(langTag)) return own;
    bool hasOther = false;
    const Text other = LangEmptyRedirectData::GetLangEmptyRedirectTag(langTag, hasOther);
    // Null here means that neither language has the asset; whether an untranslated one will do is
    // left to the caller.
    return hasOther ? in(other) : nullptr;
}

}  // namespace

Map<Text, Shared<Atlas>> FileManager::cachedIconAssets;
// LoadIcon only ever adds to the cache, so both steps are given forgetIcons to let go of the
// atlases.
static const ResetStep reset(FileManager::forgetIcons);
static const TitleStep atTitle(FileManager::forgetIcons);

// Splits at the last slash and lower-cases the bundle but not the asset: "UI/Home/Page" gives
// "ui/home" and "Page". Without a slash the bundle is empty, and npos + 1 wraps to 0, so the asset
// is the whole path.
void FileManager::AnalysisPath(std::string_view path, std::string& bundle, std::string& asset) {
    const size_t slash = path.rfind('/');
    bundle = slash == std::string_view::npos ? "" : lowerCase(path.substr(0, slash));
    asset = path.substr(slash + 1);
}

// --- Pictures

Shared<Texture> FileManager::LoadTexture(std::string_view bundle, std::string_view file) {
    if (bundle.empty() || file.empty()) return nullptr;
    // Both spellings count, because AnalysisPath turns "2D" into "2d" while a direct caller may
    // pass either. If nothing was shipped under that name, the bundle is tried as usual.
    if (bundle == "2D" || bundle == "2d")
        if (const auto texture = shipped<Texture>(bundle, file)) return prepared(texture);
    return prepared(BundleManager::GetAsset<Texture>(lowerCase(bundle), file));
}
Shared<Texture> FileManager::LoadTexture(std::string_view name) { return pictureAt(name, "cardimage0"); }
Shared<Texture> FileManager::LoadBG(std::string_view name) { return pictureAt(name, "bg"); }

Shared<Atlas> FileManager::LoadIcon(std::string_view bundle, std::string_view name) {
    // The key keeps the bundle's spelling, so "Icon" and "icon" passed directly would be two
    // entries; the overload for paths passes it in lower case.
    const std::string key = std::string(bundle) + "/" + std::string(name);
    if (const auto* known = cachedIconAssets.find(key)) return *known;
    const auto atlas = prepared(BundleManager::GetAsset<Atlas>(bundle, name));
    // A failed load is not remembered, so the next call tries again.
    if (atlas) cachedIconAssets.set(key, atlas);
    return atlas;
}
Shared<Atlas> FileManager::LoadIcon(std::string_view path) {
    const AssetPath at(path);
    return LoadIcon(at.bundle, at.asset);
}
void FileManager::forgetIcons() { cachedIconAssets.clear(); }

// --- Object trees

Shared<Template> FileManager::LoadFX(std::string_view bundle, std::string_view name) {
    return BundleManager::GetAsset<Template>(lowerCase(bundle), name);
}
Shared<Template> FileManager::LoadFX(std::string_view path) {
    const AssetPath at(path);
    return LoadFX(at.bundle, at.asset);
}
Shared<Template> FileManager::LoadTemplate(std::string_view name) { return LoadTemplate("prefab", name); }
Shared<Template> FileManager::LoadTemplate(std::string_view bundle, std::string_view name) {
    return BundleManager::GetAsset<Template>(lowerCase(bundle), name);
}
Shared<Template> FileManager::LoadTileMap(std::string_view name) { return LoadTemplate("map", name); }
Shared<Template> FileManager::LoadCutScene(std::string_view name) { return LoadTemplate("cutscene", name); }
Shared<Template> FileManager::Load3D(std::string_view bundle, std::string_view name) {
    // The bundle name goes on as given, whereas LoadTemplate lower-cases it first.
    return BundleManager::GetAsset<Template>(bundle, name);
}
Shared<Template> FileManager::LoadUI(std::string_view bundle, std::string_view name, std::string_view langTag) {
    const auto own = translated<Template>(lowerCase(bundle), name, langTag);
    return own ? own : LoadTemplate(bundle, name);  // pages speak by captions
}

Ref<Object> FileManager::OpenUI(std::string_view bundle, std::string_view uiName, Ref<Object> root, bool active,
                                std::string_view langTag) {
    if (!root) {
        logWarning("Didn't know where UI put into.");
        return nullptr;
    }
    const auto page = LoadUI(bundle, uiName, langTag);
    if (!page) {
        logWarning("Load ui failed. (" + std::string(bundle) + "_" + std::string(uiName) + ")");
        return nullptr;
    }
    // Hidden until it is in place, so that nothing in it starts too early.
    Object& copy = page->tree().copyLoose();
    copy.active(false);
    copy.parent(root, false);
    // Reset after the parent is set, since local values count from the new parent. Only then does
    // the page take the state the caller asked for, so with active false it stays hidden.
    MiscUtilities::ResetLocalTransformation(copy);
    copy.active(active);
    return copy;
}

// --- Sounds and videos

Shared<AudioClip> FileManager::LoadSFX(std::string_view bundle, std::string_view name) {
    return BundleManager::GetAsset<AudioClip>(bundle, name);
}
Shared<AudioClip> FileManager::LoadSFX(std::string_view path) {
    const AssetPath at(path, "sfx");
    const auto clip = LoadSFX(at.bundle, at.asset);
    // The fallback drops the bundle part: if "ui/click" is in no bundle, "SFX/click" is tried.
    // LoadBGM does the same with "BGM".
    return clip ? clip : shipped<AudioClip>("SFX", at.asset);
}
Shared<AudioClip> FileManager::LoadBGM(std::string_view path) {
    const AssetPath at(path, "bgm");
    const auto clip = BundleManager::GetAsset<AudioClip>(at.bundle, at.asset);
    return clip ? clip : shipped<AudioClip>("BGM", at.asset);
}
Shared<AudioClip> FileManager::LoadCV(std::string_view bundle, std::string_view name) {
    return BundleManager::GetAsset<AudioClip>(bundle, name);
}
Shared<AudioClip> FileManager::LoadVoice(std::string_view path) {
    // There is no usual bundle for voices, so the path must name one before the slash.
    const AssetPath at(path);
    return LoadCV(at.bundle, at.asset);
}
Shared<VideoClip> FileManager::LoadVideo(std::string_view bundle, std::string_view name) {
    // An empty folder means "video", which is also how a path without a slash ends up there.
    return shipped<VideoClip>(bundle.empty() ? "video" : bundle, name);
}
Shared<VideoClip> FileManager::LoadVideo(std::string_view path) {
    const AssetPath at(path);
    return LoadVideo(at.bundle, at.asset);
}

// --- Texts and figures

Shared<TextAsset> FileManager::LoadTextAsset(std::string_view path, std::string_view langTag) {
    const AssetPath at(path, "event");
    return LoadTextFromBundle(at.bundle, at.asset, langTag);
}
Shared<TextAsset> FileManager::LoadTextFromBundle(std::string_view bundle, std::string_view name,
                                                  std::string_view langTag) {
    return langTag.empty() ? BundleManager::GetAsset<TextAsset>(bundle, name)
                           : translated<TextAsset>(bundle, name, langTag);
}
Shared<SkeletonData> FileManager::LoadSkeletonAsset(std::string_view bundle, std::string_view name) {
    // Callers give the bare name of the figure, and the suffix is added here: "hero" loads
    // "hero_SkeletonData". A name that already has the suffix would get it twice.
    return prepared(BundleManager::GetAsset<SkeletonData>(lowerCase(bundle), std::string(name) + "_SkeletonData"));
}
Shared<SkeletonData> FileManager::LoadSkeletonAsset(std::string_view path) {
    const AssetPath at(path);
    return LoadSkeletonAsset(at.bundle, at.asset);
}
