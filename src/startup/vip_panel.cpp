/*
 * Shows what each VIP level brings and lets the player page through the levels. Opening the page
 * writes the player's own level and experience, then previews that level; the previous and next
 * buttons enter at the same preview. A preview clamps the level, sets the buttons and starts a
 * routine that fills the labels and then the two tables, one after the other. The experience read
 * in showOwn is kept for the preview's progress bar, so showOwn has to run first.
 */
#include "startup/vip_panel.h"

#include <algorithm>

#include "core/caption.h"
#include "engine/scene/component_of.h"
#include "engine/text/number.h"
#include "masterdata/config_constant.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "net/user_info.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(VIPConditionObject)
DEFINE_COMPONENT(VIPPanel)

using Row = Shared<VIPCurveData::Information>;
using Privilege = VIPCurveData::TYPE;

int VIPPanel::vipCurve() {
    static const ConfigConstant<int> curve("vipExpCurve");
    return curve();
}
int VIPPanel::vipLvMax() {
    static const ConfigConstant<int> level("vipMaxLevel");
    return level();
}

// --- What a level brings

static std::string itemName(int id) {
    const auto item = ItemData::GetInstance()->GetDataInfo(id);
    return item ? item->GetName() : Caption::Get("x_none");
}

// The first parameter that is set fills the caption: param1, then param2, with -1 for unset, then
// param3. With param1 = -1 and param2 = 5 the caption gets 5; with both at -1 it gets the number
// of entries in param3, or for LoginBonusExtraContent the names of those items. Only for an
// ExtraTitle is param1 an item id.
static std::string contentOf(const VIPCurveData::Information& row) {
    const std::string caption = "2_vip_content_type_" + toText(int(row.type));
    if (row.param1 != -1)
        return row.type == Privilege::ExtraTitle ? Caption::Get(caption, itemName(row.param1))
                                                 : Caption::Get(caption, row.param1);
    if (row.param2 != -1) return Caption::Get(caption, row.param2);
    if (row.type != Privilege::LoginBonusExtraContent) return Caption::Get(caption, row.param3.count());
    std::string names;
    for (const int id : row.param3)
        names += (names.empty() ? "" : Caption::Get("x_eventmode_switchLog_prefix")) + itemName(id);
    return Caption::Get(caption, names.empty() ? Caption::Get("x_none") : names);
}

void VIPConditionObject::Setup(const VIPCurveData::Information& row) {
    icon->spriteName(ConfigStringData::GetInstance()->GetConfig("2_vip_icon_type_" + toText(int(row.type))));
    condition->text(Caption::Get("2_vip_condition_type_" + toText(int(row.type))));
    content->text(contentOf(row));
}

// --- The page

void VIPPanel::onCreated() {
    // Keeps the level being looked at instead of jumping back to the player's own. Before the
    // first preview targetVIPLv is -1, which becomes 0.
    keepFresh(*this, [this] {
        showOwn();
        preview(targetVIPLv);
    });
}

void VIPPanel::onEnabled() {
    showOwn();
    preview(ClientData::instance->myProfile->GetVIPLevel(vipCashier));
}

void VIPPanel::showOwn() {
    const UserInfo& player = *ClientData::instance->myProfile;
    vipCashier = player.GetVIPCashier();
    vipLevel_now->text(Caption::Get("2_vip_nowLevel", player.GetVIPLevel(vipCashier)));
    vipExp_now->text(Caption::Get("2_vip_nowExp", vipCashier));
}

void VIPPanel::preview(int level) {
    // Prev and Next pass their neighbour unchecked: at level 0, Prev asks for -1 and stays at 0.
    targetVIPLv = std::clamp(level, 0, vipLvMax());
    btn_prev->SetStateCustom(targetVIPLv > 0);
    btn_next->SetStateCustom(targetVIPLv < vipLvMax());
    refresh.stop();  // it may still be filling the tables for the last one
    refresh = startTask(UpdateUI());
}

Routine VIPPanel::UpdateUI() {
    const int total = ExpCurveData::GetInstance()->GetTotalExpByLevel(targetVIPLv, vipCurve());
    vipLevel_preview->text(Caption::Get("2_vip_prevLevel", targetVIPLv));
    untilNext->active(targetVIPLv < vipLvMax());
    vipExpNext_preview->text(total);
    // With a total of 500 and 200 experience the bar stands at 0.4; with 800 the minimum holds it
    // at 1. A total of 0 shows a full bar instead of dividing by zero.
    vipExpProgress_preview->value(total > 0 ? float(std::min(total, vipCashier)) / float(total) : 1);

    // Taken as a copy, because the title row is removed from it below.
    auto rows = VIPCurveData::GetInstance()->GetDataInfoByLevel(targetVIPLv).copy();
    const Row title = rows.find([](const Row& row) { return row->type == Privilege::ExtraTitle; });
    rows.remove(title);
    titleObject->object().active(title && title->param1 > 0);
    if (title) titleObject->Setup(*title);

    static const ConfigConstant<int> rewardSize("stuffMax_vipReachReward");
    List<Shared<Stuff>> rewards = kEmpty;
    // Gathers the gifts of the rows that remain, so those of a title row do not count.
    for (const Row& row : rows)
        for (const auto& reward : rewardsOf(row->gifts, rewardSize())) rewards.add(reward);
    gifts->active(!rewards.empty());
    alreadyReceivedRewardHint->active(!rewards.empty() &&
                                      ClientData::instance->myProfile->vipLevelGiftsLog.contains(targetVIPLv));

    // The rows are ordered by name, which is why the names set below begin with the index.
    for (const auto& table : {conditionTable, rewardTable}) table->SetSort(BaseScrollView::SortByNumericNameAscending);
    // The handler captures the list by value and so does not lean on this routine's own variable.
    // Row 3 of type 7 is named "03_7".
    co_await conditionTable->ShowList(rows, [rows](int i, BaseUITableObject& row, bool&) {
        row.SetupUID(format("{0:00}_{1}", i, int(rows[size_t(i)]->type)));
        componentOf<VIPConditionObject>(row.object()).Setup(*rows[size_t(i)]);
    });
    co_await rewardTable->ShowList(rewards, [rewards](int i, BaseUITableObject& row, bool&) {
        row.SetupUID(format("{0:00}_{1}", i, rewards[size_t(i)]->id));
        componentOf<UITemplateCard>(row.object()).Setup(i, rewards[size_t(i)], nullptr, "");
    });
}
