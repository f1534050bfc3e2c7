#pragma once
#include "masterdata/card_data.h"
#include "ui/off_screen/render_texture_scene_object.h"

// Cards that are drawn off the screen, for textures in pages. Whoever asks for one holds it until the release; when too
// many are there, the one that was asked for longest ago goes.
//
//   const auto held = RenderTextureSceneManager::GetInstance()->GetRenderTextureSceneObject(Kind::Model, info);
//   texture->mainTexture(held.texture);
//   texture->object().get<AutoReleaseRenderTexture>()->SetKey(held.key);
class RenderTextureSceneManager : public Component {
    COMPONENT(RenderTextureSceneManager, Component)
public:
    static Ref<RenderTextureSceneManager> GetInstance();

    FIELD(int, RTSMaxCount) = 10;
    FIELD(int, RTSOffset) = 10000;  // from one to the next

    enum class Kind {
        Picture,  // as the lobby shows the card; made anew each time
        Model,    // as it walks about; shared by those who ask for the same one
    };
    struct Held {
        Text key = "";  // empty: it could not be shown
        Shared<Texture> texture;
    };
    Held GetRenderTextureSceneObject(Kind kind, const CardData::Row& info, const Shared<Card>& card = nullptr);
    Ref<RenderTextureSceneObject> GetRenderTextureSceneRawObject(std::string_view key);
    int holders(std::string_view key);
    // Forced, it goes whoever else holds it.
    void ReleaseRenderTextureSceneObject(std::string_view key, bool forceRemove);

protected:
    void onCreated() override;
    void onDestroyed() override;

private:
    struct Shown {
        Text key;
        Ref<RenderTextureSceneObject> object;
        Ref<Object> tree;  // the whole template
        int place = 0;
        int holders = 1;
    };
    std::vector<Shown>::iterator find(std::string_view key);
    int FreePlace();
    void ActiveSceneChanged(std::string_view previous, std::string_view current);

    std::vector<Shown> shown;  // the one that was asked for longest ago first
    int listening = 0;
    static Ref<RenderTextureSceneManager> ins;
};
