#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/ability_status.h"

class BaseScrollView;
class DataSource;
class UIButton;
class UIStuff;
class Tweener;
class UITemplateCard;
struct Asset;
struct Card;
struct Stuff;

// One of the stats in a place of a piece of gear. What only could be there has no value.
struct EngravedStat {
    int place = 0;
    Text key, name, value;
};

// What a dialog asks to spend, and what for.
struct ConsumeRequest {
    Text AssetID;         // of the card that it is for, if it is
    Shared<Asset> equip;  // the same for gear
    List<Shared<Stuff>> fixedConsume;
    Callback<> okCB, noCB;
    Text title;
    List<AbilityStatus::ForInt> ability;  // the stats now and afterwards
    List<Text> str;                       // lines of text
    Text preAskTitle, preAskContent;      // a question before OK
    Text hint;
    Text action;  // what OK does; without it the button says what its template does
    List<EngravedStat> engraved = kEmpty, chances = kEmpty;
};

// Asks whether the player wants to spend what something costs. OK only calls back: who sends the request closes the
// dialog, or sets it up for the next step. Until then it cannot be tapped again.
//
//   consumer = ItemConsumer::OpenItemConsume("2_lobby_itemConsume", {.fixedConsume = costs, .okCB = ..., .title =
//   ...});
class ItemConsumer : public Component {
    COMPONENT(ItemConsumer, Component)
public:
    SLOT(UILabel, titleLabel);
    SLOTS(UILabel, MsgLabel);
    SLOT(BaseScrollView, scrollView);  // of UIChangeStuff
    SLOT(UIButton, okBtn);
    SLOT(UILabel, action);  // on the button
    SLOT(UILabel, hintLabel);
    SLOT(DataSource, changeAbility);  // the stats, with what they gain
    SLOT(UITemplateCard, equipUI);    // the gear that it is for
    SLOT(UIStuff, payment);           // on the button: the gold that it takes
    SLOTS(Tweener, flashes);          // when a step was done and the next one is asked for
    OPERATION(Ok)
    OPERATION(No)

    // Shows the page of that configuration key; none when there is no such dialog.
    static Ref<ItemConsumer> OpenItemConsume(std::string_view uiKey, const ConsumeRequest& request);
    virtual void Setup(ConsumeRequest request);
    virtual void Ok();
    virtual void No();
    void showOk();  // on again, when there is enough

protected:
    void onCreated() override;
    void onEnabled() override { startTask(InitializeUI()); }
    virtual Routine InitializeUI();
    virtual void showNews();                       // of what the player has
    virtual bool isReady() const { return true; }  // OK stays off until then
    // OK is grey where the server would refuse, and a tap tells why.
    virtual bool isAllowed() const { return isEnough(); }
    bool isEnough() const;  // the player has all that it costs
    void cheer() const;     // a step was done
    void spend();           // hands OK back
    void askAndSpend();     // the request's own question comes first
    void showPayment(const Shared<Stuff>& gold);
    void showChange(const AbilityStatus::ForInt& before, const AbilityStatus::ForInt& after);
    // The player's card of that asset id; none without one.
    static Shared<Card> cardOf(const Text& assetID);

    ConsumeRequest request;

private:
    Routine showCosts();

    bool isSpending = false;  // OK was tapped, and was not handed back yet
};
