/*
 * Shows what one or two builds give, and lists the builds of all worn pieces. UIBuildInfo::Setup
 * merges both builds into one set of names, buffs and stats, and keeps the buffs for ShowDetail.
 * UIBuildInfoList keeps the worn ids, so that its button can open the same list as a dialog.
 */
#include "items/equipment/ui_build_info.h"

#include <algorithm>

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "items/equipment/ui_buff_info_list.h"
#include "items/equipment/ui_extra_ability.h"
#include "lobby/lobby_mode.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"

DEFINE_COMPONENT(UIBuildInfo)
DEFINE_COMPONENT(UIBuildInfoList)

// Of both builds; the second adds only those that are new.
static List<Shared<BuffData::Information>> buffsOf(const BuildData::Row& prefix, const BuildData::Row& suffix) {
    // The copy keeps the ids added below out of the master data row. With prefix {3, 5} and suffix
    // {5, 8} the result is 3, 5, 8, in that order; ids without buff data are dropped.
    List<int> ids = kEmpty;
    if (prefix) ids = prefix->buffID.isNone() ? ids : prefix->buffID.copy();
    if (suffix)
        for (const int id : suffix->buffID)
            if (!ids.contains(id)) ids.add(id);
    List<Shared<BuffData::Information>> buffs = kEmpty;
    for (const int id : ids)
        if (const auto buff = BuffData::GetInstance()->GetDataInfo(id)) buffs.add(buff);
    return buffs;
}

// UIEquipmentInfo passes kAlwaysWorks with up to two builds; UIBuildInfoList passes a single build
// with a count of pieces. Conditions add up in needed, while reaching one of them is enough for
// isReached: a build that takes 3, with state 2, is not reached.
void UIBuildInfo::Setup(const BuildData::Row& prefix, const BuildData::Row& second, int state, const Text& hashKey) {
    const BuildData::Row suffix = second == prefix ? nullptr : second;  // the same one twice counts once
    int needed = 0;
    bool isReached = false;
    Text names = "";
    AbilityStatus::ForDouble status;
    for (const auto& build : {prefix, suffix}) {
        if (!build) continue;
        needed += build->conditionNumber;
        isReached = isReached || state >= build->conditionNumber;
        AbilityStatus::MergeAbility(status, build->GetStatus_base(hashKey));
    }
    const bool works = isReached || state == kAlwaysWorks;
    if (prefix) names += nameOf(prefix, state, works);
    if (suffix) names += nameOf(suffix, state, works);
    const bool hasBuild = prefix || suffix;
    buildName->text(hasBuild ? names : Text(Caption::Get("x_none")));
    build_none->active(!hasBuild);
    build_have->active(hasBuild);

    // Kept in the field because ShowDetail opens its dialog from it later.
    buffInfos = buffsOf(prefix, suffix);
    Text buffs = "";
    for (const auto& buff : buffInfos)
        buffs += (buffs.empty() ? "" : Caption::Get("ability_link_symbol")) + buff->GetName();
    buffList->text(buffs);
    buffList->object().active(!buffs.empty());
    uiBuffList->Setup(buffInfos);
    UIExtraAbility::Show(extraInfo_uiTable, status);
    // The caller hides its build section by this. A build with neither a stat table nor buffs
    // counts as having no content.
    hasContent_ = hasBuild && (extraInfo_uiTable || !buffInfos.empty());

    stateHint->text(state);
    matchNumber->text(needed);
    conditionHint->text(Caption::Get("2_lobby_equip_build_affectHint", needed));
    reachHint->active(isReached);
}

Text UIBuildInfo::nameOf(const BuildData::Row& build, int state, bool works) const {
    if (!isSimpleUI) return build->GetName();
    return Caption::Get(works ? "2_lobby_character_build_active" : "2_lobby_character_build_inactive", build->GetName(),
                        state, build->conditionNumber);
}

void UIBuildInfo::ShowDetail() {
    if (!buffInfos.empty()) UIBuffInfoList::OpenList(buffInfos);
}

// --- All that a card wears

void UIBuildInfoList::Setup(const List<int>& worn) {
    builds = worn;
    if (!scrollView) return;  // only the button that opens it
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    // worn is captured by value, as the task may still be making rows after Setup returns. A
    // build's state is how often its id occurs: with worn ids 7, 7, 9 the row of build 7 gets
    // state 2.
    CoRoutineHub::GetInstance()->startTask(scrollView->ShowList<UIBuildInfo>(
        BuildData::GetInstance()->GetDataInfos(builds),
        [worn](int, const BuildData::Row& build, UIBuildInfo& row, bool&) {
            const auto& ids = worn.items();
            row.Setup(build, nullptr, int(std::ranges::count(ids, build->id)), "");
        },
        nullptr, 1));
}

void UIBuildInfoList::OpenList(const List<int>& builds) {
    if (builds.empty()) return;
    if (const auto page = LobbyMode::OpenUIByConfig<UIBuildInfoList>("ui_buildList", true, false)) page->Setup(builds);
}
