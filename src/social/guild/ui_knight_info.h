#pragma once
#include "engine/toolkit/ui_progress_bar.h"
#include "masterdata/knight_job_data.h"
#include "net/server_request.h"
#include "social/guild/ui_knight_card.h"
#include "ui/controls/ui_toggle.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/lists/ui_tab.h"
#include "ui/pages/ui_view_flow.h"

class UIChatPanel;
class UIPlayCycleManual;
class UIRecoverPointButton;
class UISocialCard;
struct CampaignInfo;
struct PlayerData;
struct RankingKnight;

enum class KnightInfoPageType { info, members, applies, manage, donate };
// What the players who are being ticked in a list are chosen for.
enum class KnightMultiSelectMode { Undefined, KickOut, ChangePosition, ReplyApplyYes, ReplyApplyNo, CancelInvite };

// The page of the player's guild. Each tab fetches what it shows; whoever is no member any more gets to the list of
// guilds instead.
class UIKnightInfo : public UIViewFlow {
    COMPONENT(UIKnightInfo, UIViewFlow)
public:
    SLOT(UITab, uiTab);
    SLOT(Object, ui_info);
    SLOT(Object, ui_members);
    SLOT(Object, ui_applies);
    SLOT(Object, ui_manage);

    static Text GetUITabType(KnightInfoPageType type);
    void ClickUITabCB();
    void Close() override;

    // --- The guild itself
    SLOT(UIKnightCard, uii_InfoCard);
    SLOT(UIProgressBar, uii_Exp);
    SLOT(UILabel, uii_ExpLabel);
    SLOT(UILabel, uii_BulletinBoard);
    SLOT(UIRecoverPointButton, uii_contributeInfo);
    SLOT(Object, freeGift);  // in its place until the first gift of the day
    SLOT(UIButton, donate);
    SLOT(UILabel, giftWorth);
    SLOT(UIButton, uii_knightRanking);
    SLOT(UIChatPanel, uii_chat);
    OPERATION(ChatWithKnight)
    OPERATION(ClickCampaignRankReward_knight)
    OPERATION(DonateKnight)

    void ChatWithKnight();
    virtual void ClickCampaignRankReward_knight();
    void DonateKnight();

    // --- Editing it (ui_knight_info_edit.cpp)
    SLOT(UIToggle, uii_Opening);
    SLOT(UIButton, uii_EditBtn);
    SLOTS(Object, uii_Editing);  // shown while editing, and the next ones all the other time
    SLOTS(Object, uii_Reading);
    SLOT(UILabel, editedPolicy);
    SLOT(UILabel, editedJoinWay);
    SLOT(Object, flagEditor);
    OPERATION(Info_Editing)
    OPERATION(Info_EditSave)
    OPERATION(Info_EditCancel)
    OPERATION(Info_ChangeJoinWay)
    OPERATION(Info_ChangePolicy)
    OPERATION(Info_SetRecruitmentMsg)
    OPERATION(Info_SetBulletinBoard)
    OPERATION(EditFlag)

    void Info_Editing();
    void Info_EditSave();
    void Info_EditCancel();
    void Info_ChangeJoinWay();
    void Info_ChangePolicy(int step);
    void Info_SetRecruitmentMsg();
    void Info_SetBulletinBoard();
    void EditFlag(bool isOpen) { flagEditor->active(isOpen); }

    // --- Members, and players who might become some (ui_knight_info_members.cpp)
    SLOT(BaseScrollView, uims_ScrollView);
    SLOT(UISortNFilterHint, uims_SortNFilter);
    SLOT(UIPlayCycleManual, playCycleManual);  // turns all members' facts over
    SLOT(BaseScrollViewObject, memeberTemplate);
    SLOT(BaseScrollViewObject, nonMemberTemplate);
    SLOT(Object, uims_InviteBtn);
    SLOT(UILabel, uims_size);
    SLOT(Object, uims_back);  // from those who were found to the members
    OPERATION(SearchPlayer)
    OPERATION(ShowMembers)

    void SearchPlayer();
    void ShowMembers();

    // --- Who wants to join and who was invited (ui_knight_info_applies.cpp)
    SLOT(BaseScrollView, uia_ApplyScrollView);
    SLOT(UISortNFilterHint, uia_ApplySortNFilter);
    SLOT(UIButton, uia_AgreeBtn);
    SLOT(UIButton, uia_DisagreeBtn);
    SLOT(BaseScrollView, uia_InviteScrollView);
    SLOT(UISortNFilterHint, uia_InviteSortNFilter);
    SLOT(UIButton, uia_CancelBtn);

    // --- Members of lower rank, and the log (ui_knight_info_manage.cpp)
    SLOT(BaseScrollView, uimg_ScrollView);
    SLOT(UISortNFilterHint, uimg_SortNFilter);
    SLOT(UIButton, uimg_multiKickOut);
    SLOT(UIButton, uimg_multiChangePosition);
    SLOT(Object, uimg_selectPosition);
    SLOT(BaseScrollView, uimg_PosScrollView);
    SLOT(BaseScrollView, uimg_LogScrollView);
    SLOT(Object, uimg_LeaveBtn);
    OPERATION(Mang_MultiChangePosition)
    OPERATION(Mang_MultiSelectPositionNo)
    OPERATION(Mang_LeaveKnight)

    void Mang_MultiChangePosition();
    void Mang_MultiSelectPositionOk(KnightPosition p);
    void Mang_MultiSelectPositionNo() { uimg_selectPosition->active(false); }
    void Mang_LeaveKnight();

    // --- Ticking players in the lists of the last two tabs (ui_knight_info_select.cpp)
    SLOT(Object, multiMode);  // its buttons
    SLOT(UILabel, multiModeHint);
    SLOT(UIButton, multiModeOk);
    SLOT(Object, selectAll);
    OPERATION(SwitchMultiMode)
    OPERATION(MultiOk)
    OPERATION(MultiNo)
    OPERATION(SelectAll)

    void SwitchMultiMode(KnightMultiSelectMode mode);  // Undefined ends it
    void MultiOk();
    void MultiNo() { SwitchMultiMode(KnightMultiSelectMode::Undefined); }
    void SelectAll();

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    // The caption `action` begins the texts of its failures.
    ServerRequest::Manner manner(const Text& action);
    void fetch(const Text& action, const ServerRequest::Send& call, void (UIKnightInfo::*show)());
    void change(const Text& action, const ServerRequest::Send& call, Callback<> done);
    void showTab();
    bool leaveAsStranger();
    static bool may(KnightJob job) { return KnightJobData::GetInstance()->CheckPermission(job); }

    void ShowInfo();
    void Info_UpdateKnightLvExp();
    void Info_UpdateEditerInfo();
    void Info_SwitchEditMode(bool isEditing);
    void showEdited();
    void showGifts();
    void DonateKnightYes();

    void ShowFound();
    void fillMembers(const Text& listKey, const Slot<BaseScrollViewObject>& rowTemplate, void (UIKnightInfo::*again)());
    void InvitePlayer(const Text& uid);
    void Memb_AddFriendCB(const Text& uid);

    void ShowApplyAndInvite();
    void InitializeApplies();
    void InitializeInvites();

    void ShowManagement();
    void InitializeManageMemberList();
    void InitializeLogList();

    // Rows that can be ticked.
    void fillPlayers(BaseScrollView& list, const UISortNFilterHint& sorting, const List<Shared<PlayerData>>& players);
    void TapPlayer(const Text& uid);
    void SelectSocialCardCB(const Text& uid, UISocialCard& source);
    void showSelection();
    bool choosesOne() const;
    BaseScrollView& chosenFrom() const;

    Text shownTab = "";                      // since the page was opened
    Shared<KnightInfo> editKnightInfoCache;  // none while nothing is edited
    Shared<CampaignInfo> campaignInfoCache;  // of the guilds' ranking
    Shared<RankingKnight> knightRankingCache;
    KnightMultiSelectMode multiSelectMode = KnightMultiSelectMode::Undefined;
    KnightPosition multiSelectPosition = KnightPosition::Undefined;
    List<Text> multiSelectList = kEmpty;
};
