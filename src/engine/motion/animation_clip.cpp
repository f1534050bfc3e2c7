/*
 * Turns the JSON text of a clip into an AnimationClip and works out a curve's value at a given
 * moment. The text is first read into a ClipRecord, whose clip() checks it and builds what plays.
 * Whatever it refuses raises a FormatError, so a parsed clip has a length above 0 and no curve
 * without keys.
 */
#include "engine/motion/animation_clip.h"

#include <algorithm>

#include "engine/bundle/find_asset.h"
#include "engine/motion/clip_record.h"
#include "engine/records/json.h"
#include "engine/tween/ease.h"

DEFINE_RECORD(ClipRecord::Event)
DEFINE_RECORD(ClipRecord)

static const AssetLoader<AnimationClip> loader({"clip"}, [](AssetFile file) {
    return AnimationClip::parse(file.bytes, std::string_view(file.name).substr(file.name.rfind('/') + 1));
});

Shared<AnimationClip> AnimationClip::byName(std::string_view path) { return findAsset<AnimationClip>(path); }

Shared<AnimationClip> AnimationClip::parse(const std::string& json, std::string_view name) {
    const auto record = json::read<Shared<ClipRecord>>(json);
    if (!record) throw FormatError("the clip is empty");
    return record->clip(name);
}

Shared<AnimationClip> ClipRecord::clip(std::string_view name) const {
    const auto clip = New<AnimationClip>(AnimationClip{name, seconds, loops});
    // ClipRun::advance takes the length off a looping clip until the time fits, which would never
    // end with a length of 0.
    if (seconds <= 0) throw FormatError("a clip must last longer than 0 seconds");
    for (const auto& [key, keys] : curves) {
        // "door/left.x" gives 10, so the object is "door/left" and the value "x"; "alpha" gives 0
        // and an empty object.
        const size_t dot = key.rfind('.') + 1;  // 0 without one
        MotionCurve curve{key.substr(0, dot ? dot - 1 : 0), {}, keys};
        if (!parseEnum(std::string_view(key).substr(dot), curve.value))
            throw FormatError("a clip cannot change \"" + key + "\"");
        if (keys.empty() || keys.any([](const List<float>& k) { return k.size() != 2; }))
            throw FormatError("the keys of \"" + key + "\" are not [seconds, value]");
        clip->curves.push_back(std::move(curve));
    }
    for (const auto& event : events) clip->events.push_back({event->at, event->name, event->text});
    // ClipRun::from searches in this order; being stable, the sort leaves events of the same
    // moment as the file lists them.
    std::ranges::stable_sort(clip->events, {}, &AnimationEvent::at);
    return clip;
}

float MotionCurve::at(float seconds) const {
    size_t next = 0;
    while (next < keys.size() && keys[next][0] <= seconds) next++;
    if (next == 0) return keys[0][1];
    if (next == keys.size()) return keys[next - 1][1];
    const List<float>&from = keys[next - 1], &to = keys[next];
    // The divisor is above 0, as "from" lies at or before this moment and "to" after it. With keys
    // [0, 0] and [0.5, 120], 0.25 seconds is half way and gives 60.
    return from[1] + (to[1] - from[1]) * eased(Ease::InOutSine, (seconds - from[0]) / (to[0] - from[0]));
}
