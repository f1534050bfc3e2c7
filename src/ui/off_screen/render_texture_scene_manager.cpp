/*
 * Keeps card templates in one list, each with its own camera and render texture, and hands out
 * that texture with the key it is listed under. A request for a listed model adds a hold;
 * otherwise the template is made, put at a free place and appended. The list runs from the oldest
 * request to the newest, so a full list gives up its front entry. Holders give back their hold
 * under the same key, while certain changes of scene destroy all entries, held or not.
 */
#include "ui/off_screen/render_texture_scene_manager.h"

#include <algorithm>

#include "core/file_manager.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "engine/scene/survivor.h"
#include "engine/template/template.h"
#include "engine/text/format.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/card_information.h"
#include "net/card.h"

DEFINE_COMPONENT(RenderTextureSceneManager)

Ref<RenderTextureSceneManager> RenderTextureSceneManager::ins;

Ref<RenderTextureSceneManager> RenderTextureSceneManager::GetInstance() { return survivor(ins); }

void RenderTextureSceneManager::onCreated() {
    listening = Scene::activeChanged.add(
        [this](const std::string& from, const std::string& to) { ActiveSceneChanged(from, to); });
}

// The listener has captured this component, so it must not outlive it.
void RenderTextureSceneManager::onDestroyed() { Scene::activeChanged.remove(listening); }

// A card that carries other weapons is another model.
static Text keyOf(RenderTextureSceneManager::Kind kind, const CardData::Information& info, const Shared<Card>& card) {
    // A picture's key leaves out the weapons: id 12 gives "CG_12". A model gives "12_" without a
    // card, and with one the four weapon names follow the id, so other weapons make another entry.
    if (kind == RenderTextureSceneManager::Kind::Picture) return format("CG_{0}", info.id);
    Text mainBundle, mainAsset, subBundle, subAsset;
    if (!card) return format("{0}_", info.id);
    card->GetWeapon(nullptr, mainBundle, mainAsset, subBundle, subAsset);
    return format("{0}_{1}_{2}_{3}_{4}", info.id, mainBundle, mainAsset, subBundle, subAsset);
}

std::vector<RenderTextureSceneManager::Shown>::iterator RenderTextureSceneManager::find(std::string_view key) {
    return std::ranges::find_if(shown, [key](const Shown& card) { return card.key == key; });
}

Ref<RenderTextureSceneObject> RenderTextureSceneManager::GetRenderTextureSceneRawObject(std::string_view key) {
    const auto found = find(key);
    return found == shown.end() ? nullptr : found->object;
}

int RenderTextureSceneManager::holders(std::string_view key) {
    const auto found = find(key);
    return found == shown.end() ? 0 : found->holders;
}

RenderTextureSceneManager::Held RenderTextureSceneManager::GetRenderTextureSceneObject(Kind kind,
                                                                                       const CardData::Row& info,
                                                                                       const Shared<Card>& card) {
    if (!info) return {};
    const Text key = keyOf(kind, *info, card);
    // The forced release takes out the entry of an earlier picture, so the lookup below finds
    // nothing and a new one is made.
    if (kind == Kind::Picture) ReleaseRenderTextureSceneObject(key, true);
    if (const auto known = find(key); known != shown.end()) {
        known->holders++;
        // Moves the entry to the end as the newest request: [A, B, C] becomes [A, C, B] when B is
        // asked for. The iterator then points at C, which is why the next line reads the back of
        // the list.
        std::rotate(known, known + 1, shown.end());
        return {key, shown.back().object->GetRenderTexture()};
    }
    const auto page = FileManager::LoadTemplate(kind == Kind::Picture ? "RenderTextureCG" : "RenderTextureObj");
    if (!page) return {};
    Object& tree = page->make(object());
    const Ref<RenderTextureSceneObject> made = tree.getInChildren<RenderTextureSceneObject>();
    if (!made) {
        logError(format("The template for {0} has no RenderTextureSceneObject", key));
        tree.destroy();
        return {};
    }
    // Must come before the new entry is appended: it may remove the front one, and it looks only
    // at places already taken.
    const int place = FreePlace();
    // With the default offset, place 0 stands at x 10000 and place 2 at x 30000, so that one
    // card's camera doesn't see its neighbour.
    if (RTSMaxCount > 0) tree.worldPosition({float(place * RTSOffset + 10000), 0, 0});
    shown.push_back({key, made, tree, place});
    kind == Kind::Picture ? made->ShowPicture(info, card) : made->ShowModel(info);
    return {key, made->GetRenderTexture()};
}

int RenderTextureSceneManager::FreePlace() {
    if (RTSMaxCount > 0 && int(shown.size()) >= RTSMaxCount) {
        logWarning("RenderTextureSceneManager : 同時存在的物件已超過 RTSMaxCount，移除參考時間最早物件");
        // Passes a copy of the key, since the release erases the entry that owns the original.
        ReleaseRenderTextureSceneObject(Text(shown.front().key), true);
    }
    // Takes the lowest unused number, so gaps are filled again: with 0 and 2 taken it gives 1.
    int place = 0;
    while (std::ranges::count(shown, place, &Shown::place)) place++;
    return place;
}

void RenderTextureSceneManager::ReleaseRenderTextureSceneObject(std::string_view key, bool forceRemove) {
    const auto found = find(key);
    // An unknown key does nothing, so a holder may still release after a change of scene has
    // emptied the list. Otherwise the count goes down first: of two holders, the first to release
    // leaves the entry in place unless it forces.
    if (found == shown.end() || (--found->holders > 0 && !forceRemove)) return;
    if (found->tree) found->tree->destroy();
    shown.erase(found);
}

void RenderTextureSceneManager::ActiveSceneChanged(std::string_view previous, std::string_view current) {
    constexpr std::pair<std::string_view, std::string_view> kClearing[] = {{"1_Download_Avatar", "2_Lobby"},
                                                                           {"2_Lobby", "4_battle"},
                                                                           {"2_Lobby", "3_Gacha"},
                                                                           {"3_Gacha", "2_Lobby"},
                                                                           {"4_battle", "2_Lobby"}};
    // Entering either of these two scenes clears from anywhere; other moves must match a pair in
    // its direction. From "4_battle" to "3_Gacha", for example, everything stays.
    if (current != "0_Initial" && current != "0_Title" && !std::ranges::count(kClearing, std::pair(previous, current)))
        return;
    for (const Shown& card : shown)
        if (card.tree) card.tree->destroy();
    shown.clear();
}
