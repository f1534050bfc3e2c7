#pragma once
#include "engine/base/callback.h"
#include "masterdata/card_data.h"
#include "ui/lists/base_scroll_view_object.h"

class UICard;
class UICardLibraryAbilityObject;
struct Card;

// A card of the catalogues, met or not, with what owning it gives to everyone.
class UICardLibrary : public BaseScrollViewObject {
    COMPONENT(UICardLibrary, BaseScrollViewObject)
public:
    SLOT(UICard, card);
    SLOT(UICardLibraryAbilityObject, libraryAbilityObject);
    OPERATION(Open)

    // One's own cards look as they are now; the others as one would meet them.
    static Shared<Card> CardOf(const CardData::Information& row);
    static Shared<Card> StandInFor(const CardData::Information& row);

    // Who is not met yet is a shadow.
    void Setup(const Shared<Card>& shown, bool isMet, Callback<int> open);
    void Open();

private:
    Callback<int> open_;
};
