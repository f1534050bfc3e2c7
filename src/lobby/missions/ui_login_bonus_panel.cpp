/*
 * Shows the gifts of a login campaign as a calendar and reports when the player closes it. Open
 * finds the campaign in ClientData, showDays pairs the template's cells with the campaign's days
 * by number, and periodOf and messageOf supply the texts. isFilled links Open to onEnabled: a
 * panel that is enabled unfilled hides itself, so the flag has to be set before the object is
 * activated.
 */
#include "lobby/missions/ui_login_bonus_panel.h"

#include "core/caption.h"
#include "core/system_sfx.h"
#include "core/time_period.h"
#include "engine/base/log.h"
#include "engine/text/text_tools.h"
#include "masterdata/serial_data_info.h"
#include "net/client_data.h"
#include "net/login_bonus.h"
#include "net/stuff.h"

DEFINE_COMPONENT(UILoginBonusObject)
DEFINE_COMPONENT(UILoginBonusPanel)

using Day = Shared<LoginBonusObject>;

void UILoginBonusObject::Setup(bool isGot, const LoginBonusObject& gift, int today) {
    dayLabel->text(Caption::Get("2_lobby_login_bonus_day", day));
    const auto stuff = New<Stuff>(gift.id, gift.amount, gift.rare, gift.limit, gift.buildID, gift.buildID_suffix);
    bonus->Setup(0, stuff, nullptr, "");
    // Written after Setup, so that the campaign's own wording has the last word.
    if (!gift.overwriteContent.empty()) bonus->stuffName->text(gift.overwriteContent);
    // With today at 3 and isGot true, days 1 and 2 carry the received mark, day 3 the fresh one
    // and day 4 none. With isGot false, day 3 looks like days 1 and 2.
    const bool isNew = isGot && day == today;
    for (const auto& part : received) part->active(day <= today && !isNew);
    for (const auto& part : todayReceived) part->active(isNew);
}

// Whether today's gift came just now only decides its mark. The hall shows the calendar by itself once a day, also
// hours after the gift came, as on a first evening, or after another device has fetched it: there it still is news.
bool UILoginBonusPanel::Open(const Text& campaignID, Callback<bool> cb) {
    const auto campaign = ClientData::instance->loginBonus.get(campaignID);
    if (!campaign) {
        logWarning("Cannot find login bonus campagin: " + campaignID);
        isFilled = false;  // or the last one would be shown in its place
        return false;
    }
    // Calls off the destruction that an earlier Close has scheduled, or the reopened panel would
    // vanish while in use.
    cancelCall("ToDestroySelf");
    closeCB = std::move(cb);
    // cb has been moved from, so closeCB is tested. Preset passes no callback and thus relies on
    // isGot alone.
    showDays(*campaign, campaign->isGot || closeCB);
    const Text time = periodOf(*campaign);
    timeLabel->text(time);
    period->active(!time.empty());
    const Text message = messageOf(*campaign);
    msg->text(message);
    MsgWidget->active(!message.empty());
    isFilled = true;
    object().active(true);
    SystemSFX::GetInstance()->Play("click");
    startAnimate->restart();
    return true;
}

void UILoginBonusPanel::onEnabled() {
    if (!isFilled) object().active(false);
}

void UILoginBonusPanel::Close() {
    object().active(false);
    // Destroyed only after a delay, which leaves Open the chance to reuse the hidden object.
    callLater("ToDestroySelf", 5, [this] { object().destroy(); });
    closeCB(true);
}

static Day dayOf(const LoginBonus& campaign, int number) {
    return campaign.content.find([number](const Day& day) { return day->day == number; });
}

void UILoginBonusPanel::showDays(const LoginBonus& campaign, bool isNews) {
    for (const auto& cell : bonusList) {
        const Day day = dayOf(campaign, cell->day);
        cell->object().active(bool(day));
        if (day) cell->Setup(isNews, *day, campaign.today);
    }
    // The opposite case of a hidden cell: a gift without a cell cannot be shown, only logged.
    for (const Day& day : campaign.content)
        if (!bonusList.any([&](const auto& cell) { return cell->day == day->day; }))
            logWarning(format("Cannot find day {0} in UI", day->day));
}

// Empty when the end is far.
Text UILoginBonusPanel::periodOf(const LoginBonus& campaign) const {
    constexpr double kFarDays = 365;
    if (!campaign.time || TimeSpan::ofTicks(campaign.time->GetRestTime()).totalDays() >= kFarDays) return "";
    const std::string begin = campaign.time->GetTC_DateBegin(timeFormat_begin);
    const std::string end = campaign.time->GetTC_DateEnd(timeFormat_end);
    // Without an end nothing is shown; without a begin the end stands alone.
    return end.empty() ? "" : begin.empty() ? end : begin + "～" + end;
}

Text UILoginBonusPanel::messageOf(const LoginBonus& campaign) {
    // Gives an empty text for a day outside the calendar, so on day 1 the placeholder for
    // yesterday disappears unless a day 0 exists.
    const auto giftOf = [&](int number) -> std::string {
        const Day day = dayOf(campaign, number);
        const auto gift = day ? SerialDataInfo::GetDataInfoByID(day->id) : nullptr;
        return gift ? gift->GetName() : "";
    };
    const Day today = dayOf(campaign, campaign.today);
    std::string message = today ? today->giftMsg : "";
    // The fallback caption is chosen before the replacements, so it may use the same placeholders.
    if (message.empty()) message = Caption::Get("2_lobby_system_loginBonus_nullMsg");
    message = replaceAll(message, "<todayGift>", giftOf(campaign.today));
    message = replaceAll(message, "<tommorowGift>", giftOf(campaign.today + 1));
    message = replaceAll(message, "<yesterdayGift>", giftOf(campaign.today - 1));
    // A backslash followed by n in the data becomes a real line break.
    return replaceAll(message, "\\n", "\n");
}
