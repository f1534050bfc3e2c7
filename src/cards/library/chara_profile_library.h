#pragma once
#include "cards/chara_profile.h"
#include "lobby/asset_detail.h"
#include "lobby/missions/ui_task_panel.h"

// The page of a card that the player need not own: at its best, with who the character is. Nothing can be trained here.
//
//   const auto page = LobbyMode::GetCharaProfileLibraryUI();
//   page->InitialData(cardID, allCardIDs, false, false);
//   page->Open();
class CharaProfileLibrary : public CharaProfile, public AssetDetail {
    COMPONENT(CharaProfileLibrary, CharaProfile)
public:
    SLOT(UIToggle, aboutToggle);
    SLOT(Object, about);
    SLOT(UILabel, base_birthday);
    SLOT(UILabel, base_birthplace);
    SLOT(UILabel, base_camp);
    SLOT(UILabel, base_favorate);
    SLOT(UILabel, base_hate);
    SLOT(UILabel, base_voice);
    SLOT(UILabel, base_story);
    SLOT(UILabel, bestLevel);
    SLOT(UIToggle, taskToggle);  // what there is to find out about a foe
    SLOT(UITaskPanel, taskPanel);
    OPERATION(ShowAbout)
    OPERATION(ShowMissions)

    // The ids are those to page through. isEnemy: of the foes' library; fromLibrary: the gossip is there too.
    void InitialData(int cardID, const List<int>& idList, bool isEnemy, bool fromLibrary, Callback<> closed = nullptr);
    void ShowDetail(const Shared<Asset>& thing, const List<int>& idList, Callback<> closeCB) override;
    void ShowAbout();
    void ShowMissions();
    void Next() override { page(1); }
    void Prev() override { page(-1); }

protected:
    virtual void PresetCard();
    void presetRow();  // of the id: its data, and the player's own copy
    void onEnabled() override;
    Routine Show() override;
    Routine UpdateSkillList() override;
    Routine UpdateStoryList() override;
    int ownLimit() const override;

    int id_ = -1;

private:
    void page(int step);
    void showCharacter();

    List<int> idList_ = kEmpty;
    Shared<Card> ownCard_;
    bool isEnemy_ = false, fromLibrary_ = false;
};
