/*
 * Sells one step of additional room in a dialog. Open gets the page, moves the offer and both
 * callbacks into it and has Setup fill the labels from the offer and from what the player owns
 * now. ClickDoAction sends the request through callAPI; afterwards the dialog closes and apiCB
 * tells the caller.
 */
#include "shop/ui_increase_panel.h"

#include "core/caption.h"
#include "lobby/lobby_mode.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIIncreasePanel)

void UIIncreasePanel::Open(IncreaseConsumeData data, CallAPI callAPI, Bought apiCB, std::string_view uiConfig) {
    const auto dialog = LobbyMode::OpenUIByConfig<UIIncreasePanel>(uiConfig, true, false);
    // Without a page the offer is dropped and neither callback runs.
    if (!dialog) return;
    // This has to come before Setup, which reads the offer and needs a consume in it.
    dialog->data = std::move(data), dialog->callAPI = std::move(callAPI), dialog->apiCB = std::move(apiCB);
    dialog->Setup();
}

void UIIncreasePanel::onCreated() {
    keepFresh(*this, [this] { Setup(); });
}

void UIIncreasePanel::Setup() {
    titleLabel->text(data.actionTitle);
    actionLabel->text(data.actionName);
    actionButton->SetStateCustom(data.actionState && data.actionState(data));

    const int room = data.increase_targetOrigin, more = data.increase_targetAmount;
    increaseTitleLabel->text(Caption::Get("ui_increasePanel_increase_add", data.increase_targetName));
    increaseAmountLabel->text(more);
    increaseChangeTitleLabel->text(Caption::Get("ui_increasePanel_increase_change", data.increase_targetName));
    // With room for 50 and a step of 10 the caption gets 50 and 60. The price below works the same
    // way: 300 owned at a price of 100 gives 300 and 200.
    increaseChangeAmountLabel->text(Caption::Get("ui_increasePanel_increase_change_format", room, room + more));

    const auto item = ItemData::GetInstance()->GetDataInfo(data.consume->id);
    const int owned = ClientData::instance->GetAmount(data.consume->id), price = data.consume->amount;
    consumeAmountLabel->text(price);
    consumeChangeTitleLabel->text(Caption::Get("ui_increasePanel_consume_change", item ? item->GetName() : ""));
    consumeChangeAmountLabel->text(Caption::Get("ui_increasePanel_consume_change_format", owned, owned - price));
    for (const auto& icon : consumeIcon)
        if (item) item->GetSprite(icon);
    timesLabel->text(
        Caption::Get("ui_increasePanel_times_format", data.actionName, data.times_stillCan, data.times_max));
}

void UIIncreasePanel::ClickDoAction() {
    // Setup decided the look of the button, but things may have changed since, so the condition is
    // asked again at the click.
    if (!data.actionState || !data.actionState(data)) return;
    // After a lost reply the step may be bought already: this dialog would sell the next one with the old numbers.
    const auto end = [this] {
        // Closing comes first: if apiCB opened this dialog again, a later Close would hide it.
        Close();
        apiCB(data);
    };
    ServerRequest::run(
        this, {.failedCaption = "ui_increase_expandasset_apiFailed", .close = end},
        [this](const auto& reply) { return callAPI(data, reply); }, [end](const ServerReply&) { end(); });
}
