#pragma once
#include "engine/scene/slot.h"
#include "masterdata/char_info_data.h"
#include "masterdata/item_data.h"

class BaseScrollView;
class UITemplateCard;
struct Item;

// The gifts that a character likes, with what each adds to the bond.
class ItemSelector_kizuna : public Component {
    COMPONENT(ItemSelector_kizuna, Component)
public:
    SLOT(BaseScrollView, scrollView);
    CardData::Row charData;
    Shared<CharInfoData::Information> charInfo;
    bool isFull = false;  // the bond cannot get any closer

    static int favoriteChangePoint();  // how much more a favourite is worth
    int pointsOf(const ItemData::Information& item) const;
    bool isMadeFor(const ItemData::Information& item) const;  // this card, not for everybody
    // The callback hears of a tap on a gift that the player has.
    void Initialize(Callback<Shared<Item>> selectCB);

private:
    void setupRow(int index, const Shared<Item>& item, UITemplateCard& tile, const Callback<Shared<Item>>& selectCB);
};
