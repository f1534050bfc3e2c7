#pragma once
#include <algorithm>
#include <cmath>
#include <string>
#include <string_view>

#include "engine/base/callback.h"
#include "engine/base/empty.h"
#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/base/ref.h"
#include "engine/base/vector.h"
#include "engine/draw/color.h"
#include "engine/random/random.h"
#include "engine/records/record_info.h"
#include "engine/task/routine.h"
#include "engine/text/text_tools.h"

class AnimationPlayer;
class Material;
class Object;
class Texture;
struct AnimationClip;
struct TransformOffset;

// Small helpers that screens of every kind share.
class MiscUtilities {
public:
    // --- Numbers
    static bool BitFlagAnd(int a, int b) { return (a & b) != 0; }
    static bool IsInvalidFloat(float x) { return !std::isfinite(x); }
    static bool IsInvalidVector(Vec3 v) { return IsInvalidFloat(v.x) || IsInvalidFloat(v.y) || IsInvalidFloat(v.z); }
    // The nearest of the points that cut the range into equal steps; values outside the range stay outside.
    static float SnapToStep(float value, float min, float max, int steps);
    static Vec3 ClampVector(Vec3 v, Vec3 lower, Vec3 upper);
    // The one further from 0, or nearer to it; the first of equals.
    template <class T>
    static T AbsMax(T a, T b) {
        return std::abs(b) > std::abs(a) ? b : a;
    }
    template <class T>
    static T AbsMin(T a, T b) {
        return std::abs(b) < std::abs(a) ? b : a;
    }
    static float WrapDegree(float angle);  // above -180, up to 180
    static void WrapEulerAngle(Vec3& euler);
    // From 0 up to, not including, intervalMax.
    static int WrapInt(int value, int intervalMax, int intervalMin = 0);
    static Vec3 RandomVector(Vec3 lower, Vec3 upper);
    static float TruncateWithBase(float x, float base) { return std::floor(x / base) * base; }
    static uint8_t ToByte(float f) { return f > 0 ? uint8_t(std::min(f, 1.0f) * 255) : 0; }
    static std::string ToRGBHex(Color color);  // "FF7F00"
    // Financial numerals, up to nine digits.
    static std::string GetCountRefundInfoInChinese(int n);

    // --- Objects
    static void ResetLocalTransformation(Object& object);
    static void CopyTransformationExceptScale(Object& target, const Object& source);
    static void CopyLocalTransformation(Object& target, const Object& source);
    static void SetLocalTransformOffset(Object& object, const TransformOffset& offset);
    // Puts what the clip moves where it begins.
    static void PositionToFirstFrame(const AnimationPlayer& animation, const AnimationClip& clip);
    static void SwitchState(Ref<Object> object, bool active);
    static void UpdateWidget(const List<Ref<Object>>& list);  // lays out their grids and tables with this frame

    // --- Later
    static void NoneCB() {}
    static Routine DelayedLambda0Arg(float delay, Callback<> action);  // seconds of game time
    static Routine DelayedFrameLambda0Arg(Callback<> action, int frameCounter);

    // --- Fades in real time, over everything (misc_fades.cpp)
    static void SetupFadeMaterial();
    static void DrawFadingQuad(Color color);
    static void DrawQuad(const Shared<Material>& material);
    static Routine Fade(Callback<> finishCallBack, float fadeSecond, Color fadeFromColor, Color fadeToColor);
    static Routine FadeGlobalSound(float fadeSecond, float from, float to, Callback<> finishCallBack);

    // As a PNG file in the application's data folder.
    static bool SaveTextureToFile(const Shared<Texture>& texture, std::string_view filePath);

    // --- Lists and records
    template <class T>
    static void Swap(T& a, T& b) {
        std::swap(a, b);
    }
    template <class T>
    static void Swap(const List<T>& list, int i, int j) {
        std::swap(list[size_t(i)], list[size_t(j)]);
    }
    template <class T>
    static void RandomShuffle(const List<T>& list);
    // A member by its name, as numbered columns need it; T is Text, bool or int. The default when it does not convert.
    template <class T, Described Record>
    static T GetPropertyValue(const Record& record, std::string_view propertyName);
    // "Android,2": members by name or number; what is no member is left out.
    template <Enumeration T>
    static List<T> AnalysisDeviceConfigr(std::string_view config);

    // --- Web addresses (misc_addresses.cpp)
    using Parameters = Map<Text, Text>;
    static std::string CheckPrepos(std::string_view url);  // what stands before the next query parameter
    // The text is an address, or one for each language.
    static bool IsWebviewURL(std::string_view url, std::string& webURL);
    // Tells the page which server, player and language it is shown for.
    static std::string AppendNeededURL(std::string_view url);
    // Gives the address for the page, and the parameters that it had, also those that only the client reads.
    static void ProcessingURL(std::string_view url, const Callback<std::string, Parameters>& callback);
    // Without its fragment; `parameters` count before those of the address.
    static std::string RebuildURL(std::string_view url, const Parameters& parameters = nullptr);
    // -1 asks whether this client is older than the server's version, 1 newer, 0 equal.
    static bool CheckClientVersionIs(const List<int>& checkType);

    // --- Days (time_period.cpp)
    static DateTime GetTodaysBegin(DateTime now);
    static DateTime GetTodaysEnd(DateTime now);
    static std::string ShowRestTime(DateTime time);  // "09:05" today, "3/7" on other days

    // --- Log lines and stopwatch marks (misc_logs.cpp)
    enum class TimePassEventType { SinceBeginning, SinceLastTime };
    static void Log(std::string_view msg, std::string_view color = "");
    static void TimePassStart();
    static void TimePassEvent(std::string_view eventLog, TimePassEventType type);
    static void TimePassEnd();
};

template <class T>
void MiscUtilities::RandomShuffle(const List<T>& list) {
    SubtractiveRandom random = freshRandom();
    for (int n = list.count(); n > 1;) {
        const int k = random.next(n);
        Swap(list, --n, k);
    }
}

template <class T, Described Record>
T MiscUtilities::GetPropertyValue(const Record& record, std::string_view propertyName) {
    if constexpr (std::is_same_v<T, bool>)
        return member::getBool(record, propertyName);
    else if constexpr (std::is_same_v<T, int>)
        return member::getInt(record, propertyName);
    else
        return member::getText(record, propertyName);
}

template <Enumeration T>
List<T> MiscUtilities::AnalysisDeviceConfigr(std::string_view config) {
    List<T> members = kEmpty;
    for (const Text& piece : split(config, ","))
        if (T value; parseEnum(piece, value)) members.add(value);
    return members;
}
