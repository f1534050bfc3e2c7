/*
 * Runs the guild page: which tab is in view, the requests behind it, the guild's own tab and the
 * gifts to it. Opening the page or changing the tab leads to ClickUITabCB(), which draws the
 * members at once from ClientData but fetches for the other tabs; the reply passes
 * leaveAsStranger() and showTab() before the tab's own method draws. Actions that alter the guild
 * go through change(), while a gift has a request of its own because rewards may follow it. The
 * drawing methods take no data from the reply: they read ClientData::instance, so they have to run
 * after it.
 */
#include "social/guild/ui_knight_info.h"

#include <cmath>

#include "core/caption.h"
#include "engine/text/enum_names.h"
#include "engine/toolkit/ui_group.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "lobby/open_lobby_ui_button.h"
#include "lobby/points/ui_recover_point_button.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_value.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/new_day.h"
#include "net/ranking.h"
#include "net/user_data_response.h"
#include "net/user_info.h"
#include "quests/ranking/ui_campaign_rank_reward.h"
#include "social/chat/ui_chat_panel.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/movers/tween_bar.h"
#include "ui/movers/ui_play_cycle.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIKnightInfo)

Text UIKnightInfo::GetUITabType(KnightInfoPageType type) { return "tab_knight_" + toText(type); }

// The other tabs hold what only their own requests change.
void UIKnightInfo::onCreated() {
    // The guard is needed because Info_UpdateKnightLvExp() dereferences myKnightInfo. Only level
    // and gifts are redrawn here, not the whole of ShowInfo(), which would throw away an edit in
    // progress.
    keepFresh(*this, [this] {
        if (ui_info->active() && ClientData::instance->myKnightInfo) Info_UpdateKnightLvExp();
    });
}

void UIKnightInfo::onEnabled() {
    if (!uiTab) return object().active(false);
    uiTab->Initialize("KnightInfo", On(this, [this] { ClickUITabCB(); }));
    ClickUITabCB();
}

void UIKnightInfo::Close() {
    // The order matters: showTab() reads the active tab, so the tab is set back first, and it
    // writes shownTab, so that is cleared last. A fetch that fails after the next opening then
    // finds no tab in sight and closes the page.
    uiTab->ShowTab(GetUITabType(KnightInfoPageType::info));
    showTab();
    shownTab = "";  // from another day
    UIViewFlow::Close();
}

void UIKnightInfo::ClickUITabCB() {
    const auto isOpen = [this](KnightInfoPageType type) { return uiTab->activeTab == GetUITabType(type); };
    // Ticking and the flag editor end before anything is fetched, so neither carries over to
    // another tab. The old tab's content stays in view until the reply comes, since fetch() calls
    // showTab() only then.
    MultiNo();
    EditFlag(false);
    if (isOpen(KnightInfoPageType::info))
        fetch("2_lobby_knight_GetMyKnightInfo", &ServerAPI::GetMyKnightInfo, &UIKnightInfo::ShowInfo);
    else if (isOpen(KnightInfoPageType::members))
        showTab(), uims_ScrollView->about(nullptr), ShowMembers();
    else if (isOpen(KnightInfoPageType::applies))
        fetch("2_lobby_knight_GetKnightApplyAndInvitationOfPlayers", &ServerAPI::GetKnightApplyAndInvitationOfPlayers,
              &UIKnightInfo::ShowApplyAndInvite);
    else
        fetch("2_lobby_knight_GetActionLogOfKnight", &ServerAPI::GetActionLogOfKnight, &UIKnightInfo::ShowManagement);
}

void UIKnightInfo::showTab() {
    const auto show = [this](const Slot<Object>& part, KnightInfoPageType type) {
        // At most one part is on. A type without a part here, such as donate, would turn the four
        // of them off.
        part->active(uiTab->activeTab == GetUITabType(type));
    };
    show(ui_info, KnightInfoPageType::info);
    show(ui_members, KnightInfoPageType::members);
    show(ui_applies, KnightInfoPageType::applies);
    show(ui_manage, KnightInfoPageType::manage);
    shownTab = uiTab->activeTab;
}

bool UIKnightInfo::leaveAsStranger() {
    // True means that the page is closed and the other one opened, so the caller must not draw any
    // more. It is asked after a reply, when the profile may have lost its guild.
    if (!ClientData::instance->myProfile->knightUID.empty()) return false;
    Close();
    OpenLobbyUIButton::OpenKnightUI();
    return true;
}

// --- Calls to the server

ServerRequest::Manner UIKnightInfo::manner(const Text& action) {
    // Leaving the guild, for example, fails with texts that begin with
    // "2_lobby_knight_LeaveKnightFailed". Callers may alter the result before they run it, as
    // InvitePlayer() does with the caption.
    return {.failedCaption = action + "Failed",
            .action = action,
            .close = On(this, [this] { Close(); }),
            .alsoFetch = [](const auto& reply) { ServerAPI::GetMyKnightInfo(reply); },
            .tellsLobby = false};
}

// A tab that cannot be fetched has nothing to show, unless it is in sight already.
void UIKnightInfo::fetch(const Text& action, const ServerRequest::Send& call, void (UIKnightInfo::*show)()) {
    auto reading = manner(action);
    reading.fetchesNothing = true;
    ServerRequest::run(
        this, reading, call,
        [=, this](const ServerReply&) {
            // A player without a guild is sent away before the guild is looked for, so the error
            // is left for a profile that names a guild while none is there. The drawing methods
            // dereference myKnightInfo without a test of their own.
            if (leaveAsStranger()) return;
            if (!ClientData::instance->myKnightInfo) throw FormatError("the reply has no guild");
            showTab();
            (this->*show)();
        },
        On(this, [this] {
            // If info is in sight and the fetch for applies fails, the two names differ and the
            // page closes. If info fails while info is shown, its earlier content stays.
            if (shownTab != uiTab->activeTab) Close();
        }));
}

// A refusal means that others have changed the guild meanwhile, or the player's place in it.
void UIKnightInfo::change(const Text& action, const ServerRequest::Send& call, Callback<> done) {
    ServerRequest::run(
        this, manner(action), call,
        [=, this](const ServerReply&) {
            // After leaving the guild the profile names none, so the player goes to the other page
            // and done() is not called.
            if (!leaveAsStranger()) done();
        },
        On(this, [this] { ClickUITabCB(); }));
}

// --- The guild itself

void UIKnightInfo::ShowInfo() {
    const ClientData& data = *ClientData::instance;
    const Text& own = data.myProfile->knightUID;
    UIChatPanel::OpenChat(*uii_chat, ChatType::knight, own);
    const Text ranked = CampaignInfo::GetType(CampaignInfo::Type::PLAYER_3v3);
    // The ranking is looked up by the campaign's id, so the campaign comes first, and without one
    // there is no ranking either. The members tab takes the same campaign for its points.
    campaignInfoCache = data.GetPVPInfo(ranked);
    knightRankingCache = campaignInfoCache ? ClientData::GetKnightRanking(ranked, campaignInfoCache->id, own) : nullptr;
    uii_knightRanking->object().getOrAdd<UIGroup>().isGrey(!knightRankingCache);  // a tap tells why
    Info_UpdateKnightLvExp();
    // This drops any unsaved edit and draws the card and the board from ClientData.
    Info_SwitchEditMode(false);
}

static bool isAtHighestLevel(const KnightInfo& knight) {
    const int curve = ConfigIntData::GetInstance()->GetConfig("2_lobby_knight_expCurve");
    const auto levels = ExpCurveData::GetInstance()->GetDataInfos(curve);
    // The last entry of the curve counts as the highest level, so the curve has to be in ascending
    // order. An empty curve counts as reached, which gives a full bar.
    return levels.empty() || knight.level >= levels.back()->level;
}

void UIKnightInfo::Info_UpdateKnightLvExp() {
    drawnFresh(*this);
    const KnightInfo& knight = *ClientData::instance->myKnightInfo;
    // As doubles they divide to a fraction: 300 of 1200 fills the bar to 0.25. At the highest
    // level the quotient is not used, so `next` does not matter there.
    const double now = knight.nowLevelContribution, next = knight.nextLevelContribution;
    const bool isHighest = isAtHighestLevel(knight);
    TweenProgress::Begin(*uii_Exp, 0.6f, isHighest ? 1 : float(now / next));
    uii_ExpLabel->text(isHighest ? Caption::Get("ui_max") : Caption::Get("2_lobby_knight_exp", now, next));
    showGifts();
}

void UIKnightInfo::ChatWithKnight() {
    const Text& own = ClientData::instance->myProfile->knightUID;
    if (own.empty())
        return UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_lobby_knight_emptyCannotChat"));
    const Ref<Object> page = UIChatPanel::OpenChat(ChatType::knight, own);
    // OpenChat() may return no page, and then there is nothing to wait for.
    if (page) LobbyMode::WhenClosed(page, On(this, [this] { ClickUITabCB(); }));  // with the news
}

void UIKnightInfo::ClickCampaignRankReward_knight() {
    // Past this test the campaign is there too, since ShowInfo() sets a ranking only together with
    // one.
    if (!knightRankingCache) return UIPopUpNoReply::Quick(Caption::Get("2_lobby_knight_clickKnightRankingInvalid"));
    UICampaignRankReward_knight::OpenKnight(knightRankingCache, campaignInfoCache);
}

// --- Gifts to it

constexpr int kSeals = 10000;

static Shared<DefPointData::Information> giftPoint() {
    return DefPointData::GetInstance()->GetDataInfo(DefPointData::Type::sp_knightcontribute);
}
static int giftWorthInPoints() {
    return ConfigIntData::GetInstance()->GetConfig("2_lobby_knight_donate_addContribute");
}
// The first one of a day.
static bool isGiftFree(const DefPointData::Information& point) { return usedToday(point.playLogKey) == 0; }

static int costOf(const DefPointData::Information& point) {
    // Without the curve rule consume_value is the price itself; with it, it names the curve. The
    // place on the curve is the number of the next gift: with a limit of 5, 5 left gives 1 and 3
    // left gives 3. Points can be fractions and are rounded first, so 2.6 counts as 3.
    if (point.consume_rule != "curve") return point.consume_value;
    constexpr int kUsualCost = 100;
    const int left = int(std::nearbyint(ClientData::instance->myProfile->GetPoint(point.key)));
    return curveValue(point.consume_value, point.max_limit - left + 1, kUsualCost);
}

void UIKnightInfo::showGifts() {
    const auto point = giftPoint();
    const bool isFree = point && isGiftFree(*point);
    freeGift->active(isFree);
    giftWorth->text(Caption::Get("2_lobby_knight_donate_worth", giftWorthInPoints()));
    // Kept as a lambda because it dereferences `point`: it runs only after the test for null
    // below, and not at all for a free gift.
    const auto canPay = [&] {
        return ClientData::instance->myProfile->GetPoint(point->key) >= 1 &&
               ClientData::instance->GetItemAmount(kSeals) >= costOf(*point);
    };
    donate->object().getOrAdd<UIGroup>().isGrey(!point || (!isFree && !canPay()));  // a tap tells why
    uii_contributeInfo->object().active(!isFree);
    uii_contributeInfo->UpdateUI();
}

static std::string donationQuestion(const DefPointData::Information& point) {
    const int given = giftWorthInPoints();
    if (isGiftFree(point)) return Caption::Get("2_lobby_knight_donate_first", given);
    const auto seals = ItemData::GetInstance()->GetDataInfo(kSeals);
    // Unknown master data for the item leaves its name empty but still asks with the price.
    return Caption::Get("2_lobby_knight_donate_afterFirst", given, seals ? seals->GetName() : "", costOf(point));
}

void UIKnightInfo::DonateKnight() {
    const auto point = giftPoint();
    if (!point) return;
    // A free gift skips both tests. Points are tested before seals because the price depends on
    // them: with a limit of 5 and none left, costOf() would ask for place 6 of the curve. Too few
    // seals lead to the SPEED_ACCESS command with the price instead of the question.
    if (!isGiftFree(*point)) {
        if (ClientData::instance->myProfile->GetPoint(point->key) < 1)
            return UIPopUpNoReply::Quick(Caption::Get("2_lobby_knight_donate_noneLeft"));
        if (const int price = costOf(*point); ClientData::instance->GetItemAmount(kSeals) < price)
            return CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, kSeals, price));
    }
    UIPopUp_::Open(Caption::Get("2_lobby_knight_tab_knight_donate"), donationQuestion(*point),
                   On(this, [this] { DonateKnightYes(); }), nullptr);
}

void UIKnightInfo::DonateKnightYes() {
    constexpr const char* kTitle = "2_lobby_knight_tab_knight_donate";
    const auto show = On(this, [this] { ShowInfo(); });  // it may have reached a new level
    ServerRequest::run(
        this,
        {.title = kTitle,
         .alsoFetch = [](const auto& reply) { ServerAPI::GetMyKnightInfo(reply); },
         .tellsLobby = false},
        &ServerAPI::DonateKnight,
        [show](const ServerReply& reply) {
            const auto& thanks = reply.userData->rewardList;  // without any, the lobby still has those of before
            // The redraw happens here if there is no reward list or ShowRewardResult() returns
            // false; otherwise it was handed over as a callback.
            if (thanks == nullptr || !LobbyMode::ShowRewardResult(kTitle, 0, show, show, true)) show();
        },
        On(this, [this] { ClickUITabCB(); }));
}
