#pragma once
#include "masterdata/ability_status.h"
#include "ui/tiles/ui_template_card.h"

class ExpAnimation;
class HintUI;
class LongPressDetector;
class UIProgressBar;

// The tile of a character or memory card: on the piece `card`, wherever cards are more than plain rewards.
//
//   <card name="ObjectTemplate" component="UICard" clickContainer="."/>
//   tile.Setup(index, card, On(this, [this](auto tile, auto asset) { Choose(asset); }), nullptr, "");
class UICard : public UITemplateCard {
    COMPONENT(UICard, UITemplateCard)
public:
    SLOT(UILabel, levelLabel);
    SLOT(UIProgressBar, expBar);  // within the level
    SLOT(UISprite, elemS);
    SLOT(UISprite, elemB);
    SLOT(UISprite, jobS);
    SLOT(UILabel, correctTeamHint);  // the card's place in the team that is being edited
    SLOT(Object, markPlate);         // its sign in the team that goes on quests
    SLOT(UISprite, mark);
    SLOT(Object, limitMark);  // the limit breaks as a number; hidden without any
    SLOT(UILabel, limitLabel);
    SLOT(HintUI, hintUI);  // filled by the owner
    SLOT(UIButton, doubleClickForCharaProfile);
    SLOT(LongPressDetector, longPressDetector);
    SLOTS(UILabel, abilityList);  // of memory cards
    FIELD(bool, checkOwnThisCard) = false;
    SLOT(Object, notOwnHint);

    // What a battle has brought. To be told before Setup.
    SLOT(ExpAnimation, ExpAdder);
    SLOT(ExpAnimation, AttributeKizunaAdder);
    void SetExpAdder(int addExp);
    void SetAttributeAdder(const Text& key, int add);

    using UITemplateCard::Setup;
    bool Setup(const Text& specifyUUID) override;
    // Lists reset rows that they use again; a card's tile keeps what it shows.
    void ResetAllData() override {}
    void OriginResetAllData() { UITemplateCard::ResetAllData(); }

    void UpdateCorrectTeamHint(int place);  // 0 leads, -1 is not in it

    // The stats of a memory card that these keys ("HP", "ATK" ...) name, as far as it has them.
    void SetMemoryCardAbility(const Map<Text, Text>& abilityKeyList, const AbilityStatus::ForInt& status);

protected:
    void ResetUI(const Text& specifyUUID) override;
    void RefreshUI(const Text& specifyUUID) override;

private:
    void showLevel();
    void showGains();

    int addExp = 0;
    Map<Text, int> addAttribute;
};
