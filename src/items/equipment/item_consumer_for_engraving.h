#pragma once
#include "engine/toolkit/ui_sprite.h"
#include "items/item_consumer_for_card.h"
#include "ui/lists/base_ui_table_object.h"

// A stat that is engraved into a piece of gear, or could be.
class UIEngraving : public BaseUITableObject {
    COMPONENT(UIEngraving, BaseUITableObject)
public:
    SLOT(UILabel, place);
    SLOT(UISprite, icon);
    SLOT(UILabel, label);
    SLOT(UILabel, value);
};

// Asks for the price of another engraving, or of losing them.
class ItemConsumerForEngraving : public ItemConsumerForCard {
    COMPONENT(ItemConsumerForEngraving, ItemConsumerForCard)
public:
    SLOT(BaseUITable, engraved);  // of UIEngraving, like the next; what has no rows is told by text
    SLOT(Object, engravedText);
    SLOT(BaseUITable, chances);
    SLOT(Object, chancesText);

    void Setup(ConsumeRequest request) override;
};
