/*
 * Shows one talk and keeps its rows up to date. Opening stores the talk and leads to fetch, which
 * asks the server through update; the reply goes through take to ShowList, which adds the missing
 * rows in portions and lets keepNewest drop the oldest. Two members hold the state: talk is what
 * is wanted, shown is what the rows belong to, and they differ until a reply or a failure has been
 * shown. Requests carry a copy of the talk they were made for, so a late answer is not drawn under
 * another one. For the world chat, onFixedStep repeats the request.
 */
#include "social/chat/ui_chat_panel.h"

#include "core/caption.h"
#include "core/typed_text.h"
#include "engine/base/reset.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/component_of.h"
#include "engine/text/characters.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "lobby/lobby_mode.h"
#include "lobby/profile_personal.h"
#include "masterdata/card_data.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/chat_log.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "net/user_data_response.h"
#include "social/chat/ui_chat_card.h"
#include "ui/controls/ui_toggle.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/pages/ui_view_flow.h"

DEFINE_COMPONENT(UIChatPanel)

namespace {

constexpr float kShortestWait = 1, kFirstWait = 3, kLongestWait = 10;  // seconds between two looks at the world chat

constexpr auto kByNumber = BaseScrollView::SortByNumericNameAscending;

// The server tells only what is new in the world chat, so its lines are kept here.
List<Shared<ChatLog>>& global_chatLog() {
    static List<Shared<ChatLog>> lines = kEmpty;
    return lines;
}
// The list is static and outlives the panels, so lines would otherwise still be there after a
// reset.
const ResetStep reset([] { global_chatLog() = kEmpty; });

// Pads to six digits, so talkID 42 becomes 000042. ShowList finds rows by this text and keepNewest
// drops kept lines by it, so both need the same form.
Text uidOf(const ChatLog& line) { return format("{0:000000}", line.talkID); }

}  // namespace

// Personal with uid 12 gives personal_12, while global gives global whatever the uid. The key also
// finds the talk's last seen number in ClientData, so partners must not share one.
std::string UIChatPanel::GetTalkIDKey(int type, std::string_view uid) {
    const auto chat = ChatType(type);
    const std::string name(nameOf(chat));
    const bool hasPartner = chat == ChatType::knight || chat == ChatType::personal || chat == ChatType::card;
    return hasPartner ? name + "_" + std::string(uid) : name;
}

Ref<Object> UIChatPanel::OpenChat(ChatType type, const Text& uid) {
    const std::string own = "2_lobby_socialChat_" + std::string(nameOf(type));
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    // A type has a page of its own only if both bundle and asset are configured; with one of them
    // missing the common chat page opens.
    const bool hasOwn = !config.GetConfig(own + "_uiBundle").empty() && !config.GetConfig(own + "_uiAsset").empty();
    const auto page = LobbyMode::OpenUIByConfig(hasOwn ? own : "2_lobby_socialChat", false, false);
    UIChatPanel* const panel = page ? page->getInChildren<UIChatPanel>() : nullptr;
    if (!panel) return nullptr;
    // The talk is set before the page is switched on, so that an onEnabled caused by that already
    // knows what to fetch.
    panel->show({type, uid});
    page->active(true);
    return page;
}

void UIChatPanel::OpenChat(UIChatPanel& panel, ChatType type, const Text& uid) { panel.show({type, uid}); }

void UIChatPanel::show(Talk next) {
    // The exchange returns the talk before, which is then compared with the new one.
    const bool isOther = std::exchange(talk, std::move(next)) != talk;
    autoRefreshChat = talk.type == ChatType::global;
    // What is left starts anew the next time.
    Map<Text, int>& seen = ClientData::instance->talkID;
    if (shown.type != ChatType::none && shown != talk && talk.type != ChatType::global && seen.contains(shown.key()))
        seen.set(shown.key(), 0);
    // Read before switching on, since afterwards it could not be told whether onEnabled has had
    // its turn.
    const bool wasOn = isOn();
    object().active(true);
    // A page that was off fetches in onEnabled, so here it asks only if it was on already and the
    // talk changed. A part of a page does not fetch in onEnabled and asks here whenever it is
    // visible.
    if (isPage() ? wasOn && isOther : isOn()) fetch();
}

void UIChatPanel::onCreated() {
    titleLabel->text("");
    scrollView->SetSort(kByNumber);
}

// A part of another page waits for that to say which talk it is by now.
void UIChatPanel::onEnabled() {
    // A page that is enabled before anybody called show has no talk to ask for.
    if (talk.type != ChatType::none && isPage()) fetch();
}

bool UIChatPanel::isPage() const { return object().get<UIViewFlow>(); }

void UIChatPanel::Close() {
    // A page has to leave through its own flow; a part is merely hidden and its page stays.
    if (UIViewFlow* const page = object().get<UIViewFlow>()) return page->Close();
    object().active(false);
}

// --- The server

void UIChatPanel::fetch() {
    // Stays set until ShowList has run, so that the first reply updates the list even without a
    // new row, and a failure before it is told to the player.
    isOpening = true;
    const bool isWorld = talk.type == ChatType::global;
    autoUpdate->active(isWorld);
    autoToggle->value(autoRefreshChat, false);
    if (autoRefreshChat) updateFrequency_now = kFirstWait;
    // The world chat asks for news only, as its earlier lines are in global_chatLog; other talks
    // fetch all their lines each time.
    update({}, isWorld ? "update" : "all", "", nullptr);
}

// Sends a message, or only asks for lines if it is empty. The callbacks keep the talk of this
// moment in from, because the panel may have moved on when they run.
void UIChatPanel::update(ServerRequest::Manner manner, const char* tag, const Text& message, Callback<bool> done) {
    manner.failedCaption = manner.action = "2_lobby_socialChat_updateChat";
    manner.takesOver = [this, from = talk](int) { return from != talk; };  // nobody waits for that any more
    if (isPage() && !manner.isQuiet) manner.close = On(this, [this] { Close(); });
    manner.fetchesNothing = message.empty();
    manner.isForm = !message.empty();
    manner.alsoFetch = [from = talk](const auto& reply) {
        ServerAPI::UpdateChat(int(from.type), "all", from.target, "", reply);
    };
    // Finds out whether a message did arrive, by looking for an own line with the same text and a
    // number above the last one seen before sending. With last at 40, an own "hi" numbered 41
    // counts, and an equal one numbered 38 does not. The lines are shown in either case.
    manner.wasDone = [=, this, from = talk, last = ClientData::instance->talkID.get(talk.key())] {
        const auto lines = ClientData::instance->chatList;
        const Text& me = ClientData::instance->myProfile->UID;
        const bool isSaid =
            lines.any([&](const auto& line) { return line->talkID > last && line->UID == me && line->msg == message; });
        isUpdatingChat = false;
        done(take(from, lines));
        return isSaid;
    };
    manner.tellsLobby = false;
    // Holds back onFixedStep until one of the three callbacks clears it.
    isUpdatingChat = true;
    ServerRequest::run(
        this, manner, [&](auto reply) { ServerAPI::UpdateChat(int(talk.type), tag, talk.target, message, reply); },
        [=, this, from = talk](const ServerReply& reply) {
            isUpdatingChat = false;
            done(take(from, reply.userData->chatList));
        },
        On(this, [=, this, from = talk] {
            isUpdatingChat = false;
            // Only a talk that is just being opened says so; when a later look fails, the rows
            // that are there remain.
            if (isOpening && from == talk) sayUnfetched();
            // A failure counts like news, so a quiet look that failed is repeated after the
            // shortest wait.
            done(true);
        }));
}

// Nobody is to write below the lines of another talk.
void UIChatPanel::sayUnfetched() {
    // Stopped first, or a filling under way would go on adding rows after the list is cleared.
    filling.stop();
    if (std::exchange(shown, talk) != talk) scrollView->Clear();
    titleLabel->text(title());
    scrollView->SayUnfetched();
}

// A quiet world is asked less and less often.
void UIChatPanel::onFixedStep() {
    // Time does not count while a request is under way, so looks never overlap.
    if (!autoRefreshChat || isUpdatingChat) return;
    timer += float(GameClock::kFixedStep);
    if (timer < updateFrequency_now) return;
    timer = 0;
    update({.isQuiet = true, .blocks = false}, "update", "", [this](bool hasNews) {
        // Without news, waits grow from 3 to 4, 5 and so on up to 10 seconds; a new line brings
        // the wait back to 1.
        updateFrequency_now = hasNews ? kShortestWait : std::min(updateFrequency_now + 1, kLongestWait);
    });
}

void UIChatPanel::SwitchAutoUpdateChat() { SetAutoUpdateChat(autoToggle->value()); }

void UIChatPanel::SetAutoUpdateChat(bool isAuto) {
    // Setting the value it already has leaves the grown wait alone.
    if (std::exchange(autoRefreshChat, isAuto) != isAuto) updateFrequency_now = kShortestWait;
}

void UIChatPanel::LeaveMessage() {
    const int size = ConfigIntData::GetInstance()->GetConfig("2_lobby_socialChat_msgSize");
    UIPopUpInput::Open(
        Caption::Get("uipop_input"), Caption::Get("2_lobby_socialChat_leaveMsgHint"),
        On(this,
           [this](const Text& typed) { update({.blocks = false}, "all", isBlank(typed) ? Text("") : typed, nullptr); }),
        nullptr,
        New<UIPopUpInputData>(Caption::Get("2_lobby_socialChat_sendMsg"), "", size, UIInput::Validation::None, 2, -1,
                              "chat_" + talk.key()),
        Caption::Get("2_lobby_socialChat_send"), Caption::Get("ui_notNow"));
}

// --- What is shown

// Whether there was anything new. Each reply belongs to the talk that it was asked for.
bool UIChatPanel::take(const Talk& from, List<Shared<ChatLog>> lines) {
    // Stays false for all but the world chat, the only one that repeats its looks.
    bool hasNews = false;
    if (from.type == ChatType::global) {
        auto& known = global_chatLog();
        for (const auto& line : lines) {
            // With 5 and 6 known, a reply of 6 and 7 adds only 7.
            if (known.any([&](const auto& old) { return old->talkID == line->talkID; })) continue;
            known.add(line);
            hasNews = true;
        }
        lines = known;
    }
    // Comes after the world's lines were stored, so these are kept even if the panel is closed or
    // shows another talk by now.
    if (from != talk || !isOn()) return hasNews;
    titleLabel->text(title());
    filling.stop();
    // The routine pauses between frames, so it walks over a copy that later changes to the kept
    // lines cannot disturb.
    filling = startTask(ShowList(lines.copy()));
    return hasNews;
}

Text UIChatPanel::title() const {
    const std::string key = "2_lobby_socialChat_title_" + std::string(nameOf(talk.type));
    if (talk.type == ChatType::personal) {
        const auto partner = ClientData::instance->GetPlayerInfo(talk.target);
        return Caption::Get(
            key, partner ? typedText(partner->profile->name) : Caption::Get("2_lobby_socialChat_noProfileName"));
    }
    // A target that is not a number is looked up as -1. Without a card the caption is used with no
    // title or name.
    const auto card =
        talk.type == ChatType::card ? CardData::GetInstance()->GetDataInfo(numberOr(talk.target, -1)) : nullptr;
    return card ? Caption::Get(key, card->GetTitle(), card->GetName()) : Caption::Get(key);
}

// Adds the lines that have no row yet, 20 at a time with a frame between: 45 new ones come as 20,
// 20 and 5. A line skipped for its unknown speaker has no row and is therefore tried again with
// the next reply.
Routine UIChatPanel::ShowList(List<Shared<ChatLog>> lines) {
    constexpr int kRowsAtOnce = 20;
    if (std::exchange(shown, talk) != talk) scrollView->Clear();
    BaseScrollView::Rows rows = kEmpty;
    for (const auto& line : lines) {
        if (scrollView->GetObject(uidOf(*line))) continue;
        if (const auto row = makeRow(*line)) rows.add(row);
        if (rows.count() < kRowsAtOnce) continue;
        scrollView->MergeUpdate(std::exchange(rows, kEmpty), 3);
        co_await Wait::frame();
    }
    // The exchange stands first so that isOpening is cleared even if there are rows.
    if (std::exchange(isOpening, false) || !rows.empty()) scrollView->MergeUpdate(rows, 3);
    keepNewest();
    scrollView->SetEmptyHint(scrollView->GetObjects().count());
}

// None while its speaker is not known.
Ref<BaseScrollViewObject> UIChatPanel::makeRow(const ChatLog& line) {
    const ClientData& data = *ClientData::instance;
    const bool isOwn = line.UID == data.myProfile->UID;
    // Null for an own line, which the card's Setup takes as one's own profile.
    const auto speaker = isOwn ? nullptr : data.GetPlayerInfo(line.UID);
    if (!isOwn && (!speaker || !speaker->profile)) return nullptr;
    const auto row =
        isOwn ? scrollView->CreateObject(Ref<Object>(myChatTemplate->object())) : scrollView->CreateObject();
    componentOf<UIChatCard>(row->object()).Setup(line, speaker, [](const Text& uid) { ProfilePersonal::Show(uid); });
    row->SetupUID(uidOf(line));
    return row;
}

// Sorts the row numbers upwards and removes all but the last uiMaxSize: of 53 rows with a limit of
// 50 the three lowest go. A limit of zero or less keeps everything.
void UIChatPanel::keepNewest() {
    std::vector<Text> uids;
    for (const auto& row : scrollView->GetObjects()) uids.push_back(row->GetUID());
    if (uiMaxSize <= 0 || int(uids.size()) <= uiMaxSize) return;
    std::ranges::sort(uids, [](const Text& a, const Text& b) { return kByNumber(a, b) < 0; });
    const List<Text> old(std::vector<Text>(uids.begin(), uids.end() - uiMaxSize));
    scrollView->RemoveList(old);
    // The kept lines must go together with their rows, or the next reply would have ShowList build
    // them again.
    if (shown.type == ChatType::global)
        global_chatLog().removeIf([&](const auto& line) { return old.contains(uidOf(*line)); });
}
