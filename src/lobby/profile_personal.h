#pragma once
#include "engine/base/callback.h"
#include "engine/scene/handlers.h"
#include "engine/scene/slot.h"
#include "net/user_info.h"

class MyUnitSprite;
class UILabel;
class UIPlayerTitle;
class UITemplateCard;
struct PlayerData;

// The page of a player: of oneself, where much of it can be changed, or of somebody else.
//
//   ProfilePersonal::Show(uid);
class ProfilePersonal : public Component {
    COMPONENT(ProfilePersonal, Component)
public:
    SLOT(UILabel, myName);
    SLOT(UILabel, myLevel);
    SLOT(UIPlayerTitle, myTitle_ui);
    SLOT(UILabel, myPublicID);
    SLOT(UILabel, myKnightName);
    SLOT(UILabel, myIntroduction);
    SLOT(MyUnitSprite, represnet_profile);   // who stands there
    SLOT(UITemplateCard, represnet_battle);  // who helps friends
    SLOT(MyUnitSprite, represnet_mainAvatar);
    SLOT(UITemplateCard, represnet_memoryCard);
    SLOT(UILabel, amount_charLvSum);
    SLOT(UILabel, amount_char);
    SLOT(UILabel, amount_title);
    SLOT(UILabel, amount_friend);
    SLOT(UILabel, pvpHighestRank);
    SLOTS(Object, btnChange);  // shown on one's own page
    OPERATION(ChangeName)
    OPERATION(ChangeIntro)
    OPERATION(ChangeTitle)
    OPERATION(ChangeDisplay_profile)
    OPERATION(ChangeDisplay_battle)
    OPERATION(ChangeDisplay_MemoryCard)
    OPERATION(CopyPublicID)
    OPERATION(Close)

    static Ref<ProfilePersonal> GetInstance();  // none outside of the lobby
    template <class Who>
    static void Show(const Who& player) {
        if (const auto page = GetInstance()) page->Setup(player);
    }
    // Of others, the record must have been fetched.
    void Setup(const Text& uid);
    void Setup(const Shared<PlayerData>& info);
    void RefreshUI();

    void ChangeName();
    void ChangeIntro();
    void ChangeTitle();
    void ChangeDisplay_profile() { changeCard(SupportTime::represents_profile); }
    void ChangeDisplay_battle() { changeCard(SupportTime::represents_battle_normal); }
    void ChangeDisplay_MemoryCard() { changeCard(SupportTime::represents_memoryCard); }
    void CopyPublicID();
    void Close() { object().active(false); }

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    bool isMyProfile() const { return !myData; }
    Shared<UserInfo> profile() const;
    void showCards(const UserInfo& player);
    void showNumbers(const UserInfo& player);
    void changeText(Text UserInfo::* part, const char* question, const char* sizeKey);
    void changeCard(SupportTime timing);
    void save(const Shared<UserInfo>& edited);

    Shared<PlayerData> myData;  // none for oneself
};
