#pragma once
#include "cards/library/chara_profile_library.h"

// The library's page for cards as they are, such as somebody else's: neither owned nor at their best.
//
//   page->InitialData(card, cards);
//   page->Open();
class CharaProfileByTarget : public CharaProfileLibrary {
    COMPONENT(CharaProfileByTarget, CharaProfileLibrary)
public:
    void InitialData(const Shared<Card>& target, const List<Shared<Card>>& targetList);  // the list to page through
    void Next() override;
    void Prev() override;

protected:
    void PresetCard() override;

private:
    void turn(int now, int step);

    List<Shared<Card>> targetList = kEmpty;
};
