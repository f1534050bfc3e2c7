#include "app/scenes.h"

#include "engine/files/files.h"
#include "engine/scene/scene.h"
#include "engine/template/template.h"

void defineShowScene(const std::string& file) {
    Scene::define(kFirstScene, [file] {
        Object& screen = Template::byName("pieces/screen")->make();
        if (const auto page = Template::parse(files::read(file), file)) page->make(screen);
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
