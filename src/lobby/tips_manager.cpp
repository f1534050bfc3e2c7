/*
 * Takes the tips from the master data on the first frame, begins with a random one, and shows the
 * caption, text and skin of the tip that SetTip is given.
 */
#include "lobby/tips_manager.h"

#include "engine/random/random.h"

DEFINE_COMPONENT(TipsManager)

void TipsManager::onFirstFrame() {
    Tips = TipData::GetInstance()->GetTable();
    if (!Tips.empty()) RandonTip();
}

void TipsManager::RandonTip() { SetTip(Random::range(0, Tips.count())); }

void TipsManager::SetTip(int i) {
    // With no tips Next asks for 0 and Prev for -1; both end here.
    if (i < 0 || i >= Tips.count()) return;
    current = i;
    const TipData::Information& tip = *Tips[size_t(i)];
    Caption->text(tip.GetCaption());
    Text->text(tip.GetTip());
    if (skeleton) skeleton->skin(tip.spine_skin);
}
