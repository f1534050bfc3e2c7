/*
 * Fills the tab for managing with the members below the player's rank and the guild's log, and
 * starts a change of rank or leaving. For a new rank, Mang_MultiChangePosition() offers the
 * positions, Mang_MultiSelectPositionOk() keeps the chosen one and starts the ticking, and
 * MultiOk() sends both.
 */
#include "core/caption.h"
#include "engine/text/enum_names.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "social/guild/ui_knight_info.h"
#include "social/guild/ui_knight_log.h"
#include "social/guild/ui_knight_position.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/display_type_data.h"

void UIKnightInfo::ShowManagement() {
    uimg_SortNFilter->Initialize(DisplayTypeData::KNIGHT_MEMBER, On(this, [this] { InitializeManageMemberList(); }));
    InitializeManageMemberList();
    InitializeLogList();
}

void UIKnightInfo::InitializeManageMemberList() {
    const ClientData& data = *ClientData::instance;
    const auto players =
        data.GetPlayerInfoByType(ConfigStringData::GetInstance()->GetConfig("2_lobby_knight_list_members"));
    // A smaller value is a higher rank. Equals are removed as well, which also takes the player
    // out of the list.
    players.removeIf([&](const Shared<PlayerData>& player) {
        return player->profile->knightPosition <= data.myProfile->knightPosition;
    });
    uimg_multiKickOut->enable(!players.empty());
    uimg_multiChangePosition->enable(!players.empty());
    uimg_SortNFilter->ForceSwitchStatus(!players.empty());
    fillPlayers(*uimg_ScrollView, *uimg_SortNFilter, players);
}

void UIKnightInfo::InitializeLogList() {
    uimg_LogScrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    // The list gets a copy of the log, not the one in ClientData. An entry for which Setup()
    // returns false is not shown.
    startTask(uimg_LogScrollView->ShowList<UIKnightLog>(
        ClientData::instance->knightActionLog.copy(),
        [](int, const Shared<KnightActionLog>& entry, UIKnightLog& row, bool& isShown) { isShown = row.Setup(entry); },
        nullptr, 1));
}

// --- Another rank

void UIKnightInfo::Mang_MultiChangePosition() {
    const List<KnightPosition> positions{KnightPosition::President, KnightPosition::VicePresident,
                                         KnightPosition::Member1, KnightPosition::Member2, KnightPosition::Member3};
    const KnightPosition own = ClientData::instance->myProfile->knightPosition;
    uimg_selectPosition->active(true);
    uimg_PosScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    const auto setup = [=, this](int, KnightPosition position, UIKnightPosition& row, bool&) {
        // A president can give any of these ranks, even the own one; others only those below
        // theirs, so a vice president can choose the three member ranks.
        row.Setup(position, own == KnightPosition::President || position > own,
                  On(this, [this](KnightPosition p) { Mang_MultiSelectPositionOk(p); }));
    };
    startTask(uimg_PosScrollView->ShowList<UIKnightPosition>(positions, On(this, setup), nullptr, 1));
}

void UIKnightInfo::Mang_MultiSelectPositionOk(KnightPosition p) {
    // The position has to be set before the mode is switched, because choosesOne() and the hint
    // read it during the switch.
    multiSelectPosition = p;
    uimg_selectPosition->active(false);
    SwitchMultiMode(KnightMultiSelectMode::ChangePosition);
}

// --- Leaving

void UIKnightInfo::Mang_LeaveKnight() {
    const auto leave = [this] {
        // Once the profile names no guild, change() leaves the page itself; the callback here
        // serves the case that it still names one.
        change("2_lobby_knight_LeaveKnight", &ServerAPI::LeaveKnight, On(this, [this] { ClickUITabCB(); }));
    };
    UIPopUp_::Open(Caption::Get("ui_doubleCheck"), Caption::Get("2_lobby_knight_doubleCheckLeaveKnight"),
                   On(this, leave), nullptr);
}
