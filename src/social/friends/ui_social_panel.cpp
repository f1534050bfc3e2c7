/*
 * Shows one list of other players at a time, the one of the active tab or of specifyType on a page
 * without tabs, and carries out what its rows ask for. ShowList draws from ClientData alone, while
 * fetch and search ask the server and call it once the reply is in. What a row offers follows from
 * relationTo, which looks in the player's own lists, so these are fetched before anything else.
 * Each change goes through change(), which marks the own lists as unknown through isFirstTime
 * until the next successful fetch.
 */
#include "social/friends/ui_social_panel.h"

#include "core/caption.h"
#include "engine/text/enum_names.h"
#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "lobby/profile_personal.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_value.h"
#include "net/client_data.h"
#include "social/chat/ui_chat_panel.h"
#include "social/friends/ui_social_card.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/dialogs/ui_pop_up_options.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/lists/ui_tab.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UISocialPanel)

static const List<Text> kOwnLists{"mylist", "applylist", "confirmlist"};

// The value starts at 0, which is none, so a name that parse leaves unset gives none. "MyList" is
// lowered to "mylist" and gives SocialListType::mylist.
SocialListType UISocialPanel::ParseSocialType(std::string_view type) {
    int64_t value = 0;
    enumNames<SocialListType>().parse(lowerCase(type), value);
    return SocialListType(value);
}

// The curve named in the config gives the base for the level, and the VIP bonus is added on top: a
// base of 50 and a bonus of 10 make 60. GetVIPParam also fills a float, which does not matter for
// this limit.
int UISocialPanel::GetFriendMax(int level) {
    const int curve = ConfigIntData::GetInstance()->GetConfig("2_lobby_social_friendCurve");
    int more = 0;
    float unused = 0;
    ClientData::instance->myProfile->GetVIPParam(VIPCurveData::TYPE::FriendLimit, more, unused);
    return curveValue(curve, level) + more;
}

// Which of the player's own lists somebody is in: it decides what can be done, whatever list is shown.
static SocialListType relationTo(const Text& uid) {
    // The first match wins, so for somebody in several lists mylist goes before applylist, and
    // applylist before confirmlist.
    for (const Text& list : kOwnLists)
        if (ClientData::instance->socialList.get(list).contains(uid)) return UISocialPanel::ParseSocialType(list);
    return SocialListType::none;
}

// Either way the result is the name of a list, which serves as the key into socialList and as the
// ending of caption keys.
Text UISocialPanel::selectType() const { return uiTab ? uiTab->activeTab : Text(toText(specifyType)); }

void UISocialPanel::onCreated() {
    // No redraw while isFirstTime holds, as the buttons of the rows would rest on own lists that
    // are unknown or out of date. The global chat has no list of players to draw.
    keepFresh(*this, [this] {
        if (!isFirstTime && selectType() != toText(SocialListType::chatglobal)) ShowList();
    });
}

void UISocialPanel::Activate() {
    if (!uiTab && specifyType == SocialListType::searchlist) return Close();  // nobody was looked for
    scrollView->about(nullptr);
    uiTab->Initialize("SocialPanel", On(this, [this] { SwitchTabCB(); }));
    // A new order or filter only draws the known players again; nothing is fetched for it.
    sortNFilter->Initialize(DisplayTypeData::SOCIAL, On(this, [this] { ShowList(); }));
    SwitchTabCB();
}

// What each tab has, also while its list is on the way.
void UISocialPanel::showTab() {
    // The name of the list completes the key: for mylist it is "2_lobby_social_speech_mylist".
    speech->text(Caption::Get("2_lobby_social_speech_" + selectType()));
    refreshListButton->active(selectType() == "recommandlist");
}

// The global chat opens its own panel and fetches nothing here. For the other tabs a known list is
// drawn at once and again when its reply comes, so that switching does not wait for the server.
void UISocialPanel::SwitchTabCB() {
    showTab();
    if (selectType() == toText(SocialListType::chatglobal)) {
        UIChatPanel::OpenChat(ChatType::global, "");
    } else if (isFirstTime) {
        // Even a tab that shows strangers needs the own lists first, because relationTo decides by
        // them which buttons a row gets.
        fetchAll();
    } else {
        // Tests whether the list is there at all, not whether it has players: a known but empty
        // list is drawn too, with its hint.
        if (ClientData::instance->socialList.contains(selectType())) ShowList();  // as it was last
        fetch({selectType()});
    }
}

void UISocialPanel::onDisabled() {
    // The search tab does not stay active after the page is left, so a past result is not what the
    // tabs point to.
    if (uiTab->activeTab == "searchlist") uiTab->ShowTab("mylist");
}

// --- The lists

ServerRequest::Manner UISocialPanel::manner(const Text& action) {
    // The action is also the stem of the failure caption: "2_lobby_social_change" gives
    // "2_lobby_social_changeFailed".
    return {.failedCaption = action + "Failed",
            .action = action,
            .close = On(this, [this] { Close(); }),
            .tellsLobby = false};
}

// The reply is drawn for the tab that is active when it arrives, which need not be the one that
// was active when the lists were asked for.
void UISocialPanel::fetch(const List<Text>& lists) {
    auto reading = manner("2_lobby_social_getFriendList");
    reading.fetchesNothing = true;
    ServerRequest::run(
        this, reading, [&](auto reply) { ServerAPI::GetFriendList(lists, reply); },
        [this](const ServerReply&) {
            isFirstTime = false;
            ShowList();
        },
        On(this, [this] {
            // After a failure a list that was received earlier stays on the screen. Only a tab
            // without one is emptied and gets the notice.
            if (ClientData::instance->socialList.contains(selectType())) return;
            scrollView->Clear();  // it is another tab's
            sayUnfetched(*this, *scrollView);
        }));
}

void UISocialPanel::fetchAll() {
    // Works on a copy, since kOwnLists must keep just the three own lists: relationTo and showSize
    // go by it.
    auto lists = kOwnLists.copy();
    // On the recommandlist tab four lists are asked for, elsewhere three. The searchlist is not
    // added, as search() gets it with a call of its own.
    if (selectType() == "recommandlist") lists.add(selectType());
    fetch(lists);
}

void UISocialPanel::RefreshRecommandList() {
    // The tab stays the same, so about(type) in ShowList would name the same subject as before.
    // The null in between makes the new players a new subject.
    scrollView->about(nullptr);
    fetch({selectType()});
}

// Draws what ClientData holds and fetches nothing, so it can run before a reply as well as after
// it. The hint, the order and the subject are set before the task that builds the rows is started.
void UISocialPanel::ShowList() {
    drawnFresh(*this);
    const Text type = selectType();
    const auto players = ClientData::instance->GetPlayerInfoByType(type);
    showTab();
    showSize(players.count());
    scrollView->SetEmptyHint(players.count(), Caption::Get("2_lobby_social_empty_" + type));
    scrollView->SetSort(BaseScrollView::NameOrder{sortNFilter->order == SortOrder::ASCENDING});
    scrollView->about(type);
    startTask(scrollView->ShowList<UISocialCard>(
        players, On(this, [this](int i, const auto& player, UISocialCard& row, bool&) { SetupRow(i, player, row); })));
}

// Only the own lists have a limit; for the others the counter is hidden and nothing more is set.
// Twelve friends of at most fifty read "12/50".
void UISocialPanel::showSize(int players) {
    const Text type = selectType();
    size->active(kOwnLists.contains(type));
    if (!size->active()) return;
    // The limit of friends grows with the player's level and VIP bonus, while applylist and
    // confirmlist share one fixed number from the config.
    const int most = type == "mylist" ? GetFriendMax(ClientData::instance->myProfile->GetLevel())
                                      : ConfigIntData::GetInstance()->GetConfig("2_lobby_social_invitationMax");
    sizeLabel->text(format("{0}/{1}", players, most));
    sizeHint->text(Caption::Get("2_lobby_social_size_" + type));
}

// The relation sets the actions, whatever tab is open. A stranger can be asked; one who asks can
// be accepted or refused; one who was asked can be cancelled; a friend can be deleted or written
// to. So a friend who turns up in a search result gets the delete and chat actions, but no apply.
void UISocialPanel::SetupRow(int index, const Shared<PlayerData>& player, UISocialCard& row) {
    const SocialListType relation = relationTo(player->profile->UID);
    const bool isFriend = relation == SocialListType::mylist, asks = relation == SocialListType::confirmlist;
    UISocialCard::Actions actions;
    actions.watchPlayerDetailCB = On(this, [this](const Text& uid) { WatchDetail(uid); });
    if (asks || relation == SocialListType::none)
        actions.applyCB = On(this, [this](const Text& uid) { ClickApplyCB(uid); });
    if (relation != SocialListType::none) actions.rejectCB = On(this, [this](const Text& uid) { ClickRejectCB(uid); });
    if (isFriend) actions.sendCB = On(this, [this](const Text& uid) { ChatWith(uid); });
    row.Setup(player, actions);
    // Both labels are passed for every relation, also where the callback of that button was left
    // unset above.
    row.SetCBButtonLabel(Caption::Get(asks ? "2_lobby_social_btn_agreeInvitation" : "2_lobby_social_btn_sendApply"),
                         asks       ? Caption::Get("2_lobby_social_btn_rejectInvitation")
                         : isFriend ? Caption::Get("2_lobby_social_btn_deleteFriend")
                                    : Caption::Get("2_lobby_social_btn_cancelApply"));
    row.rejectIcon->spriteName(isFriend ? "icon_part" : "icon_close");
    // The uid of the row is made for sorting and is not the player's own. That is why SeeOff finds
    // a row by myUID but slides it out by GetUID.
    row.SetupUID(player->profile->GetSortUID(sortNFilter.get(), index));
}

// --- Looking for somebody

void UISocialPanel::SearchPlayer() {
    AskForPlayer(On(this, [this](const Text& wanted) { search(wanted); }));
}

// Two dialogs follow one another: the first asks whether to look by name or by public id, the
// second for the text. An id of 1234 reaches the callback as "#1234", a name as it was typed.
void UISocialPanel::AskForPlayer(Callback<Text> search) {
    // Holds search by value, because the dialogs answer after this function has returned. The
    // callbacks made by option hold a copy of ask for the same reason.
    const auto ask = [search](bool byPublicID) {
        const std::string by = std::string("2_lobby_social_searchRange_") + (byPublicID ? "publicID" : "name");
        const int limit =
            ConfigIntData::GetInstance()->GetConfig(byPublicID ? "config_publicIDSize" : "1_avatar_nameSize");
        UIPopUpInput::Open(
            Caption::Get(by + "Title"), Caption::Get(by + "Msg"),
            [=](const Text& text) { search(byPublicID ? Text("#" + text) : text); }, nullptr,
            New<UIPopUpInputData>("", "", limit, UIInput::Validation::None), Caption::Get("2_lobby_social_btn_search"),
            Caption::Get("ui_notNow"));
    };
    const auto option = [&](const char* key, bool byPublicID) {
        return New<UIPopUpOptionData>(Caption::Get(key), [=](int) { ask(byPublicID); });
    };
    UIPopUpOptions::Open(Caption::Get("2_lobby_social_askSearch_title"), Caption::Get("2_lobby_social_askSearch_msg"),
                         {option("2_lobby_social_askSearch_option_name", false),
                          option("2_lobby_social_askSearch_option_publicID", true)},
                         nullptr, Caption::Get("ui_notNow"));
}

// ShowList is called outright after the switch, so a second search from the search tab shows its
// new result too. After a failure the tab stays as it was.
void UISocialPanel::search(const Text& wanted) {
    auto searching = manner("2_lobby_social_searchFriendList");
    searching.fetchesNothing = true;
    ServerRequest::run(
        this, searching, [&](auto reply) { ServerAPI::SearchFriend(wanted, reply); },
        [this](const ServerReply&) {
            uiTab->ShowTab("searchlist");
            ShowList();
        });
}

// --- What the rows do

void UISocialPanel::WatchDetail(const Text& uid) { ProfilePersonal::Show(uid); }

void UISocialPanel::ChatWith(const Text& uid) { UIChatPanel::OpenChat(ChatType::personal, uid); }

// One who has already asked is accepted at once, without words. Anybody else gets a request, with
// a message from the dialog if the config allows one.
void UISocialPanel::ClickApplyCB(const Text& uid) {
    if (relationTo(uid) == SocialListType::confirmlist)
        return change([=](auto reply) { ServerAPI::AddFriend(uid, "", "confirmlist", reply); },
                      [=, this] { startTask(SeeOff(uid)); });
    const int limit = ConfigIntData::GetInstance()->GetConfig("2_lobby_social_apply_maxSize");
    // A size of 0 or less means that requests carry no message: an empty one is sent without a
    // dialog. The tab is captured at the click, so a later switch does not alter what is sent.
    if (limit <= 0)
        return change([=, type = selectType()](auto reply) { ServerAPI::AddFriend(uid, "", type, reply); },
                      [this] {
                          TellAsked();
                          fetchAll();
                      });
    AskForWords(uid, On(this, [=, this](const Text& message) { apply(uid, message); }));
}

void UISocialPanel::AskForWords(const Text& uid, Callback<Text> send) {
    // The same config entry that ClickApplyCB tests, so coming from there the size is above 0.
    const int size = ConfigIntData::GetInstance()->GetConfig("2_lobby_social_apply_maxSize");
    UIPopUpInput::Open(Caption::Get("2_lobby_social_applyTitle"), Caption::Get("2_lobby_social_applyMsg"),
                       std::move(send), nullptr,
                       New<UIPopUpInputData>("", Caption::Get("2_lobby_social_apply_defaultMsg"), size,
                                             UIInput::Validation::None, 0, -1, "friend_" + uid),
                       Caption::Get("2_lobby_social_btn_sendApply"), Caption::Get("ui_notNow"));
}

void UISocialPanel::TellAsked() { UIPopUpNoReply::Quick(Caption::Get("2_lobby_social_btn_sendApplyDONE")); }

void UISocialPanel::apply(const Text& uid, const Text& message) {
    // This name is both sent with the request and opened as a tab after it: mylist when coming
    // from a search, applylist from any other tab.
    const Text next = selectType() == "searchlist" ? "mylist" : "applylist";
    change([=](auto reply) { ServerAPI::AddFriend(uid, message, next, reply); },
           [=, this] {
               TellAsked();
               // The tab changes before fetchAll, which goes by the active tab when it chooses the
               // lists.
               uiTab->ShowTab(next);
               fetchAll();
           });
}

// Only deleting a friend asks for confirmation; a refusal or a cancelled request goes out at once.
// The list is looked up at the click and kept for the answer.
void UISocialPanel::ClickRejectCB(const Text& uid) {
    const SocialListType from = relationTo(uid);
    if (from != SocialListType::mylist) return remove(uid, from);
    UIPopUp_::Open(Caption::Get("2_lobby_social_btn_deleteFriend"), Caption::Get("2_lobby_social_deleteFriend_msg"),
                   On(this, [=, this] { remove(uid, from); }), nullptr);
}

void UISocialPanel::remove(const Text& uid, SocialListType from) {
    change([=](auto reply) { ServerAPI::DeleteFriend(uid, toText(from), reply); },
           [=, this] { startTask(SeeOff(uid)); });
}

// A refusal means that the lists are out of date.
void UISocialPanel::change(ServerRequest::Send call, Callback<> done) {
    // Set before the request goes out: until a fetch succeeds, keepFresh draws nothing and a
    // switch of tabs fetches all own lists. A done callback must therefore end in fetchAll, as
    // those passed here do, directly or through SeeOff.
    isFirstTime = true;
    ServerRequest::run(
        this, manner("2_lobby_social_change"), std::move(call), [done](const ServerReply&) { done(); },
        On(this, [this] { fetchAll(); }));
}

// Whoever has left the shown list slides out of it.
Routine UISocialPanel::SeeOff(Text uid) {
    // The scope lasts until the coroutine ends, across each wait. The uid is taken by value, as
    // the caller's reference may be gone by then.
    const UILoading::Scope loading;
    // A player whom the shown list still holds keeps the row, as can happen in a search result.
    if (!ClientData::instance->socialList.get(selectType()).contains(uid))
        for (const auto& row : scrollView->rows<UISocialCard>())  // while one slides out, others may go
            if (row && row->object().active() && row->myUID() == uid) co_await scrollView->SlideOut(row->GetUID());
    // Comes last, so that the redraw after the reply does not replace the rows while one is
    // sliding out.
    fetchAll();
}
