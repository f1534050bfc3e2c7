#include "app/scenes.h"

#include "engine/files/files.h"
#include "engine/scene/scene.h"
#include "engine/task/tasks.h"
#include "engine/template/template.h"
#include "masterdata/master_data_manager.h"

// With the tables that the device has: without them there are only the title's captions.
static Routine showPage(Ref<Object> screen, std::string file) {
    co_await MasterDataManager::instance->Setup();
    if (const auto page = Template::parse(files::read(file), file)) page->make(screen);
}

void defineShowScene(const std::string& file) {
    Scene::define(kFirstScene, [file] {
        Object& screen = Template::byName("pieces/screen")->make();
        Tasks::start(nullptr, showPage(screen, file));
    });
}

void defineScenes() {
    for (const char* name : {kFirstScene, "0_Initial", "0_Title", "1_Download_Avatar", "2_Lobby", "3_Gacha",
                             "3_GachaAnimate", "4_battle", "10_CastleEditor", "80_ForceReLogin", "90_ResourceCheck"})
        Scene::define(name, [name] {
            if (const auto scene = Template::byName(std::string("scenes/") + name))
                scene->make();
            else
                throw GameError(std::string("the scene \"") + name + "\" has no template yet");
        });
}
