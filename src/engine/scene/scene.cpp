/*
 * Keeps the known, open and requested scenes and changes between them at one point of the frame
 * loop. A load only queues an empty scene and an unload only sets a flag; applyLoads later ends
 * the flagged scenes, then builds the queued ones in the order of asking. The front of the open
 * list is the active scene, so its order carries meaning. Ending a scene goes through World, which
 * removes its objects before the scene itself is deleted.
 */
#include "engine/scene/scene.h"

#include <algorithm>

#include "engine/base/reset.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/activation.h"
#include "engine/scene/world.h"

namespace {
using Scenes = std::vector<std::unique_ptr<Scene>>;

struct State {
    std::vector<std::pair<std::string, Scene::Builder>> defined;
    Scenes open;                                                        // the active one first
    std::vector<std::pair<std::unique_ptr<Scene>, Scene::Mode>> asked;  // take effect after the frame
    std::unique_ptr<Scene> survivors;
    Scene* building = nullptr;
};
State& state() {
    static auto& s = *new State();
    return s;
}
const ResetStep reset(Scene::clear);
}  // namespace

Signal<Ref<Scene>, Scene::Mode> Scene::loaded;
Signal<std::string, std::string> Scene::activeChanged;

void Scene::define(std::string name, Builder build) {
    // A known name gets its new builder in place, so the indices that definedName takes do not
    // shift.
    for (auto& [known, builder] : state().defined)
        if (known == name) {
            builder = std::move(build);
            return;
        }
    state().defined.emplace_back(std::move(name), std::move(build));
}

int Scene::definedCount() { return int(state().defined.size()); }

std::string Scene::definedName(int index) {
    if (index < 0 || index >= definedCount()) raiseIndex(size_t(index), state().defined.size());
    return state().defined[size_t(index)].first;
}

Ref<Scene> Scene::load(std::string_view name, Mode mode) {
    // build() uses its lookup without testing for a miss; this check makes that valid, as names
    // are never taken out of the list.
    if (std::ranges::none_of(state().defined, [&](const auto& d) { return d.first == name; })) {
        logError("no scene is named \"" + std::string(name) + "\"");
        return nullptr;
    }
    auto& asked = state().asked.emplace_back(std::unique_ptr<Scene>(new Scene(std::string(name))), mode);
    return asked.first.get();
}

void Scene::unload() { ending_ = true; }

Scene& Scene::active() {
    Scenes& open = state().open;
    if (open.empty()) {
        open.emplace_back(new Scene(""));
        open.front()->live_ = true;
    }
    return *open.front();
}

const std::vector<std::unique_ptr<Scene>>& Scene::open() { return state().open; }

Scene& Scene::survivors() {
    auto& scene = state().survivors;
    if (!scene) {
        scene.reset(new Scene("survivors"));
        scene->live_ = true;
    }
    return *scene;
}

Scene* Scene::forNewObjects() { return state().building ? state().building : &active(); }

bool Scene::isBefore(const Scene* a, const Scene* b) {
    const auto place = [](const Scene* s) { return std::ranges::find(state().open, s, &std::unique_ptr<Scene>::get); };
    // A scene that is not open is found at the end: with two open, the survivors get place 2,
    // after 0 and 1.
    return place(a) < place(b);
}

void Scene::end() {
    // What callbacks still make here never gets active, so that there is an end.
    live_ = false;
    while (!roots_.empty()) {
        for (Object* root : std::vector<Object*>(roots_)) root->destroy();
        World::removeDestroyed();
    }
}

void Scene::build(Mode mode) {
    const auto& defined = state().defined;
    const auto it = std::ranges::find_if(defined, [&](const auto& d) { return d.first == name_; });
    state().building = this;
    guarded(it->second);
    // Reset before activation: what callbacks make from here on belongs to the active scene, even
    // when this one was added beside it.
    state().building = nullptr;
    live_ = true;
    Activation::refresh(roots_);
    loaded(this, mode);
}

void Scene::applyLoads() {
    Scenes& open = state().open;
    for (size_t i = open.size(); i-- > 0;) {
        // The active scene goes only when it is the last one. With A and B both flagged, B is
        // erased first, the size drops to 1 and A ends too; with A alone flagged, it stays and
        // keeps its flag for a later pass.
        if (!open[i]->ending_ || (i == 0 && open.size() > 1)) continue;
        open[i]->end();
        open.erase(open.begin() + ptrdiff_t(i));
    }
    // Taken out whole, so that loads asked for by callbacks below wait for the next call and do
    // not disturb this loop.
    auto asked = std::exchange(state().asked, {});
    std::erase_if(asked, [](const auto& one) { return one.first->ending_; });  // unloaded before they came
    if (asked.empty()) return;
    for (auto& [scene, mode] : asked) {
        if (mode == Mode::Additive) {
            // Opens an unnamed scene if there is none; otherwise the added one would land in front
            // and become active.
            active();
            open.push_back(std::move(scene));
            open.back()->build(mode);
            continue;
        }
        GameClock::timeScale(1);
        const std::string previous = open.empty() ? "" : open.front()->name_;
        // Newest first; what the callbacks of the ending scenes still make ends with them.
        while (!open.empty()) {
            open.back()->end();
            open.pop_back();
        }
        open.push_back(std::move(scene));
        open.front()->build(mode);
        activeChanged(previous, open.front()->name_);
    }
    World::runFirstFrames();  // the next frame begins with touches, and they need a scene that is set up
}

void Scene::clear() {
    State& s = state();
    s.asked.clear();
    while (!s.open.empty()) {
        s.open.back()->end();
        s.open.pop_back();
    }
    if (s.survivors) s.survivors->end();
    s.survivors.reset();
    loaded.clear();
    activeChanged.clear();
}
