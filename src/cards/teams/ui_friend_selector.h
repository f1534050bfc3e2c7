#pragma once
#include "social/friends/ui_social_card.h"
#include "social/friends/ui_social_panel.h"

class UIProgressBar;

// Another player's companion who could come along.
class UIHelper : public UISocialCard {
    COMPONENT(UIHelper, UISocialCard)
public:
    SLOT(UISprite, element);
    SLOT(UILabel, level);
    SLOT(Object, friendTag);
    SLOT(Object, guildTag);
    SLOT(UILabel, power);
    SLOT(UIProgressBar, stars);
    SLOT(UISprite, back);

    void ShowCompanion(bool isFriend);
};

// The page on which the player asks a friend, or somebody of the same guild, to help in a battle.
class UIFriendSelector : public UISocialPanel {
    COMPONENT(UIFriendSelector, UISocialPanel)
public:
    OPERATION(Remove)

    // Gets the player's uid; none when nobody shall come.
    void SetCallback(Callback<Text> cb) { selectCB = std::move(cb); }
    void SelectFriendCB(const Text& uid);
    void Remove() { SelectFriendCB(nullptr); }

protected:
    void Activate() override;
    void ShowList() override;

private:
    Callback<Text> selectCB;
};
