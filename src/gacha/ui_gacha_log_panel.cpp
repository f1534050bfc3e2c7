/*
 * Shows what one banner has brought the player, asked from the server at each Setup. The list is
 * emptied and the panel opened before the request goes out; the reply then fills the rows, or the
 * list says that nothing was fetched. Each row in turn fills two tables, for the rewards and the
 * extra ones.
 */
#include "gacha/ui_gacha_log_panel.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/scene/component_of.h"
#include "net/history_log.h"
#include "net/player_replies.h"
#include "net/server_request.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(UIGachaLogPanel)
DEFINE_COMPONENT(UIGachaLogItem)

void UIGachaLogPanel::Setup(int id) {
    scrollView->about(toText(id));
    scrollView->CreateRecycle<UIGachaLogItem>(List<Shared<Log_Gacha>>(kEmpty), nullptr);  // not those of another one
    object().active(true);
    const bool isSent = ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_closeNotify",
         .action = "2_lobby_closeNotify",
         .close = On(this, [this] { Close(); }),
         .fetchesNothing = true},
        [id](auto reply) { return ServerAPI::QueryLog("gacha", {id}, nullptr, reply); },
        [this](const ServerReply& reply) {
            const auto log = reply.read<APIData::LogResult<Log_Gacha>>()->list;
            scrollView->CreateRecycle<UIGachaLogItem>(
                log, [](const auto& entries, int i, UIGachaLogItem& row, auto) { row.Setup(*entries[size_t(i)]); },
                true);
            scrollView->SetEmptyHint(log.count());
        },
        [this] { scrollView->SayUnfetched(); });
    // If nothing was sent, neither of the callbacks above can fill the list, so the panel does not
    // stay open.
    if (!isSent) Close();
}

void UIGachaLogItem::Setup(const Log_Gacha& data) {
    nameLabel->text(data.name);
    timeLabel->text(Caption::Get("2_lobby_task_receiveTime", data.createdAt));
    hasExtraRewards->active(!data.extraResult.empty());
    const auto show = [](const Slot<BaseUITable>& table, const List<Shared<Stuff>>& things) {
        // The hub runs the task, not the row. The callback keeps its own things, as it may be
        // called after this function has returned.
        CoRoutineHub::GetInstance()->startTask(table->ShowList(things, [things](int i, BaseUITableObject& row, bool&) {
            componentOf<UITemplateCard>(row.object()).Setup(i, things[size_t(i)], nullptr, "");
        }));
    };
    show(rewards, data.result);
    // Runs for an empty list too, since a recycled row may still hold the extra rewards of another
    // entry.
    show(extraRewardTable, data.extraResult);
}
