#include "app/scenes.h"

#include <filesystem>

#include "core/local_database.h"
#include "engine/archive/zip_reader.h"
#include "engine/bundle/bundle.h"
#include "engine/files/files.h"
#include "engine/scene/scene.h"
#include "engine/task/tasks.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_label.h"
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

bool isInSight(const Object& screen) {
    bool isAny = false;
    screen.eachInChildren<UIWidget>([&](const UIWidget& widget) {
        const auto* const label = dynamic_cast<const UILabel*>(&widget);
        isAny |= widget.object().isActiveInScene() && widget.alpha() > 0 && !(label && label->text().empty());
    });
    return isAny;
}

// Some components hide their page until somebody opens it, or close it without a server.
Routine tellHowToSee(Ref<Object> screen, fs::path file) {
    co_await Wait::seconds(0.5);
    if (isInSight(*screen)) co_return;
    std::fprintf(stderr, "client: %s is not in sight without the game around it; try ./run --hall --open %s\n",
                 file.filename().c_str(), file.stem().c_str());
}

Routine showPage(Ref<Object> screen, std::string text, std::string file) {
    openContent();
    co_await MasterDataManager::instance->Setup();
    Template::isChecked = Template::tellsEmptySlots = true;
    if (const auto page = Template::parse(text, file)) page->make(screen);
    co_await tellHowToSee(screen, file);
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
