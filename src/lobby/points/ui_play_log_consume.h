#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/def_point_data.h"
#include "ui/controls/ui_button.h"

struct PlayLogLimit;

// Asks before one more use of something that is limited by day, such as a fresh offer of a shop.
class UIPlayLogConsume : public Component {
    COMPONENT(UIPlayLogConsume, Component)
public:
    SLOT(UILabel, titleLabel);
    SLOT(UISprite, picture);  // of where it happens
    SLOT(UILabel, consumeLabel);
    SLOT(UILabel, consumeChangeLabel);
    SLOT(UILabel, dailyTimesLabel);
    SLOT(UILabel, freeHintLabel);
    SLOT(Object, freeHintObject);
    SLOT(UILabel, yesLabel);
    SLOT(UIButton, yesBtn);
    OPERATION(RecoverPoint)
    OPERATION(Close)

    // paramList: which shop or arena. cb: after it was paid.
    static void Open(DefPointData::Type type, Callback<> cb, const List<int>& paramList);
    void Setup(DefPointData::Type type, Callback<> cb, const List<int>& paramList);
    void RecoverPoint();
    void Close() { object().active(false); }

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    Shared<PlayLogLimit> freeUses() const;
    int dailyLimit() const;
    int price() const;

    Shared<DefPointData::Information> pointInfo;
    List<int> paramList;
    Callback<> recoverCB;
};

// The button that opens it:
//
//   refresh->Setup({shopID}, On(this, [this] { ShowGoods(); }));
class UIPlayLogConsumeButton : public Component {
    COMPONENT(UIPlayLogConsumeButton, Component)
public:
    FIELD(DefPointData::Type, pointType) = DefPointData::Type::none;
    OPERATION(RecoverPoint)

    void Setup(List<int> paramList, Callback<> cb) {
        this->paramList = std::move(paramList), recoverCB = std::move(cb);
    }
    void RecoverPoint() { UIPlayLogConsume::Open(pointType, recoverCB, paramList); }

private:
    List<int> paramList;
    Callback<> recoverCB;
};
