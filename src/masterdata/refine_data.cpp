/*
 * Turns a table of raising steps, keyed by type and enhance value, into the stuff that one step
 * costs. Each row holds up to six pairs of id and amount; pairs without an amount are dropped, and
 * the placeholder ids 1 to 4 are then replaced by ids taken from the thing being raised or from
 * its two builds. RefineTypeAction repeats this for several types until the player can pay one.
 * The rows must be loaded before a lookup can find a step.
 */
#include "masterdata/refine_data.h"

#include "engine/base/empty.h"
#include "masterdata/build_data.h"
#include "net/client_data.h"
#include "net/stuff.h"

DEFINE_RECORD(RefineData::Information)

RefineData* RefineData::GetInstance() { return instanceOf<RefineData>(); }
void RefineData::SetDataInfo(const std::string& json) { rows.load(json); }

void RefineData::Information::numberedKeys(NumberedKeys& keys) {
    keys.add(&Information::costs, "id_require", &Require::id);
    keys.add(&Information::costs, "amount_require", &Require::amount);
}

List<Shared<Stuff>> RefineData::Information::GetAllRequire() const {
    List<Shared<Stuff>> all;
    for (const Require& cost : costs)
        if (cost.amount != 0) all.add(New<Stuff>(cost.id, cost.amount));
    return all;
}

List<RefineData::Row> RefineData::GetDataInfo(int type) const {
    List<Row> steps = byType.all(type);
    if (steps.empty()) logWarning(format("Missing EquipRefine Information: {0}", type));
    return steps;
}

RefineData::Row RefineData::GetDataInfo(int type, int enhanceValue) const {
    Row step = byStep.find(type, enhanceValue);
    if (!step) logWarning(format("Missing EquipRefine Information [type]{0} [enhance]{1}", type, enhanceValue));
    return step;
}

int RefineData::GetEnhanceMax(int type) const {
    // Starts at 0, so a type without steps gives 0 besides the warning.
    int max = 0;
    for (const Row& step : GetDataInfo(type)) max = std::max(max, step->enhanceValue);
    return max;
}

namespace {
// The ids of a cost that stand for something else.
enum Placeholder { ExtraOfTarget = 1, TargetItself = 2, ExtraOfPrefix = 3, ExtraOfSuffix = 4, FirstItem = 1001 };

// What the id stands for, or -1. Extras are handed out one after the other, whoever they belong to.
int resolve(int id, const SerialDataInfo& target, const List<int>& builds, int& nextExtra) {
    // The counter is shared by target and builds, and moves on even when this extra is missing.
    // Costs with the ids 1, 3, 1 ask for the target's extra 1, the prefix build's extra 2 and the
    // target's extra 3.
    if (id == ExtraOfTarget) return target.GetExtraRequireByCount(nextExtra++);
    if (id == TargetItself) return target.id;
    // Both builds must be given even if only one is asked for; otherwise 3 and 4 fall through to
    // the last line and give -1.
    if ((id == ExtraOfPrefix || id == ExtraOfSuffix) && builds.size() >= 2) {
        const auto build = BuildData::GetInstance()->GetDataInfo(builds[id == ExtraOfPrefix ? 0 : 1]);
        return build ? build->GetExtraRequireByCount(nextExtra++) : -1;
    }
    return id >= FirstItem ? id : -1;
}
}  // namespace

List<Shared<Stuff>> RefineData::GetRefineRequire(const SerialDataInfo& info_target, int type, int enhanceValue,
                                                 const List<int>& extraParam) const {
    List<Shared<Stuff>> costs = kEmpty;
    const Row step = GetDataInfo(type, enhanceValue);
    if (!step) return costs;
    int nextExtra = 1;
    for (const Shared<Stuff>& cost : step->GetAllRequire()) {
        const int id = resolve(cost->id, info_target, extraParam, nextExtra);
        // A cost that resolves to nothing is left out, so the result can be shorter than the row's
        // own list.
        if (id != -1) costs.add(New<Stuff>(id, cost->amount));
    }
    return costs;
}

bool RefineData::IsRequireHadOwn(int selfID, const List<Shared<Stuff>>& costs) {
    return costs.any([&](const Shared<Stuff>& cost) { return cost->id == selfID; });
}

List<Shared<Stuff>> RefineTypeAction::GetReplaceStuff(const SerialDataInfo& info_target, const List<int>& refineType,
                                                      int enhanceValue, const List<int>& extraParam) {
    List<Shared<Stuff>> costs = kEmpty;
    for (const int type : refineType) {
        costs = RefineData::GetInstance()->GetRefineRequire(info_target, type, enhanceValue, extraParam);
        if (ClientData::instance->CanPay(costs)) break;
    }
    return costs;
}
