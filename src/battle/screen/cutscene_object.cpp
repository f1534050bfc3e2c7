/*
 * Makes a scene from a template, moves it far away and counts down a lifetime that all scenes
 * share, as they do the reference to the current one.
 */
#include "battle/screen/cutscene_object.h"

#include "engine/frame/game_clock.h"
#include "engine/template/template.h"

DEFINE_COMPONENT(CutsceneObject)

float CutsceneObject::leftTime = 0;
Ref<CutsceneObject> CutsceneObject::current;

void CutsceneObject::Play(std::string_view filePath) {
    const auto source = Template::byName(filePath);
    // The template is searched before anything is made, so one without this component leaves no
    // stray object.
    if (source && source->tree().get<CutsceneObject>()) source->make().get<CutsceneObject>()->begin();
}

void CutsceneObject::begin() {
    object().position(object().position() + Vec3(1000, 1000, 1000));
    current = this;
    leftTime = LifeTime;
}

void CutsceneObject::onFrame() {
    if (leftTime <= 0) return;
    leftTime -= GameClock::frameTime();
    if (leftTime >= 0) return;
    leftTime = 0;
    object().destroy();
    current = nullptr;
}
