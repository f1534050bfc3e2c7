/*
 * Builds the small skeleton figures of a card, one kind for battle and one for the map, and plays
 * the battle figure's animations. A set-up destroys the old figure, tries the card's own bundle,
 * asset and skin, and falls back on the figure named in the configuration if that fails. The new
 * figure is returned, and the caller has to store it in place of the old one. The idle animation
 * chosen at set-up travels on the battle figure itself, so that IdleAnimation can return to it
 * after a blow.
 */
#include "cards/my_unit_sprite.h"
#include "core/file_manager.h"
#include "core/project_config.h"
#include "engine/base/log.h"
#include "engine/figure/figure.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/tiles/skeleton_skin_helper.h"

using Config = ProjectConfig;

// Loads the data before it copies the template, so a failed load returns null and leaves no empty
// object under the root. The copy is switched on explicitly, since the template may be kept
// inactive. The standing figure is made here too.
Ref<Figure> makeFigure(Object& root, const Object& figureTemplate, std::string_view bundle, std::string_view asset,
                       int order) {
    const auto data = FileManager::LoadSkeletonAsset(bundle, asset);
    if (!data) return nullptr;
    Object& o = figureTemplate.copy(&root);
    o.name(std::string(asset));
    o.active(true);
    Figure& figure = o.getOrAdd<Figure>();
    figure.data(data);
    figure.sortingOrder(order);
    figure.loops = true;
    return figure;
}

// On a battle figure: what its card does between two blows.
class BattleIdle : public Component {
    COMPONENT(BattleIdle, Component)
public:
    // Written by Setup_btChar and read by IdleAnimation. A figure taken straight from
    // Setup_btChar_default has no such component and gets the constant idle name there.
    Text animation;
};
DEFINE_COMPONENT(BattleIdle)

namespace {

// The two kinds of small figures: as messages call them, and in the keys of the usual figure.
struct Kind {
    std::string_view title, key;
};
constexpr Kind kBattle{"BattleSD", "battlechar"}, kMap{"MapSD", "mapchar"};

// What makeFigure needs besides the asset. ownFigure dereferences both references without a test,
// so its callers check them first; usualFigure checks them itself.
struct Place {
    Ref<Object> root, figureTemplate;
    int order;
};

// The text is itself the pattern, so each {0} in it becomes the title: for kMap, "Load {0} failed,
// use default {0}." reads "Load MapSD failed, use default MapSD."
void warn(std::string_view what, const Kind& kind) { logWarning(format(what, kind.title)); }

// The last resort, so it is less strict than ownFigure: if the skin can't be set, that is only
// logged and the figure is kept.
Ref<Figure> usualFigure(const Kind& kind, const Place& at) {
    if (!at.root || !at.figureTemplate) return nullptr;
    // For kMap and "skin" the key is "4_default_mapchar_skin".
    const auto setting = [&](std::string_view name) {
        return ConfigStringData::GetInstance()->GetConfig(format("4_default_{0}_{1}", kind.key, name));
    };
    const auto figure = makeFigure(*at.root, *at.figureTemplate, setting("bundle"), setting("asset"), at.order);
    const Text skin = setting("skin");
    if (!figure)
        warn("Load default {0} failed.", kind);
    else if (!skin.empty() && !MyUnitSprite::SetSkinCheck(*figure, skin))
        logWarning("Set skin failed: " + skin);
    return figure;
}

// The card's own figure in that skin, if it names one; else none, with a warning.
Ref<Figure> ownFigure(const Kind& kind, const Place& at, const Text& bundle, const Text& asset, const Text& skin) {
    const auto figure = makeFigure(*at.root, *at.figureTemplate, bundle, asset, at.order);
    if (!figure) return warn("Load {0} failed, use default {0}.", kind), nullptr;
    // An empty skin counts as success: the figure keeps the look it was loaded with.
    if (skin.empty() || MyUnitSprite::SetSkinCheck(*figure, skin)) return figure;
    warn("Set skin failed: " + skin + ", use default {0}.", kind);
    // By now the figure already stands under the root, so it must go before the caller adds the
    // usual one, or both would be there.
    figure->object().destroy();
    return nullptr;
}

}  // namespace

// Without a card, root or template it returns null and leaves the old figure alone. Past that
// check the old one is destroyed even if nothing new can be made, so the caller must take over the
// result, null included.
Ref<Figure> MyUnitSprite::Setup_btChar(const Row& card, const Profile& profile, Ref<Figure> old, Ref<Object> root,
                                       Ref<Object> figureTemplate, int order) {
    if (!card || !root || !figureTemplate) return nullptr;
    Clear_sd(old);
    const Profile player = profile ? profile : ClientData::instance->myProfile;
    const Text asset = CardData::GetSkeletonAssetName_battle(card, player);
    // A main card passes no skin, because Dress sets its look further down; its own figure is then
    // given up only when the load fails.
    auto figure = ownFigure(kBattle, {root, figureTemplate, order}, card->btSpineBundle, asset,
                            card->isMain ? Text("") : card->btSpineSkin);
    // Noted before the fallback fills the variable: only the card's own figure is dressed as the
    // player, while the usual one keeps the skin from the configuration.
    const bool isOwn = bool(figure);
    if (!isOwn) figure = Setup_btChar_default(root, figureTemplate, order);
    if (!figure) return nullptr;
    if (isOwn && card->isMain && player) SkeletonAvatarHelper::Dress(*figure, *player);
    // For the usual figure this replaces the idle that Setup_btChar_default has just started.
    const Text idle = figure->object().getOrAdd<BattleIdle>().animation = CardData::GetIdleName_battle(card);
    figure->animation(idle);
    // The usual figure is renamed as well, so the object bears the card's asset name whichever
    // figure was made.
    figure->object().name(asset);
    return figure;
}

Ref<Figure> MyUnitSprite::Setup_btChar_default(Ref<Object> root, Ref<Object> figureTemplate, int order) {
    const auto figure = usualFigure(kBattle, {root, figureTemplate, order});
    if (figure) figure->animation(Config::SD_ANIMATE_NAME_IDLE);
    return figure;
}

// Same steps and same handling of the old figure as in Setup_btChar, but a main card gets its look
// from the skin's name instead of from Dress.
Ref<Figure> MyUnitSprite::Setup_mapChar(const Row& card, const Profile& profile, Ref<Figure> old, Ref<Object> root,
                                        Ref<Object> figureTemplate, int order) {
    if (!card || !root || !figureTemplate) return nullptr;
    Clear_sd(old);
    const Profile player = profile ? profile : ClientData::instance->myProfile;
    Text asset = card->mapSpineAsset, skin = card->mapSpineSkin;
    if (card->isMain && player) {
        asset = CardData::Information::GetMainCardAsset(asset, player);
        // A female player with hairID 3 gets "1000_f_3". If the figure lacks that skin, ownFigure
        // drops the figure altogether and the usual one is used.
        skin = format("1000_{0}_{1}", player->gender == Gender::FEMALE ? "f" : "m", player->hairID);
    }
    auto figure = ownFigure(kMap, {root, figureTemplate, order}, card->mapSpineBundle, asset, skin);
    if (!figure) figure = Setup_mapChar_default(root, figureTemplate, order);
    if (!figure) return nullptr;
    figure->animation(Config::SD_MAP_CHAR_ANIMATE_IDLE_FRONT);
    figure->object().name(asset);
    return figure;
}

// Starts no animation, unlike its battle counterpart; Setup_mapChar does so afterwards, and a
// direct caller has to do it as well.
Ref<Figure> MyUnitSprite::Setup_mapChar_default(Ref<Object> root, Ref<Object> figureTemplate, int order) {
    return usualFigure(kMap, {root, figureTemplate, order});
}

void MyUnitSprite::Setup_btChar_skeleton(const Row& card, const Profile& profile) {
    // Repeats the test in Setup_btChar for a reason: that one would return null with the old
    // figure still standing, and the assignment below would then lose the only reference kept
    // here.
    if (!card || !skeletonBattleCharRoot || !skeletonBattleCharTemplate) return;
    skeletonBattleChar = Setup_btChar(card, profile, skeletonBattleChar, skeletonBattleCharRoot,
                                      skeletonBattleCharTemplate, skeletonBattleCharSortOrder);
}

void MyUnitSprite::Setup_mapChar_skeleton(const Row& card, const Profile& profile) {
    if (!card || !skeletonMapCharRoot || !skeletonMapCharTemplate) return;
    skeletonMapChar = Setup_mapChar(card, profile, skeletonMapChar, skeletonMapCharRoot, skeletonMapCharTemplate,
                                    skeletonMapCharSortOrder);
}

// Only a figure that carries a SkeletonAvatarHelper can change its look in place; for the others
// RefreshBtChar changes nothing and returns false.
bool MyUnitSprite::CanRefreshBtChar() const {
    return skeletonBattleChar && skeletonBattleChar->object().get<SkeletonAvatarHelper>();
}

bool MyUnitSprite::RefreshBtChar(Gender gender, int hair, int face) {
    if (!CanRefreshBtChar()) return false;
    auto& helper = componentOf<SkeletonAvatarHelper>(skeletonBattleChar->object());
    helper.Gender = int(gender);
    helper.HairID = hair;
    helper.FaceID = face;
    helper.Refresh();
    return true;
}

// Accepts null. It can't reset the caller's variable, so callers overwrite it or empty it with
// std::exchange.
void MyUnitSprite::Clear_sd(const Ref<Figure>& figure) {
    if (figure) figure->object().destroy();
}

// --- Animations

void MyUnitSprite::IdleAnimation() {
    if (skeletonChar) skeletonChar->animation(idle_.empty() ? Text(Config::CHAR_ANIMATE_NAME_IDLE) : idle_);
    if (!skeletonBattleChar) return;
    const BattleIdle* const own = skeletonBattleChar->object().get<BattleIdle>();
    skeletonBattleChar->animation(own ? own->animation : Text(Config::SD_BATTLE_CHAR_ANIMATE_NAME_IDLE));
}
void MyUnitSprite::WalkAnimation() {
    if (skeletonBattleChar) skeletonBattleChar->animation(Config::SD_BATTLE_CHAR_ANIMATE_NAME_WALK);
}

// If the figure lacks the animation, nothing is touched and the current one goes on. The entry
// doesn't loop, and a from of 0.5 starts it at time 0.5 instead of at its beginning.
void MyUnitSprite::playOnce(std::string_view animation, bool thenIdle, float from) {
    if (!skeletonBattleChar || !skeletonBattleChar->hasAnimation(animation)) return;
    skeletonBattleChar->clear();
    const auto entry = skeletonBattleChar->play(0, animation, false);
    entry->time = from;
    if (thenIdle) entry->onEnd = On(this, [this] { IdleAnimation(); });
}
void MyUnitSprite::TriggerAttackAnimation(float from) { playOnce(Config::SD_BATTLE_CHAR_ANIMATE_NAME_ATK, true, from); }
void MyUnitSprite::TriggerWoundAnimation() { playOnce(Config::SD_BATTLE_CHAR_ANIMATE_NAME_WOUND, true); }
// No idle follows, so the figure doesn't get up again until another animation is asked for.
void MyUnitSprite::TriggerDeadAnimation() { playOnce(Config::SD_BATTLE_CHAR_ANIMATE_NAME_DEAD, false); }
