/*
 * Lets the player tick several people in a list and then do one thing to them. fillPlayers()
 * builds the rows, SwitchMultiMode() starts and ends the ticking, each tick arrives in
 * SelectSocialCardCB(), and MultiOk() sends the result. The mode, the position and the list of
 * ticked ids are shared by these methods, and the mode also decides which of the three lists is
 * meant.
 */
#include "core/caption.h"
#include "engine/text/enum_names.h"
#include "lobby/profile_personal.h"
#include "net/client_data.h"
#include "social/friends/ui_social_card.h"
#include "social/guild/ui_knight_info.h"
#include "ui/marks/condition_ui.h"

using Mode = KnightMultiSelectMode;

void UIKnightInfo::fillPlayers(BaseScrollView& list, const UISortNFilterHint& sorting,
                               const List<Shared<PlayerData>>& players) {
    // Ticks belong to the rows of the last filling, so they end before the rows are filled anew. A
    // new sorting therefore clears them too.
    MultiNo();
    list.SetSort(BaseScrollView::NameOrder{sorting.order == SortOrder::ASCENDING});
    // The setup keeps a reference to the sorting, so callers must pass one that outlives the
    // filling, such as a component of the page.
    const auto setup = [this, &sorting](int i, const Shared<PlayerData>& player, UISocialCard& row, bool&) {
        row.Setup(player, {.watchPlayerDetailCB = On(this, [this](const Text& uid) { TapPlayer(uid); }),
                           .multiSelectCB = On(this, [this](const Text& uid, const Ref<UISocialCard>& source) {
                               SelectSocialCardCB(uid, *source);
                           })});
        row.SetupUID(player->profile->GetSortUID(&sorting, i));
    };
    startTask(list.ShowList<UISocialCard>(players, On(this, setup), nullptr, 1));
}

BaseScrollView& UIKnightInfo::chosenFrom() const {
    switch (multiSelectMode) {
        case Mode::ReplyApplyYes:
        case Mode::ReplyApplyNo: return *uia_ApplyScrollView;
        case Mode::CancelInvite: return *uia_InviteScrollView;
        // This serves KickOut and ChangePosition, but Undefined ends up here as well, which
        // SwitchMultiMode() has to mind.
        default: return *uimg_ScrollView;
    }
}

// There is only one president.
bool UIKnightInfo::choosesOne() const {
    return multiSelectMode == Mode::ChangePosition && multiSelectPosition == KnightPosition::President;
}

static List<Ref<UISocialCard>> shownPlayers(const BaseScrollView& list) {
    List<Ref<UISocialCard>> players;
    // Rows that are not active are left out, so SelectAll() cannot tick a player who is out of
    // sight.
    for (const auto& player : list.rows<UISocialCard>())
        if (player->object().active()) players.add(player);
    return players;
}

void UIKnightInfo::SwitchMultiMode(Mode mode) {
    const bool isOpen = mode != Mode::Undefined;
    // On opening, the mode is set early so that chosenFrom() finds the new list. On ending, the
    // old one must last until the rows are reset: were ReplyApplyYes replaced by Undefined here,
    // the loop would go over the managed members and the applicants would stay ticked.
    if (isOpen) multiSelectMode = mode;
    for (const auto& player : shownPlayers(chosenFrom())) {
        player->SwitchMultiSelectMode(isOpen);
        player->chosen->active(false);
    }
    multiSelectMode = mode;
    // Emptied before showSelection(), which shows the count and enables the button by it.
    multiSelectList = kEmpty;
    multiMode->active(isOpen);
    selectAll->active(!choosesOne());
    // The buttons that start a mode need their permission and hide while one is running, so a mode
    // cannot be started from them inside another.
    const bool answers = !isOpen && may(KnightJob::UpdateKnightApply);
    uia_AgreeBtn->object().active(answers);
    uia_DisagreeBtn->object().active(answers);
    uia_CancelBtn->object().active(!isOpen && may(KnightJob::SendKnightInvitation));
    uimg_multiKickOut->object().active(!isOpen && may(KnightJob::KickOutFromKnight));
    uimg_multiChangePosition->object().active(!isOpen && may(KnightJob::ChangeKnightMember3));
    uimg_LeaveBtn->active(!isOpen);
    showSelection();
}

void UIKnightInfo::showSelection() {
    if (multiSelectMode == Mode::Undefined) return;
    // The mode's name is part of the caption keys: KickOut reads "2_lobby_knight_choose_KickOut"
    // for the hint and "2_lobby_knight_chosen_KickOut" with the count for the button.
    const std::string mode = toText(multiSelectMode);
    multiModeHint->text(
        Caption::Get("2_lobby_knight_choose_" + mode, Caption::GetKnight_Position(int(multiSelectPosition))));
    multiModeOk->style(multiSelectMode == Mode::KickOut ? "danger" : "primary");
    multiModeOk->label->text(Caption::Get("2_lobby_knight_chosen_" + mode, multiSelectList.count()));
    multiModeOk->enable(!multiSelectList.empty());
}

void UIKnightInfo::TapPlayer(const Text& uid) {
    if (multiSelectMode == Mode::Undefined) return ProfilePersonal::Show(uid);
    // The click goes through the row's own selector instead of changing the list here, so that
    // mark and list stay in step.
    for (const auto& player : shownPlayers(chosenFrom()))
        if (player->myUID() == uid) player->ClickMultiSelector();
}

void UIKnightInfo::SelectSocialCardCB(const Text& uid, UISocialCard& source) {
    // A successful removal means that the player was ticked, and that is the whole untick. If only
    // one may be chosen and A is ticked, a tap on B finds nothing to remove and a list that is not
    // empty, so B's selector is turned back and A stays.
    if (!multiSelectList.remove(uid)) {
        if (choosesOne() && !multiSelectList.empty())
            source.multiSelecter->ChangeStatus();
        else
            multiSelectList.add(uid);
    }
    source.chosen->active(multiSelectList.contains(uid));
    showSelection();
}

void UIKnightInfo::SelectAll() {
    // Players already ticked are skipped, because another click would untick them.
    for (const auto& player : shownPlayers(chosenFrom()))
        if (!multiSelectList.contains(player->myUID())) player->ClickMultiSelector();
}

void UIKnightInfo::MultiOk() {
    if (multiSelectList.empty()) return;
    // List and mode are copied because MultiNo() below resets both before the request is sent.
    const List<Text> chosen = multiSelectList;
    const Mode mode = multiSelectMode;
    const auto send = [=, position = int(multiSelectPosition)](const auto& reply) {
        switch (mode) {
            case Mode::KickOut: return ServerAPI::KickOutFromKnight(chosen, reply);
            case Mode::ChangePosition: return ServerAPI::ChangePositionOfKnight(chosen, position, reply);
            case Mode::CancelInvite: return ServerAPI::CancelKnightInvitation(chosen, reply);
            // Both answers to applicants come here, and the flag tells acceptance from refusal.
            default: return ServerAPI::ReplyApplyOfKnight(chosen, mode == Mode::ReplyApplyYes, reply);
        }
    };
    const char* const action = mode == Mode::KickOut          ? "2_lobby_knight_KickOutFromKnight"
                               : mode == Mode::ChangePosition ? "2_lobby_knight_ChangePositionOfKnight"
                               : mode == Mode::CancelInvite   ? "2_lobby_knight_CancelKnightInvitation"
                                                              : "2_lobby_knight_ReplyApplyOfKnight";
    MultiNo();
    // Opening the tab again fetches the lists anew, so they show what the action changed. A
    // refusal leads to the same step inside change().
    change(action, send, On(this, [this] { ClickUITabCB(); }));
}
