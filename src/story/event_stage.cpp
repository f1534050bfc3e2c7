/*
 * Shows and removes what surrounds a story's figures. Backgrounds, effects and cut-scenes come by
 * name from FileManager. Opened effects are kept by path and only hidden, a cut-scene makes way
 * for the next, and a figure made by showAnimation sends its events back here to play sounds and
 * effects.
 */
#include "story/event_stage.h"

#include "core/client_config.h"
#include "core/download_img_manager.h"
#include "core/file_manager.h"
#include "core/project_config.h"
#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "engine/figure/figure.h"
#include "engine/template/template.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tween_color.h"
#include "masterdata/lang_maintain_data.h"
#include "ui/movers/tween_shake.h"

DEFINE_COMPONENT(EventStage)

// --- Pictures

void EventStage::showBackground(const Text& name) {
    // A name may hold the language mark, so that one script entry finds the picture of the current
    // language.
    const std::string own = replaceAll(name, ProjectConfig::KeyWord::LANGUAGE, LangMaintainData::GetLangTag());
    background->mainTexture(own.empty() ? nullptr : FileManager::LoadBG(own));
    // Goes by the texture rather than the name, so a file that was not found also hides the
    // background.
    background->object().active(bool(background->mainTexture()));
}

void EventStage::showImage(const Text& name) {
    CGFrame->mainTexture(FileManager::LoadBG(name));
    fadeInImage();
}

void EventStage::downloadImage(const Text& url) {
    if (url.empty()) return;
    if (url == "clear") return hideImage();
    // Takes the former picture away, which could otherwise show until the download is there.
    CGFrame->mainTexture(nullptr);
    DownloadImgManager::GetInstance()->DownloadImg(url, CGFrame, nullptr, true);
    fadeInImage();
}

void EventStage::fadeInImage() {
    CGFrame->object().active(true);
    CGFrame->alpha(0);
    TweenAlpha::Begin(CGFrame->object(), 1.05f, 1).ease = Ease::InOut;
}

void EventStage::hideImage() {
    TweenAlpha::Begin(CGFrame->object(), 0.5f, 0).whenDone(On(this, [this] {
        // Only after the fade of half a second, or the picture would vanish at once.
        CGFrame->object().active(false);
        CGFrame->mainTexture(nullptr);
    }));
}

void EventStage::playCutScene(const Text& name) {
    if (cutsceneObject) cutsceneObject->destroy();
    const auto scene = FileManager::LoadCutScene(name);
    if (!scene) return logWarning("Failed to load prefab: " + name);
    cutsceneObject = scene->make(CutsceneRoot);
}

// --- Effects

void EventStage::playEffect(std::string_view path) {
    if (const auto effect = FileManager::LoadFX(path)) effect->make(CutsceneRoot);
}

void EventStage::openEffect(const Text& path, Vec2 place) {
    // One object for each path: opening it again moves and shows the same one. A failed load
    // leaves the entry empty, so the next call tries again.
    Ref<Object>& effect = fxList[path];
    if (!effect)
        if (const auto made = FileManager::LoadFX(path)) effect = made->make(CutsceneRoot);
    if (!effect) return;
    effect->position(place);
    effect->active(true);
}

void EventStage::closeEffect(const Text& path) {
    if (const auto effect = fxList.get(path)) effect->active(false);
}

void EventStage::shake() {
    constexpr float kSeconds = 0.45f, kRadius[] = {0.6f, 5.6f, 21, 21};
    // Radii go by position in `shaken`; the smaller count is the limit, and empty slots are
    // skipped.
    for (size_t i = 0; i < std::min(size_t(shaken.size()), std::size(kRadius)); i++)
        if (shaken[i]) TweenShake::Begin(*shaken[i], kSeconds, kRadius[i], 1).diesDown = true;
    SystemSFX::GetInstance()->Play("impact");
}

bool EventStage::isShaking() const {
    return shaken.any([](const Slot<Object>& thing) {
        const TweenShake* const shake = thing ? thing->get<TweenShake>() : nullptr;
        return shake && shake->isOn();
    });
}

// --- Animations that are no character

void EventStage::showAnimation(const Text& path) {
    const auto data = FileManager::LoadSkeletonAsset(path);
    if (!data) return;
    skeletonObject = Object::make(path, SkeletonRoot).add<Figure>();
    skeletonObject->data(data);
    skeletonObject->onEvent = On(this, [this](Text event, Text text) { HandleEvent(event, text); });
    if (ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode)) skeletonObject->color(kBlack);
}

void EventStage::playAnimation(const Text& name) {
    if (skeletonObject) skeletonObject->play(0, name, true);
}

void EventStage::hideAnimation() {
    if (skeletonObject) skeletonObject->object().destroy();
    skeletonObject = nullptr;
}

void EventStage::HandleEvent(const Text& event, const Text& text) {
    // The event's text names the sound or the effect; other events do nothing.
    if (event == "SFX") SystemSFX::GetInstance()->Play(text);
    if (event == "FX") playEffect(text);
}

void EventStage::Clear() {
    // Background, cut-scene and animation stay; EventMode::start takes the background away itself.
    CGFrame->object().active(false);
    for (const auto& [path, effect] : fxList)
        if (effect) effect->active(false);
}
