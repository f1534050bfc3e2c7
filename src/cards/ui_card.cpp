/*
 * Fills in the face of a card. Setup draws what is the same for each copy, from info_card;
 * RefreshUI draws level, gains and place in the shown team, which depend on thisCard, the player's
 * own copy, if there is one. Gains are only stored by the two adder setters and appear with the
 * next RefreshUI. ResetUI blanks the face.
 */
#include "cards/ui_card.h"

#include "cards/chara_profile.h"
#include "cards/teams/ui_team_for_normal.h"
#include "core/caption.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/exp_curve_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "ui/controls/long_press_detector.h"
#include "ui/controls/ui_button.h"
#include "ui/counters/exp_animation.h"
#include "ui/marks/hint_ui.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(UICard)

static constexpr std::string_view kMemoryStats[] = {"HP", "ATK", "DEF", "AGI", "MAG", "MDEF"};

bool UICard::Setup(const Text& specifyUUID) {
    if (!UITemplateCard::Setup(specifyUUID)) return false;
    if (!info_card) return true;
    elemB->spriteName("C" + toText(info_card->elem));
    elemS->spriteName(toText(info_card->elem));
    jobS->spriteName("c" + toText(info_card->job));
    jobS->object().active(true);
    const bool isTutorial = TutorialSystem::InTutorial();
    // A button that already has an ID keeps it. Otherwise card 12 is registered as
    // GetCharaProfileUI_12, and the ID has to be set before RegisterID.
    if (isTutorial && (!clickContainer || clickContainer->buttonID.empty())) {
        if (!clickContainer) clickContainer = object().get<UIButton>();
        clickContainer->buttonID = "GetCharaProfileUI_" + toText(id);
        clickContainer->RegisterID();
    }
    doubleClickForCharaProfile->object().active(!isTutorial);
    // Compared by id, not assetID, so any copy of the card counts as owned.
    if (checkOwnThisCard)
        notOwnHint->active(!ClientData::instance->myCards.any([this](const auto& card) { return card->id == id; }));
    return true;
}

void UICard::RefreshUI(const Text& specifyUUID) {
    if (info_card) showLevel(), showGains();
    const auto team = thisCard ? UITeamForNormal::GetActiveUITeam() : nullptr;
    // Here assetID is compared, so a second copy of a card in the team gets no mark. Without a
    // team page or an own copy, -1 hides it.
    UpdateCorrectTeamHint(team ? team->memberList.indexOf(thisCard->assetID) : -1);
    UITemplateCard::RefreshUI(specifyUUID);
}

void UICard::UpdateCorrectTeamHint(int place) {
    // Place 0 is the leader, and higher places appear with their number. Below 0 the mark is
    // hidden and its caption does not matter.
    correctTeamHint->object().active(place >= 0);
    correctTeamHint->text(place > 0 ? Caption::Get("2_lobby_choose_team_teaammate", place)
                                    : Caption::Get("2_lobby_choose_team_leader"));
}

// A card that one does not own shows the highest level that it can reach.
void UICard::showLevel() {
    const auto best = New<Card>("", id, info_card->rareMax(), info_card->limit, 0, 0);
    const int level = thisCard ? thisCard->GetLevel(info_card) : CardData::GetInstance()->GetMaxLevel(best, false);
    levelLabel->object().active(true);
    levelLabel->text(level);
    const ExpCurveData& curves = *ExpCurveData::GetInstance();
    const int from = curves.GetTotalExpByLevel(level - 1, info_card->expCurve);
    const int to = curves.GetTotalExpByLevel(level, info_card->expCurve);
    // The bar runs from the total of the level before to that of this one: with totals 100 and
    // 300, 150 experience fills (150 - 100) / (300 - 100) = 0.25. Where the curve does not rise
    // any further the bar is full, which also avoids a division by zero.
    const bool isTop = to <= 0 || to <= from;
    expBar->value(isTop ? 1 : thisCard ? float(thisCard->experience - from) / float(to - from) : 0);
    const int limit = thisCard ? thisCard->limit : 0;
    limitMark->active(limit > 0);
    limitLabel->text(limit);
}

void UICard::showGains() {
    const int experience = thisCard ? thisCard->experience : 0;
    const int maximum = thisCard ? CardData::GetInstance()->GetMaxLevel(thisCard, false) : 1;
    ExpAdder->Setup(experience, addExp, info_card->expCurve, maximum);
    ExpAdder->object().active(addExp > 0);
    // The animation begins before the gain. In a battle the player's cards do not have it yet.
    const int gain = addAttribute.get(AttributeKey::Card::kizuna);
    // The adder is given the value after the gain. With a bond of 40 and a gain of 5, the card in
    // the lobby already says 45, while in a battle it still says 40 and 5 is added; both
    // animations start at 40.
    const int bond = thisCard ? thisCard->GetAttribute(AttributeKey::Card::kizuna) : 0;
    AttributeKizunaAdder->Setup(LobbyMode::IsInLobby() ? bond : bond + gain, gain, CharaProfile::kizuna_curve(),
                                CharaProfile::kizuna_max());
    AttributeKizunaAdder->object().active(gain > 0);
}

void UICard::ResetUI(const Text& specifyUUID) {
    UITemplateCard::ResetUI(specifyUUID);
    for (const auto& mark : {elemB, elemS}) mark->spriteName("");
    levelLabel->object().active(false), limitMark->active(false), jobS->object().active(false);
    expBar->value(0);
    UpdateCorrectTeamHint(-1);
    for (const auto& gain : {ExpAdder, AttributeKizunaAdder}) gain->Setup(0, 0, 0, 1);
    for (const auto& label : abilityList) label->text("");
}

void UICard::SetExpAdder(int add) {
    if (!ExpAdder) return;
    // The adder stays hidden until showGains has set it up with this gain, and then appears only
    // if the gain is above 0.
    addExp = add;
    ExpAdder->object().active(false);
}

void UICard::SetAttributeAdder(const Text& key, int add) {
    // A gain is stored under any key, but kizuna is the one with an adder to hide.
    addAttribute.set(key, add);
    if (key == AttributeKey::Card::kizuna) AttributeKizunaAdder->object().active(false);
}

void UICard::SetMemoryCardAbility(const Map<Text, Text>& abilityKeyList, const AbilityStatus::ForInt& status) {
    int filled = 0;
    for (const auto& [key, _] : abilityKeyList) {
        // Labels are filled without gaps: if HP is 0 and ATK 30, ATK takes the first free label.
        // Keys outside kMemoryStats count as 0 and are passed over. Once the labels run out the
        // remaining keys are dropped, and labels left over keep their text until ResetUI.
        if (filled >= abilityList.count()) return;
        const int value = std::ranges::count(kMemoryStats, std::string_view(key)) ? status.GetAbility(key) : 0;
        if (value > 0) abilityList[size_t(filled++)]->text(format("{0}：\n{1}", key, value));
    }
}
