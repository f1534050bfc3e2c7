// Saving what a card wears, and putting on a saved set: first the card takes off what it wears, then it gets the set.
#include "cards/teams/team_places.h"
#include "core/caption.h"
#include "items/ui_preset_panel.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/team.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

static Shared<Card> cardOf(const Text& id) { return ClientData::instance->GetAsset(id).as<Card>(); }

void UIPresetPanel::SaveToPreset(int id) {
    const auto preset = New<Preset>(*ClientData::instance->GetPreset(id));
    // The copy keeps its name but loses its old pieces, so slots that the card leaves free end up
    // free in the preset too.
    preset->reference = kEmpty;
    // Places maps piece to slot and the preset maps slot to piece, so each pair is turned round:
    // piece "a1" in slot 2 is stored as "a1" under weaponSlot followed by 2.
    for (const auto& [piece, slot] : wornPieces())
        preset->reference.set(AttributeKey::Card::weaponSlot + toText(slot), piece);
    ServerRequest::run(
        this, {.failedCaption = "2_lobby_preset_failed", .tellsLobby = false},
        [preset](const auto& reply) { return ServerAPI::SetPreset(preset, reply); },
        [this](const ServerReply&) { ShowView(); });
}

// The others whose gear it is now; empty when nobody else wears it.
static std::string wearersOf(const UIPresetPanel::Places& pieces, const Text& cardID) {
    List<Text> wearers = kEmpty;
    for (const auto& [id, slot] : pieces) {
        // The ids must still be in myAssets; fittingPieces has already dropped those that are not.
        const Text wearer = ClientData::instance->myAssets.get(id)->bindingAssetID;
        if (!wearer.empty() && wearer != cardID && !wearers.contains(wearer)) wearers.add(wearer);
    }
    return ownedNames(wearers);
}

void UIPresetPanel::SaveIntoCard_askFirst(int preset) {
    const Places pieces = fittingPieces(preset);
    // Stopping here matters, because going on would take off the card's gear with nothing to put
    // on instead.
    if (pieces.empty()) return UIPopUpNoReply::Quick(Caption::Get("2_lobby_preset_setFromPresetFailed_empty"));
    const auto info = CardData::GetInstance()->GetDataInfo(cardOf(cardID)->id);
    std::string question = Caption::Get("2_lobby_preset_setFromPresetHint", info->GetTitle(), info->GetName());
    const std::string wearers = wearersOf(pieces, cardID);
    if (!wearers.empty()) question += "\n" + Caption::Get("2_lobby_preset_setFromPresetWorn", wearers);
    // The answer applies the pieces found before the question, the same ones whose wearers it
    // named.
    UIPopUp_::Open(Caption::Get("2_lobby_character_equipFromPreset"), question,
                   On(this, [this, pieces] { SaveIntoCard(pieces); }), nullptr);
}

// --- What goes where

static UIPresetPanel::Places placesIn(const Map<Text, Text>& reference) {
    constexpr std::string_view kSlot = AttributeKey::Card::weaponSlot;
    UIPresetPanel::Places places = kEmpty;
    // The reference may hold other keys, so only those with the slot prefix, a readable number and
    // a piece count. Since the result is keyed by piece, a piece found twice keeps only one slot.
    for (const auto& [key, piece] : reference) {
        int slot = -1;
        if (!piece.empty() && key.starts_with(kSlot) && parseNumber(key.substr(kSlot.size()), slot))
            places.set(piece, slot);
    }
    return places;
}

UIPresetPanel::Places UIPresetPanel::wornPieces() const { return placesIn(cardOf(cardID)->reference); }

// Pieces that are still there, and for which the card has such a place.
UIPresetPanel::Places UIPresetPanel::fittingPieces(int preset) const {
    const auto& types = CardData::GetInstance()->GetDataInfo(cardOf(cardID)->id)->equipmentType;
    Places fitting = kEmpty;
    for (const auto& [id, slot] : placesIn(ClientData::instance->GetPreset(preset)->reference)) {
        const auto piece = ClientData::instance->myAssets.get(id);
        const auto info = piece ? EquipmentData::GetInstance()->GetDataInfo(piece->id) : nullptr;
        // The count is tested before the index: with three types, slot 3 is dropped without
        // reading past the end. The type in that slot must also match the piece's own.
        if (info && slot < types.count() && types[size_t(slot)] == info->type) fitting.set(id, slot);
    }
    return fitting;
}

// --- Wearing it

void UIPresetPanel::SaveIntoCard(const Places& pieces) {
    // Must be read before the unbinding, since putBack needs it once the card is bare.
    const Places before = wornPieces();
    // A card that wears nothing skips the unbinding and gets the set at once.
    if (before.empty()) return BindPresetToCard(pieces, before);
    JsonValue::Array slots = kEmpty;
    for (const auto& [piece, slot] : before) slots.add(slot);
    // Binding starts only from the successful reply, so the slots are free by then. A failure goes
    // to putBack instead.
    ServerRequest::run(
        this, {.failedCaption = "2_lobby_preset_failed", .tellsLobby = false},
        [this, slots](const auto& reply) {
            return ServerAPI::DoAction("equip", "unbind", nullptr, cardID, {{"slotIDs", slots}}, reply);
        },
        [this, pieces, before](const ServerReply&) { BindPresetToCard(pieces, before); },
        [this, before] { putBack(before); });
}

static bool putOn(const Text& card, const UIPresetPanel::Places& pieces, const ServerAPI::callback_sro& reply) {
    const JsonValue::Object places = kEmpty;
    // The request is keyed by piece with the slot as its value, as Places is, so nothing is turned
    // round here.
    for (const auto& [piece, slot] : pieces) places.set(piece, slot);
    return ServerAPI::DoAction("equip", "bind", nullptr, card, places, reply);
}

// Second step of SaveIntoCard. On success the page closes before the callback runs; on failure it
// stays open and the old gear goes to putBack.
void UIPresetPanel::BindPresetToCard(const Places& pieces, const Places& before) {
    ServerRequest::run(
        this, {.failedCaption = "2_lobby_preset_failed"},
        [this, pieces](const auto& reply) { return putOn(cardID, pieces, reply); },
        [this](const ServerReply&) {
            Close();
            setFinishedCallback();
        },
        [this, before] { putBack(before); });
}

// The card must not stay bare because the server refused the set.
void UIPresetPanel::putBack(const Places& pieces) {
    // Gear still on the card means that the unbinding did not happen, and an empty list means
    // there was none before. Either way only the callback is left to run. If the unbinding worked
    // and the binding failed, the card is bare and the old pieces are bound again.
    if (pieces.empty() || !wornPieces().empty()) return setFinishedCallback();
    // This is tried once: a failure here runs the callback and does not come back to putBack, so
    // the two can't loop.
    ServerRequest::run(
        this, {.failedCaption = "2_lobby_preset_failed"},
        [this, pieces](const auto& reply) { return putOn(cardID, pieces, reply); },
        [this](const ServerReply&) { setFinishedCallback(); }, setFinishedCallback);
}
