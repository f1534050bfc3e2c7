/*
 * Keeps the settings in three maps, for texts, switches and numbers, each with a file of its own.
 * The first get or set runs Initialize, which loads the files and adds defaults for keys they
 * lack. A setter changes the map in memory and writes the whole map unless delaySave is set, so a
 * delayed change reaches the file with the next save of the same kind. GiveToPlayer moves values
 * stored without an account to the current account's keys.
 */
#include "core/client_config.h"

#include "core/local_file_handler.h"
#include "core/project_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/base/rounding.h"
#include "engine/records/json.h"
#include "engine/text/format.h"
#include "masterdata/lang_maintain_data.h"
#include "net/local_data_cache_object.h"
#include "net/new_day.h"
#include "net/server_clock.h"
#include "net/server_util.h"

namespace {

// A reference to the pointer itself, so that it follows instance when that is set later.
LocalFileHandler* const& files = LocalFileHandler::instance;

// The settings of one kind, in memory and in their file.
template <class T>
struct Settings {
    const std::string_view file;
    const bool enciphered;
    Map<Text, T> values;

    bool isUnread = false;  // what is there may be had at the next start

    void load() {
        const auto found = files->look(file, enciphered, values);
        // The two failures differ: an unreadable file stays in place and blocks saving, a damaged
        // one is put aside to make room for a new one.
        isUnread = found == LocalFileHandler::Found::Unreadable;
        if (found == LocalFileHandler::Found::Damaged) files->putAside(file);
    }
    // Stored values win over defaults. The file is written only if a key was added: with 11 of 12
    // switches stored, one is added and the map is saved once.
    void fill(const Map<Text, T>& defaults) {
        const size_t known = values.size();
        for (const auto& [key, value] : defaults)
            if (!values.contains(key)) values.set(key, value);
        if (values.size() > known) save();
    }
    void set(std::string_view key, T value, bool delaySave) {
        // Has to come before the change, because loading fills the same map.
        ClientConfig::Initialize();
        values.set(key, std::move(value));
        if (!delaySave) save();
    }
    T get(std::string_view key) {
        ClientConfig::Initialize();
        return values.get(key);
    }
    void save() {
        // While the file could not be read, changes live in memory only; saving would replace its
        // contents with little more than defaults.
        if (!isUnread) files->saveIfPossible(json::write(values), file, enciphered);
    }
};

struct State {
    Settings<Text> texts{ClientConfig::FILE_PATH_FOR_STRING, false, {}};
    Settings<bool> switches{ClientConfig::FILE_PATH_FOR_BOOL, true, {}};
    Settings<double> numbers{ClientConfig::FILE_PATH_FOR_NUMBER, true, {}};
    bool isInitializeFinished = false;
};
State& state() {
    // The next call after a reset makes a new State, which loads the files again. References from
    // before the reset must not be kept.
    static std::unique_ptr<State> state;
    static const ResetStep reset([] { state = nullptr; });
    if (!state) state = std::make_unique<State>();
    return *state;
}

}  // namespace

// Setting "x" of account "42" becomes "x_42".
std::string ofPlayer(std::string_view setting) { return format("{0}_{1}", setting, LocalDataCacheObject::account()); }

void ClientConfig::Initialize() {
    State& s = state();
    // The flag is set only at the end, so the steps between must not use the getters or setters,
    // which would start Initialize again. That is why fill writes to values directly.
    if (s.isInitializeFinished) return;
    using String = ClientConfigKey::ForString;
    using Bool = ClientConfigKey::ForBool;
    using Number = ClientConfigKey::ForNumber;
    s.texts.load();
    s.texts.fill(
        {{String::lastUpdate_announcement, ""}, {String::lastUpdate_lobbyPopUp, ""}, {String::pointHintList, ""}});
    s.switches.load();
    s.switches.fill({{Bool::battle_autoNextQuest, false},
                     {Bool::battle_autoMode, false},
                     {Bool::battle_loopMode, false},
                     {Bool::battle_skipBattle, false},
                     {Bool::battle_isSpeedUp, false},
                     {Bool::system_powerSavingMode, false},
                     {Bool::system_shadowMode, false},
                     {Bool::system_skipad, false},
                     {Bool::system_playEventWhenMainStory, true},
                     {Bool::system_settingChecked, false},
                     {Bool::eventmode_auto, false},
                     {Bool::eventmode_auto_memory, false}});
    s.numbers.load();
    // Asked before fill adds anything. If a language is stored, the 0 below is never used, since
    // fill keeps existing keys, and the default need not be worked out.
    const bool hasLanguage = s.numbers.values.contains(Number::system_language);
    const Map<Text, double> numbers{{Number::system_language, hasLanguage ? 0 : ProjectConfig::GetDefaultLanguageID()},
                                    {Number::volumn_bgm, ProjectConfig::VOLUMN_BGM},
                                    {Number::volumn_sfx, ProjectConfig::VOLUMN_SFX},
                                    {Number::volumn_cv, ProjectConfig::VOLUMN_CV}};
    // While no languages are known, none is chosen for good.
    if (!hasLanguage && LangMaintainData::GetInstance()->GetTable().empty()) numbers.remove(Number::system_language);
    // If the language was taken out above, it is not written either, and the next start looks for
    // a default again.
    s.numbers.fill(numbers);
    s.isInitializeFinished = true;
}

void ClientConfig::PreCheckFile() {
    for (const auto file : {FILE_PATH_FOR_NUMBER, FILE_PATH_FOR_BOOL})
        guarded([file] {
            // These two files are kept enciphered. One that starts with a brace when read plainly
            // holds open JSON and is emptied, so this belongs before Initialize loads them.
            if (files->Load(file, false).starts_with('{')) files->saveIfPossible("", file, false);
        });
}

void ClientConfig::GiveToPlayer() {
    using String = ClientConfigKey::ForString;
    // The account must be known by now, as it becomes part of the new keys.
    for (const auto key : {String::lastUpdate_announcement, String::lastUpdate_lobbyPopUp, String::favoriteCardList,
                           String::pointHintList}) {
        const Text value = getText(key);
        // Moved values leave an empty text behind, so a second call skips them and does not
        // overwrite the player's own with nothing.
        if (value.empty()) continue;
        // The save is left to the next line, which writes the new key and the emptied old one
        // together.
        setText(ofPlayer(key), value, true);
        setText(key, "", false);
    }
    guarded([file = customFile(ClientConfigKey::teamTypeIndex)] {
        const Text teams = files->Load(file, false);
        if (teams.empty()) return;
        // The copy is written before the source is emptied, so a stop between the two loses no
        // teams.
        files->Save(teams, ofPlayer(file), false);
        files->Save("", file, false);
    });
}

bool ClientConfig::AlreadyWatched(std::string_view key) {
    Initialize();
    // The stored text is the server day of the last watching, so the answer turns false again when
    // the day changes.
    return getText(key) == serverDay();
}

Text ClientConfig::getText(std::string_view key) { return state().texts.get(key); }
bool ClientConfig::getBool(std::string_view key) { return state().switches.get(key); }
double ClientConfig::getNumber(std::string_view key) { return state().numbers.get(key); }
int ClientConfig::toWhole(double number) { return roundToInt(number); }

void ClientConfig::setText(std::string_view key, Text value, bool delaySave) {
    state().texts.set(key, std::move(value), delaySave);
}
void ClientConfig::setBool(std::string_view key, bool value, bool delaySave) {
    state().switches.set(key, value, delaySave);
}
void ClientConfig::setNumber(std::string_view key, double value, bool delaySave) {
    state().numbers.set(key, value, delaySave);
}

void ClientConfig::warnOfType(std::string_view function) {
    // Expects a function signature as the compiler spells it, ending in "T = ", the type and one
    // closing bracket. From "[T = core::Kind]" it takes "core::Kind" as full name and "Kind" as
    // name. Without a colon, rfind gives npos, and adding 1 wraps to 0, which keeps the whole
    // name.
    const std::string_view type = function.substr(function.find("T = ") + 4);
    const std::string_view fullName = type.substr(0, type.size() - 1);
    const std::string_view name = fullName.substr(fullName.rfind(':') + 1);
    logWarning(format("Non-implement type, Type({0}), Name({1}) ", fullName, name));
}
