/*
 * Writes the four lines of a LibraryAbility into three columns of labels: the step, what it gives
 * and what the next one gives. Both public calls end in show, whose flag swaps the current figures
 * for the highest ones.
 */
#include "cards/library/ui_card_library_ability_object.h"

#include "cards/library/library_ability.h"
#include "core/caption.h"
#include "masterdata/card_information.h"
#include "net/card.h"

DEFINE_COMPONENT(UICardLibraryAbilityObject)

void UICardLibraryAbilityObject::ShowCurrent(const Shared<Card>& card) { show(card, false); }
void UICardLibraryAbilityObject::ShowMax(const Shared<Card>& card) { show(card, true); }

void UICardLibraryAbilityObject::show(const Shared<Card>& card, bool atBest) {
    const auto info = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
    // A null card, an unknown id or a card without an ability hides the whole object, and the
    // labels keep their old texts.
    object().active(info && info->HasLibraryAbility());
    if (!object().active()) return;
    const LibraryAbility ability(*card);
    const auto setLabel = [](const List<Slot<UILabel>>& labels, size_t i, const Text& text) {
        // A layout may have fewer labels than there are lines; the surplus lines are skipped.
        if (i < labels.size()) labels[i]->text(text);
    };
    for (size_t i = 0; i < ability.lines.size(); i++) {
        const LibraryAbility::Line& line = ability.lines[i];
        const Text now = LibraryAbility::GetCurveAbilityDataString(atBest ? line.highest : line.current);
        setLabel(steps, i, Caption::Get("2_lobby_library_step_" + toText(i), atBest ? line.maximum : line.value));
        setLabel(currentValues, i, now.empty() ? "–" : now);
        setLabel(nextValues, i, atBest ? "" : LibraryAbility::GetCurveAbilityDataString(line.next));
    }
}
