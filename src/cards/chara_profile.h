#pragma once
#include "engine/base/map.h"
#include "lobby/command_manager.h"
#include "masterdata/ability_status.h"
#include "masterdata/card_data.h"
#include "masterdata/char_event_data.h"
#include "net/server_callbacks.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class BaseUITable;
class DataSource;
class ExpAnimation;
class ItemSelector_kizuna;
class MyUnitSprite;
class NumAnimation;
class StarAnimation;
class SwitchObjectButton;
class UIBuildInfoList;
class UIButton;
class UICardLibraryAbilityObject;
class UIChangeExperience;
class UIItem;
class UILabel;
class UISprite;
class UITask;
class UITexture;
class UIEquipmentInfo;
class UIToggle;
class ItemConsumer;
struct Asset;
struct ConsumeRequest;
struct Item;
struct PlayerData;

// The page of a card: who it is, what it can do and wears, how it gets stronger, and what it tells. It pages through
// the cards that the player was looking at. Its sources are by concern: chara_profile.cpp the way in and through,
// chara_profile_look.cpp who it is, and one for each tab and for what makes it stronger.
//
//   const auto page = LobbyMode::GetCharaProfileUI();
//   page->InitialData(assetID, allAssetIDs, false);
//   page->Open();
//
// The pages of the library and of other players derive from it; they replace the virtual operations.
class CharaProfile : public UIViewFlow, public CommandTarget {
    COMPONENT(CharaProfile, UIViewFlow)
public:
    // The bond between player and card: its highest level, and its experience curve.
    static int kizuna_max();
    static int kizuna_curve();
    static int rareUpQuest(int cardID);  // of the card's own area; to be won before it gets another star

    static bool isOtherPlayerData;  // the card that is shown cannot be changed
    Shared<PlayerData> owner;       // who has it then; to be set after InitialData

    // --- The way in and through
    void InitialData(const Text& assetID, const List<Text>& cIDList, bool isOtherPlayerData,
                     Callback<> closed = nullptr);
    void Preset(const CommandData& command) override;
    void Open();  // over the lobby; Close brings back what was there
    void Close() override;
    virtual void RefreshUI();  // draws the card anew
    Callback<> wayBack();      // opens it again as it is now; none for other players' cards
    virtual void Next();
    virtual void Prev();
    SLOTS(Object, NextBtn);
    SLOTS(Object, PrevBtn);
    bool isPreparingBattle = false;  // no stories now; set by who opens the page
    OPERATION(Next)
    OPERATION(Prev)

    // The tabs, and what is behind them.
    SLOT(UIToggle, abilityToggle);
    SLOT(Object, abilityGO);
    SLOT(UIToggle, skillToggle);
    SLOT(Object, skillInfoGO);
    SLOT(UIToggle, kizunaBtn);
    SLOT(Object, storyGO);
    OPERATION(ShowTab)
    void ShowTab();

    // --- Who it is (chara_profile_look.cpp)
    SLOT(MyUnitSprite, Face);
    SLOT(Object, faceParent);                     // moves it
    FIELD(Vec3, face_short_pos) { 30, -560, 0 };  // close to the face
    FIELD(Vec3, face_short_scale) { 1.5f, 1.5f, 1 };
    FIELD(Vec3, face_long_pos) { 30, -310, 0 };
    FIELD(Vec3, face_long_scale) { 1, 1, 1 };
    SLOT(UILabel, Name);
    SLOT(UILabel, Title);
    SLOT(UISprite, ElemS);
    SLOT(UISprite, JobS);
    SLOT(Object, starGrid);
    SLOTS(StarAnimation, stars);
    SLOT(Object, limitGrid);
    SLOTS(StarAnimation, limits);
    SLOT(UILabel, limitObject_unreach6Hint);  // from which limit on the picture moves
    SLOT(BaseUITable, tagTable);
    SLOT(SwitchObjectButton, favoriteBtn);
    SLOT(Object, skinBtn);
    SLOT(Object, PreviewEventBtn);
    SLOT(Object, fullBody);  // the whole picture with the character's story
    SLOT(MyUnitSprite, fullBodySprite);
    SLOT(UILabel, fullBodyName);
    SLOT(UITexture, fullBodyTexture);  // instead, where the content server has a picture
    SLOT(Object, awakenedRoot);        // or for the one of an awakened card
    SLOT(Object, battleLook);
    SLOT(Object, SDRoot);  // in its place: as battles show the card
    SLOT(MyUnitSprite, SDFace);
    SLOT(UITexture, bg);
    SLOT(UILabel, base_info);
    SLOT(SwitchObjectButton, infoBtn);  // a bubble that explains a stat or tag
    SLOT(UILabel, infoLabel);
    OPERATION(SwitchFacePosition)
    OPERATION(TriggerFavorite)
    OPERATION(CV)
    OPERATION(Comment)
    OPERATION(PreviewEvent)
    OPERATION(OpenSkinPanel)
    OPERATION(SetupFullBodyTex)
    OPERATION(SwitchSkeleton)
    OPERATION(HideFullBody)
    void HideFullBody() { fullBody->active(false); }
    OPERATION(WatchInfo)
    void SwitchFacePosition();
    virtual void UpdateFavoriteUI();
    virtual void TriggerFavorite();  // for every copy of the card
    void CV();
    void Comment();  // what players say about this card
    void PreviewEvent();
    void OpenSkinPanel();
    void SetupFullBodyTex();
    void SwitchSkeleton();
    void WatchInfo(Text key);
    // Shows the text of that key in the bubble, or closes it when it stands there already.
    static void ShowTags(const Ref<BaseUITable>& table, const List<int>& ids, Map<Text, Text>& infoRef,
                         Callback<Text> watch);
    static void WatchInfoAction(std::string_view key, const Map<Text, Text>& infoRef, const Ref<UILabel>& infoLabel,
                                const Ref<SwitchObjectButton>& infoBtn);

    // --- Stats (chara_profile_stats.cpp)
    SLOT(UIChangeExperience, LvExpInfo);
    SLOT(NumAnimation, BPNum);
    SLOT(DataSource, ability_total);
    SLOT(DataSource, ability_extra);
    SLOT(DataSource, resistance);
    SLOT(Object, allStats);
    SLOT(UIToggle, switchEquipAbility);
    SLOT(UIItem, charaMemory);
    SLOT(UIItem, charaMemoryCrystal);
    SLOT(UIItem, charaAwakenStone);
    OPERATION(SwitchEquipAbilityUI)
    OPERATION(ShowAllStats)
    OPERATION(HideAllStats)
    void ShowAllStats() { allStats->active(true); }
    void HideAllStats() { allStats->active(false); }
    virtual void UpdateAbilityUI();
    void SwitchEquipAbilityUI();  // whether keepsakes count

    // --- Skills (chara_profile_skills.cpp)
    SLOT(BaseScrollView, skillScrollView);
    SLOT(Object, hint_enhanceSkill);
    virtual Routine UpdateSkillList();

    // --- What it wears (chara_profile_gear.cpp, chara_profile_wear.cpp)
    SLOT(UIToggle, equipToggle);
    SLOT(Object, equipInfoGO);
    SLOT(BaseScrollView, equipScrollView);
    SLOT(Object, hint_equipment_canEquip);
    SLOT(Object, equipButtons);  // the next two, and that for wearing a set
    SLOT(UIButton, unbindAllBtn);
    SLOT(UIButton, savePresetBtn);
    SLOT(UIBuildInfoList, simpleBuildList);
    OPERATION(UnbindAllEquip)
    OPERATION(EquipSaveToPreset)
    OPERATION(EquipChangeFromPreset)
    Routine UpdateEquipList();
    void UnbindAllEquip();
    void EquipSaveToPreset();
    void EquipChangeFromPreset();
    void OpenAssetDetail(const Shared<Asset>& piece);
    // The question before a piece, or its bonus, gets a step better. The card, if any, is who wears it.
    static Ref<ItemConsumer> RefineEquipment(const Shared<Card>& wearer, const Shared<Asset>& equip, Callback<> okCB);
    static Ref<ItemConsumer> RefineBonusEquipment(const Shared<Card>& wearer, const Shared<Asset>& equip,
                                                  Callback<> okCB);

    // --- What makes it stronger (chara_profile_growth.cpp)
    SLOT(UIButton, LimitBreakBtn);
    SLOT(UILabel, limitNote);
    SLOT(Object, hint_limitBreak);
    SLOT(UIButton, upgradeBtn);
    SLOT(Object, hint_upgradeLevel);
    SLOT(UIButton, rareUpBtn);
    SLOT(UILabel, rareUpNote);
    SLOT(Object, rareUpLock);
    SLOT(Object, rareUpOff);  // greys what is not possible yet, but tells why
    SLOT(Object, hint_rareUp);
    SLOT(UIButton, awakenBtn);
    SLOT(UILabel, awakenNote);
    SLOT(Object, awakenOff);
    SLOT(Object, hint_awaken);
    OPERATION(LimitBreak)
    OPERATION(UpgradeCard)
    OPERATION(RareUp)
    OPERATION(AwakenCard)
    void LimitBreak();
    void UpgradeCard();
    void RareUp();
    void AwakenCard();  // and a second time, where the card can

    // --- What owning it brings (chara_profile_collection.cpp)
    SLOT(Object, libraryAbilityButton);
    SLOT(Object, libraryAbilityObject);
    SLOT(UICardLibraryAbilityObject, uiCardLibraryAbilityObject);
    SLOT(Object, limitFullTitle);
    SLOTS(UITask, limitFullTask);  // for a card that has broken all its limits
    OPERATION(OpenLibraryAbility)
    OPERATION(CloseLibraryAbility)
    void OpenLibraryAbility() { libraryAbilityObject->active(true); }
    void CloseLibraryAbility() { libraryAbilityObject->active(false); }

    // --- Bond and stories (chara_profile_bond.cpp, chara_profile_stories.cpp)
    SLOT(ExpAnimation, kizuna_exp);
    SLOT(BaseScrollView, kizunaAbilityScrollView);  // what the bond gives
    SLOT(Object, gifts);
    SLOT(ItemSelector_kizuna, kizunaItemPanel);
    SLOT(BaseScrollView, storyScrollView);
    SLOT(Object, hint_story);
    SLOT(Object, kizuna_storyUnavailableHint);
    SLOT(Object, gossipBtn);
    OPERATION(OpenGossipPanel)
    virtual Routine UpdateStoryList();
    void WatchStory();  // opens their tab
    void OpenGossipPanel();

protected:
    void onCreated() override;
    void onEnabled() override;
    virtual Routine Show();
    int neighbour(int count, int now, int step) const;  // whom to page to; -1: nobody now

    Text AssetID;
    List<Text> assetidList = kEmpty;
    Shared<Card> card;
    CardData::Row cardInfo;

    Shared<UserInfo> ownerProfile() const;  // none: oneself
    virtual int ownLimit() const;           // from some on pictures move
    bool isMemory() const;                  // which has a page of the same kind, but no bond, star or figure
    void UpdatePrevNextBtn(int count);
    void offerTab(UIToggle& tab, bool isOffered);
    Routine ShowDefaultInfo();
    void showResistances();
    void showStory(const Shared<Card>& reader);  // as much as this card has found out

    // Stories that are only watched: no battle is fought, and nothing is paid.
    using Story = Shared<CharEventData::Information>;
    static List<Story> storiesToTell(int cardID);
    static void tell(const Story& story);

private:
    Routine draw();
    bool findCard();
    void page(int step);

    void UpdateFacePosition(float seconds);
    void showHeader();
    void showInfos();  // tags, and what can be asked for
    void showMaterials();

    void showCollection();
    void LimitFullTaskCB(int task);
    void showGrowthHints();
    void tellRareUpCondition();
    void showAwakening();
    void RefineSkillCB(int skill);

    Shared<Asset> wornAt(int slot) const;
    List<int> wornSlots() const;
    void showGear(UIEquipmentInfo& row, int slot, int type, const Shared<Asset>& piece);
    void ChangeEquipCB(int slot, const Shared<Asset>& worn);
    void bind(const Text& piece, int slot);
    void unbind(const List<int>& slots);

    // A step: `ask` for its price, `enhance` once the player has agreed, and then the next one. Or it is refused.
    struct Question {
        const char *isAsked, *title, *content;  // the configuration's switch, and captions
    };
    void ask(const char* page, ConsumeRequest request, const Question& question);
    ConsumeRequest withQuestion(ConsumeRequest request, const Question& question) const;
    using Call = std::function<bool(const ServerCallbacks::callback_sro&)>;
    void enhance(const Text& action, const Call& call, Callback<> next);
    void changeGear(const Call& call);
    void useItems(const Text& action, const Text& failed, Callback<> next);  // those of UseItemCache
    void send(const Text& action, const Text& failed, const Call& call, Callback<> next);
    void refuse(const Text& caption);
    void closeConsumer();
    List<AbilityStatus::ForInt> statsWith(int moreRare, int moreLimit) const;  // the present ones first

    int bondLevel() const;
    void showKizunaAbility();
    void UpdateKizunaValue();
    void ClickKizunaItemCB(const Shared<Item>& item);
    void ClickStoryCB_unlock(const Story& story);

    // Watching one (chara_profile_watch.cpp)
    struct Watched;
    void ClickStoryCB(const Story& story);
    void playQuest(const Story& story);
    void enterQuest(const Story& story, const List<Text>& cards, const Callback<>& comeBack);
    Routine watch(Story story);
    void enterStory(const CharEventData::Information& story, const Shared<Watched>& watched);
    void leaveStory(const Shared<Watched>& watched);

    Task showing;
    bool isStale = false;        // something changed while it was being drawn
    Ref<ItemConsumer> consumer;  // the dialog that asks for a price
    int lastKizuna = -1;         // what the bar has shown; only what comes on top runs up
    bool isShowIsntEquipAbility = true;
    int lastPlayCVCardID = -1;
    bool isShort = false;  // the picture is close
    Map<Text, Text> infoList;
    List<Ref<Object>> pagesBelow = kEmpty;  // the lowest first
    bool coversHall = false;
};
