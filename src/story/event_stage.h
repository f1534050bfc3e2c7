#pragma once
#include "engine/base/empty.h"
#include "engine/base/map.h"
#include "engine/scene/slot.h"

class Figure;
class UITexture;

// What a story shows besides its figures: background, illustrations, effects and cut-scenes. What has no file shows
// nothing.
class EventStage : public Component {
    COMPONENT(EventStage, Component)
public:
    SLOT(UITexture, background);
    SLOT(UITexture, CGFrame);  // illustrations, over the background
    SLOT(Object, CutsceneRoot);
    SLOT(Object, SkeletonRoot);  // of animations that are no character
    SLOTS(Object, shaken);       // by "impact": they, the background, the illustration and the faces

    void showBackground(const Text& name);  // none: takes it away
    void showImage(const Text& name);
    void downloadImage(const Text& url);
    void hideImage();
    void playCutScene(const Text& name);

    void playEffect(std::string_view path);  // for as long as the story lasts
    void openEffect(const Text& path, Vec2 place);
    void closeEffect(const Text& path);

    void showAnimation(const Text& path);
    void playAnimation(const Text& name);
    void hideAnimation();

    void shake();
    bool isShaking() const;
    void Clear();

private:
    void fadeInImage();
    void HandleEvent(const Text& event, const Text& text);

    Map<Text, Ref<Object>> fxList = kEmpty;
    Ref<Object> cutsceneObject;
    Ref<Figure> skeletonObject;
};
