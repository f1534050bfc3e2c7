#pragma once
#include "items/item_consumer.h"

class UITemplateCard;

// Asks for the price of what makes a piece of gear better, where it may take a copy of the piece: the player chooses
// it.
class ItemConsumerForEquip : public ItemConsumer {
    COMPONENT(ItemConsumerForEquip, ItemConsumer)
public:
    SLOT(Object, emptySelectEquip);
    SLOT(UITemplateCard, selectEquipUI);  // left out where no copy is taken
    OPERATION(SelectEquip)

    Shared<Asset> selectEquip;
    static List<Shared<Asset>> copiesOf(const Asset& equip);  // that may be used up for it

    void Setup(ConsumeRequest request) override;
    void SelectEquip();

protected:
    bool isReady() const override { return isEnough() && (!selectEquipUI || selectEquip); }

private:
    void UpdateResourceEquipUI();
};
