/*
 * Picks bonuses from ClientData by display rule, type and ids, sorts out duplicates and fills
 * either the scroll view or the table with UIBenefit rows. Setup stores the filter and leads to
 * onEnabled, which draws through ForceRefresh; keepFresh gets the same redraw. A click goes to the
 * bonus's place, opens its page or opens a fuller list with the same filter, as uicond_clickType
 * says.
 */
#include "lobby/benefits/ui_benefit_list.h"

#include "core/time_period.h"
#include "engine/base/log.h"
#include "engine/text/format.h"
#include "lobby/benefits/benefit_place.h"
#include "lobby/benefits/ui_benefit.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/benefit.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/server_util.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIBenefitList)

void UIBenefitList::Setup(const Text& pType, const List<int>& pArray1, const List<int>& pArray2, int p1, int p2) {
    paramType = pType, paramArray1 = pArray1, paramArray2 = pArray2, param1 = p1, param2 = p2;
    // When the object is active already, activating it would not bring a new onEnabled, so the
    // redraw is called directly.
    object().active() ? onEnabled() : object().active(true);
}

void UIBenefitList::onCreated() {
    keepFresh(*this, [this] { ForceRefresh(); });
}

void UIBenefitList::onEnabled() {
    scrollView->about(nullptr);
    ForceRefresh();
}

void UIBenefitList::ForceRefresh() {
    drawnFresh(*this);
    const Callback<Shared<Benefit>, Object&> setup = On(this, [this](const Shared<Benefit>& benefit, Object& row) {
        UIBenefit* const shown = row.get<UIBenefit>();
        if (!shown) return logWarning(format("Didn't attach UIBenefit script. (benefit id: {0})", benefit->id));
        shown->Setup(benefit, On(this, [this](const auto& clicked) { click(clicked); }));
    });
    const auto benefits = GetDisplayList();
    // The previous filling must end before the next begins, or both would put rows into the same
    // list.
    filling.stop();
    if (scrollView) {
        scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
        filling = startTask(scrollView->ShowList(
            benefits, [setup](int, const auto& benefit, auto& row, bool&) { setup(benefit, row.object()); }));
    } else if (table) {
        filling =
            startTask(table->ShowListWitchInfo(benefits, [setup](int, const auto& benefit, auto& row, bool& isShown) {
                setup(benefit, row.object());
                isShown = true;
            }));
    }
}

// --- Which ones

static bool isMeant(const List<int>& wanted, int one, const List<int>& targets, int target) {
    // An empty array with -1 accepts everything. The fields' default of 0 does not: it looks for
    // id 0.
    if (wanted.empty() && one == -1) return true;
    const List<int> ids = wanted.empty() ? List<int>{one} : wanted;
    // A bonus without target ids and with target -1 holds for all. Otherwise one common id is
    // enough: wanted 3 and 5 match targets 5 and 9 through 5, while wanted 3 alone does not match
    // the single target 4.
    if (targets.isNone()) return target == -1 || ids.contains(target);
    return targets.any([&](int id) { return ids.contains(id); });
}

bool UIBenefitList::isWanted(const Benefit& b) const {
    if (b.displayRule == DisplayRule::FORCE_DISABLE) return false;
    // Only the DEFAULT rule looks at expiry here. A bonus that has yet to begin passes, too.
    if (b.displayRule == DisplayRule::DEFAULT && b.time()->IsExpiredTime(ServerClock::serverTime())) return false;
    return paramType.empty() || (b.paramType == paramType && isMeant(paramArray1, param1, b.paramArray1, b.param1) &&
                                 isMeant(paramArray2, param2, b.paramArray2, b.param2));
}

List<Shared<Benefit>> UIBenefitList::GetDisplayList() const {
    // Removing and reordering work on a copy, so ClientData's list keeps its content and order.
    List<Shared<Benefit>> wanted = ClientData::instance->benefit.copy();
    wanted.removeIf([this](const auto& benefit) { return !isWanted(*benefit); });
    // One that does not hold yet must not hide one that does.
    std::ranges::stable_partition(
        wanted.items(), [](const auto& benefit) { return benefit->time()->IsInTime(ServerClock::serverTime()); });
    if (uicond_showAll) return wanted;
    List<Shared<Benefit>> first = kEmpty;
    // The first of each condition stays. As running ones stand in front, a running bonus beats an
    // upcoming one with the same condition.
    for (const auto& benefit : wanted)
        if (!first.any([&](const auto& taken) { return taken->condition == benefit->condition; })) first.add(benefit);
    return first;
}

// --- Clicks

void UIBenefitList::goTo(const Shared<Benefit>& benefit) {
    // A bonus without a place ignores the click.
    if (const CommandData place = placeOf(*benefit); place.type != CommandType::NONE) CommandManager::Execute(place);
}

void UIBenefitList::click(const Shared<Benefit>& benefit) const {
    if (uicond_clickType == Click::GoThere) return goTo(benefit);
    if (uicond_clickType == Click::OpenInfo) {
        const auto page = LobbyMode::OpenUIByConfig<UIBenefit>("2_lobby_benefitInfo", false, false);
        // The info page gets goTo as its callback, so a click there leads to the place.
        if (page) page->Setup(benefit, goTo);
        return;
    }
    const auto page = LobbyMode::OpenUIByConfig<UIBenefitList>("2_lobby_benefit", false, false);
    // The opened list takes over this filter, but its own uicond_clickType decides what clicks do
    // there.
    if (page) page->Setup(paramType, paramArray1, paramArray2, param1, param2);
}
