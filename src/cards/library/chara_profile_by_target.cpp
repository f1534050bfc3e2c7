/*
 * Pages through card objects it is given, showing each as it is instead of building one at its
 * best. InitialData has to run before the page opens, for it supplies both card and list.
 */
#include "cards/library/chara_profile_by_target.h"

#include <algorithm>

#include "net/card.h"

DEFINE_COMPONENT(CharaProfileByTarget)

void CharaProfileByTarget::InitialData(const Shared<Card>& target, const List<Shared<Card>>& list) {
    CharaProfileLibrary::InitialData(target->id, kEmpty, false, false);
    card = target, targetList = list;
}

void CharaProfileByTarget::PresetCard() {
    presetRow();
    UpdatePrevNextBtn(targetList.count());
}

// From a card that is not among them, the next one is the second.
void CharaProfileByTarget::Next() { turn(std::max(targetList.indexOf(card), 0), 1); }
void CharaProfileByTarget::Prev() { turn(targetList.indexOf(card), -1); }

void CharaProfileByTarget::turn(int now, int step) {
    const int next = neighbour(targetList.count(), now, step);
    if (next < 0) return;
    // Both change together: presetRow looks up data and own copy by id_, while the card itself is
    // taken from the list.
    card = targetList[size_t(next)], id_ = card->id;
    RefreshUI();
}
