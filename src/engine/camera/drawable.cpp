#include "engine/camera/drawable.h"

#include <algorithm>

DEFINE_COMPONENT(Drawable)

static std::vector<Drawable*>& shown() {
    static auto& list = *new std::vector<Drawable*>();
    return list;
}

const std::vector<Drawable*>& Drawable::all() { return shown(); }
void Drawable::onEnabled() { shown().push_back(this); }
void Drawable::onDisabled() { std::erase(shown(), this); }
