/*
 * Shows a card at full size as a skeleton figure, a 3D model or a flat texture, one at a time.
 * Each public set-up stops the one still running and hands over to the show methods; for an
 * ordinary card these try the figure, then the model, then the texture. A figure or texture that
 * was shown leaves its mark in markLast_big, which lets a repeated request skip the load and lets
 * IsSameCard compare. A new figure waits in coming_ for a frame before it becomes skeletonChar.
 */
#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "core/project_config.h"
#include "engine/base/log.h"
#include "engine/bundle/asset_source.h"
#include "engine/figure/figure.h"
#include "engine/template/template.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/tiles/skeleton_skin_helper.h"

using Info = CardData::Information;

// --- What is shown, by name

static std::string markOfPicture(std::string_view bundle, std::string_view asset) {
    return format("picture_{0}_{1}", bundle, asset);
}
// Cards may share a figure, each in a skin of its own.
static std::string markOfFigure(std::string_view bundle, std::string_view asset, std::string_view skin) {
    return format("figure_{0}_{1}_{2}", bundle, asset, skin);
}
// Names the look and not the card: main cards count as the same while gender, hair and face agree.
static std::string markOfPlayer(const UserInfo& player) {
    return format("player_{0}_{1}_{2}", player.gender, player.hairID, player.faceID);
}
static Text storyBundle(std::string_view kind) {
    return ConfigStringData::GetInstance()->GetConfig("x_event_image_bundle_" + std::string(kind));
}

// The card takes precedence; cardID is only looked up when no card is given.
bool MyUnitSprite::IsSameCard(int cardID, Row card, Profile profile) const {
    if (markLast_big.empty()) return false;
    if (!card) card = CardData::GetInstance()->GetDataInfo(cardID);
    if (!profile) profile = ClientData::instance->myProfile;
    // Must build the same marks as showStranger does for an id without a card, including the
    // constant skin name.
    if (!card)
        return markLast_big == markOfFigure(storyBundle("spine"), toText(cardID), ProjectConfig::CHAR_SKIN_NAME) ||
               markLast_big == markOfPicture(storyBundle("texture"), toText(cardID));
    if (card->isMain) return profile && markLast_big == markOfPlayer(*profile);
    // Whether the figure or the texture was shown depended on the limit and on what could be
    // loaded, so either mark will do.
    return markLast_big ==
               markOfFigure(card->tachieSpineBundle, card->tachieSpineAsset, CardData::GetSkinName_tachie(card)) ||
           markLast_big == markOfPicture(card->tachieBundle, card->tachieAsset);
}

// --- Set-ups: each ends the one that still runs

Routine MyUnitSprite::Setup_big(int cardID, Profile profile, Callback<> cb) {
    co_await begin(showStranger(cardID, std::move(profile), std::move(cb)));
}
Routine MyUnitSprite::Setup_big(Row card, Profile profile, bool setupSD, Callback<> cb, int limit) {
    co_await begin(showCard(std::move(card), std::move(profile), setupSD, std::move(cb), limit));
}
Routine MyUnitSprite::Setup_big_skeleton(Text bundle, Text asset, Callback<> cb) {
    co_await begin(showFigure(std::move(bundle), std::move(asset), std::move(cb)));
}
void MyUnitSprite::Setup_big_texture(std::string_view bundle, std::string_view asset, const Callback<>& cb) {
    // This set-up needs no task of its own, but one still running would later replace the texture.
    stopSetup();
    showTexture(bundle, asset, cb);
}
bool MyUnitSprite::Setup_3D(std::string_view bundle, std::string_view asset) {
    stopSetup();
    return showModel(bundle, asset);
}

// The work runs as a task held in setup_, so a later set-up can stop it; the public routine merely
// waits for it.
Task MyUnitSprite::begin(Routine setup) {
    stopSetup();
    return setup_ = CoRoutineHub::GetInstance()->startTask(std::move(setup));  // also while it is hidden
}

void MyUnitSprite::stopSetup() {
    // The task goes first, then the figure it may have left in coming_, which nobody would pick up
    // any more. The exchange empties the member so that it can't be destroyed twice.
    setup_.stop();
    Clear_sd(std::exchange(coming_, nullptr));
}

Routine MyUnitSprite::showStranger(int cardID, Profile profile, Callback<> cb) {
    if (const Row card = CardData::GetInstance()->GetDataInfo(cardID)) {
        // The callback isn't passed on, because showCard skips it when the same picture already
        // stands. Called here, it runs in that case too.
        co_await showCard(card, profile, true, nullptr, 0);
        co_return cb();
    }
    // Set before showFigure, which puts skin_ into the mark and falls back on these names when it
    // poses the figure.
    idle_ = ProjectConfig::CHAR_ANIMATE_NAME_IDLE;
    wink_ = ProjectConfig::CHAR_ANIMATE_NAME_WINK;
    skin_ = ProjectConfig::CHAR_SKIN_NAME;
    co_await showFigure(storyBundle("spine"), toText(cardID), nullptr);
    isFigureShown_ ? cb() : showTexture(storyBundle("texture"), toText(cardID), cb);
}

Routine MyUnitSprite::showCard(Row card, Profile profile, bool setupSD, Callback<> cb, int limit) {
    if (!card) co_return;
    if (!profile) profile = ClientData::instance->myProfile;
    unitID_cv = card->id;
    unitName_cv = card->GetName(profile);
    if (setupSD && card->cardType == int(CardData::Type::MemoryCard)) {  // these never fight themselves
        Clear_sd(std::exchange(skeletonBattleChar, nullptr));
        Clear_sd(std::exchange(skeletonMapChar, nullptr));
    } else if (setupSD) {
        Setup_btChar_skeleton(card, profile);
        // The frames between the set-ups spread the loading of up to three figures, so that it
        // doesn't all fall into one.
        co_await Wait::frame();
        Setup_mapChar_skeleton(card, profile);
        co_await Wait::frame();
    }
    idle_ = CardData::GetIdleName_tachie(card);
    wink_ = CardData::GetWinkName_tachie(card);
    skin_ = CardData::GetSkinName_tachie(card);
    if (card->isMain) co_return co_await showMain(card, profile, cb);

    // showFigure may be skipped below, and a true left from an earlier card would then pass for
    // success. With limit 2 and tachieSpineUse_limit 3 the figure is skipped and the model is
    // tried next.
    isFigureShown_ = false;
    if (limit >= card->tachieSpineUse_limit) co_await showFigure(card->tachieSpineBundle, card->tachieSpineAsset, cb);
    if (isFigureShown_) {
        SetSkeletonRootPosition(card);
        SetupCallback_setup();
    } else if (!showModel(card->bt3DBundle, card->bt3DAsset)) {
        showTexture(card->tachieBundle, card->tachieAsset, cb);
    }
}

Routine MyUnitSprite::showMain(Row card, Profile profile, Callback<> cb) {
    if (!profile || !skeletonCharRoot || !skeletonCharTemplate) co_return emptyBig();
    const std::string mark = markOfPlayer(*profile);
    // The same look already stands there, so it is only switched on; nothing is loaded and cb
    // isn't called.
    if (mark == markLast_big) co_return skeletonCharRoot->active(true);
    co_await loadFigure(card->tachieSpineBundle, Info::GetMainCardAsset(card->tachieSpineAsset, profile));
    if (skeletonChar) {
        if (!mainCharHelper_big) mainCharHelper_big = &object().getOrAdd<SkeletonSkinHelper>();
        mainCharHelper_big->SetCacheGender(profile->gender);
        // Has to precede RefreshSkeleton, which applies mood, hair and face in one go.
        mainCharHelper_big->Mood = init_skin;
        RefreshSkeleton(profile->hairID, profile->faceID);
        skeletonChar->animation(idle_);
        // Written only after success. loadFigure has emptied the mark, so a failed load is tried
        // again next time.
        markLast_big = mark;
        SetSkeletonRootPosition(card);
        SetupCallback_setup();
        cb();
    }
    skeletonCharRoot->active(true);
}

// Reports through isFigureShown_, which is also true when the figure was already there. The root
// stays switched off on return; showCard turns it on through SetSkeletonRootPosition.
Routine MyUnitSprite::showFigure(Text bundle, Text asset, Callback<> cb) {
    isFigureShown_ = false;
    if (!skeletonCharRoot || !skeletonCharTemplate) co_return;
    skeletonCharRoot->active(false);
    if (bundle.empty() || asset.empty()) co_return;
    const std::string mark = markOfFigure(bundle, asset, skin_);
    if (mark != markLast_big) {
        co_await loadFigure(bundle, asset);
        if (!skeletonChar) co_return;
        ChangeSkinAndAnimate(init_skin, init_animate);
        markLast_big = mark;
        cb();
    }
    isFigureShown_ = true;
}

// The pictures get a frame to come before the figure is shown.
Routine MyUnitSprite::loadFigure(Text bundle, Text asset) {
    emptyBig();
    skeletonCharRoot->active(false);
    coming_ = makeFigure(*skeletonCharRoot, *skeletonCharTemplate, bundle, asset, skeletonCharSortOrder);
    if (!coming_) logWarning("There is no figure \"" + asset + "\" in the bundle \"" + bundle + "\"");
    co_await Wait::frame();
    // Null after a failed load, so callers must test skeletonChar.
    skeletonChar = std::exchange(coming_, nullptr);
}

void MyUnitSprite::showTexture(std::string_view bundle, std::string_view asset, const Callback<>& cb) {
    if (!texture) return;
    if (bundle.empty() || asset.empty()) return emptyBig();  // whoever stood there is not this card
    const std::string mark = markOfPicture(bundle, asset);
    if (mark == markLast_big && texture->mainTexture()) return;
    emptyBig();
    const auto picture = FileManager::LoadTexture(bundle, asset);
    texture->mainTexture(picture);
    // Without a picture the object is hidden and the mark stays empty, but cb still runs.
    texture->object().active(bool(picture));
    texture->color(kWhite);
    if (picture) markLast_big = mark;
    cb();
}

// False tells showCard to go on to the texture. A model sets no mark, so IsSameCard doesn't
// recognise it.
bool MyUnitSprite::showModel(std::string_view bundle, std::string_view asset) {
    if (bundle.empty() || asset.empty() || !character3DRoot) return false;
    emptyBig();
    // The object's name tells which asset it was made from; a model of the same name is used again
    // instead of being loaded.
    if (character3D && character3D->name() != asset) character3D->destroy(), character3D = nullptr;
    if (!character3D) {
        const auto model = FileManager::Load3D(bundle, asset);
        if (!model) return false;
        character3D = model->make(character3DRoot);
        character3D->name(std::string(asset));
        character3D->layerOfTree(character3DRoot->layer());
    }
    // A model that was kept may have been moved or turned since, so its pose starts afresh.
    character3D->position({}), character3D->rotation({}), character3D->scale(1);
    character3D->active(true);
    return true;
}

void MyUnitSprite::Clear_big() {
    stopSetup();
    emptyBig();
}

// Doesn't stop the task, because the running set-up itself gets here through loadFigure and would
// end itself. From outside, Clear_big does both.
void MyUnitSprite::emptyBig() {
    markLast_big = "";
    texture->mainTexture(nullptr);
    texture->object().active(false);
    if (character3D) character3D->active(false);
    Clear_sd(std::exchange(coming_, nullptr));
    if (!skeletonChar) return;
    // The figure lets go of its data and this sprite of the figure before unused assets are
    // released; otherwise they could still count as in use.
    skeletonChar->data(nullptr);
    Clear_sd(skeletonChar);
    skeletonChar = nullptr;
    AssetSource::releaseUnused();
}

// --- Callbacks

void MyUnitSprite::PresetBeforeSetup(Callback<> cb) {
    // setupCB waits for two signals that may come in either order: the figure stands, and the
    // caller has asked. The first only sets its flag and the second runs the callback. Both flags
    // are cleared here, so this has to come before the set-up.
    setupCB = std::move(cb);
    setup_prepareDone = setup_isCalled = false;
}
void MyUnitSprite::SetupCallback_setup() {
    setup_prepareDone = true;
    if (setup_isCalled) setupCB();
}
void MyUnitSprite::SetupCallback_calling() {
    setup_isCalled = true;
    if (setup_prepareDone) setupCB();
}

// --- Where it stands and what it wears

void MyUnitSprite::SetSkeletonRootPosition(const Row& card) {
    if (!skeletonCharRoot) return;
    const double ground = ConfigDoubleData::GetInstance()->GetConfig("tachie_baseHeight");
    const float depth = skeletonCharRoot->position().z;
    // The card's height is added to the common ground: a ground of -300 and a height of 20 give
    // -280. Depth is kept, and without a card the root stands at x 0 on the ground.
    skeletonCharRoot->position(
        {card ? float(card->tachieX) : 0, float(ground + (card ? card->tachieHeight : 0)), depth});
    if (card && skeletonChar) {
        Object& figure = skeletonChar->object();
        // A scale of zero or less counts as not given and leaves the figure's own.
        if (card->tachieScale > 0) figure.scale(float(card->tachieScale));
        figure.angles({0, 0, card->tachieRotate});
        // The effect bears its prefab's name, so a second call finds it and doesn't add another.
        if (!card->tachieExtraPrefab.empty() && !figure.child(card->tachieExtraPrefab))
            if (const auto effect = FileManager::LoadFX(card->tachieExtraPrefab)) {
                Object& o = effect->make(&figure);
                o.name(card->tachieExtraPrefab);
                o.position({}), o.scale(1);
                o.layerOfTree(figure.layer());
            }
    }
    skeletonCharRoot->active(true);
}

// Undoes only the sideways shift; height and depth stay.
void MyUnitSprite::CancelSkeletonPositionOffset() {
    const Vec3 place = skeletonCharRoot->position();
    skeletonCharRoot->position({0, place.y, place.z});
}

void MyUnitSprite::SetOrder(int order) {
    if (skeletonChar) skeletonChar->sortingOrder(order);
}
// Also kept for figures made later, while SetOrder reaches only the present one.
void MyUnitSprite::UpdateSortOrder(int order) {
    skeletonCharSortOrder = order;
    SetOrder(order);
}

bool MyUnitSprite::CanRefreshSkeleton(Gender gender) const {
    return mainCharHelper_big && mainCharHelper_big->Skeleton && mainCharHelper_big->GetCacheGender() == gender;
}

bool MyUnitSprite::RefreshSkeleton(int hair, int face) {
    if (!mainCharHelper_big) return false;
    // Each load makes a new figure while the helper stays, so it has to be pointed at the current
    // one every time.
    mainCharHelper_big->Skeleton = skeletonChar;
    mainCharHelper_big->HairID = hair;
    mainCharHelper_big->FaceID = face;
    mainCharHelper_big->Refresh();
    return true;
}
