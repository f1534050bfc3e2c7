/*
 * Lists the gifts that wait for the player and collects one or all of them. Enabling the page
 * hides the log and fetches the gifts; RefreshList then draws them from ClientData and notes the
 * UIDs that ReceiveAll sends. Collecting goes through receive(), which asks for the gift list
 * along with the request and redraws afterwards. The log has a request and a scroll view of its
 * own.
 */
#include "shop/ui_gift_panel.h"

#include "core/co_routine_hub.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/gift.h"
#include "net/server_request.h"
#include "shop/ui_gift.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIGiftPanel)

void UIGiftPanel::onCreated() {
    // RefreshList reads what the client already holds and sends no request, so it can be run again
    // for a mere redraw.
    keepFresh(*this, [this] { RefreshList(); });
    receiveAllBtn->enable(false);  // until there are gifts
}

void UIGiftPanel::onEnabled() {
    BtnCloseLog();
    startAnimate->restart();
    scrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    scrollView->about(nullptr);
    fetch();
}

void UIGiftPanel::fetch() {
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_gift_getListFailed",
         .action = "2_lobby_gift_getList",
         .close = On(this, [this] { Close(); }),
         .fetchesNothing = true},
        [](auto reply) { ServerAPI::GetGiftList(reply); }, [this](const ServerReply&) { RefreshList(); },
        [this] { sayUnfetched(*this, *scrollView); });
}

void UIGiftPanel::RefreshList() {
    drawnFresh(*this);
    const auto& gifts = ClientData::instance->giftList;
    // Built anew on each refresh, so that ReceiveAll sends the gifts listed now and not those
    // already taken.
    allGiftUIDList = kEmpty;
    for (const auto& gift : gifts) allGiftUIDList.add(gift->uuid);
    const int most = ConfigIntData::GetInstance()->GetConfig("gift_max_size");
    // Without a valid limit in the configuration there is nothing to compare with, so the counter
    // is hidden.
    sizeLabel->object().active(ConfigIntData::IsValidConfig(most));
    sizeLabel->text(format("{0}/{1}", gifts.count(), most));
    receiveAllBtn->enable(!gifts.empty());
    presents->active(!gifts.empty());
    const auto fill = [this](int i, const Shared<Gift>& gift, UIGift& row, bool&) {
        // The uuid is read from the tile at the click, so it is that of the gift the row shows at
        // that moment.
        row.Setup(i, gift, On(this, [this](const Ref<UITemplateCard>& tile, const Shared<Asset>&) {
                      receive({componentOf<UIGift>(tile->object()).gift_uuid});
                  }));
    };
    CoRoutineHub::GetInstance()->startTask(scrollView->ShowList<UIGift>(gifts, On(this, fill)));
}

// The request keeps its own copy of uuids: a click passes a temporary list, and ReceiveAll passes
// allGiftUIDList, which RefreshList empties.
void UIGiftPanel::receive(const List<Text>& uuids) {
    ServerRequest::run(
        this,
        {.title = "uipop_receiving",
         .failedCaption = "2_lobby_gift_receiveFailed",
         .action = "2_lobby_gift_receiveList",
         .close = On(this, [this] { Close(); }),
         .alsoFetch = [](auto reply) { ServerAPI::GetGiftList(reply); }},
        [uuids](auto reply) { return ServerAPI::ReceiveGifts(uuids, reply); },
        [this](const ServerReply&) {
            LobbyMode::TriggerCardAnimate(
                [] { LobbyMode::ShowRewardResult("2_lobby_resultTitle_receiveGifts", 0, nullptr, nullptr, true); });
            RefreshList();
        },
        On(this, [this] { RefreshList(); }));
}

void UIGiftPanel::BtnReceiveLog() {
    // Without a log page in the scene there is nowhere to show the entries, so nothing is
    // requested.
    if (!logUI) return;
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_gift_getListFailed", .close = On(this, [this] { Close(); }), .fetchesNothing = true},
        [](auto reply) { ServerAPI::GetExtraData({"gift_log"}, reply); }, [this](const ServerReply&) { ShowLog(); });
}

void UIGiftPanel::ShowLog() {
    logUI->active(true);
    logScrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    CoRoutineHub::GetInstance()->startTask(logScrollView->ShowList<UIGiftLog>(
        ClientData::instance->giftLog,
        On(this, [](int i, const Shared<GiftReceived>& entry, UIGiftLog& row, bool&) { row.Setup(i, entry); }), nullptr,
        1));
}
