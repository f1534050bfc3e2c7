#include "sample/server/refine.h"

#include "engine/text/number.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

Array refine::costs(Call& call, int64_t type, int64_t step, const Tables::Row& thing, const Object& piece) {
    const Tables::Row row = call.tables().rows("Refine").find([&](const Tables::Row& r) {
        return r.get("type").integer() == type && r.get("enhanceValue").integer() == step;
    });
    if (row == nullptr) return nullptr;
    constexpr int64_t kExtra = 1, kItself = 2, kExtraOfPrefix = 3, kExtraOfSuffix = 4, kFirstItem = 1001;
    const Array costs = newList();
    int extras = 0;
    for (const JsonValue& cost : rewardsOf(row, "_require{0}")) {
        int64_t id = cost["id"].integer();
        const auto extraOf = [&](const Tables::Row& row) {
            return row.get("id_extraRequire" + toText(++extras)).integer();
        };
        if (id == kExtra) id = extraOf(thing);
        if (id == kExtraOfPrefix || id == kExtraOfSuffix) {
            const auto build = attribute(piece, id == kExtraOfPrefix ? "buildID" : "buildID_suffix");
            id = build > 0 ? extraOf(call.tables().find("Build", build)) : -1;
        }
        if (id == kItself) id = thing.get("id").integer();
        if (id >= kFirstItem) costs.add(Object{{"id", id}, {"amount", cost["amount"]}});
    }
    return costs;
}

bool refine::pay(Call& call, int64_t type, int64_t step, const Tables::Row& thing) {
    const Array all = costs(call, type, step, thing);
    if (all == nullptr) return call.refuse(-1, "It cannot get any better."), false;
    return call.pay(all);
}

int64_t refine::attribute(const Object& asset, std::string_view key) { return asset.get("attribute")[key].integer(); }

void refine::setAttribute(const Object& asset, std::string_view key, int64_t value) {
    if (!asset.get("attribute").as<Object>()) asset.set("attribute", newObject());
    objectOf(asset.get("attribute")).set(key, value);
}
