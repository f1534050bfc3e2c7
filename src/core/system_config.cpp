/*
 * Supplies the client's configuration, loaded at the first call of global(). Normally it comes
 * from the local file, which is written from the chosen server or the built-in defaults when it
 * gives no entries. UseServer and Repair only change or remove the file and clear _isLoad, so the
 * next global() reads it again. With LoadFromURL, LoadConfigFromURL must first bring the text that
 * Load parses.
 */
#include "core/system_config.h"

#include "core/de_encode.h"
#include "core/local_file_handler.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/device/device.h"
#include "engine/files/files.h"
#include "engine/random/random.h"
#include "engine/records/json.h"
#include "engine/web/resends.h"
#include "engine/web/transfers.h"

namespace {
SystemConfig config;
}  // namespace
SystemConfig* const SystemConfig::instance = &config;
bool SystemConfig::LoadFromURL = false;
static const ResetStep reset([] {
    // Assigns into the same object, so the instance pointer stays valid across a reset.
    config = SystemConfig();
    SystemConfig::LoadFromURL = false;
});

const Map<Text, Text>& SystemConfig::global() {
    if (!_isLoad) Load();
    return global_;
}

void SystemConfig::Load() {
    if (!LoadFromURL) loadFile();
    // In the web variant this stays false until a downloaded text has been parsed, so each
    // global() tries again.
    _isLoad = !LoadFromURL || (!loadedURLConfig.empty() && json::tryRead(loadedURLConfig, global_));
    // Set after loading, so these two override whatever the file says and are not written to it.
    // They are there even before a download, which GetPath relies on.
    global_.set("product_id", product_id);
    global_.set("game_version", device().gameVersion);
}

void SystemConfig::loadFile() {
    const auto& files = *LocalFileHandler::instance;
    global_ = files.loadJson<Map<Text, Text>>(config_file_name, false);
    if (!global_.empty()) return;
    // A server chosen with UseServer outlives Repair: the new file is made from it, not from the
    // defaults.
    global_ = chosen_.empty() ? GenerateConfig(config_default_generate_key) : chosen_.copy();
    files.saveIfPossible(json::write(global_), config_file_name, false);
}

void SystemConfig::UseServer(const Text& host, const Text& port) {
    chosen_ = {{"game_server_address", host}, {"game_server_port", port}};
    LocalFileHandler::instance->Save(json::write(chosen_), config_file_name, false);
    _isLoad = false;
}

bool SystemConfig::Repair() {
    _isLoad = false;
    return files::tryRemove(LocalFileHandler::instance->dir() + "/" + std::string(config_file_name));
}

Map<Text, Text> SystemConfig::GenerateConfig(std::string_view settingName) {
    logInfo("Generate config: " + std::string(settingName));
    if (settingName == "morva_rev")
        return {{"game_server_address", GAME_SERVER},
                {"game_server_protocol", "https"},
                {"game_server_port", "12320"},
                {"isUseAssetBundle", "false"},
                {"isLocalStaticData", "false"}};
    if (settingName == "morva_ob")
        return {{"game_server_address", SECOND_GAME_SERVER},
                {"game_server_protocol", "http"},
                {"game_server_port", "12321"},
                {"isUseAssetBundle", "false"},
                {"isLocalStaticData", "false"}};
    // An unknown setting name gives an empty map, not an error.
    return {};
}

std::string SystemConfig::GetPath() {
    const std::string version = instance->global().get("game_version");
    return version + DeEncode::EncryptFast(version + instance->global().get("product_id"), Keys::configPathKey);
}

Routine SystemConfig::LoadConfigFromURL() {
    if (!LoadFromURL) co_return;
    const std::string path = GetPath();
    for (Resends resends;;) {
        const Shared<Transfer> transfer = Transfers::get(path);
        co_await Wait::until([transfer] { return transfer->done(); });
        if (transfer->error().empty()) {
            instance->loadedURLConfig = DeEncode::DecryptFast(transfer->text(), Keys::configDataKey);
            logInfo("Download config success");
            break;
        }
        const auto& global = instance->global();
        logError("Download config failed from [" + path + "] ver [" + global.get("game_version") + "] pID [" +
                 global.get("product_id") + "]");
        if (!resends.again()) co_return;
        // The random pause keeps many clients that failed together from all asking again at the
        // same moment.
        co_await Wait::seconds(Random::range(1, 3));
    }
    co_await Wait::frame();
}
