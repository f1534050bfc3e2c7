#pragma once
#include "engine/scene/object.h"

// The one component of a class that goes on over all changes of scene, on an object of its own that is made at the
// first use:
//
//   Ref<DownloadImgManager> DownloadImgManager::GetInstance() { return survivor(instance); }
template <class T>
Ref<T> survivor(Ref<T>& instance) {
    if (instance) return instance;
    Object& object = Object::make(T::componentType.name);
    object.surviveScenes();
    return instance = &object.add<T>();
}
