// The page that a long press on a tile opens.
#include "cards/outfits/skin_panel.h"
#include "lobby/asset_detail.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/equip_type_data.h"
#include "net/card.h"
#include "ui/tiles/ui_template_card.h"

// A stand-in where it is not owned.
Shared<Asset> UITemplateCard::shownThing() const {
    // What is owned comes before the reward. The last resort is made anew on each call and gets
    // only an id and a rarity here.
    if (thisAsset) return thisAsset;
    if (reward) return reward;
    const auto thing = New<Asset>();
    thing->id = info->id;
    thing->rare = info->rare;
    return thing;
}

// The companion tries it on, in place of the page that it was seen on.
static void tryOn(const ItemData::Information& outfit, const Callback<>& bought) {
    const Ref<SkinPanel> page = LobbyMode::GetSkinPanelUI(false);
    // A page that is already open stays as it is, so trying on from there doesn't close
    // everything.
    if (!page || page->object().active()) return;
    LobbyMode::instance->CloseAllUI();
    page->Setup(outfit.param1, nullptr, outfit.id, nullptr, bought);
}

// The answers are tried in order, and the first that fits ends the search: the tile's own
// callback, trying on a skin, the speed access command for what is neither card nor gear, and last
// the page of details. Without info only the callback can answer.
void UITemplateCard::LongPressThis() {
    if (longPressCB) return longPressCB(this, thisAsset);
    if (!info) return;
    const auto item = info.as<ItemData::Information>();
    if (item && item->type_extra().contains(ItemData::UsageType::Skin)) return tryOn(*item, refreshPanelCB);
    const auto card = origin_card_info ? origin_card_info : info_card;
    const auto gear = info.as<EquipmentData::Information>();
    if (!card && !gear) return CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, info->id, -1));
    // The kind completes both configuration keys: a card of type 0 looks up
    // "2_lobby_profile_uiBundle_card".
    const char* const kind = card                  ? card->cardType != 0 ? "memoryCard" : "card"
                             : gear->counts(false) ? "equip"
                                                   : "isntequip";
    // The tile takes on the new skin first, so the outer callback already finds it up to date.
    const auto changed = [this] { UpdateSkin(), updateSkinCB(); };
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    const Ref<Object> page = LobbyMode::OpenUI(config.GetConfig(Text("2_lobby_profile_uiBundle_") + kind),
                                               config.GetConfig(Text("2_lobby_profile_uiAsset_") + kind), false, false);
    if (AssetDetail* const detail = page ? page->getInChildren<AssetDetail>() : nullptr)
        detail->ShowDetail(shownThing(), nullptr, card ? On(this, changed) : Callback<>());
}
