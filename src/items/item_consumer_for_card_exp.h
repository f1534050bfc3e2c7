#pragma once
#include "items/item_consumer.h"

class UICard;
class UIChangeExperience;
class UIChangeStuff;

// Feeds a card with books: as many as its highest level and the player's gold allow.
class ItemConsumerForCardExp : public ItemConsumer {
    COMPONENT(ItemConsumerForCardExp, ItemConsumer)
public:
    using OkCallback = Callback<List<Shared<Stuff>>>;  // all books, with how many of each
    SLOT(UICard, cardUI);
    SLOT(UIChangeExperience, expPreview);
    SLOT(UIChangeStuff, goldRow);
    OPERATION(ClearAll)

    // With all books that there are for such a card.
    static Ref<ItemConsumer> OpenItemConsume_CardExp(const Text& assetID, OkCallback okCB, Callback<> noCB,
                                                     bool isUnitCard);
    using ItemConsumer::Setup;
    // consumer: a book each; fixedConsume: what a point of experience costs.
    void Setup(const Text& title, const Text& assetID, const List<Shared<Stuff>>& consumer,
               const Shared<Stuff>& fixedConsume, OkCallback okCB, Callback<> noCB);
    void Ok() override;
    void ClearAll();
    // How many of a book the player may choose beside what is chosen of the others.
    int GetAvailableItemMax(int skipIdx) const;

protected:
    Routine InitializeUI() override;
    void showNews() override;
    bool isReady() const override { return std::min(expRealMax, chosenExp()) > 0; }

private:
    void ChangeConsumerCB(int id, int quality);
    void showSum();
    void showLimits();
    int mostExp() const;
    int chosenExp(int skipIdx = -1) const;

    OkCallback okCB_select;
    Shared<Card> card;
    Shared<Stuff> gold;
    List<Shared<Stuff>> consumer = kEmpty;
    int expRealMax = 0;  // the most that can be added now
};
