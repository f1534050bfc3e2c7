/*
 * Draws a guild's card from its KnightInfo and keeps that record along with the two callbacks.
 * Setup() fills the labels and the flag, and a later click on a button passes the kept record's
 * uid to the callback of that button.
 */
#include "social/guild/ui_knight_card.h"

#include "core/caption.h"
#include "engine/text/format.h"
#include "masterdata/config_constant.h"
#include "masterdata/curve_value.h"

DEFINE_COMPONENT(UIKnightCard)

static Text membersOf(const KnightInfo& knight) {
    static const ConfigConstant<int> curve("2_lobby_knight_memberCurve");
    const int most = curveValue(curve(), knight.level);
    // With 12 members and a curve value of 30 this gives "12/30"; a curve value of 0 or less
    // leaves the plain "12".
    return most > 0 ? format("{0}/{1}", knight.memberCount, most) : format("{0}", knight.memberCount);
}

void UIKnightCard::Setup(const Shared<KnightInfo>& info, ClickCallback aCB, std::string_view aKey, ClickCallback rCB,
                         std::string_view rKey) {
    if (!info) return;
    knightInfo = info;
    applyCB = std::move(aCB);
    rejectCB = std::move(rCB);
    knightName->text(info->name);
    knightLeader->text(info->presidentName);
    knightLv->text(format("{0}", info->level));
    // A rank of 0 or less counts as unranked and is told in words.
    knightRank->text(info->rank > 0 ? format("{0}", info->rank) : Caption::Get("2_lobby_profile_public_no_rank"));
    memberCount->text(membersOf(*info));
    if (info->recruitment) {
        showPolicy(info->recruitment->policy);
        showJoinWay(info->recruitment->mode);
        hireBoard->text(info->recruitment->message);
    }
    bulletinBoard->text(info->bulletinBoard);
    flagIcon->Setup(info->flag);
    // The members are tested here because aCB and rCB were moved from above. Hiding the button
    // also matters to the click handlers, which call their callback without a check.
    applyBtn->object().active(bool(applyCB));
    rejectBtn->object().active(bool(rejectCB));
    if (applyCB) applyLabel->text(Caption::Get(aKey));
    if (rejectCB) rejectLabel->text(Caption::Get(rKey));
}

void UIKnightCard::showPolicy(KnightInfo::Recruit::Policy value) {
    policy->text(Caption::GetKnight_RecruitmentPolicy(int(value)));
}
void UIKnightCard::showJoinWay(KnightInfo::Recruit::Mode value) {
    joinWay->text(Caption::GetKnight_RecruitmentMode(int(value)));
}
