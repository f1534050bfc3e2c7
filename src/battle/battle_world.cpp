/*
 * Loads a folder of readable tables and scripts into the form the battle code uses: encrypted rows
 * in LocalDatabase, the master data set up, and the scripts packed and opened as the bundle
 * `script`.
 */
#include "battle/battle_world.h"

#include <filesystem>

#include "core/de_encode.h"
#include "core/local_database.h"
#include "engine/archive/zip_writer.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "masterdata/master_data_manager.h"
#include "masterdata/table_files.h"

namespace fs = std::filesystem;

BattleWorld::BattleWorld(const std::string& folder) {
    for (const auto& [name, rows] : readTableFiles(folder + "/tables"))
        LocalDatabase::AddTable(name,
                                DeEncode::EncryptString(json::write(rows), DeEncode::cryptKey, DeEncode::cryptIV));
    Routine setup = MasterDataManager::instance->Setup();
    // The routine is stepped to its end here, so the constructor returns only when Setup has
    // finished.
    while (setup.step()) {
    }
    const std::string path = files::folders().persistent + "/battle_scripts";
    files::createFolder(files::folders().persistent);
    ZipWriter archive(path);
    for (const auto& script : fs::directory_iterator(folder + "/bundles/script"))
        archive.add(script.path().filename().string(), files::read(script.path().string()));
    archive.save();
    scripts = New<Bundle>("script", path);
    // The archive serves only to create the bundle and is removed once that exists.
    files::remove(path);
}
