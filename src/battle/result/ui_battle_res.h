#pragma once
#include "engine/toolkit/ui_label.h"
#include "net/battle_result.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/marks/star_animation.h"

class ExpAnimation;
class MyUnitSprite;
class UICard;

// One of the gifts or the loot.
struct BattleReward : Stuff {
    BattleReward() = default;
    explicit BattleReward(const Stuff& stuff) : Stuff(stuff) {}
    Text hint = "";  // over its tile; loot has none
};

// What a battle, a sweep or a story has brought: stars, experience, gifts. Each tap shows the next section; they follow
// by themselves where the player wants battles to go on by themselves, which they do after the last section.
class UIBattleRes : public Component {
    COMPONENT(UIBattleRes, Component)

public:
    using Result = Shared<BattleResult>;

    SLOTS(Object, waterfall);          // the sections, in their order
    SLOTS(Object, comeAlong);          // those that need no tap of their own
    SLOTS(Object, needCloseWhenNext);  // those that make room for the next one
    SLOT(Object, closeBtn);
    SLOT(Object, continueBtn);  // shown while more is to come
    SLOT(UILabel, title);
    SLOT(UILabel, howItEnded);  // of a battle that was not won
    SLOTS(StarAnimation, starCondition);
    SLOTS(UILabel, starLabels);  // what they ask for; only battles know it
    SLOT(UILabel, damageLabel);
    SLOT(Object, damage);      // holds it; hidden where nobody fought
    SLOT(UILabel, turnLabel);  // how far one came
    SLOT(UILabel, advice);
    SLOT(ExpAnimation, playerStatus);
    SLOT(Object, cardGrid);
    SLOTS(UICard, cardList);
    SLOT(Object, hall);         // behind it all where there is no battlefield
    SLOTS(MyUnitSprite, crew);  // who fought, as they stand there
    SLOT(MyUnitSprite, foe);    // the strongest of those who were not beaten
    SLOT(BaseScrollView, itemScrollView);
    SLOT(UILabel, autoNextHint_click);  // when the next section comes,
    SLOT(UILabel, autoNextHint_end);    // and the next battle
    SLOT(UIButton, bt_autoNextBtn);
    SLOT(UILabel, bt_autoNextLabel);
    SLOT(UIButton, bt_backLobbyBtn);
    SLOT(UILabel, backLabel);   // the words of this one,
    SLOT(UILabel, closeLabel);  // and of closeBtn: where they lead
    OPERATION(Next)
    OPERATION(OpenNext)
    OPERATION(CloseNext)
    OPERATION(Close)
    OPERATION(GoNextQuest)

    // memberList: the asset ids of the team, by slot. cb runs when the player closes the page.
    virtual void Initialize(const Text& titleKey, const Result& settle, const List<Text>& memberList, Callback<> cb);
    // autoNext leads to the next battle; isAutoContinuous: the same one again, by itself.
    virtual void Initialize(const Text& titleKey, const Result& settle, const List<Text>& memberList,
                            Callback<> closeCB, Callback<> autoNext, bool isAutoContinuous);
    virtual void Initialize_PVE(const Text& titleKey, const Result& settle, const List<Text>& memberList,
                                Callback<> closeCB, Callback<> autoNext);

    virtual void Open();  // with the first section
    virtual void Next();
    virtual void OpenNext() { continueBtn->active(true); }
    virtual void CloseNext() { continueBtn->active(false); }
    virtual void Close();
    virtual void GoNextQuest();

protected:
    void onFrame() override;
    void onDestroyed() override { RankLevelUp(); }

    // How the page goes on by itself.
    struct Continuation {
        Callback<> go;
        std::string_view setting;  // of the player, who wants it so
        const char* button;        // captions; the others with the seconds left
        const char* countdown;
        const char* section;
        bool always = false;
    };
    void offer(const Continuation& next);

private:
    void InactiveAll();
    bool show(const Text& titleKey, const Result& settle, const List<Text>& memberList, Callback<> cb);
    void showEnd();
    void showFoe();
    void showWayBack(int area);
    void showStars(const Result& settle);
    void showMembers(const Result& settle, const List<Text>& memberList);
    void showCrew(const List<Text>& memberList);
    void ShowStuffList(const Result& settle);
    void skip(const Ref<Object>& part);
    Object* nextSection();  // none after the last one
    bool hasMore() const;
    void showWayOn();
    void showSeconds();
    void leave();
    void RankLevelUp();

    Callback<> closeCB, autoNextCB;
    bool leadsOn = false;  // the last section has the buttons; otherwise closeBtn comes with it
    size_t waterfallCounter = 0;
    Ref<Object> shownLast;
    bool followsContinue = false;  // "Continue" stood there before the last section
    List<Ref<Object>> skipWaterfall;
    int levelBefore = 0;  // the player's
    Text countdownKey;    // empty: the page stays until the player leaves
    int waitNextQuestSec = 0;
    float timePassed = 0;  // since the last section
};
