/*
 * Fills one row that explains a skill as a given card has it. Setup keeps the id, the callback and
 * the skill's master data in members, because the show methods read them from there, and gathers
 * the card's progress in a Learner that it passes along. From the Learner come the reason why the
 * skill is not learned yet, the numbers in the text and the state of the training button. A click
 * returns the skill id through the callback.
 */
#include "cards/ui_skill_info.h"

#include "cards/chara_profile.h"
#include "core/caption.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_label.h"
#include "net/card.h"
#include "ui/controls/ui_button.h"
#include "ui/tiles/ui_tag.h"

DEFINE_COMPONENT(UISkillInfo)

List<CardData::CardSkillLimited> skillsToLearn(const CardData::Information& card, int limit) {
    const List<CardData::CardSkillLimited> skills = card.GetAllSkill(limit);
    // An id of 0 or less means that the card has no such passive. These two are added whether or
    // not the card is awakened; reasonAgainst tells which awakening is still to come.
    for (const int id : {card.awaken_pskill, card.awakenSP_pskill})
        if (id > 0) skills.add({id, 1, 0});
    return skills;
}

// Made from three values; the two awakening flags then come from card. Members are initialised in
// the order of their declaration, so card has to stay above them.
struct UISkillInfo::Learner {
    Shared<Card> card;
    bool isMine;
    int enhancement;
    bool isAwakened = card->HasExtraQualify(Card::QualifyKey::awaken);
    bool isAwakenedSP = card->HasExtraQualify(Card::QualifyKey::awaken_sp);

    // Returns the first need that is not met, or an empty text once the skill is learned. With
    // learnLV 20 and learnBreak 2, the player's card at level 10 without limit breaks gets only
    // the level as reason; at level 20 it gets the limit break. A card that is not the player's
    // counts as level 1 with limit 0, but its awakenings are still read from the card.
    Text reasonAgainst(const CardData::Information& info, const CardData::CardSkillLimited& skill) const {
        if ((isMine ? card->GetLevel() : 1) < skill.learnLV)
            return Caption::Get("2_lobby_character_learnSkillLv", skill.learnLV);
        if ((isMine ? card->limit : 0) < skill.learnBreak)
            return Caption::Get("2_lobby_character_learnSkillBreak", skill.learnBreak);
        if (skill.id == info.awaken_pskill && !isAwakened) return Caption::Get("2_lobby_character_learnSkillAwaken");
        if (skill.id == info.awakenSP_pskill && !isAwakenedSP)
            return Caption::Get("2_lobby_character_learnSkillAwakenSP");
        return "";
    }
};

// The first match wins, so the order of the table matters: an id that is both a normal and an
// awakening passive is shown as "pskill". The passive of limit + 1 is listed so that the one the
// next limit break brings is recognised too.
static const char* kindOf(int skill, const CardData::Information& card, int limit) {
    const std::pair<int, const char*> kinds[] = {{card.GetUltimateSkill(limit), "ultimate"},
                                                 {card.spUltimate, "spUltimate"},
                                                 {card.GetPassiveSkill(limit + 1), "pskill"},
                                                 {card.GetPassiveSkill(limit), "pskill"},
                                                 {card.awaken_pskill, "pskill_awaken"},
                                                 {card.classSkill, "classskill"},
                                                 {card.sup_skill, "sup_skill"},
                                                 {card.sup_pskill, "sup_pskill"}};
    const auto* const found = std::ranges::find(kinds, skill, &std::pair<int, const char*>::first);
    return found == std::end(kinds) ? "skill" : found->second;
}

// Pieces without this label are left alone. The text is set even while the label is hidden.
static void showNumber(const Ref<UILabel>& label, int number, bool isShown) {
    if (!label) return;
    label->object().active(isShown);
    label->text(number);
}

void UISkillInfo::Setup(const Shared<Card>& card, const CardData::Row& cardInfo,
                        const CardData::CardSkillLimited& skill, int idx, bool isUseMyCards, Callback<int> cb) {
    id = skill.id, clkCB = std::move(cb);
    // The id and cardInfo must both lead to master data, for the show methods use them at once.
    skillInfo = SkillData::GetInstance()->GetDataInfo(id);
    const Learner learner{card, isUseMyCards, card->GetAttribute("skill@" + toText(id))};
    showTexts(learner, cardInfo);
    showCosts(learner.enhancement);
    const Text reason = learner.reasonAgainst(*cardInfo, skill);
    disableReasonLabel->text(reason);
    disableReasonLabel->object().active(!reason.empty());
    showTraining(learner, reason.empty());
    // Padded to four digits: index 7 gives "0007", so that ids in text order are also in row order
    // up to 9999.
    SetupUID(format("{0:0000}", idx));
}

void UISkillInfo::showTexts(const Learner& learner, const CardData::Row& cardInfo) {
    const int limit = learner.card->limit;
    nameLabel->text(skillInfo->GetName());
    hintLabel->text(Caption::Get(std::string("2_lobby_character_skillHint_") + kindOf(id, *cardInfo, limit)));
    // On another player's page the card never counts as the player's own, whatever isUseMyCards
    // says.
    const bool isMine = learner.isMine && !CharaProfile::isOtherPlayerData;
    CardData::Information::GetStatusInput input(learner.card, isMine);
    // Equipment is left out of the numbers for a card that is not the player's own.
    if (!isMine) input.equips = kEmpty, input.equips_info = kEmpty;
    const auto status = AbilityStatus::ParseToInt(cardInfo->GetStatus_all(input));
    infoLabel->text(skillInfo->GetInfo(status.atk, status.mag, learner.enhancement, status.skillPowerRate, limit));
    const bool hasIcon = skillInfo->GetSprite(icon);
    if (fackIcon) fackIcon->active(!hasIcon);
    uiTag->Setup(TagData::GetInstance()->GetVisibleDataInfos(skillInfo->tag));
}

void UISkillInfo::showCosts(int enhancement) {
    // The costs are looked up from 1 on: a skill without enhancement asks for level 1, one
    // enhanced three times for level 4.
    const int mp = skillInfo->GetMPCost(enhancement + 1), sp = skillInfo->GetSPCost(enhancement + 1);
    showNumber(mpCostLabel, mp, mp > 0 && !skillInfo->IsPassive());
    showNumber(spCostLabel, sp, sp > 0);
    const int from = skillInfo->rangeMin, to = skillInfo->rangeMax;
    // A range from 1 to 1 shows as "1", one from 1 to 3 as "1～3".
    rangeLabel->text(from == to ? Text(toText(from)) : Text(format("{0}～{1}", from, to)));
    showNumber(cdLabel, skillInfo->cd, skillInfo->cd > 0);
    // Has to follow showNumber, whose plain number it replaces; whether the label is visible stays
    // as decided there.
    if (showCDHint) cdLabel->text(format("CD：{0}", skillInfo->cd));
    targetLabel->text(Caption::GetSkillTarget(skillInfo->target));
}

void UISkillInfo::showTraining(const Learner& card, bool isLearned) {
    const int now = card.enhancement, most = skillInfo->GetEnhanceMax(card.isAwakened, card.isAwakenedSP);
    // Shifts both labels alike. With 0 of 4 enhancements done, type 1 shows level 1 and a maximum
    // of 5, other types 0 and 4.
    const int first = levelDisplayType == 1 ? 1 : 0;
    for (const auto& label : {levelLabel, levelMaxLabel}) label->object().active(now > 0 || most > 0);
    levelLabel->text(Caption::Get("2_equip_level_type_" + toText(levelDisplayType), now + first));
    levelMaxLabel->text(most + first);

    const bool isMine = !CharaProfile::isOtherPlayerData;
    const bool isOffered = clkCB && isMine && now < most;
    if (upgradeBtn) {
        // At the last enhancement the button stays visible with the caption for the end, but its
        // state is off. It disappears without a callback, without any enhancement to gain, or on
        // another player's page.
        upgradeBtn->object().active(clkCB && most > 0 && isMine);
        upgradeBtn->SetStateCustom(isOffered);
        upgradeLabel->text(Caption::Get(now < most ? "2_lobby_character_train" : "2_lobby_character_atEnd"));
        upgradeBtn->buttonID = "EnhanceSkill_" + toText(id);
        upgradeBtn->RegisterID();
    }
    canEnhance = skillInfo->CanRefine(now, card.isAwakened, card.isAwakenedSP);
    // canEnhance alone does not say that the skill is learned or that training is offered; the
    // hint needs all three.
    if (hint_canEnhance) hint_canEnhance->active(isLearned && isOffered && canEnhance);
}

void UISkillInfo::ClkSkill() {
    if (!CharaProfile::isOtherPlayerData) clkCB(id);
}
