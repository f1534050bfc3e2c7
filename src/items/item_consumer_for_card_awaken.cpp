/*
 * Asks for the price of an awakening and previews its result: the picture or a black figure, the
 * level needed and the skill gained. Setup stores the request through the base class first, then
 * reads the card from it. cardQualify decides which of the two awakenings is described, so it has
 * to be set before.
 */
#include "items/item_consumer_for_card_awaken.h"

#include "cards/my_unit_sprite.h"
#include "cards/ui_skill_info.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "net/card.h"
#include "ui/tiles/character_card_cg.h"

DEFINE_COMPONENT(ItemConsumerForCardAwaken)

void ItemConsumerForCardAwaken::Setup(ConsumeRequest wanted) {
    ItemConsumer::Setup(std::move(wanted));
    const Shared<Card> card = cardOf(request.AssetID);
    const auto info = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
    if (!info) return;
    const bool isFirst = cardQualify == Card::QualifyKey::awaken;
    lookName->text(Caption::Get("2_lobby_character_awaken_look", info->GetName()));
    lookHint->text(Caption::Get("2_lobby_character_awaken_lookHint", info->GetName()));
    showCondition(*card, isFirst ? info->awakenLevel : info->awakenSPLevel);
    showPicture(card);
    const int skill = isFirst ? info->awaken_pskill : info->awakenSP_pskill;
    if (!extraSkill) return;
    skillRoot->active(skill > 0);
    if (skill > 0) extraSkill->Setup(card, info, {skill, 1, 0}, 0, true, nullptr);
}

void ItemConsumerForCardAwaken::showPicture(const Shared<Card>& card) {
    if (!CGRoot || !face) return;
    const auto info = CardData::GetInstance()->GetDataInfo(card->id);
    const bool hasPicture = CharacterCardCG::ShowAwakened(*CGRoot, info, cardQualify);
    face->object().active(!hasPicture);
    if (hasPicture) return;
    // The colour is passed on as a callback instead of being set here, because Setup_big() is a
    // routine that goes on after this method has returned.
    const auto darken = On(face.get(), [face = Ref<MyUnitSprite>(face)] { face->SetColor(kBlack); });
    CoRoutineHub::GetInstance()->startTask(face->Setup_big(card->GetSkinInfo(), nullptr, false, darken, card->limit));
}

// Only shown: whether it suffices is for the server to say.
void ItemConsumerForCardAwaken::showCondition(const Card& card, int level) {
    // At level 40 with 50 needed this is false, and OK turns grey but can be tapped if the costs
    // are covered. A needed level of 0 hides the condition. The base Setup has already drawn OK
    // with the old value, hence the showOk() at the end.
    isOfLevel = card.GetLevel() >= level;
    levelRoot->active(level > 0);
    levelCondition->text(
        Caption::Get("2_lobby_cardAwaken_needLv", level, Caption::Get(isOfLevel ? "x_isReach" : "x_isntReach")));
    levelReached->active(isOfLevel);
    showOk();
}
