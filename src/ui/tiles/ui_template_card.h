#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/tween/tween_color.h"
#include "ui/lists/base_scroll_view_object.h"
#include "ui/marks/star_animation.h"

class UIButton;
class UISortNFilterHint;
struct Asset;
struct Card;
struct Item;
struct SerialDataInfo;
struct Stuff;

// The tile of whatever one can own or get: cards, items, equipment, passes and rewards. Its template decides which
// parts it has; what is left out is not filled. How it looks is in template_card_look.cpp.
//
//   tile->Setup(index, card, On(this, [this](auto tile, auto asset) { Choose(asset); }), profile, "");
class UITemplateCard : public BaseScrollViewObject {
    COMPONENT(UITemplateCard, BaseScrollViewObject)
public:
    using ClickCB = Callback<Ref<UITemplateCard>, Shared<Asset>>;
    using Info = Shared<SerialDataInfo>;

    // --- Parts
    SLOT(MyUnitSprite, cardFace);
    SLOT(UISprite, cardIcon);  // of equipment, and of the card that a reward was made from
    SLOT(UISprite, stuffIcon);
    SLOT(UISprite, stuffIcon_small);
    SLOT(TweenAlpha, stuffTweener);
    SLOT(UISprite, ground);  // behind the picture, in the colour of its rarity
    SLOT(UISprite, borderIcon);
    SLOT(UILabel, namePrefix);
    SLOT(UILabel, stuffName);
    SLOT(UILabel, stuffInfo);
    SLOT(UILabel, stuffAmount);
    SLOT(UILabel, ItemParam2);
    SLOT(UILabel, stuffOwnStatus);
    SLOT(Object, alreadyOwnCard);
    SLOT(Object, bonusIconHint);
    SLOT(Object, stuffStarGrid);
    SLOTS(StarAnimation, stuffStars);
    SLOT(Object, stuffLimitGrid);
    SLOTS(StarAnimation, stuffLimits);
    SLOT(UILabel, sfoAbilityNameLabel);  // what the list is sorted by
    SLOT(UILabel, sfoAbilityValueLabel);
    SLOTS(Object, sfoAbilityEmptyOpen);
    SLOT(UIButton, clickContainer);
    SLOT(Object, selectorUI);
    SLOT(UILabel, selectorOrder);
    SLOT(Object, orderPlate);  // holds the order
    SLOTS(Object, extraHint);
    SLOTS(UIContainer, widgets);  // laid out anew after each set-up

    // --- How the template wants it
    FIELD(bool, isSmallCard) = true;  // the icon instead of the standing picture
    FIELD(bool, needClarifyGem) = false;
    FIELD(bool, previewMaximumStar) = false;
    FIELD(bool, zeroIsRandom) = false;
    FIELD(Text, amountPrefix) = "x";
    FIELD(bool, invisibleAmountOne) = false;  // shows an amount of 1 too
    FIELD(bool, invisibleAmountAll) = false;  // shows every amount

    // --- What it shows
    Ref<UISortNFilterHint> sfoHint;
    int index = -1, id = -1, amount = 0;
    Shared<Asset> thisAsset;
    Shared<Card> thisCard;
    Shared<Item> thisItem;
    Info info;
    Shared<UserInfo> mainProfile;  // whose main character dresses the pictures
    ClickCB clickCB, longPressCB;
    Callback<> refreshPanelCB, updateSkinCB;

    void Setup(int index, const Shared<Card>& card, ClickCB clickCB, const Shared<UserInfo>& profile,
               const Text& specifyUUID);
    bool Setup(int index, const Shared<Item>& item, ClickCB clickCB, const Text& specifyUUID);
    void Setup(int index, const Shared<Stuff>& stuff, ClickCB clickCB, const Text& specifyUUID);
    void Setup(int index, const Text& assetID, ClickCB clickCB, const Text& specifyUUID);
    void Setup(int index, const Shared<Asset>& asset, ClickCB clickCB, const Text& specifyUUID);
    // Whatever `id` names; an empty tile and false for nothing.
    virtual bool Setup(const Text& specifyUUID);
    virtual void ResetAllData();
    void SetAreaQuestIDForBonus(int areaID, int questID) { areaID_ = areaID, questID_ = questID; }

    void SetSelector(bool isSelected, int selectOrder);
    virtual void UpdateExtraHintUI(const List<bool>& status);
    void ForceSetDetail(const Ref<UILabel>& nameLabel, const Ref<UILabel>& infoLabel) const;
    void UpdateSkin();
    void OpenTweener();
    void RefreshWidget();

    OPERATION(ClickThis)
    OPERATION(LongPressThis)
    void ClickThis() { clickCB(this, thisAsset); }
    void LongPressThis();

protected:
    void onEnabled() override;
    virtual void ResetUI(const Text& specifyUUID);
    virtual void RefreshUI(const Text& specifyUUID);
    virtual void SetRareStar(int base, int current, int maximum);
    virtual void SetBorderIcon(int base, int current, int maximum);

    Shared<CardData::Information> info_card, info_skin_card, origin_card_info;

private:
    bool passesFilter() const;
    Shared<Asset> shownThing() const;
    void showPicture();
    void showAmount();
    void showRarity();
    void showSortValue(const Text& specifyUUID);
    void RefreshOwnStatus();
    void RefreshUIByStuff(const Stuff& stuff);

    Shared<Asset> reward;  // stands for one that is not owned yet
    int areaID_ = -1, questID_ = -1;
    bool isInitialComplete = false;
};
