#pragma once
#include "lobby/asset_detail.h"
#include "lobby/command_manager.h"
#include "masterdata/equipment_data.h"
#include "ui/tiles/ui_template_card.h"

class BaseScrollView;
class BaseUITable;
class ItemConsumer;
class SwitchObjectButton;
class Tweener;
class UIAssetLockAndSell;
class UIBuildInfo;
class UIEquipType;
class UIScrollView;
class UITexture;
struct ConsumeRequest;
struct EngravedStat;
struct Stuff;

// A piece of gear: a tile that shows as much as its template has parts for, or the page that makes it better. Its
// sources are by concern: ui_equipment_info.cpp the way in and how it looks, ui_equipment_buttons.cpp what can be done
// with it, ui_equipment_actions.cpp doing it, ui_equipment_engraving.cpp the same for its engravings.
//
//   const auto page = EquipmentData::GetInstance()->GetEquipDetailUI(piece->id);
//   page->InitialForDetail(0, piece, {.refineCB = On(this, [this](auto piece, int slot) { ... })});
class UIEquipmentInfo : public UITemplateCard, public CommandTarget, public AssetDetail {
    COMPONENT(UIEquipmentInfo, UITemplateCard)
public:
    // Who shows it hears of what was done; each gets the piece and the slot of the card that wears it.
    struct Owner {
        using Changed = Callback<Shared<Asset>, int>;
        Changed refineCB;                                 // enhanced, or other builds or engravings
        Changed refineBonusCB;                            // its bonus enhanced
        Callback<bool, Shared<Asset>, int> limitBreakCB;  // true: a copy was used up
        Changed unbindCB;                                 // taken off
        Changed changeCB;                                 // another one is wanted in its place
        Callback<> refreshPanelCB;                        // closed, or it got another star
        int equipmentType = -1;                           // that the slot takes
    };
    void InitialForDetail(int index, const Shared<Asset>& asset, Owner owner);
    void Preset(const CommandData& command) override;
    void ShowDetail(const Shared<Asset>& thing, const List<int>& idList, Callback<> closeCB) override;
    void ResetAllData() override {}  // it is always set up anew
    OPERATION(Close)
    void Close();

    // --- How it looks
    SLOT(UITexture, stuffTexture);
    SLOT(UILabel, levelLabel);
    SLOT(UILabel, levelMaxLabel);
    SLOT(UILabel, rareLabel);
    SLOT(UILabel, bpLabel);
    SLOT(Object, cardBorder);
    SLOT(Object, cardImgFX);  // from rarity 3 on
    SLOT(Tweener, nameFX);    // from rarity 5 on
    SLOT(UIAssetLockAndSell, lockAndSell);
    SLOT(Object, banSellHint);
    SLOT(UIEquipType, equipTypeUI);
    SLOT(UITemplateCard, equipedCard);
    SLOTS(Object, isEquipedTag);
    SLOTS(Object, isntEquipedTag);
    SLOT(BaseScrollView, abilityScrollView);  // of UIEquipAbility
    SLOT(BaseUITable, tagTable);
    SLOT(Object, emptyTagHint);
    SLOT(SwitchObjectButton, infoBtn);  // a bubble that explains a tag
    SLOT(UILabel, infoLabel);
    SLOT(UIBuildInfo, buildInfo);
    SLOT(Object, buildBox);  // also shown while it is empty but could be filled
    SLOTS(Object, build_closeWhenEmpty);
    SLOT(BaseUITable, ability_customize);  // of UIExtraAbility
    SLOT(Object, customizeBox);
    SLOTS(Object, customize_closeWhenEmpty);
    SLOT(BaseUITable, all_extra_ability_uitable);  // builds and engravings together
    SLOTS(Object, allExtraAbility_closeWhenEmpty);
    SLOT(UIScrollView, equipInfoScroll);
    FIELD(int, levelDisplayType) = 1;  // 1: levels from 1 on, otherwise steps from 0 on

    // --- In the library
    SLOT(Object, disableMask);
    FIELD(Color, iconDisableColor) = kBlack;
    void SetOwnLibrary(bool own);

    // --- What can be done with it
    SLOT(Object, BtnObjs);  // holds the buttons
    SLOT(UIButton, refineBtn);
    SLOT(UILabel, refineLabel);  // on it
    SLOT(UIButton, refineBonusBtn);
    SLOT(UIButton, limitBreakBtn);
    SLOT(UIButton, rareUpBtn);
    SLOT(UIButton, unbindBtn);
    SLOT(UIButton, changeEquipBtn);
    SLOT(UIButton, refreshBuildBtn);
    SLOT(UIButton, customizeBtn);
    SLOT(UIButton, customizeClearBtn);
    SLOT(UIButton, customizeReDoBtn);
    SLOT(UILabel, bonusNote);  // how far it is
    SLOT(UILabel, limitNote);
    SLOT(UILabel, rareNote);
    SLOT(UILabel, customizeNote);
    SLOT(Object, hint_refine);
    SLOT(Object, hint_refineBonus);
    SLOT(Object, hint_limitBreak);
    SLOT(Object, hint_rareUp);
    SLOT(Object, hint_customize);
    SLOT(Object, hint_canEquip);
    SLOT(Object, hint_canUpgrade);
    int slot = -1;  // of the card that wears it
    bool canEquip = false, canLimitBreak = false, canRefine = false, canRefineBonus = false, canRareUp = false;
    void RefreshButtonUI();

    // --- Doing it: each asks for the price first
    OPERATION(ClickRefine)
    OPERATION(ClickRefineBonus)
    OPERATION(ClickLimitBreak)
    OPERATION(ClickRareUp)
    OPERATION(ClickUnbind)
    OPERATION(ClickChangeEquip)
    OPERATION(ClickRefreshBuild)
    OPERATION(ClickCustomize)
    OPERATION(ClickClearCustomize)
    OPERATION(ClickReCustomize)
    void ClickRefine();
    void ClickRefineBonus();
    void ClickLimitBreak();
    void ClickRareUp();
    void ClickUnbind();
    void ClickChangeEquip();
    void ClickRefreshBuild();
    void ClickCustomize();
    void ClickClearCustomize();
    void ClickReCustomize();

protected:
    void ResetUI(const Text& specifyUUID) override;
    void RefreshUI(const Text& specifyUUID) override;

private:
    EquipmentData::Row record() const { return info.as<EquipmentData::Information>(); }
    int attribute(const char* key) const;
    int enhanceMax() const;
    Shared<Card> wearer() const;
    bool isMine() const;  // and not somebody else's, or a stand-in for what one could get

    void showLevel();
    void showWearer();
    void showStats();
    void showTags();
    void showExtras();

    List<Shared<Stuff>> costs(int refineType, int step) const;
    bool canPay(int refineType, int step) const;
    void showCustomizeButtons(const EquipmentData::Row& gear);

    // A step asks for its price. When the player agrees it is sent, and then `again` asks for the next one, or once
    // more after a refusal.
    struct Step {
        const char* action;  // as the server calls it
        Callback<> again;
        Callback<> done;  // only when it went well
        Text target = nullptr;
        JsonValue::Object json = nullptr;
    };
    void ask(const char* page, ConsumeRequest request);
    void send(const Step& step);
    void closeConsumer();
    Text titled(const char* caption) const;
    Text abilities(int limit, int rare) const;  // what it would add

    void ReCustomize(int ordinal);
    Text engraved(const List<EquipmentData::Information::CustomizeSlot>& slots) const;
    List<EngravedStat> engravedStats(const List<EquipmentData::Information::CustomizeSlot>& slots) const;
    List<EngravedStat> chancesFor(int ordinal) const;

    Owner owner;
    Ref<ItemConsumer> consumer;  // the dialog that asks for a price
    Map<Text, Text> infoList;    // explains the tags
};
