/*
 * Leaves for the title scene on the component's first frame.
 */
#include "startup/zandrovex_web_initial.h"

#include "core/my_scene_manager.h"

DEFINE_COMPONENT(ZandrovexWebInitial)

void ZandrovexWebInitial::onFirstFrame() { MySceneManager::SwitchScene(MySceneManager::TITLE); }
