/*
 * Declares tweeners for single numbers and for a texture's corner. TweenAxis holds the ends and
 * the blending, and its subclasses supply a getter and a setter for one coordinate; the Begin
 * functions hand the object, duration and target to the shared run. TweenUV and TweenCameraSize
 * stand apart from TweenAxis and do their own blending.
 */
#pragma once
#include "engine/tween/tweener.h"

class Camera;
class UITexture;

// Runs one number of its object. With isRandom each run ends somewhere between -to and +to.
class TweenAxis : public Tweener {
    COMPONENT(TweenAxis, Tweener)
public:
    FIELD(float, from) = 0;
    FIELD(float, to) = 0;
    FIELD(bool, isRandom) = false;

    // Subclasses read it from the object on each call and keep no copy.
    virtual float value() const = 0;
    // Gets the blended number on updates; it must leave the other coordinates as they are, since
    // another axis may be running.
    virtual void value(float v) = 0;

protected:
    // Blends without a clamp: a factor of 1.1 from 0 to 10 gives 11.
    void OnUpdate(float factor, bool isFinished) override;

private:
    bool mHasChanged = false;  // `to` was drawn for this run
};

// The object's local place.
class TweenX : public TweenAxis {
    COMPONENT(TweenX, TweenAxis)
public:
    static TweenX& Begin(Object& go, float duration, float newPoint) { return run<TweenX>(go, duration, newPoint); }
    float value() const override;
    void value(float x) override;
};

class TweenY : public TweenAxis {
    COMPONENT(TweenY, TweenAxis)
public:
    static TweenY& Begin(Object& go, float duration, float newPoint) { return run<TweenY>(go, duration, newPoint); }
    float value() const override;
    void value(float y) override;
};

class TweenZ : public TweenAxis {
    COMPONENT(TweenZ, TweenAxis)
public:
    static TweenZ& Begin(Object& go, float duration, float newPoint) { return run<TweenZ>(go, duration, newPoint); }
    float value() const override;
    void value(float z) override;
};

// Which part of the texture its widget shows.
class TweenU : public TweenAxis {
    COMPONENT(TweenU, TweenAxis)
public:
    static TweenU& Begin(Object& go, float duration, float newPoint) { return run<TweenU>(go, duration, newPoint); }
    float value() const override;
    void value(float u) override;
};

class TweenV : public TweenAxis {
    COMPONENT(TweenV, TweenAxis)
public:
    static TweenV& Begin(Object& go, float duration, float newPoint) { return run<TweenV>(go, duration, newPoint); }
    float value() const override;
    void value(float v) override;
};

// Moves both coordinates in one tweener; TweenAxis carries a single float, so the ends and the
// blend are its own.
class TweenUV : public Tweener {
    COMPONENT(TweenUV, Tweener)
public:
    FIELD(Vec2, from);
    FIELD(Vec2, to);

    static TweenUV& Begin(Object& go, float duration, Vec2 newPoint) { return run<TweenUV>(go, duration, newPoint); }
    Vec2 value() const;

protected:
    void OnUpdate(float factor, bool isFinished) override;
};

// How much its camera shows.
class TweenCameraSize : public Tweener {
    COMPONENT(TweenCameraSize, Tweener)
public:
    FIELD(float, from) = 0;
    FIELD(float, to) = 0;

    static TweenCameraSize& Begin(Object& go, float duration, float newSize) {
        return run<TweenCameraSize>(go, duration, newSize);
    }
    // Gives `from` when the object has no camera.
    float value() const;

protected:
    void OnUpdate(float factor, bool isFinished) override;
};
