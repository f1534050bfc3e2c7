/*
 * Lists the gossip that belongs to a card's id and starts the event of a row when it is triggered.
 * Setup turns the page on, reads how much the card has been told, and lets the list build its
 * rows; each row keeps its event name until TriggerEvent hands it to the lobby.
 */
#include "cards/chara_gossip.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "masterdata/char_gossip_data.h"
#include "net/card.h"
#include "ui/lists/base_scroll_view.h"

DEFINE_COMPONENT(CharaGossip)
DEFINE_COMPONENT(CharaGossipObject)

void CharaGossip::Setup(const Shared<Card>& card) {
    object().active(true);
    const int told = card->GetAttribute(AttributeKey::Card::gossip);
    scrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    CoRoutineHub::GetInstance()->startTask(scrollView->ShowList<CharaGossipObject>(
        CharGossipData::GetInstance()->GetDataInfos(card->id),
        [told](int i, const Shared<CharGossipData::Information>& gossip, CharaGossipObject& row, bool& isShown) {
            // With the card's attribute at 3, pieces whose counter is 1 to 3 appear and one with 4
            // stays hidden.
            isShown = told >= gossip->counter;
            row.Setup(i, gossip->eventName);
        }));
}

void CharaGossipObject::Setup(int index, const Text& event) {
    eventName = event;
    label->text(Caption::Get("2_lobby_profile_gossip_title", index + 1));
    SetupUID(format("{0:000}", index));
}

void CharaGossipObject::TriggerEvent() {
    if (!eventName.empty()) LobbyMode::TriggerEvent(eventName, "", nullptr, false, -1, -1);
}
