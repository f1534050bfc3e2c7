#pragma once
#include "masterdata/battle_map_data.h"
#include "masterdata/char_event_data.h"
#include "ui/lists/base_scroll_view_object.h"

class UILabel;
class UISprite;
class UIStuff;
class UITag;
class UITexture;
struct Card;

// A story of a card: its title, or what it still takes; a click watches it, pays for it, or explains.
class UIStoryCard : public BaseScrollViewObject {
    COMPONENT(UIStoryCard, BaseScrollViewObject)
public:
    using Info = Shared<CharEventData::Information>;
    using ClickCallback = Callback<Info>;
    SLOT(UILabel, hint);  // its kind
    SLOT(UILabel, title);
    SLOT(UILabel, restTimesLabel);  // how often it can be played today
    SLOT(UIStuff, reward);          // for the first time
    SLOT(UITexture, preview);
    SLOT(Object, invalidHint);  // while it is locked
    SLOT(UITag, uiTag);
    SLOT(UISprite, back);
    OPERATION(WatchStory)

    // canHint: there is something to get. notOwn: the player does not have the card.
    void Setup(const Info& info, const Shared<Card>& card, ClickCallback cb, ClickCallback unlockCB, bool& canHint,
               bool notOwn);
    void WatchStory();

private:
    struct Condition {
        Text text;
        bool isMet;
    };
    List<Condition> conditions() const;
    bool isUnpaid() const;
    bool canGetStar() const;
    Text kind() const;
    Text lockedTitle() const;
    bool showReward();
    int showRestTimes(bool hasReward);

    Info info;
    Shared<Card> card;
    bool canWatch = false, notOwn = false;
    Shared<BattleMapData::Information> mapInfo;
    ClickCallback cb, unlockCB;
};
