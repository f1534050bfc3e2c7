/*
 * Shows what one more use costs and, once confirmed, has the server book it. Open hands kind,
 * callback and parameters to Setup, which stores them before it shows the dialog, because
 * onEnabled fills the labels from them. Price and limit are worked out anew at each filling and
 * again for the payment. After a success the callback runs and the dialog closes.
 */
#include "lobby/points/ui_play_log_consume.h"

#include "core/caption.h"
#include "lobby/lobby_mode.h"
#include "lobby/points/gem_price.h"
#include "masterdata/item_data.h"
#include "net/benefit.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/new_day.h"
#include "net/server_request.h"
#include "net/shop_info.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIPlayLogConsume)
DEFINE_COMPONENT(UIPlayLogConsumeButton)

using Point = DefPointData::Type;

void UIPlayLogConsume::Open(Point type, Callback<> cb, const List<int>& paramList) {
    const auto dialog = LobbyMode::OpenUIByConfig<UIPlayLogConsume>("2_lobby_playLog", false, false);
    if (dialog) dialog->Setup(type, std::move(cb), paramList);
}

void UIPlayLogConsume::Setup(Point type, Callback<> cb, const List<int>& params) {
    pointInfo = DefPointData::GetInstance()->GetDataInfo(type);
    // For an unknown kind the dialog is not shown and the earlier callback and parameters stay.
    if (!pointInfo) return;
    recoverCB = std::move(cb);
    paramList = params;
    object().active(true);
}

// What the shop or arena itself allows without a price.
Shared<PlayLogLimit> UIPlayLogConsume::freeUses() const {
    const ClientData& player = *ClientData::instance;
    if (paramList.empty()) return nullptr;
    // The first parameter is the shop's id for sp_randomgoods and the campaign's id for the two
    // arena kinds.
    const int id = paramList[0];
    if (pointInfo->id == int(Point::sp_randomgoods))
        return player.shopList.find([id](const auto& shop) { return shop->shopID == id; });
    const char* const arena = pointInfo->id == int(Point::sp_player3v3list)   ? "player3v3"
                              : pointInfo->id == int(Point::sp_playercpulist) ? "playercpu"
                                                                              : "";
    const auto campaign = player.GetPVPInfo(arena);
    // The player's campaign counts just when it is the one asked about; another id means no free
    // uses.
    return campaign && campaign->id == id ? campaign : nullptr;
}

int UIPlayLogConsume::dailyLimit() const {
    const int limit = pointInfo->consume_limit;
    // -1 stands for no limit and must be returned as it is, before a benefit is worked into it.
    if (limit == -1) return limit;
    // Missing parameters count as -1: for {7} the benefit is looked up with 7 and -1.
    const auto param = [this](int i) { return i < paramList.count() ? paramList[size_t(i)] : -1; };
    double rate = 0;
    int value = 0;
    bool hasChanged = false;
    return Benefit::CalculateValue(limit, ClientData::instance->GetBenefit("", "", param(0), param(1)), rate, value,
                                   hasChanged);
}

int UIPlayLogConsume::price() const {
    const auto free = freeUses();
    // Free uses go first. After them the price follows from how often this was used today, counted
    // under a key made from the same parameters.
    if (free && free->RestDailyTimes() >= 1) return 0;
    return pointInfo->GetConsumeValue(usedToday(pointInfo->GetPlayLogKey(paramList)));
}

void UIPlayLogConsume::onCreated() {
    keepFresh(*this, [this] { onEnabled(); });
}

void UIPlayLogConsume::onEnabled() {
    if (!pointInfo) return Close();
    const std::string action = pointInfo->GetActionName();
    const int used = usedToday(pointInfo->GetPlayLogKey(paramList)), limit = dailyLimit();

    titleLabel->text(Caption::Get("2_lobby_playLog_title", action, pointInfo->GetName()));
    pointInfo->GetSprite(picture);
    consumeLabel->text(price());
    consumeChangeLabel->text(GemPrice::change("2_lobby_playLog_change", price()));
    freeHintObject->active(price() <= 0);
    freeHintLabel->object().active(price() <= 0);
    // With a limit of 3 and 1 use the label gets 2 and 3. Without a limit the text set below is
    // meaningless, so the label is hidden.
    dailyTimesLabel->object().active(limit != -1);
    dailyTimesLabel->text(Caption::Get("2_lobby_playLog_consumeLimit", action, limit - used, limit));
    yesLabel->text(action);
    // At 2 uses of 3 the button is on, at 3 of 3 it is off.
    yesBtn->SetStateCustom(limit == -1 || used < limit);
}

void UIPlayLogConsume::RecoverPoint() {
    // Asks for the price again, as the free uses or today's count may have changed since the
    // labels were filled.
    if (!GemPrice::canPay(price())) return;
    constexpr const char* kFailed = "2_lobby_playLog_failed";
    ServerRequest::run(
        this, {.failedCaption = kFailed, .action = kFailed, .subject = pointInfo->GetActionName()},
        [this](auto reply) { return ServerAPI::RecoverPoint(pointInfo->key, paramList, reply); },
        [this](const ServerReply&) {
            // The callback runs while the dialog is still open. Close merely deactivates the
            // object, so its fields last until the next Setup.
            recoverCB();
            Close();
        },
        [this] { onEnabled(); });
}
