#pragma once
#include "cards/my_unit_sprite.h"
#include "masterdata/card_data.h"

struct Card;

// The large picture of a card before its background. One at a time is active; pages that cover it close it and open
// it again.
class CharacterCardCG : public Component {
    COMPONENT(CharacterCardCG, Component)
public:
    SLOT(MyUnitSprite, myUnitSprite);
    SLOT(UITexture, bgTexture);
    SLOT(Object, bgTextxureRoot);
    int cardID = 0;
    CardData::Row cardInfo;

    // None when the card has no such page. An awakened card has a picture of its own.
    static Ref<CharacterCardCG> Open(const CardData::Row& info, const Shared<Card>& card, const Ref<Object>& root);
    // The one of the awakened card alone, in place of what `root` held before; false when there is none.
    static bool ShowAwakened(Object& root, const CardData::Row& info, std::string_view qualify);
    static Ref<CharacterCardCG> GetActive();
    static void CloseActive();
    static void OpenActive();
    static void PlayCV();

    void Setup(const CardData::Row& info);
    void Close() { object().active(false); }

private:
    void showPicture(const Shared<UserInfo>& profile);
};
