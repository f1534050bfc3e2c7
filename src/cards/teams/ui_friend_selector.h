#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/pages/ui_view_flow.h"

class UIProgressBar;
class UISortNFilterHint;
class UITemplateCard;
struct PlayerData;

// Another player's companion who could come along.
class UIHelper : public BaseScrollViewObject {
    COMPONENT(UIHelper, BaseScrollViewObject)
public:
    SLOT(UITemplateCard, face);
    SLOT(UISprite, element);
    SLOT(UILabel, name);
    SLOT(UILabel, level);
    SLOT(UILabel, owner);
    SLOT(UILabel, from);
    SLOT(UILabel, power);
    SLOT(UIProgressBar, stars);
    SLOT(Object, rests);
    SLOT(UILabel, rest);  // for how long
    OPERATION(Ask)

    // False when the player has no companion to lend.
    bool Setup(const Shared<PlayerData>& player, bool isFriend);
    void Ask();

private:
    Text uid_;
};

// The page on which the player asks a friend, or somebody of the same guild, to help in a battle.
class UIFriendSelector : public UIViewFlow {
    COMPONENT(UIFriendSelector, UIViewFlow)
public:
    SLOT(BaseScrollView, scrollView);
    SLOT(UISortNFilterHint, sortNFilter);
    OPERATION(Remove)

    // Gets the player's uid; none when nobody shall come.
    void SetCallback(Callback<Text> cb) { selectCB = std::move(cb); }
    void SelectFriendCB(const Text& uid);
    void Remove() { SelectFriendCB(nullptr); }

protected:
    void onEnabled() override;

private:
    void fetchFriends();
    void ShowList();

    Callback<Text> selectCB;
};
