#include "battle/battle_world.h"

#include <filesystem>

#include "core/de_encode.h"
#include "core/local_database.h"
#include "engine/archive/zip_writer.h"
#include "engine/files/files.h"
#include "masterdata/master_data_manager.h"

namespace fs = std::filesystem;

namespace {

template <class F>
void eachFile(const fs::path& folder, F f) {
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            f(fs::relative(entry.path(), folder).generic_string(), files::read(entry.path().string()));
}

}  // namespace

BattleWorld::BattleWorld(const std::string& folder) {
    eachFile(folder + "/tables", [](const std::string& name, const std::string& table) {
        LocalDatabase::AddTable(name, DeEncode::EncryptString(table, DeEncode::cryptKey, DeEncode::cryptIV));
    });
    Routine setup = MasterDataManager::instance->Setup();
    while (setup.step()) {
    }
    const std::string path = files::folders().persistent + "/battle_scripts";
    files::createFolder(files::folders().persistent);
    ZipWriter archive(path);
    eachFile(folder + "/bundles/script",
             [&](const std::string& name, const std::string& script) { archive.add(name, script); });
    archive.save();
    scripts = New<Bundle>("script", path);
    files::remove(path);
}
