#pragma once
#include "engine/scene/slot.h"

class Tweener;
class UICard;
class UILabel;
struct Card;
struct UserInfo;

// A place on the page of a team: for a member, or for the memory that goes along. The page fills it and is told of its
// taps.
class UIMember : public Component {
    COMPONENT(UIMember, Component)
public:
    SLOT(UICard, card);
    SLOT(Object, emptyView);
    SLOT(Tweener, entrance);  // of somebody new
    SLOT(Object, leaderHint);
    SLOT(UILabel, waveHint);     // which wave of the battle brings this member
    FIELD(bool, isCard) = true;  // false: of a memory
    OPERATION(Exchange)
    OPERATION(OnLongPress)

    // None leaves the place free. Cards of other players come with their owner.
    void Show(const Shared<Card>& shown, const Shared<UserInfo>& owner = nullptr);
    void Exchange();
    void OnLongPress();  // shows the page of the card

private:
    Shared<Card> myCard;
};
