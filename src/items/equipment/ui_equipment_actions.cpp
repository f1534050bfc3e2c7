// What makes the piece better. The dialog that asks for a price stays until there is no next step.
#include "cards/chara_profile.h"
#include "core/caption.h"
#include "items/equipment/item_consumer_for_equip.h"
#include "items/equipment/ui_equipment_info.h"
#include "lobby/lobby_mode.h"
#include "masterdata/build_data.h"
#include "masterdata/config_data.h"
#include "masterdata/refine_data.h"
#include "net/card.h"
#include "net/server_request.h"
#include "net/stuff.h"
#include "ui/dialogs/ui_loading.h"

using Attribute = AttributeKey::Equip;

// --- The common way

void UIEquipmentInfo::ask(const char* page, ConsumeRequest request) {
    // Every question asked this way carries the piece. The dialog is remembered so that
    // closeConsumer can hide it and ClickLimitBreak can read the chosen copy from it.
    request.equip = thisAsset;
    consumer = ItemConsumer::OpenItemConsume(page, request);
}

void UIEquipmentInfo::closeConsumer() {
    if (consumer) consumer->object().active(false);
}

// Runs one step on the server: send the action, redraw the piece, tell the owner through
// step.done, then let step.again ask for the next step. step.again is usually the click method
// that started it, which opens the question anew with the new price or closes it when the step is
// no longer possible.
void UIEquipmentInfo::send(const Step& step) {
    // Taken by id before sending, because Setup looks the piece up again afterwards and thisAsset
    // may then be another object or none.
    const Text piece = thisAsset->assetID;
    // False means that nothing may follow: the page was closed in the meantime, or the piece no
    // longer exists, in which case the page closes itself.
    const auto redraw = [this, piece] {
        if (!object().active()) return false;
        Setup(index, piece, clickCB, "");
        if (!thisAsset) Close();
        return thisAsset != nullptr;
    };
    const auto again = [redraw, step] {
        if (redraw()) step.again();
    };
    // The redraw comes first because the step.done callbacks read thisAsset and slot when they
    // run, and the can... flags that step.again checks are set anew by RefreshButtonUI. If a reply
    // page opens, the question is closed and again is handed to that page; otherwise the next
    // question follows at once.
    const auto done = [this, redraw, again, step](const ServerReply& reply) {
        if (redraw()) step.done();
        LobbyMode::ShowReplyPage(reply, On(this, again)) ? closeConsumer() : again();
    };
    const auto lookAgain = [this, again] {  // the piece, or its copy, may have gone on another device
        UILoading::Open(0);                 // or another question would be open by the time this one comes back
        const auto fetched = [again = On(this, again)] { UILoading::Close(0), again(); };
        ServerAPI::GetUserData({"Asset", "Card"}, true, false, fetched, true);
    };
    const bool isSent = ServerRequest::run(
        this, {.close = [this] { Close(); }, .isForm = true},
        [piece, step](const auto& reply) {
            return ServerAPI::DoAction("equip", step.action, piece, step.target, step.json, reply);
        },
        done, lookAgain);
    // Nothing went out, so no reply will come to redraw the page; it is done here.
    if (!isSent) again();
}

Text UIEquipmentInfo::titled(const char* caption) const {
    return Caption::Get(caption) + Caption::Get("2_equip_customize_timesAndContent_link") + info->GetName();
}

// Uses the present level and bonus but any limit or rarity, so that a question can set the stats
// of now beside those after the step.
Text UIEquipmentInfo::abilities(int limit, int rare) const {
    return record()->GetAbilityString(attribute(Attribute::enhance), limit, rare, attribute(Attribute::enhanceBonus));
}

// --- Levels

void UIEquipmentInfo::ClickRefine() {
    // canRefine comes from the last RefreshButtonUI. After a successful step send has redrawn the
    // page, so at the top level this call closes the dialog instead of asking again.
    if (!canRefine) return closeConsumer();
    const auto refine = [this] {
        send({"refine", [this] { ClickRefine(); }, [this] { owner.refineCB(thisAsset, slot); }});
    };
    // CharaProfile opens this dialog itself, so ask is not used; consumer must still be set for
    // closeConsumer to find it.
    consumer = CharaProfile::RefineEquipment(wearer(), thisAsset, On(this, refine));
}

void UIEquipmentInfo::ClickRefineBonus() {
    if (!canRefineBonus) return closeConsumer();
    const auto refine = [this] {
        send({"refineBonus", [this] { ClickRefineBonus(); }, [this] { owner.refineBonusCB(thisAsset, slot); }});
    };
    consumer = CharaProfile::RefineBonusEquipment(wearer(), thisAsset, On(this, refine));
}

// --- Limits and stars

// Where a copy of the piece is part of the price, the player chooses which.
void UIEquipmentInfo::ClickLimitBreak() {
    if (!canLimitBreak) return closeConsumer();
    const int limit = thisAsset->limit;
    const auto price = costs(record()->refineType_limit, limit);
    const bool takesCopy = RefineData::IsRequireHadOwn(info->id, price);
    // The dialog is looked up when the player confirms, since it does not exist yet when this is
    // made. Its isReady holds the confirmation back until a copy is chosen, and the id of that
    // copy is sent as the target.
    const auto breakLimit = [this, takesCopy] {
        const auto* const dialog = dynamic_cast<ItemConsumerForEquip*>(consumer.get());
        send({"limitbreak", [this] { ClickLimitBreak(); },
              [this, takesCopy] { owner.limitBreakCB(takesCopy, thisAsset, slot); },
              takesCopy && dialog ? dialog->selectEquip->assetID : Text()});
    };
    const auto step = [](int limit) { return Caption::Get("2_lobby_itemConsume_equip_limitBreak", limit); };
    // The texts are pairs of stats and limit, before and after. At limit 2 they are the stats at
    // 2, the caption for 2, the stats at 3 and the caption for 3.
    ConsumeRequest request{
        .fixedConsume = price,
        .okCB = On(this, breakLimit),
        .title = takesCopy ? Text(info->GetName()) : titled("2_lobby_asset_equip_limitBreak"),
        .str = {abilities(limit, thisAsset->rare), step(limit), abilities(limit + 1, thisAsset->rare), step(limit + 1)},
        .action = Caption::Get("2_lobby_character_breakIt")};
    if (ConfigIntData::GetInstance()->GetConfig("equip_AskForLimitBreak") == 1) {
        request.preAskTitle = Caption::Get("2_lobby_equip_limitbreak_askTitle");
        request.preAskContent = Caption::Get("2_lobby_equip_limitbreak_askInfo");
    }
    ask(takesCopy ? "2_lobby_itemConsume_equip_limitbreak" : "2_lobby_itemConsume_enhance", request);
}

void UIEquipmentInfo::ClickRareUp() {
    if (!canRareUp) return closeConsumer();
    const int rare = thisAsset->rare;
    const auto rareUp = [this] { send({"rareup", [this] { ClickRareUp(); }, [this] { owner.refreshPanelCB(); }}); };
    // Here both rarities come first and then both stat texts, unlike the limit break question: at
    // rarity 3 that is "3", "4", the stats at 3 and the stats at 4.
    ask("2_lobby_itemConsume_equip_rareup", {.fixedConsume = costs(record()->refineType_rare, rare),
                                             .okCB = On(this, rareUp),
                                             .title = titled("2_lobby_asset_equip_rareUp"),
                                             .str = {toText(rare), toText(rare + 1), abilities(thisAsset->limit, rare),
                                                     abilities(thisAsset->limit, rare + 1)}});
}

// --- Who wears it

void UIEquipmentInfo::ClickUnbind() {
    const Shared<Card> card = wearer();
    // slot is -1 while no place is known, and the server needs both the card and the place.
    if (!card || slot == -1) return;
    const JsonValue::Array slots{slot};
    // The card is the target and the place goes along as a list of one: slot 2 is sent as slotIDs
    // [2]. No price is asked, so there is no question to repeat.
    send({"unbind", nullptr, [this] { owner.unbindCB(thisAsset, slot); }, card->assetID, {{"slotIDs", slots}}});
}

void UIEquipmentInfo::ClickChangeEquip() { owner.changeCB(thisAsset, slot); }

// --- Builds

void UIEquipmentInfo::ClickRefreshBuild() {
    // No flag is kept for this step, so the data row is asked each time; after send that is the
    // redrawn piece.
    if (!record()->CanRefreshBuild()) return closeConsumer();
    const auto& gear = *record();
    const List<int> builds = {attribute(Attribute::buildID), attribute(Attribute::buildID_suffix)};
    const Text names = BuildData::GetInstance()->GetPrefixName(builds[0], builds[1]);
    const Text now = names.empty() ? Text(Caption::Get("2_lobby_itemConsumer_combineBuild_none"))
                                   : Caption::Get("2_lobby_itemConsumer_combineBuild", names) + "\n" +
                                         BuildData::GetInstance()->GetStatus(*thisAsset).GetAbilityString();
    // Names the parts that will be drawn: a prefix, a suffix, or both joined by a plus. With a
    // prefix id of 4 and a suffix id of 0 only the prefix text appears, without the plus.
    Text next = Caption::Get("2_equip_refreshBuild") + "\n";
    if (gear.regachaID_prefix > 0) next += Caption::Get("2_equip_refreshBuild_hasPrefix");
    if (gear.regachaID_prefix > 0 && gear.regachaID_suffix > 0) next += Caption::Get("ui_plus");
    if (gear.regachaID_suffix > 0) next += Caption::Get("2_equip_refreshBuild_hasSuffix");
    const auto regacha = [this] {
        send({"regacha", [this] { ClickRefreshBuild(); }, [this] { owner.refineCB(thisAsset, slot); }});
    };
    // The price is always that of step 0, with the present builds passed along. The question
    // before it is worded differently when there are builds that would be replaced.
    ask("2_lobby_itemConsume_regacha",
        {.fixedConsume = RefineTypeAction::GetReplaceStuff(gear, gear.refineType_regacha, 0, builds),
         .okCB = On(this, regacha),
         .title = Caption::Get("2_equip_refreshBuild") + Caption::Get("2_equip_customize_timesAndContent_link") +
                  names + info->GetName(),
         .str = {now, "", next, ""},
         .preAskTitle = names + info->GetName(),
         .preAskContent =
             Caption::Get(names.empty() ? "2_equip_refreshBuild_firstMsg" : "2_equip_refreshBuild_doubleCheckMsg"),
         .hint = Caption::Get("2_equip_refreshBuild_hint")});
}
