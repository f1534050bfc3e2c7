#include "engine/records/json.h"
#include "engine/text/number.h"
#include "sample/server/dice.h"
#include "sample/server/missions.h"
#include "sample/server/people.h"
#include "sample/server/refine.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

// --- Who wears what: the piece names its card, the card names the piece in each of its places.

constexpr std::string_view kPlace = "weaponslot@";

Object placesOf(const Object& card) {
    if (!card.get("reference").as<Object>()) card.set("reference", newObject());
    return objectOf(card.get("reference"));
}

void freeFromWearer(Call& call, const Object& piece) {
    const Object wearer = call.player->card(piece.get("bindingAssetID").text());
    if (wearer == nullptr) return;
    for (const Text& place : placesOf(wearer).keys())
        if (placesOf(wearer).get(place).text() == piece.get("assetID").text()) placesOf(wearer).remove(Text(place));
}

// --- Making a piece better

struct Chosen {
    explicit Chosen(Call& call)
        : piece(call.player->equipment(call.text("assetID"))),
          row(call.tables().find("Equipment", piece.get("id").integer())) {
        if (piece == nullptr) call.refuse(-1, "You have no such thing.");
    }
    int64_t at(std::string_view key) const { return piece.get(key).integer(); }
    int64_t rowAt(std::string_view key) const { return row.get(key).integer(); }
    const Object piece;
    const Tables::Row row;
};

// One step of what the table calls `type`, from the piece's present number.
void enhance(Call& call, const char* attribute, const char* type, const char* most) {
    const Chosen chosen(call);
    if (chosen.piece == nullptr) return;
    const int64_t now = refine::attribute(chosen.piece, attribute);
    if (chosen.rowAt(most) > 0 && now >= chosen.rowAt(most)) return call.refuse(-1, "It cannot get any better.");
    if (!refine::pay(call, chosen.rowAt(type), now, chosen.row)) return;
    refine::setAttribute(chosen.piece, attribute, now + 1);
    missions::count(call, {"equipenhance", int(chosen.at("id"))});
    call.send({"Asset"});
}

void raise(Call& call, const char* field, const char* type, const char* most) {
    const Chosen chosen(call);
    if (chosen.piece == nullptr) return;
    if (chosen.at(field) >= chosen.rowAt(most)) return call.refuse(-1, "It cannot get any better.");
    Array costs = refine::costs(call, chosen.rowAt(type), chosen.at(field), chosen.row);
    if (costs == nullptr) return call.refuse(-1, "It cannot get any better.");
    // A copy of the piece itself is a particular thing, not a number of them.
    const int copies = removeID(costs, chosen.at("id"));
    const Object copy = call.player->equipment(call.text("targetAssetID"));
    const bool isFit = copy != nullptr && copy.get("id").integer() == chosen.at("id") &&
                       copy.get("assetID").text() != chosen.piece.get("assetID").text();
    if (copies > 0 && !isFit) return call.refuse(-1, "It takes another one of the same kind.");
    if (copies > 0 && copy.get("isLocked").boolean()) return call.refuse(-1, "That one is locked.");
    if (!call.pay(costs)) return;
    if (copies > 0) {
        freeFromWearer(call, copy);
        call.player->object("asset").remove(copy.get("assetID").text());
    }
    chosen.piece.set(field, chosen.at(field) + 1);
    call.send({"Asset", "Card"});
}

// Nobody pays for what was there before.
void untilItDiffers(const Object& piece, const std::function<void()>& draw) {
    const std::string before = json::write(piece.get("attribute"));
    constexpr int kTries = 100;  // a short table may know nothing else
    for (int i = 0; i < kTries && json::write(piece.get("attribute")) == before; i++) draw();
}

// Of the second blessing battles know no buffs, and the same one twice counts once.
void bless(Call& call, const Object& piece, const char* place, const std::function<bool(const Tables::Row&)>& works) {
    List<int64_t> builds = kEmpty;
    for (const Tables::Row& build : call.tables().rows("Build"))
        if (works(build)) builds.add(build.get("id").integer());
    if (!builds.empty()) refine::setAttribute(piece, place, builds[size_t(dice::below(builds.count()))]);
}

// A place is engraved once; after that it can only be engraved anew.
void customize(Call& call, int64_t type, bool isAnew) {
    const Chosen chosen(call);
    if (chosen.piece == nullptr) return;
    const int64_t place = call.param.get("json")["customize_times"].integer(1);
    const bool isPlace = place >= 1 && place <= chosen.rowAt("max_customize");
    const bool isTaken = refine::attribute(chosen.piece, "customize_grade_" + toText(place)) > 0;
    if (!isPlace || isTaken != isAnew) return call.refuse(-1, "This place cannot be engraved.");
    if (!refine::pay(call, type < 0 ? chosen.rowAt("refineType_customize") : type, place, chosen.row)) return;
    const int64_t curves = int64_t(listOf(chosen.row.get("curveAbility_customize")).size());
    untilItDiffers(chosen.piece, [&] {
        refine::setAttribute(chosen.piece, "customize_curveIndex_" + toText(place), dice::below(curves));
        refine::setAttribute(chosen.piece, "customize_grade_" + toText(place),
                             1 + dice::below(chosen.rowAt("grade_customize") * 2));
    });
    call.send({"Asset"});
}

void takeOff(Call& call, const Object& card, std::string_view place) {
    const Object places = placesOf(card);
    if (const Object piece = call.player->equipment(places.get(place).text()); piece != nullptr)
        piece.set("bindingAssetID", "");
    places.remove(place);
}

void putOn(Call& call, const Object& card, std::string_view place, std::string_view assetID) {
    const Object piece = call.player->equipment(assetID);
    if (piece == nullptr) return;
    freeFromWearer(call, piece);
    takeOff(call, card, place);
    placesOf(card).set(place, Text(assetID));
    piece.set("bindingAssetID", card.get("assetID"));
}

}  // namespace

static const Endpoint refinePiece("DoAction/equip/refine",
                                  [](Call& call) { enhance(call, "enhance", "refineType_enhance", "max_enhance"); });
static const Endpoint refineBonus("DoAction/equip/refineBonus", [](Call& call) {
    enhance(call, "enhanceBonus", "refineType_enhanceBonus", "max_enhanceBonus");
});
static const Endpoint limitBreak("DoAction/equip/limitbreak",
                                 [](Call& call) { raise(call, "limit", "refineType_limit", "limit"); });
static const Endpoint rareUp("DoAction/equip/rareup",
                             [](Call& call) { raise(call, "rare", "refineType_rare", "rareMax"); });

static const Endpoint regacha("DoAction/equip/regacha", [](Call& call) {
    const Chosen chosen(call);
    if (chosen.piece == nullptr) return;
    const Array ways = listOf(chosen.row.get("refineType_regacha"));
    Array costs;
    for (const JsonValue& way : ways) {
        costs = refine::costs(call, way.integer(), 0, chosen.row, chosen.piece);
        if (!costs.any([&](const JsonValue& c) { return call.owned(int(c["id"].integer())) < c["amount"].integer(); }))
            break;
    }
    if (costs == nullptr) return call.refuse(-1, "Nothing about it can be changed.");
    if (!call.pay(costs)) return;
    untilItDiffers(chosen.piece, [&] {
        if (chosen.rowAt("regachaID_prefix") > 0)
            bless(call, chosen.piece, "buildID", [](const auto&) { return true; });
        const int64_t first = refine::attribute(chosen.piece, "buildID");
        if (chosen.rowAt("regachaID_suffix") > 0)
            bless(call, chosen.piece, "buildID_suffix", [first](const Tables::Row& build) {
                return build.get("id").integer() != first && listOf(build.get("buffID")).empty();
            });
    });
    call.send({"Asset"});
});

static const Endpoint customizePiece("DoAction/equip/customize", [](Call& call) { customize(call, -1, false); });
static const Endpoint reCustomize("DoAction/equip/reCustomize", [](Call& call) {
    customize(call, call.tables().config("equip_customize_refineID_redo", 0), true);
});
static const Endpoint clearCustomize("DoAction/equip/clearCustomize", [](Call& call) {
    const Chosen chosen(call);
    if (chosen.piece == nullptr) return;
    const Object attributes = objectOf(chosen.piece.get("attribute"));
    List<Text> engraved = kEmpty;
    for (const auto& [key, value] : attributes)
        if (key.starts_with("customize_")) engraved.add(key);
    if (engraved.empty()) return call.refuse(-1, "There is nothing engraved on it.");
    if (!refine::pay(call, call.tables().config("equip_customize_refineID_clearAll", 0), 0, chosen.row)) return;
    for (const Text& key : engraved) attributes.remove(key);
    call.send({"Asset"});
});

static const Endpoint bind("DoAction/equip/bind", [](Call& call) {
    const Object card = call.player->card(call.text("targetAssetID"));
    if (card == nullptr) return call.refuse(-1, "This companion is not with you yet.");
    for (const auto& [assetID, place] : call.object("json"))
        putOn(call, card, std::string(kPlace) + place.text(), assetID);
    call.send({"Asset", "Card"});
});

static const Endpoint unbind("DoAction/equip/unbind", [](Call& call) {
    const Object card = call.player->card(call.text("targetAssetID"));
    if (card == nullptr) return call.refuse(-1, "This companion is not with you yet.");
    for (const JsonValue& place : listOf(call.param.get("json")["slotIDs"]))
        takeOff(call, card, std::string(kPlace) + place.text());
    call.send({"Asset", "Card"});
});

// --- Selling and locking, whatever it is

static void sell(Call& call) {
    const Array ids = newList();
    for (const JsonValue& id : listOf(call.param.get("json")["assetIDs"])) people::add(ids, std::string(id.text()));
    if (ids.empty()) ids.add(call.text("assetID"));
    for (const JsonValue& id : ids) {
        const Object piece = call.player->equipment(id.text()), card = call.player->card(id.text());
        const Object& thing = piece == nullptr ? card : piece;
        const bool isNeeded =
            json::write(call.player->data.get("team")).find("\"" + id.text() + "\"") != std::string::npos;
        if (thing == nullptr || thing.get("isLocked").boolean() || isNeeded)
            return call.refuse(-1, "This cannot be sold: somebody needs it.");
    }
    int64_t price = 0;
    for (const JsonValue& id : ids) {
        const Object piece = call.player->equipment(id.text());
        if (piece != nullptr) freeFromWearer(call, piece);
        for (const auto& [worn, gear] : call.player->object("asset"))
            if (gear["bindingAssetID"].text() == id.text()) objectOf(gear).set("bindingAssetID", "");
        const int64_t stars = (piece == nullptr ? call.player->card(id.text()) : piece).get("rare").integer();
        price += call.tables().config("asset_salePerStar", 0) * std::max<int64_t>(stars, 1);
        call.player->object("asset").remove(id.text());
        call.player->list("card").removeIf([&](const JsonValue& card) { return card["assetID"].text() == id.text(); });
    }
    call.reward({Object{{"id", call.tables().config("itemIDForGold", 10004)}, {"amount", price}}});
    call.send({"Asset", "Card"});
}
static const Endpoint sellPiece("DoAction/equip/sell", sell), sellCard("DoAction/card/sell", sell),
    sellOther("DoAction//sell", sell);

static const Endpoint lockAssets("LockAssets", [](Call& call) {
    for (const JsonValue& wanted : call.list("list")) {
        const Text id = wanted["assetID"].text();
        const Object piece = call.player->equipment(id);
        const Object thing = piece == nullptr ? call.player->card(id) : piece;
        if (thing != nullptr) thing.set("isLocked", wanted["isLocked"].boolean());
    }
    call.send({"Asset", "Card"});
});

static const Endpoint setPreset("SetPreset", [](Call& call) {
    const Object presets = call.player->object("preset");
    const std::string key = "id_" + toText(call.number("id"));
    const Object preset = presets.contains(key) ? objectOf(presets.get(key)) : Object{{"id", call.number("id")}};
    for (const char* part : {"name", "reference"})
        if (call.param.contains(part)) preset.set(part, call.param.get(part));
    presets.set(key, preset);
    call.send({"Preset"});
});
