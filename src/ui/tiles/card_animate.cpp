/*
 * Makes an object from a template, puts the models of the given cards at its places and destroys
 * it when its time is up. Open runs Setup before it returns, so the caller gets a party that is
 * already filled. The callback hangs on the destruction and not on the timer, so an early Close
 * reports the end as well.
 */
#include "ui/tiles/card_animate.h"

#include "core/file_manager.h"
#include "core/misc_utilities.h"
#include "engine/camera/ambient_light.h"
#include "engine/figure/figure.h"
#include "engine/frame/game_clock.h"
#include "engine/template/template.h"
#include "masterdata/card_data.h"
#include "masterdata/card_information.h"
#include "net/client_data.h"
#include "ui/tiles/skeleton_quick_animation.h"
#include "ui/tiles/skeleton_skin_helper.h"

DEFINE_COMPONENT(CardAnimate)

// The model is the same for everybody.
static void showPlayer(Object& model, const CardData::Row& card) {
    const auto& player = ClientData::instance->myProfile;
    const Ref<Figure> figure = model.get<Figure>();
    const Text asset = CardData::GetSkeletonAssetName_battle(card, player);
    // Without a profile or a figure nothing is loaded, and the model keeps the look it came with.
    const auto data = player && figure ? FileManager::LoadSkeletonAsset(card->btSpineBundle, asset) : nullptr;
    if (!data) return;
    figure->data(data);
    // On its first frame the quick animation would put its own skin over those that Dress sets
    // below; an empty name prevents that.
    if (auto* const moves = model.get<SkeletonQuickAnimation>()) moves->skinName = "";
    SkeletonAvatarHelper::Dress(*figure, *player);
}

Ref<CardAnimate> CardAnimate::Open(std::string_view bundle, std::string_view asset, const List<int>& cards,
                                   Callback<> endCB) {
    const auto animation = FileManager::LoadTemplate(bundle, asset);
    if (!animation) return nullptr;
    Object& made = animation->make();
    CardAnimate* const party = made.get<CardAnimate>();
    if (!party) return made.destroy(), nullptr;
    party->Setup(cards, std::move(endCB));
    return party;
}

void CardAnimate::Setup(const List<int>& ids, Callback<> whenOver) {
    endCB = std::move(whenOver);
    AmbientLight::color = kWhite;
    // The shorter list decides: five ids for three places fill three, and the other two are
    // dropped.
    for (int i = 0; i < std::min(ids.count(), cards.count()); i++) {
        const auto card = ids[size_t(i)] > 0 ? CardData::GetInstance()->GetDataInfo(ids[size_t(i)]) : nullptr;
        const auto model = card && cards[size_t(i)] ? card->Get3DModel() : nullptr;
        if (!model) continue;
        Object& made = model->make(cards[size_t(i)]);
        MiscUtilities::ResetLocalTransformation(made);
        if (card->isMain) showPlayer(made, card);
    }
}

void CardAnimate::onFrame() {
    lifeTime -= GameClock::frameTime();
    if (lifeTime <= 0) Close();
}
