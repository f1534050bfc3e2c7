#pragma once
#include "engine/motion/clip_run.h"
#include "engine/scene/object.h"

// Plays clips on its object and what is below it, in game time. A clip's events name operations, "Door.Open", with
// their text as the argument; they may do anything, also hide or destroy the object. What a clip has moved stays there.
class AnimationPlayer : public Component {
    COMPONENT(AnimationPlayer, Component)
public:
    FIELD(Shared<AnimationClip>, clip);  // the one without a name
    FIELD(List<Shared<AnimationClip>>, clips);
    FIELD(bool, playsWhenShown) = true;

    // Also under another name than its own.
    void add(const Shared<AnimationClip>& clip, std::string_view name) { added_.set(name, clip); }
    // None when there is no such clip; playing it then does nothing.
    Shared<AnimationClip> find(std::string_view name) const;

    // Asked for while it is hidden, a clip begins when it is shown.
    void play(std::string_view name = "", float from = 0);
    // Gently out of what plays now.
    void crossFade(std::string_view name, float seconds);
    // The same once that has ended.
    void queue(std::string_view name, float fadeSeconds);
    void stop();
    bool isPlaying() const { return bool(run_.clip); }
    // Puts everything where the clip begins.
    void pose(const AnimationClip& clip) const;

protected:
    void onEnabled() override;
    void onMotion() override;
    void onDisabled() override { stop(); }

private:
    struct Wish {
        Text name;
        float fadeSeconds = 0, from = 0;
    };
    struct Moved {
        Ref<Object> object;
        float before;  // when the clip began
    };
    void begin(const Wish& wish);
    std::vector<Moved> movedBy(const AnimationClip& clip) const;
    void apply();
    void playNext();

    ClipRun run_;               // without a clip nothing plays
    int started_ = 0;           // counts starts and stops
    std::vector<Moved> moved_;  // by each of the clip's curves
    float fadeSeconds_ = 0, faded_ = 0;
    std::vector<Wish> next_;
    Map<Text, Shared<AnimationClip>> added_;
};
