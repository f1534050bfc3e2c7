#pragma once
#include "engine/toolkit/ui_label.h"
#include "net/server_callbacks.h"
#include "net/stuff.h"
#include "ui/controls/ui_button.h"

// One step by which the player's room for something grows, and its price.
struct IncreaseConsumeData {
    Text increase_targetName;
    int increase_targetAmount = 0;  // what the step adds
    int increase_targetOrigin = 0;  // what there is before it
    Shared<Stuff> consume;
    int times_stillCan = 0, times_max = 0;
    Text actionTitle, actionName;
    std::function<bool(const IncreaseConsumeData&)> actionState;  // whether it can be had now; none: it cannot
};

// The dialog that sells such a step. It stays open until it was bought.
//
//   UIIncreasePanel::Open(data, [](const auto& data, const auto& reply) { return ServerAPI::UseItem("use", reply); },
//                         On(this, [this](const auto& data) { Refresh(); }));
class UIIncreasePanel : public Component {
    COMPONENT(UIIncreasePanel, Component)
public:
    using CallAPI = std::function<bool(const IncreaseConsumeData&, const ServerCallbacks::callback_sro&)>;
    using Bought = Callback<const IncreaseConsumeData&>;

    SLOT(UILabel, titleLabel);
    SLOT(UILabel, increaseTitleLabel);
    SLOT(UILabel, increaseAmountLabel);
    SLOT(UILabel, increaseChangeTitleLabel);
    SLOT(UILabel, increaseChangeAmountLabel);
    SLOT(UILabel, consumeAmountLabel);
    SLOT(UILabel, consumeChangeTitleLabel);
    SLOT(UILabel, consumeChangeAmountLabel);
    SLOTS(UISprite, consumeIcon);
    SLOT(UILabel, timesLabel);
    SLOT(UILabel, actionLabel);
    SLOT(UIButton, actionButton);
    OPERATION(ClickDoAction)
    OPERATION(Close)

    // uiConfig: the configuration key of a page of its own.
    static void Open(IncreaseConsumeData data, CallAPI callAPI, Bought apiCB,
                     std::string_view uiConfig = "2_lobby_increasePanel");
    void ClickDoAction();
    void Close() { object().active(false); }

protected:
    void onCreated() override;

private:
    void Setup();

    IncreaseConsumeData data;
    CallAPI callAPI;
    Bought apiCB;
};
