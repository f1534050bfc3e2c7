#pragma once
#include "engine/base/map.h"
#include "engine/task/routine.h"

// Where the game server is and which client this is: texts from the file "Global.txt", which the first start writes.
class SystemConfig {
public:
    static SystemConfig* const instance;

    // "game_server_address", "game_server_port", "game_server_protocol", "product_id", "game_version" ...
    const Map<Text, Text>& global();
    void Load();
    // In place of the build's own, until the program ends: for development and tests.
    void UseServer(const Text& host, const Text& port);
    // The file is made anew. It holds nothing of the player's. False: it could not be removed.
    bool Repair();
    static Map<Text, Text> GenerateConfig(std::string_view settingName);

    // The variant that fetches the configuration by web; switched off in this build.
    static bool LoadFromURL;
    static Routine LoadConfigFromURL();
    static std::string GetPath();

    static constexpr std::string_view config_file_name = "Global.txt";
    static constexpr std::string_view config_default_generate_key = "morva_rev";
    static constexpr std::string_view product_id = "qd07_android";

private:
    void loadFile();
    Map<Text, Text> global_, chosen_;
    bool _isLoad = false;
    Text loadedURLConfig;
};
