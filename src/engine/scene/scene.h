#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/signal.h"
#include "engine/scene/object.h"

// A set of root objects that comes and goes as a whole.
class Scene final : public Target {
public:
    enum class Mode { Single, Additive };
    using Builder = std::function<void()>;  // makes the scene's objects

    static void define(std::string name, Builder build);
    static int definedCount();
    static std::string definedName(int index);  // in the order of definition

    // Takes effect after the running frame. Single: the open scenes end first and the time scale returns to 1.
    // An unknown name loads nothing and gives none.
    static Ref<Scene> load(std::string_view name, Mode mode = Mode::Single);
    void unload();

    static Scene& active();
    static const std::vector<std::unique_ptr<Scene>>& open();

    const std::string& name() const { return name_; }
    bool isLoaded() const { return live_; }
    bool done() const { return live_; }
    const std::vector<Object*>& roots() const { return roots_; }

    // The first component of that kind in the open scenes, hidden ones too; a miss gives none.
    template <class T>
    static Ref<T> find() {
        for (const auto& scene : open())
            for (const Object* root : scene->roots())
                if (T* found = root->getInChildren<T>()) return found;
        return nullptr;
    }

    static Signal<Ref<Scene>, Mode> loaded;
    static Signal<std::string, std::string> activeChanged;  // previous and new name

    // Step of the frame loop.
    static void applyLoads();

    static bool isBefore(const Scene* a, const Scene* b);  // survivors come last
    bool isLive() const { return live_; }                  // its objects can be active
    static Scene& survivors();
    static Scene* forNewObjects();
    static void clear();

private:
    friend class Object;
    explicit Scene(std::string name) : name_(std::move(name)) {}
    void end();
    void build(Mode mode);

    std::string name_;
    std::vector<Object*> roots_;
    bool live_ = false;
    bool ending_ = false;
};
