/*
 * Lists the changes to the player's gems, the newest first, and fetches them anew whenever the
 * panel is enabled. onEnabled takes the ids of the gem items from the config, asks for their log
 * in one request and puts the reply in order before it makes the rows. A row shows its change
 * either as gained or as spent.
 */
#include "gacha/ui_gem_log_panel.h"

#include <algorithm>

#include "core/caption.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "net/history_log.h"
#include "net/player_replies.h"
#include "net/server_request.h"
#include "ui/lists/base_scroll_view.h"

DEFINE_COMPONENT(UIGemLogPanel)
DEFINE_COMPONENT(UIGemLogItem)

void UIGemLogPanel::onEnabled() {
    scrollView->about(nullptr);
    List<int> gems = kEmpty;
    for (const char* key : {"itemIDForFreeGem", "itemIDForiOSGem", "itemIDForAndroidGem"})
        gems.add(ConfigIntData::GetInstance()->GetConfig(key));
    const bool isSent = ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_closeNotify",
         .action = "2_lobby_closeNotify",
         .close = On(this, [this] { Close(); }),
         .fetchesNothing = true},
        [gems](auto reply) { return ServerAPI::QueryLog("stuff", gems, nullptr, reply); },
        [this](const ServerReply& reply) {
            // A copy, because the reply's list is const here and the two steps below reorder in
            // place.
            const auto log = reply.read<APIData::LogResult<Log_Stuff>>()->list.copy();
            std::ranges::reverse(log.items());  // of two changes at once, the server tells the later one last
            // Has to be stable to keep the reversed order among equal times: A and B of the same
            // moment, sent in this order, are listed as B, A.
            std::ranges::stable_sort(log.items(), std::ranges::greater(), [](const auto& e) { return e->createdAt; });
            scrollView->CreateRecycle<UIGemLogItem>(
                log, [](const auto& entries, int i, UIGemLogItem& row, auto) { row.Setup(*entries[size_t(i)]); }, true);
            scrollView->SetEmptyHint(log.count());
        },
        [this] { scrollView->SayUnfetched(); });
    if (!isSent) Close();
}

void UIGemLogItem::Setup(const Log_Stuff& data) {
    titleLabel->text(Caption::Get("2_system_gemHistory_type_" + toText(data.type)));
    timeLabel->text(Caption::Get("2_lobby_task_receiveTime", data.createdAt));
    if (const auto gem = ItemData::GetInstance()->GetDataInfo(data.id)) gem->GetSprite(icon);
    gained->object().active(data.amount > 0);
    gained->text(format("+{0:#,0}", data.amount));
    // An amount of 0 falls on this side and reads −0; -1500 is turned positive for the format and
    // reads −1,500.
    spent->object().active(data.amount <= 0);
    spent->text(format("−{0:#,0}", -data.amount));
}
