#pragma once
#include "engine/toolkit/ui_label.h"
#include "net/server_request.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class UISocialCard;
class UISortNFilterHint;
class UITab;
struct PlayerData;

// The lists of other players; the server knows them by these names.
enum class SocialListType : int { none, chatglobal, mylist, applylist, confirmlist, recommandlist, searchlist };

// The player's friends, those who were asked or ask to become one, and others whom one might like.
class UISocialPanel : public UIViewFlow {
    COMPONENT(UISocialPanel, UIViewFlow)
public:
    SLOT(BaseScrollView, scrollView);
    SLOT(UISortNFilterHint, sortNFilter);
    SLOT(UITab, uiTab);
    SLOT(Object, refreshListButton);  // for other recommended players
    SLOT(Object, size);               // how full the list is
    SLOT(UILabel, sizeLabel);
    SLOT(UILabel, sizeHint);
    SLOT(UILabel, speech);
    FIELD(SocialListType, specifyType) = SocialListType::mylist;  // the list of a page without tabs
    OPERATION(SearchPlayer)
    OPERATION(RefreshRecommandList)

    // In any case of letters; none for what is no list.
    static SocialListType ParseSocialType(std::string_view type);
    // How many friends one may have at that level.
    static int GetFriendMax(int level);

    // Dialogs of all who look for a player, by name or by "#" and a public id, and who ask one to become a friend.
    static void AskForPlayer(Callback<Text> search);
    static void AskForWords(const Text& uid, Callback<Text> send);
    static void TellAsked();

    void SearchPlayer();
    void RefreshRecommandList();
    void WatchDetail(const Text& uid);
    void ClickApplyCB(const Text& uid);
    void ClickRejectCB(const Text& uid);
    void ChatWith(const Text& uid);

protected:
    void onCreated() override;
    void onEnabled() override { Activate(); }
    void onDisabled() override;
    virtual void Activate();
    virtual void ShowList();  // as the player's data know it
    Text selectType() const;  // of the list that is shown

private:
    void SwitchTabCB();
    void fetch(const List<Text>& lists);
    void fetchAll();  // own lists, and the one that is shown
    void showTab();
    void showSize(int players);
    void SetupRow(int index, const Shared<PlayerData>& player, UISocialCard& row);
    void search(const Text& wanted);
    void apply(const Text& uid, const Text& message);
    void remove(const Text& uid, SocialListType from);
    void change(ServerRequest::Send call, Callback<> done);
    Routine SeeOff(Text uid);
    ServerRequest::Manner manner(const Text& action);

    bool isFirstTime = true;  // the player's own lists are not known, or not any more
};
