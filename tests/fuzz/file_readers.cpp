/*
 * Feeds damaged files to the code that reads settings, the account, downloads, archives and battle
 * logs. Most readers write the input into the run's own folder, call the program's usual way of
 * reading it, and check what must hold even for a broken file. Battles are read from text in
 * memory and fought again. Stored settings may be enciphered, so an input beginning with "="
 * stands for the clear text of such a file, which also tells a reader what to expect.
 */
#include <filesystem>
#include <optional>

#include "battle/battle_replay_log.h"
#include "battle/battle_run.h"
#include "battle/battle_world.h"
#include "battle/gzip.h"
#include "battle/sample_battle.h"
#include "core/client_config.h"
#include "core/de_encode.h"
#include "core/local_file_handler.h"
#include "core/system_config.h"
#include "engine/archive/gzip.h"
#include "engine/archive/zip_reader.h"
#include "engine/archive/zip_writer.h"
#include "engine/base/utf8.h"
#include "engine/bundle/bundle.h"
#include "engine/bundle/manifest.h"
#include "engine/bundle/text_asset.h"
#include "engine/draw/atlas.h"
#include "engine/files/files.h"
#include "engine/frame/frame.h"
#include "engine/records/json.h"
#include "engine/task/tasks.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/player_data.h"
#include "net/server_util.h"
#include "startup/bundle_manager.h"
#include "tests/fuzz/reader.h"

namespace {

std::string saved(std::string_view name) { return files::folders().persistent + "/" + std::string(name); }

// Leaves nothing of earlier inputs behind.
std::string save(std::string_view name, std::string_view bytes) {
    // Has to come before the write, since it clears the whole folder. A reader can therefore save
    // only one file for each input.
    files::remove(files::folders().persistent);
    files::writeCache(saved(name), bytes);
    return saved(name);
}

// A file as it is stored. Of an input that begins with "=" the rest is enciphered, so that the fuzzer gets past that.
std::string stored(const std::string& input) {
    if (!input.starts_with('=')) return input;
    return DeEncode::EncryptString(input.substr(1), DeEncode::cryptKey, DeEncode::cryptIV);
}

// None where the input is no text in the clear, or cannot be read.
template <class T>
std::optional<T> contentOf(const std::string& input) {
    // Tells a reader what the program should have found, by parsing the clear text without the
    // cipher. An input without "=" gives none even if it would parse.
    T content;
    return input.starts_with('=') && json::tryRead(textFromUtf8(input.substr(1)), content) ? std::optional(content)
                                                                                           : std::nullopt;
}

// What cannot be read may still be of use to somebody.
void expectAside(std::string_view file, const std::string& input) {
    // Inputs without "=" are raw bytes for the decoder, and nothing is demanded of them here.
    if (input.starts_with('=')) expect(files::exists(saved(file) + ".damaged"), "a damaged file is lost");
}

// T is the type of the values in this file. Whichever file was damaged, one value of each kind is
// set afterwards, so all three stores must still accept changes.
template <class T>
void readSettings(std::string_view file, const std::string& input) {
    save(file, stored(input));
    ClientConfig::Initialize();
    if (!contentOf<Map<Text, T>>(input)) expectAside(file, input);
    ClientConfig::Set(ClientConfigKey::ForNumber::volumn_bgm, 0.5f);
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    ClientConfig::Set(ClientConfigKey::ForString::pointHintList, Text("a"));
}

void readIdentity(const std::string& input) {
    using Identity = Shared<LocalDataCacheObject>;
    const char* const file = ClientData::LOCAL_CACHE_FILE_NAME_USER_DATA;
    save(file, stored(input));
    const auto identity = LocalFileHandler::instance->loadJson<Identity>(file, true);
    const auto content = contentOf<Identity>(input);
    if (!content) return expectAside(file, input);
    // Both sides are shared pointers, so they are compared as written JSON: == would only ask
    // whether they are the same object.
    expect(json::write(identity) == json::write(*content), "the account is lost");
}

void readServerConfig(const std::string& input) {
    save(SystemConfig::config_file_name, input);
    ServerUtil::GetDefaultGateWay();
    SystemConfig::GetPath();
}

void readFileList(const std::string& input) {
    save("filelist", input);
    // saved("") ends with a slash, so the download address is the folder into which the list was
    // just written.
    BundleManager::m_BaseDownloadingURL = saved("");
    // The fetch only moves on while frames run. One that never ends is left to the fuzzer's time
    // limit.
    const Task task = Tasks::start(nullptr, BundleManager::FileSizeFetch());
    while (task.isRunning()) runFrame(1 / 60.0);
    BundleManager::GetSizeText(BundleManager::needToUpdateFileSize);
}

void readArchive(const std::string& input) {
    const std::string path = save("a.zip", input), folder = saved("unpacked");
    const ZipReader zip(path);
    for (int i = 0; i < zip.count(); i++) zip.extract(i, folder);
    // An entry "../d", unpacked from the folder "unpacked", would land beside a.zip. Only the
    // archive and that folder may stand there, so one more name is a fault.
    int outside = 0;
    for (const auto& entry : std::filesystem::directory_iterator(files::folders().persistent))
        outside += entry.path() != path && entry.path() != folder;
    expect(outside == 0, "an archive writes outside of its folder");
}

// Goes through a real file, so save() must come before the read. It is called while the examples
// are put together, when folders() must already point into the run's folder.
std::string archive(const std::vector<std::pair<std::string, std::string>>& entries) {
    const std::string path = saved("example.zip");
    ZipWriter zip(path);
    for (const auto& [name, text] : entries) zip.add(name, text);
    zip.save();
    return files::read(path);
}

void readBundle(const std::string& input) {
    const Bundle bundle("fuzzed", save("a.bundle", input));
    // Asks for both names as each of three types, so an entry is also sought as something that it
    // is not.
    for (const auto* name : {"a", "b"}) {
        bundle.load<TextAsset>(name);
        bundle.load<Atlas>(name);
        bundle.load<Manifest>(name);
    }
}

// A battle of the sample world, as the server keeps it.
const std::string& storedBattle() {
    // The battle is fought once, at the first call, and its JSON serves every later one. The
    // BattleWorld is made before the battle and lives until it has been written.
    static const std::string stored = [] {
        const BattleWorld world;
        SampleBattle().enter();
        return json::write(BattleRun().stored());
    }();
    return stored;
}

// The log is JSON with a packed text inside. This unpacks that text, so the fuzzer changes the
// record itself and not its packing.
std::string replayRecord() {
    return GZip::DecompressString(json::read<Shared<BattleLog>>(storedBattle())->battleReplayLog);
}

// Fights it again.
void readBattleLog(const std::string& input) {
    const auto log = json::read<Shared<BattleLog>>(input);
    const BattleWorld world;
    BattleRun::again(log, {.longest = 20'000});
}

// Everything but the record comes from the whole battle, and the damaged record is packed anew.
// Changes thus reach the code that reads the record, instead of failing when it is unpacked.
void readReplayRecord(const std::string& input) {
    const auto log = json::read<Shared<BattleLog>>(storedBattle());
    log->battleReplayLog = GZip::CompressString(input);
    const BattleWorld world;
    BattleRun::again(log, {.longest = 20'000});
}

// The fixed text is checked with every input, whatever the input holds. The input is then tried as
// a packed log and, if that is refused, as plain gzip; a GameError from the second try may leave
// the reader.
void readPacked(const std::string& input) {
    expect(GZip::DecompressString(GZip::CompressString("a log")) == "a log", "packing loses texts");
    try {
        GZip::DecompressString(input);
    } catch (const GameError&) {
        gunzip(input);
    }
}

}  // namespace

std::vector<Reader> fileReaders() {
    std::vector<Reader> readers{
        {"server configuration", {json::write(SystemConfig::GenerateConfig("morva_rev"))}, readServerConfig},
        {"file list", {R"([{"filename":"icon","size":77,"crc":1234}])"}, readFileList},
        {"zip archive",
         {archive({{"a.json", "[1]"}, {"b/c.txt", "text"}, {"../d", ""}}), "PK\5\6" + std::string(18, 0)},
         readArchive},
        {"bundle", {archive({{"a.txt", "hello"}, {"b.manifest", "0123 icon"}, {"a.atlas", "{}"}})}, readBundle},
        {"packed log", {GZip::CompressString(std::string(300, 'a') + "bc"), gzip("abcabc")}, readPacked},
        {"replay record", {replayRecord()}, readReplayRecord},
        {"battle log", {storedBattle()}, readBattleLog},
    };
    // Gives three starting points: the clear text as the file itself, the same marked with "=",
    // and the enciphered file, whose own bytes the fuzzer can then damage.
    const auto add = [&](std::string_view file, const std::string& example, auto read) {
        readers.push_back({std::string(file), {example, "=" + example, stored("=" + example)}, read});
    };
    using Config = ClientConfig;
    add(Config::FILE_PATH_FOR_STRING, R"({"pointHintList":"a,b"})",
        [](const std::string& input) { readSettings<Text>(Config::FILE_PATH_FOR_STRING, input); });
    // One value is 0 instead of false, so the reading of bools meets a number from the start.
    add(Config::FILE_PATH_FOR_BOOL, R"({"battle_autoMode":true,"system_skipad":0})",
        [](const std::string& input) { readSettings<bool>(Config::FILE_PATH_FOR_BOOL, input); });
    // 0.800000011920929 is the float 0.8 widened to a double. The settings are set as floats but
    // read here as doubles.
    add(Config::FILE_PATH_FOR_NUMBER, R"({"system_language":2,"volumn_bgm":0.800000011920929})",
        [](const std::string& input) { readSettings<double>(Config::FILE_PATH_FOR_NUMBER, input); });
    add("identity", R"({"seqID":"7","deviceID":"d","publicID":"P7"})", readIdentity);
    return readers;
}
