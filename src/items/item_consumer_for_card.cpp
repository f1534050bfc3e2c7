/*
 * Adds to the cost dialog the card itself, its limit steps and the skills that the upgrade
 * improves. Setup finds the card first, lets the base class store the request, and then compares
 * each skill's text under the stats before and after. The variant for stars reuses all this, but
 * keeps the limit as it is and shows a second row of steps.
 */
#include "items/item_consumer_for_card.h"

#include "cards/ui_card.h"
#include "cards/ui_skill_info.h"
#include "core/co_routine_hub.h"
#include "net/card.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"
#include "ui/marks/star_animation.h"

DEFINE_COMPONENT(ItemConsumerForCard)
DEFINE_COMPONENT(ItemConsumerForCardRareUp)

void ItemConsumerForCard::Setup(ConsumeRequest wanted) {
    card = cardOf(wanted.AssetID);
    if (cardUI) cardUI->object().active(card != nullptr);
    if (card) {
        const auto info = CardData::GetInstance()->GetDataInfo(card->id);
        cardUI->Setup(0, card, nullptr, nullptr, "");
        showSteps(limits, card->limit, info->limit);
    }
    // Worked out before the request is moved away. The skills themselves wait until after the base
    // Setup, since showSkills() reads both sets of stats from the stored request.
    const bool hasSkills = card && card->cardType != int(CardData::Type::MemoryCard) && wanted.ability.count() >= 2;
    skillPowerGroupObj->active(hasSkills);
    ItemConsumer::Setup(std::move(wanted));
    if (hasSkills) showSkills();
}

// The next one beats.
void ItemConsumerForCard::showSteps(const List<Slot<StarAnimation>>& steps, int reached, int most) {
    for (int i = 0; i < steps.count(); i++) {
        // With 2 reached of 4, steps 0 and 1 are lit, step 2 is lit and beats, step 3 is unlit,
        // and further ones are hidden. At 4 of 4 the beating step would be the fifth, which is
        // hidden.
        steps[size_t(i)]->Setup(i <= reached, i == reached);
        steps[size_t(i)]->object().active(i < most);
    }
}

int ItemConsumerForCard::limitAfterwards() const { return card->limit + 1; }
int ItemConsumerForCardRareUp::limitAfterwards() const { return card->limit; }

// Those that will do more afterwards, or are new.
void ItemConsumerForCard::showSkills() {
    if (!skill_uiTable) return;
    const auto info = CardData::GetInstance()->GetDataInfo(card->id);
    const int limit = limitAfterwards();
    // Copies, because the rows are filled in a routine and the request may have been replaced by
    // then.
    const AbilityStatus::ForInt now = request.ability[0], after = request.ability[1];
    skill_uiTable->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->startTask(skill_uiTable->ShowListWitchInfo(
        info->GetAllSkill(limit), On(this, [this, info, limit, now, after](int i, CardData::CardSkillLimited skill,
                                                                           BaseUITableObject& place, bool& isShown) {
            UISkillInfo* const row = place.object().get<UISkillInfo>();
            if (!row) return;
            row->Setup(card, info, skill, i, true, nullptr);
            const auto textWith = [&](const AbilityStatus::ForInt& status, int limit) {
                return row->skillInfo->GetInfo(status.atk, status.mag, card->GetAttribute("skill@" + toText(skill.id)),
                                               status.skillPowerRate, limit);
            };
            row->extraLabel->text(textWith(after, limit));
            // A card at limit 2 shows a skill learnt at 3 in any case; a skill it already has
            // appears only if its text changes with the new stats or limit.
            isShown = skill.learnBreak > card->limit || row->extraLabel->text() != textWith(now, card->limit);
        })));
}

void ItemConsumerForCardRareUp::Setup(ConsumeRequest wanted) {
    // Read before the request is moved into the base Setup.
    levelMaxRoot->active(wanted.str.count() >= 2 && !wanted.str[1].empty());
    ItemConsumerForCard::Setup(std::move(wanted));
    if (card) showSteps(stars, card->rare, CardData::GetInstance()->GetDataInfo(card->id)->rareMax());
}
