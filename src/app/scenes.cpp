#include "app/scenes.h"

#include <filesystem>

#include "core/local_database.h"
#include "engine/archive/zip_reader.h"
#include "engine/bundle/bundle.h"
#include "engine/files/files.h"
#include "engine/scene/scene.h"
#include "engine/task/tasks.h"
#include "engine/template/template.h"
#include "masterdata/master_data_manager.h"
#include "startup/bundle_manager.h"

namespace fs = std::filesystem;

namespace {

// What the content server would give, taken from beside the program.
void openContent() {
    static std::vector<std::unique_ptr<Bundle>> bundles;
    const fs::path content = fs::path(files::folders().shipped).parent_path() / "content";
    const std::string platform = BundleManager::GetPlatformName();
    for (const auto& file : fs::directory_iterator(content / platform))
        if (const std::string name = file.path().filename(); name != platform && name != "filelist")
            bundles.push_back(std::make_unique<Bundle>(name, file.path()));
    const ZipReader tables(content / "table/clientData.zip");
    for (int i = 0; i < tables.count(); i++) LocalDatabase::AddTable(tables.name(i), tables.read(i));
}

Routine showPage(Ref<Object> screen, std::string text, std::string file) {
    openContent();
    co_await MasterDataManager::instance->Setup();
    Template::isChecked = Template::tellsEmptySlots = true;
    if (const auto page = Template::parse(text, file)) page->make(screen);
}

}  // namespace

void defineShowScene(const std::string& file) {
    Scene::define(kFirstScene, [text = files::read(file), file] {
        Object& screen = Template::byName("pieces/screen")->make();
        Tasks::start(nullptr, showPage(screen, text, file));
    });
}

void defineScenes() {
    for (const char* name :
         {kFirstScene, "0_Initial", "0_Title", "1_Download_Avatar", "2_Lobby", "3_Gacha", "3_GachaAnimate", "4_battle",
          "10_CastleEditor", "80_ForceReLogin", "90_ReplayCheck", "90_ResourceCheck"})
        Scene::define(name, [name] {
            if (const auto scene = Template::byName(std::string("scenes/") + name))
                scene->make();
            else
                throw GameError(std::string("the scene \"") + name + "\" has no template yet");
        });
}
