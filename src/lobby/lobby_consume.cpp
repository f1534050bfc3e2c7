// The dialogs that ask for the price of something.
#include "core/caption.h"
#include "engine/base/log.h"
#include "engine/text/format.h"
#include "items/item_consumer_for_card.h"
#include "items/item_consumer_for_card_exp.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "net/stuff.h"
#include "net/use_item_cache.h"

// Opens the page hidden, fills it and only then shows it, so that no earlier request is seen. The
// result is null, after a log entry, when the page or its ItemConsumer cannot be had.
Ref<ItemConsumer> LobbyMode::OpenItemConsume(std::string_view uiKey, const ConsumeRequest& request) {
    const Ref<ItemConsumer> dialog = OpenUIByConfig<ItemConsumer>(uiKey, false, false);
    if (!dialog) return logError(format("Cannot find script, bundle/asset key: {0}.", uiKey)), nullptr;
    dialog->Setup(request);
    dialog->object().active(true);
    return dialog;
}

Ref<ItemConsumer> LobbyMode::OpenItemConsume_CardExp(const Text& assetID, Callback<List<Shared<Stuff>>> y_CB,
                                                     Callback<> n_CB, bool isUnitCard) {
    // Set before the page is opened, and it stays set even if that fails.
    UseItemCache::assetID = assetID;
    const auto dialog = OpenUIByConfig<ItemConsumerForCardExp>("2_lobby_itemConsume_cardExp", false, false);
    if (!dialog) return logError("Cannot find script, bundle/asset key: 2_lobby_itemConsume_cardExp."), nullptr;
    using Usage = ItemData::UsageType;
    List<Shared<Stuff>> books = kEmpty;
    // Both conditions must hold: the usage that fits the kind of card, and the effect of adding
    // experience. Each match enters with amount 0, as nothing is selected yet.
    for (const auto& item : ItemData::GetInstance()->GetAllDataInfo())
        if (item->usage == int(isUnitCard ? Usage::Consumables : Usage::MemoryCardExp) &&
            item->param1 == ItemParam_Consumable::ADD_CARD_EXP)
            books.add(New<Stuff>(item->id, 0));
    const ConfigIntData& config = *ConfigIntData::GetInstance();
    // Item and amount both come from the configuration, not from what the player owns.
    const auto gold = New<Stuff>(config.GetConfig("itemIDForGold"), config.GetConfig("goldValuePerCardExp"));
    dialog->Setup(Caption::Get("2_lobby_item_itemConsume_cardExp_title"), assetID, books, gold, std::move(y_CB),
                  std::move(n_CB));
    dialog->object().active(true);
    return dialog;
}
