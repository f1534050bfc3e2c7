#include "ui/tiles/card_animate.h"

#include "core/file_manager.h"
#include "core/misc_utilities.h"
#include "engine/camera/ambient_light.h"
#include "engine/frame/game_clock.h"
#include "engine/template/template.h"
#include "masterdata/card_data.h"
#include "masterdata/card_information.h"

DEFINE_COMPONENT(CardAnimate)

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
    for (int i = 0; i < std::min(ids.count(), cards.count()); i++) {
        const auto card = ids[size_t(i)] > 0 ? CardData::GetInstance()->GetDataInfo(ids[size_t(i)]) : nullptr;
        const auto model = card && cards[size_t(i)] ? card->Get3DModel() : nullptr;
        if (model) MiscUtilities::ResetLocalTransformation(model->make(cards[size_t(i)]));
    }
}

void CardAnimate::onFrame() {
    lifeTime -= GameClock::frameTime();
    if (lifeTime <= 0) Close();
}
