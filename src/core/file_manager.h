#pragma once
#include <string>
#include <string_view>

#include "engine/base/map.h"
#include "engine/base/ref.h"
#include "engine/base/shared.h"

class Atlas;
class Object;
class Template;
class Texture;
class SkeletonData;
struct AudioClip;
struct TextAsset;
struct VideoClip;

// Loaded assets by name, wherever they are kept. All of it answers at once: what is missing, or whose bundle is not
// there yet, is none. A path is "bundle/asset"; without a bundle, each kind has its usual one.
class FileManager {
public:
    // The last "/" parts the two; the bundle comes out in lower case, empty when there is none.
    static void AnalysisPath(std::string_view path, std::string& bundle, std::string& asset);

    // Bundles "2D" and "2d" also hold the textures that come with the program.
    static Shared<Texture> LoadTexture(std::string_view bundle, std::string_view file);
    static Shared<Texture> LoadTexture(std::string_view name);
    static Shared<Texture> LoadBG(std::string_view name);
    static Shared<Atlas> LoadIcon(std::string_view bundle, std::string_view name);
    static Shared<Atlas> LoadIcon(std::string_view path);
    // Found atlases are remembered; newer bundles may bring others.
    static void forgetIcons();

    static Shared<Template> LoadFX(std::string_view bundle, std::string_view name);
    static Shared<Template> LoadFX(std::string_view path);
    static Shared<Template> LoadTemplate(std::string_view name);
    static Shared<Template> LoadTemplate(std::string_view bundle, std::string_view name);
    static Shared<Template> LoadTileMap(std::string_view name);
    static Shared<Template> LoadCutScene(std::string_view name);
    static Shared<Template> Load3D(std::string_view bundle, std::string_view name);
    static Shared<Template> LoadUI(std::string_view bundle, std::string_view name, std::string_view langTag = "");
    // A new copy of the page below `root`, in its middle.
    static Ref<Object> OpenUI(std::string_view bundle, std::string_view uiName, Ref<Object> root, bool active,
                              std::string_view langTag = "");

    static Shared<AudioClip> LoadSFX(std::string_view bundle, std::string_view name);
    static Shared<AudioClip> LoadSFX(std::string_view path);
    static Shared<AudioClip> LoadBGM(std::string_view path);
    static Shared<AudioClip> LoadCV(std::string_view bundle, std::string_view name);
    static Shared<AudioClip> LoadVoice(std::string_view path);
    static Shared<VideoClip> LoadVideo(std::string_view bundle, std::string_view name);
    static Shared<VideoClip> LoadVideo(std::string_view path);

    static Shared<TextAsset> LoadTextAsset(std::string_view path, std::string_view langTag = "");
    static Shared<TextAsset> LoadTextFromBundle(std::string_view bundle, std::string_view name,
                                                std::string_view langTag = "");
    static Shared<SkeletonData> LoadSkeletonAsset(std::string_view bundle, std::string_view name);
    static Shared<SkeletonData> LoadSkeletonAsset(std::string_view path);

private:
    static Map<Text, Shared<Atlas>> cachedIconAssets;  // every icon of a list asks for the same atlas
};
