// What the card tells, and its gossip.
#include "cards/chara_gossip.h"
#include "cards/chara_profile.h"
#include "cards/ui_story_card.h"
#include "core/caption.h"
#include "engine/text/format.h"
#include "items/item_consumer.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/char_gossip_data.h"
#include "masterdata/refine_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "net/use_item_cache.h"
#include "ui/controls/ui_toggle.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/lists/base_scroll_view.h"

// Fills the story tab. For somebody else's card the rows merely tell their stories and cannot
// unlock any; for the player's own, a click goes to ClickStoryCB or ClickStoryCB_unlock.
Routine CharaProfile::UpdateStoryList() {
    kizuna_storyUnavailableHint->active(isPreparingBattle);
    gossipBtn->active(!CharGossipData::GetInstance()->GetDataInfos(card->id).empty());
    const auto stories =
        isOtherPlayerData ? storiesToTell(card->id) : CharEventData::GetInstance()->GetDataInfos(card->id);
    // An ordinary card is offered the tab even when its list is empty, a memory card only if it
    // has stories.
    offerTab(*kizunaBtn, !isMemory() || !stories.empty());
    const Shared<bool> canHint = New<bool>(false);
    const auto setup = On(this, [this, canHint](int, UIStoryCard::Info story, UIStoryCard& row, bool&) {
        bool hints = false;
        if (isOtherPlayerData)
            row.Setup(story, card, &tell, nullptr, hints, false);
        else
            row.Setup(story, card, On(this, [this](const auto& story) { ClickStoryCB(story); }),
                      On(this, [this](const auto& story) { ClickStoryCB_unlock(story); }), hints, false);
        // Order 7 and ID 301 give 007_301. The padding keeps 7 ahead of 12 even when compared as
        // text, and the ID tells stories of the same order apart.
        row.SetupUID(format("{0:000}_{1}", story->order, story->id));
        *canHint = *canHint || hints;
    });
    storyScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await storyScrollView->ShowList<UIStoryCard>(stories, setup);
    // Waits for the rows, which raise the flag in their setup. Somebody else's card shows no hint.
    hint_story->active(*canHint && !isOtherPlayerData);
}

void CharaProfile::WatchStory() { kizunaBtn->value(true); }

// --- Stories that are paid for

void CharaProfile::ClickStoryCB_unlock(const Story& story) {
    // The costs are worked out once and copied into pay, so what is asked for and what is put into
    // the cache are the same.
    const auto costs = RefineData::GetInstance()->GetRefineRequire({}, story->refineType_unlock, 0);
    const auto pay = [this, costs] {
        // The cache is shared, and addRange appends to it: without clearing, stuff from an earlier
        // use would be sent along with these costs.
        UseItemCache::Clear();
        UseItemCache::assetID = AssetID;
        UseItemCache::stuffs.addRange(costs);
        useItems("2_lobby_unlockstory", "2_lobby_unlockstory_failed", [this] {
            closeConsumer();
            // Read inside the callback, not captured beforehand, so the message depends on the
            // card's state after the payment.
            if (card->GetAttribute(AttributeKey::Card::memoryStory) == 1)
                UIPopUpNoReply::Quick(Caption::Get("2_lobby_memoryCard_story_unLock_finish"));
        });
    };
    consumer = ItemConsumer::OpenItemConsume("2_lobby_itemConsume",
                                             {.fixedConsume = costs,
                                              .okCB = On(this, pay),
                                              .title = Caption::Get("2_lobby_memoryCard_story_unLock_title"),
                                              .str = {Caption::Get("2_lobby_memoryCard_story_unLock_msg")}});
}

// --- Gossip

// In the library there is no card of the player's own behind the page.
void CharaProfile::OpenGossipPanel() {
    const auto panel = LobbyMode::OpenUIByConfig<CharaGossip>("2_lobby_gossipPanel", false, false);
    if (!panel) return;
    const auto mine =
        ClientData::instance->myCards.find([this](const Shared<Card>& c) { return c->id == cardInfo->id; });
    // A page card that has an asset ID is passed as it is. One without gives way to the player's
    // own card of the same ID, and stays if the player has none.
    panel->Setup(card->assetID.empty() && mine ? mine : card);
}
