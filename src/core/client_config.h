#pragma once
#include "core/local_file_handler.h"
#include "engine/records/json.h"

// The known settings; any other key may be used too.
struct ClientConfigKey {
    using Key = std::string_view;
    static constexpr Key teamTypeIndex = "teamTypeIndex";  // a file: the chosen team of each type
    struct ForString {
        static constexpr Key lastUpdate_announcement = "lastUpdate_announcement";
        static constexpr Key lastUpdate_lobbyPopUp = "lastUpdate_lobbyPopUp";
        static constexpr Key favoriteCardList = "favoriteCardList";
        static constexpr Key pointHintList = "pointHintList";
    };
    struct ForBool {
        static constexpr Key battle_autoNextQuest = "battle_autoNextQuest";
        static constexpr Key battle_autoMode = "battle_autoMode";
        static constexpr Key battle_loopMode = "battle_loopMode";
        static constexpr Key battle_skipBattle = "battle_skipBattle";
        static constexpr Key battle_isSpeedUp = "battle_isSpeedUp";
        static constexpr Key system_powerSavingMode = "system_powerSavingMode";
        static constexpr Key system_shadowMode = "system_shadowMode";
        static constexpr Key system_skipad = "system_skipad";
        static constexpr Key system_playEventWhenMainStory = "system_playEventWhenMainStory";
        static constexpr Key system_settingChecked = "system_settingChecked";
        static constexpr Key eventmode_auto = "eventmode_auto";
        static constexpr Key eventmode_auto_memory = "eventmode_auto_memory";
    };
    struct ForNumber {
        static constexpr Key battle_speed = "battle_speed";
        static constexpr Key system_language = "system_language";
        static constexpr Key volumn_bgm = "volumn_bgm";
        static constexpr Key volumn_sfx = "volumn_sfx";
        static constexpr Key volumn_cv = "volumn_cv";
    };
};

// The key, or the name of a file, of a setting that belongs to the player: another account on this device has its own.
std::string ofPlayer(std::string_view setting);

// The settings on this device, by kind: texts, switches and numbers; one key may be used in all three. How the game is
// shown, heard and played is the same for all who play here; what somebody has seen or chosen in his own game is kept
// with ofPlayer.
//
//   const bool automatic = ClientConfig::Get<bool>(ClientConfigKey::ForBool::battle_autoMode);
//   ClientConfig::Set("volumn_bgm", 0.5f);
//   ClientConfig::Set(ofPlayer("crew"), "12,15");
class ClientConfig {
public:
    static constexpr std::string_view FILE_PATH_PREFIX = "clientSetting_";
    static constexpr std::string_view FILE_PATH_FOR_STRING = "clientSetting_string";
    static constexpr std::string_view FILE_PATH_FOR_BOOL = "clientSetting_bool";
    static constexpr std::string_view FILE_PATH_FOR_NUMBER = "clientSetting_number";

    static void Initialize();
    // Empties settings files that somebody has written by hand; at the start, before the settings are used.
    static void PreCheckFile();
    // What was kept for the device before players had settings of their own; at the start, before the account changes.
    static void GiveToPlayer();

    // T: Text, bool, int, float or double. An absent key reads as empty, false or 0.
    template <class T>
    static T Get(std::string_view key);
    // With delaySave the file is written by the next setting of that kind. False: no setting can be of this type.
    template <class T>
    static bool Set(std::string_view key, const T& value, bool delaySave = false);

    // Whether the day stored under the key, as serverDay(), is today.
    static bool AlreadyWatched(std::string_view key);

    // Settings in a plain file of their own. The caller keeps the dictionary and passes it each time.
    template <class T>
    static Map<Text, T> CustomInitialize(Map<Text, T> target, std::string_view name);
    template <class T>
    static T CustomGet(Map<Text, T>& target, std::string_view name, std::string_view key);
    template <class T>
    static void CustomSet(Map<Text, T>& target, std::string_view name, std::string_view key, T value,
                          bool delaySave = false);

private:
    static Text getText(std::string_view key);
    static bool getBool(std::string_view key);
    static double getNumber(std::string_view key);
    static int toWhole(double number);
    static void setText(std::string_view key, Text value, bool delaySave);
    static void setBool(std::string_view key, bool value, bool delaySave);
    static void setNumber(std::string_view key, double value, bool delaySave);
    static void warnOfType(std::string_view type);
    static std::string customFile(std::string_view name) { return std::string(FILE_PATH_PREFIX) + std::string(name); }
    template <class T>
    static constexpr std::string_view nameOfType() {
        return __PRETTY_FUNCTION__;
    }
};

template <class T>
T ClientConfig::Get(std::string_view key) {
    if constexpr (std::is_same_v<T, Text>)
        return getText(key);
    else if constexpr (std::is_same_v<T, bool>)
        return getBool(key);
    else if constexpr (std::is_same_v<T, int>)
        return toWhole(getNumber(key));
    else if constexpr (std::is_floating_point_v<T>)
        return T(getNumber(key));
    else
        return warnOfType(nameOfType<T>()), T();
}

template <class T>
bool ClientConfig::Set(std::string_view key, const T& value, bool delaySave) {
    if constexpr (std::is_convertible_v<const T&, std::string_view>)
        setText(key, value, delaySave);
    else if constexpr (std::is_same_v<T, bool>)
        setBool(key, value, delaySave);
    else if constexpr (std::is_same_v<T, int> || std::is_floating_point_v<T>)
        setNumber(key, value, delaySave);
    else
        return warnOfType(nameOfType<T>()), false;
    return true;
}

template <class T>
Map<Text, T> ClientConfig::CustomInitialize(Map<Text, T> target, std::string_view name) {
    if (target != nullptr) return target;
    target = LocalFileHandler::instance->loadJson<Map<Text, T>>(customFile(name), false);
    if (target == nullptr) target.clear();  // so that it is shared from now on
    return target;
}

template <class T>
T ClientConfig::CustomGet(Map<Text, T>& target, std::string_view name, std::string_view key) {
    target = CustomInitialize(target, name);
    return target.get(key);
}

template <class T>
void ClientConfig::CustomSet(Map<Text, T>& target, std::string_view name, std::string_view key, T value,
                             bool delaySave) {
    target = CustomInitialize(target, name);
    target.set(key, std::move(value));
    if (!delaySave) LocalFileHandler::instance->saveIfPossible(json::write(target), customFile(name), false);
}
