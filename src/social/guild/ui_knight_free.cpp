/*
 * Runs the page of guilds for a player without one: its tabs, its lists and what the buttons of
 * the rows ask of the server. Switching a tab draws the list stored in ClientData, if there is
 * one, and then fetch() asks for a newer one. ShowList() draws from that store and not from a
 * reply. Requests go through ask(), which settles what follows a failure or a lost reply. Once the
 * profile names a guild, leaveAsMember() closes the page and opens the guild's own.
 */
#include "social/guild/ui_knight_free.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/text/enum_names.h"
#include "engine/text/format.h"
#include "lobby/open_lobby_ui_button.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIKnightFree)

Text UIKnightFree::GetUITabType(KnightFreeType type) { return "tab_knight_" + toText(type); }

void UIKnightFree::onCreated() {
    keepFresh(*this, [this] { ShowList(); });
}

void UIKnightFree::onEnabled() {
    // Without its tabs the page switches itself off at once, as the steps below and the drawing of
    // the lists rely on them.
    if (!uiTab) return object().active(false);
    // Both forms are closed first, so that the page opens on its list even if it was left with a
    // form open.
    CreateKnightCancel();
    SearchKnightCancel();
    scrollView->about(nullptr);
    uiTab->Initialize("KnightFree", On(this, [this] { SwitchTabCB(); }));
    SwitchTabCB();
}

void UIKnightFree::Close() {
    uiTab->ShowTab(GetUITabType(KnightFreeType::recommand));
    uiTab->SetForceInitialize();  // without the tab of results
    object().active(false);
}

// True means that the page has closed and the guild's page was opened, so a caller must stop
// drawing. The test is whether the profile holds a guild's uid; nothing happens while it is empty.
bool UIKnightFree::leaveAsMember() {
    if (ClientData::instance->myProfile->knightUID.empty()) return false;
    Close();
    OpenLobbyUIButton::OpenKnightUI();
    return true;
}

// Sends one request under the rules of this page. Go by the callers for fetchesNothing: it is true
// for the lists and the search, which change nothing on the server, and false for applying,
// cancelling, answering and founding. After a failure the latter fetch the active tab again, for
// the server's state is then unknown; the former keep a stored list on view. The text behind
// membership isn't copied, just its pointer, so pass a literal.
void UIKnightFree::ask(const Text& action, bool fetchesNothing, const ServerRequest::Send& call, Callback<> done,
                       const char* membership) {
    // More than a test: if the profile already names a guild, it also opens the message of
    // success. A request whose reply was lost thus ends like one that was answered.
    const auto isMember = [=, this] {
        if (ClientData::instance->myProfile->knightUID.empty()) return false;
        joined(membership);
        return true;
    };
    ServerRequest::run(
        this,
        {.failedCaption = action + "Failed",
         .action = action,
         .close = On(this, [this] { Close(); }),
         .wasDone = isMember,
         .fetchesNothing = fetchesNothing,
         .isForm = !fetchesNothing || create_uiRoot->active(),
         .tellsLobby = false},
        call, [done](const ServerReply&) { done(); }, On(this, [=, this] {
            if (!fetchesNothing) return fetch();  // the guild may have changed, or the player be in one
            // A list stored for this tab stays on view, though it may be old. Without one, the
            // rows still shown belong to the tab before and have to go.
            if (ClientData::instance->knightFreeList.contains(uiTab->activeTab)) return;
            scrollView->Clear();  // it is another tab's
            sayUnfetched(*this, *scrollView);
        }));
}

// --- The lists

void UIKnightFree::SwitchTabCB() {
    if (ClientData::instance->knightFreeList.contains(uiTab->activeTab)) ShowList();  // as it was last
    // Asked for even when a stored list was just drawn, so that an old one doesn't stay for long.
    fetch();
}

void UIKnightFree::RefreshRecommandList() {
    uiTab->ShowTab(GetUITabType(KnightFreeType::recommand));
    fetch();
}

void UIKnightFree::fetch() {
    // The three server calls take nothing but a callback, so a plain function pointer can stand
    // for them. Their replies end in ShowList(), which reads the store by the tab that is active
    // by then; a reply that comes after a change of tab therefore doesn't draw its list under the
    // wrong one.
    const auto list = [this](const char* action, void (*call)(ServerAPI::callback_sro)) {
        ask(action, true, call, On(this, [this] { ShowList(); }));
    };
    if (uiTab->activeTab == GetUITabType(KnightFreeType::recommand))
        list("2_lobby_knight_GetRecommandListOfKnightInfo", &ServerAPI::GetRecommandOfKnightList);
    else if (uiTab->activeTab == GetUITabType(KnightFreeType::apply))
        list("2_lobby_knight_GetApplyListOfKnightInfo", &ServerAPI::GetApplyOfKnightList);
    else if (uiTab->activeTab == GetUITabType(KnightFreeType::invite))
        list("2_lobby_knight_GetInvitationListOfKnightInfo", &ServerAPI::GetInvitationOfKnightList);
    else
        ShowList();  // what was found stays until the next search
}

void UIKnightFree::ShowList() {
    drawnFresh(*this);
    // Checked on each drawing, so membership is noticed whichever request or refresh brought it.
    if (leaveAsMember()) return;
    // The server names the best ones first: they stand on top of a falling order.
    scrollView->SetSort(BaseScrollView::NameOrder{uiTab->order == SortOrder::DESCENDING});
    scrollView->about(uiTab->choice());
    // The task can outlast this call, so it gets a copy of the list that a later reply can't
    // change under it.
    CoRoutineHub::GetInstance()->startTask(scrollView->ShowList<UIKnightCard>(
        ClientData::instance->knightFreeList.get(uiTab->activeTab).copy(),
        On(this, [this](int i, const Shared<KnightInfo>& knight, UIKnightCard& row, bool& isShown) {
            // An empty entry hides its row and must not reach setupRow(), which reads the guild's
            // uid.
            isShown = bool(knight);
            if (knight) setupRow(i, knight, row);
        })));
}

// The active tab decides the buttons: one to cancel under apply, two to answer under invite, and
// one to apply under recommand and search. A null callback leaves the first button hidden under
// apply.
void UIKnightFree::setupRow(int index, const Shared<KnightInfo>& knight, UIKnightCard& row) {
    const auto then = [this](void (UIKnightFree::*f)(const Text&)) {
        return UIKnightCard::ClickCallback(On(this, [this, f](const Text& uid) { (this->*f)(uid); }));
    };
    if (uiTab->activeTab == GetUITabType(KnightFreeType::apply))
        row.Setup(knight, nullptr, "", then(&UIKnightFree::ApplyCancel), "2_lobby_knight_card_apply_cancel");
    else if (uiTab->activeTab == GetUITabType(KnightFreeType::invite))
        row.Setup(knight, then(&UIKnightFree::InvitationAgree), "2_lobby_knight_card_invitation_agree",
                  then(&UIKnightFree::InvitationReject), "2_lobby_knight_card_invitation_reject");
    else
        row.Setup(knight, then(&UIKnightFree::ApplyAdded), "2_lobby_knight_card_apply_add");
    // The zeros make the order of names that of the list: "0002_" comes before "0010_", while
    // "10_" would come before "2_". This holds up to index 9999. The buttons don't use this name;
    // they pass the guild's own uid.
    row.SetupUID(format("{0:0000}_{1}", index, knight->knightUID));
}

// --- What the rows' buttons do

void UIKnightFree::joined(std::string_view message) {
    // The page is left through the callback of the message, not at once, so the player can read it
    // first. Should the profile still be without a guild then, leaveAsMember() does nothing and
    // the page stays.
    UIPopUp_::Open(Caption::Get("uipop_creating"), Caption::Get(message), On(this, [this] { leaveAsMember(); }));
}

void UIKnightFree::ApplyAdded(const Text& knightUID) {
    // Runs with the text from the input dialog, so nothing is sent until the player has confirmed
    // one. The uid is captured by value because the row may be gone by then.
    const auto apply = [this, knightUID](const Text& message) {
        ask(
            "2_lobby_knight_SendKnightApply", false,
            [=](const auto& reply) { ServerAPI::SendKnightApply(knightUID, message, reply); }, On(this, [this] {
                // An application can make the player a member at once. The profile tells the two
                // outcomes apart: with a guild it is a welcome, without one a short note that the
                // application was sent.
                if (!ClientData::instance->myProfile->knightUID.empty())
                    return joined("2_lobby_knight_JoinKnightSuccess");
                UIPopUpNoReply::Quick(Caption::Get("2_lobby_social_btn_sendApplyDONE"));
            }));
    };
    UIPopUpInput::Open(Caption::Get("uipop_input"), Caption::Get("2_lobby_knight_sendJoin_intro"), On(this, apply),
                       nullptr,
                       New<UIPopUpInputData>("", Caption::Get("2_lobby_knight_apply_defaultMsg"),
                                             ConfigIntData::GetInstance()->GetConfig("2_lobby_knight_apply_msgSize"),
                                             UIInput::Validation::None, 0, -1, "guild_" + knightUID),
                       Caption::Get("2_lobby_knight_card_apply_add"), Caption::Get("ui_notNow"));
}

void UIKnightFree::ApplyCancel(const Text& knightUID) {
    // The action is the one that fetch() uses for this list, so a failure is told in the same
    // words. Success redraws from the store without asking for the list again.
    ask(
        "2_lobby_knight_GetApplyListOfKnightInfo", false,
        [=](const auto& reply) { ServerAPI::CancelKnightApply(knightUID, reply); }, On(this, [this] { ShowList(); }));
}

void UIKnightFree::InvitationAgree(const Text& knightUID) {
    // Agreeing and rejecting are the same request with a different flag. Here success leads to the
    // message and the guild's page, while a rejection just redraws the list.
    ask(
        "2_lobby_knight_ReplyInvitationOfKnight", false,
        [=](const auto& reply) { ServerAPI::ReplyInvitationOfKnight(knightUID, true, reply); },
        On(this, [this] { joined("2_lobby_knight_ReplyInvitationOfKnightSuccess"); }));
}

void UIKnightFree::InvitationReject(const Text& knightUID) {
    ask(
        "2_lobby_knight_ReplyInvitationOfKnight", false,
        [=](const auto& reply) { ServerAPI::ReplyInvitationOfKnight(knightUID, false, reply); },
        On(this, [this] { ShowList(); }));
}
