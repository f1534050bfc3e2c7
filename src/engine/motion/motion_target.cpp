/*
 * Reads and writes single values of an object as floats, so that curves can treat position, angle,
 * scale, alpha and activity alike. Both functions must cover the same MotionValue members, because
 * a fading clip reads the old value with the first and blends it into what it writes with the
 * second.
 */
#include "engine/motion/motion_target.h"

#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_widget.h"

float motionValue(const Object& o, MotionValue value) {
    switch (value) {
        case MotionValue::x: return o.position().x;
        case MotionValue::y: return o.position().y;
        case MotionValue::z: return o.position().z;
        case MotionValue::angle: return o.angles().z;
        case MotionValue::scaleX: return o.scale().x;
        case MotionValue::scaleY: return o.scale().y;
        case MotionValue::alpha:
            if (const UIPanel* const panel = o.get<UIPanel>()) return panel->alpha();
            if (const UIWidget* const widget = o.get<UIWidget>()) return widget->alpha();
            // Without a panel or widget, alpha reads as 1 and writing it does nothing.
            return 1;
        case MotionValue::active: return o.active();
    }
    return 0;
}

void motionValue(Object& o, MotionValue value, float to) {
    // The setters take a whole vector, so the members that do not change are written back as they
    // were.
    Vec3 position = o.position(), scale = o.scale(), angles = o.angles();
    switch (value) {
        case MotionValue::x: position.x = to; return o.position(position);
        case MotionValue::y: position.y = to; return o.position(position);
        case MotionValue::z: position.z = to; return o.position(position);
        case MotionValue::angle: angles.z = to; return o.angles(angles);
        case MotionValue::scaleX: scale.x = to; return o.scale(scale);
        case MotionValue::scaleY: scale.y = to; return o.scale(scale);
        case MotionValue::alpha:
            if (UIPanel* const panel = o.get<UIPanel>())
                panel->alpha(to);
            else if (UIWidget* const widget = o.get<UIWidget>())
                widget->alpha(to);
            return;
        // A fade from 1 to 0 passes through the values between: at 0.6 the object is still active,
        // at 0.4 no longer.
        case MotionValue::active: return o.active(to >= 0.5f);
    }
}
