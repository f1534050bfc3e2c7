#pragma once
#include "net/server_request.h"
#include "social/guild/ui_knight_card.h"
#include "ui/controls/ui_toggle.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"
#include "ui/lists/ui_tab.h"

enum class KnightFreeType { recommand, apply, invite, search };

// The guilds that somebody without one may join, and the forms to search and to found one. As soon as a reply tells
// that the player belongs to a guild, its page takes over.
class UIKnightFree : public Component {
    COMPONENT(UIKnightFree, Component)
public:
    SLOT(BaseScrollView, scrollView);
    SLOT(UITab, uiTab);
    OPERATION(Close)
    OPERATION(RefreshRecommandList)

    static Text GetUITabType(KnightFreeType type);
    void Close();
    void SwitchTabCB();
    void RefreshRecommandList();
    void ApplyAdded(const Text& knightUID);
    void ApplyCancel(const Text& knightUID);
    void InvitationAgree(const Text& knightUID);
    void InvitationReject(const Text& knightUID);

    // --- Founding one (ui_knight_free_create.cpp)
    SLOT(Object, create_uiRoot);
    SLOT(UIKnightFlagIcon, create_flag);
    SLOT(UILabel, create_name);
    SLOT(UILabel, create_policy);
    SLOT(UILabel, create_mode);
    SLOT(UILabel, create_recruitmentMsg);
    SLOT(UIToggle, create_isOpening);
    SLOT(BaseUITable, create_conditionScrollView);
    SLOT(UIButton, create_btn);
    SLOT(Object, create_form);
    SLOT(Object, flagEditor);  // takes its place for a while
    OPERATION(CreateKnightOpenUI)
    OPERATION(CreateKnightCancel)
    OPERATION(CreateKnightSetInputNameUI)
    OPERATION(CreateKnightSetInputRecruitmentMsgUI)
    OPERATION(CreateKnightChangeJoinWay)
    OPERATION(CreateKnightChangePolicy)
    OPERATION(CreateKnightOk)
    OPERATION(EditFlag)

    void CreateKnightOpenUI();
    void CreateKnightCancel() { create_uiRoot->active(false); }
    void CreateKnightSetInputNameUI();
    void CreateKnightSetInputRecruitmentMsgUI();
    void CreateKnightChangeJoinWay();
    void CreateKnightChangePolicy(int step);
    void CreateKnightOk();
    void EditFlag(bool isOpen) { create_form->active(!isOpen), flagEditor->active(isOpen); }

    // --- Searching (ui_knight_free_search.cpp)
    SLOT(Object, search_uiRoot);
    SLOT(UILabel, search_name);
    SLOT(UILabel, search_policy);
    SLOT(UILabel, search_mode);
    SLOT(UIToggle, search_usePolicy);
    SLOT(UIToggle, search_useJoinWay);
    SLOT(Object, policyChoice);  // grey while it is not used
    SLOT(Object, joinWayChoice);
    OPERATION(SearchKnightOpenUI)
    OPERATION(SearchKnightCancel)
    OPERATION(SearchKnightSetInputNameUI)
    OPERATION(SearchKnightChangeJoinWay)
    OPERATION(SearchKnightChangePolicy)
    OPERATION(ShowSearchForm)
    OPERATION(SearhcKnightOk)

    void SearchKnightOpenUI();
    void SearchKnightCancel() { search_uiRoot->active(false); }
    void SearchKnightSetInputNameUI();
    void SearchKnightChangeJoinWay();
    void SearchKnightChangePolicy(int step);
    void ShowSearchForm();
    void SearhcKnightOk();

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    // The caption `action` begins the texts of its failures.
    // `membership` is the one for the player who turns out to be a member after a lost reply.
    void ask(const Text& action, bool fetchesNothing, const ServerRequest::Send& call, Callback<> done,
             const char* membership = "2_lobby_knight_JoinKnightSuccess");
    void fetch();
    void ShowList();
    void setupRow(int index, const Shared<KnightInfo>& knight, UIKnightCard& row);
    void joined(std::string_view message);
    bool leaveAsMember();

    void showCreateForm();
    void showConditions();

    Shared<KnightInfo> knightInfo;    // that is being founded
    Shared<KnightInfo> searchKnight;  // what is looked for; kept as long as the page
};
