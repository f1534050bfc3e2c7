/*
 * Holds the shared helpers for numbers, object transforms, delayed calls and saving textures. They
 * keep no state of their own: results come back as values or are written into the objects passed
 * in. The delayed calls are routines that wait first and then run the action they hold.
 */
#include "core/misc_utilities.h"

#include "engine/base/log.h"
#include "engine/draw/texture.h"
#include "engine/files/files.h"
#include "engine/motion/animation_player.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_container.h"
#include "masterdata/transform_offset.h"

// The bounds may come in either order but must differ, and steps must not be 0, or the division
// gives no usable number. From 0 to 1 in 4 steps, 0.37 is 1.48 steps, rounds to 1 and gives 0.25.
float MiscUtilities::SnapToStep(float value, float min, float max, int steps) {
    const float low = std::min(min, max), step = (std::max(min, max) - low) / float(steps);
    return low + step * std::nearbyint((value - low) / step);
}

Vec3 MiscUtilities::ClampVector(Vec3 v, Vec3 lower, Vec3 upper) {
    const auto clamp = [](float x, float low, float high) { return x < low ? low : x > high ? high : x; };
    return {clamp(v.x, lower.x, upper.x), clamp(v.y, lower.y, upper.y), clamp(v.z, lower.z, upper.z)};
}

// 270 becomes -90, -190 becomes 170, and both 540 and -180 become 180.
float MiscUtilities::WrapDegree(float angle) {
    if (angle < 0 || angle >= 360) angle -= std::floor(angle / 360) * 360;
    return angle > 180 ? angle - 360 : angle;
}

void MiscUtilities::WrapEulerAngle(Vec3& euler) {
    euler = {WrapDegree(euler.x), WrapDegree(euler.y), WrapDegree(euler.z)};
}

int MiscUtilities::WrapInt(int value, int intervalMax, int intervalMin) {
    if (std::min(intervalMax, intervalMin) < 0) return logWarning("Positive integer only!!"), 0;
    if (intervalMin != 0) return logWarning("Not implemented yet!!"), 0;
    // A length of 0 means no wrapping; it also keeps the remainder below from dividing by zero.
    if (intervalMax == 0) return value;
    const int rest = value % intervalMax;
    // The remainder takes the sign of the value: -1 with a length of 5 leaves -1, which becomes 4.
    return rest < 0 ? rest + intervalMax : rest;
}

Vec3 MiscUtilities::RandomVector(Vec3 lower, Vec3 upper) {
    const float x = Random::range(lower.x, upper.x), y = Random::range(lower.y, upper.y);
    return {x, y, Random::range(lower.z, upper.z)};
}

// ToByte cuts off the fraction, so 0.5 gives 127, or 7F. Alpha is left out.
std::string MiscUtilities::ToRGBHex(Color color) {
    return format("{0:X2}{1:X2}{2:X2}", ToByte(color.r), ToByte(color.g), ToByte(color.b));
}

std::string MiscUtilities::GetCountRefundInfoInChinese(int n) {
    static constexpr const char* kDigits[] = {"", "壹", "貳", "參", "肆", "伍", "陸", "柒", "捌", "玖"};
    static constexpr const char* kUnits[] = {"", "拾", "佰", "仟", "萬", "拾萬", "百萬", "千萬", "億"};
    const std::string digits = std::to_string(n);
    // A minus sign has no entry in kDigits and a tenth digit none in kUnits, so such numbers stay
    // plain digits.
    if (n < 0 || digits.size() > std::size(kUnits)) return digits;
    std::string out;
    for (size_t i = 0; i < digits.size(); i++) {
        const size_t unit = digits.size() - 1 - i;
        // A one in the tens place is not spoken: 15 is 拾伍, but 25 is 貳拾伍.
        if (digits[i] != '1' || unit != 1) out += kDigits[digits[i] - '0'];
        out += kUnits[unit];
    }
    return out;
}

void MiscUtilities::ResetLocalTransformation(Object& object) {
    object.position({});
    object.rotation({});
    object.scale(1);
}

void MiscUtilities::CopyTransformationExceptScale(Object& target, const Object& source) {
    target.worldPosition(source.worldPosition());
    const Object* const above = target.parent();
    // The rotation is set relative to the parent, so the parent's own is taken out first; without
    // a parent, the world rotation serves directly.
    target.rotation(above ? above->worldRotation().inverse() * source.worldRotation() : source.worldRotation());
}

void MiscUtilities::CopyLocalTransformation(Object& target, const Object& source) {
    target.position(source.position());
    target.rotation(source.rotation());
    target.scale(source.scale());
}

// Adds to the present state, so a second call moves the object again. Scale is added too, not
// multiplied: an offset of 0 leaves it unchanged.
void MiscUtilities::SetLocalTransformOffset(Object& object, const TransformOffset& offset) {
    object.position(object.position() + offset.localPosition);
    object.turn(offset.localRotate);
    object.scale(object.scale() + offset.localScale);
}

void MiscUtilities::PositionToFirstFrame(const AnimationPlayer& animation, const AnimationClip& clip) {
    animation.pose(clip);
}

void MiscUtilities::SwitchState(Ref<Object> object, bool active) {
    if (object) object->active(active);
}

// Empty references and objects without a container are passed over.
void MiscUtilities::UpdateWidget(const List<Ref<Object>>& list) {
    for (const Ref<Object>& object : list)
        if (auto* const container = object ? object->get<UIContainer>() : nullptr) container->requestLayout();
}

Routine MiscUtilities::DelayedLambda0Arg(float delay, Callback<> action) {
    co_await Wait::seconds(delay);
    action();
}

Routine MiscUtilities::DelayedFrameLambda0Arg(Callback<> action, int frameCounter) {
    co_await Wait::frames(frameCounter);
    action();
}

// The path is relative to the data folder. A GameError while encoding or writing is logged and
// becomes false.
bool MiscUtilities::SaveTextureToFile(const Shared<Texture>& texture, std::string_view filePath) {
    if (!texture || filePath.empty()) return false;
    try {
        files::write(files::folders().applicationData + "/" + std::string(filePath), texture->pixels().png());
        return true;
    } catch (const GameError& e) {
        logError(e.what());
        return false;
    }
}
