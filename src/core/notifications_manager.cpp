/*
 * Turns the rows of the notification table into reminders that the device holds. Losing the focus
 * runs Setup, which cancels what is scheduled and goes through the groups that are switched on.
 * Ordinary rows go straight to CreateNewNotification_Android; special ones first get their time
 * from the player's state, which remindAt writes into the row, so both ways end in the same
 * scheduling code.
 */
#include "core/notifications_manager.h"

#include "core/client_config.h"
#include "engine/base/reset.h"
#include "engine/device/notifications.h"
#include "engine/input/system_events.h"
#include "engine/scene/survivor.h"
#include "masterdata/config_data.h"
#include "masterdata/expedition_data.h"
#include "net/client_data.h"
#include "net/expedition.h"

DEFINE_COMPONENT(NotificationsManager)

Ref<NotificationsManager> NotificationsManager::instance;
bool NotificationsManager::isInit = false;
static const ResetStep reset([] { NotificationsManager::isInit = false; });

Ref<NotificationsManager> NotificationsManager::GetInstance() {
    if (instance) return instance;
    survivor(instance)->Init();
    return instance;
}

void NotificationsManager::onCreated() {
    apMaxTime = DateTime::now();
    // The listener captures this, so its handle is kept for onDestroyed; left registered, it would
    // call into a destroyed component.
    focusListener =
        SystemEvents::focusChanged.add([this](bool isInFront) { isInFront ? ClearNotification() : Setup(); });
}
void NotificationsManager::onDestroyed() { SystemEvents::focusChanged.remove(focusListener); }

void NotificationsManager::Init() {
    ClearNotification();
    // Walks a copy of the list, since deleting a channel may change the list itself.
    for (const auto& channel : std::vector(Notifications::channels())) Notifications::deleteChannel(channel.id);
    Notifications::registerChannel({std::string(channelID), "Default Channel", "Generic notifications"});
    isInit = true;
}

void NotificationsManager::ClearNotification() { Notifications::cancelAll(); }

static std::string settingOf(std::string_view group) { return "NotificationsManager_" + std::string(group); }

// Stored the other way round: what was never set is on.
bool NotificationsManager::IsCanNotification(std::string_view group) {
    return !ClientConfig::Get<bool>(settingOf(group));
}
void NotificationsManager::AllowNotification(std::string_view group, bool isAllowed) {
    ClientConfig::Set(settingOf(group), !isAllowed);
}

void NotificationsManager::Setup() {
    ClearNotification();
    for (const Row& row : NotificationData::GetInstance()->GetDataInfos()) {
        if (!IsCanNotification(row->group)) continue;
        row->isSpecialCase() ? processSpecial(row) : ProcessNormal(row);
    }
}

// --- Groups whose time follows from the player's state

void NotificationsManager::processSpecial(const Row& row) const {
    if (row->IsExpeditionDone()) return remindOfExpeditions(row);
    if (row->IsTaskDateEnd()) return remindOfTasks(row);
    // Every other special row is timed by the action points. apMaxTime starts as the moment of
    // creation, so nothing is due until a later time is set.
    if (apMaxTime > DateTime::now()) remindAt(row, apMaxTime);
}

void NotificationsManager::remindOfExpeditions(const Row& row) const {
    const auto setting = [](const char* key) { return double(ConfigIntData::GetInstance()->GetConfig(key)); };
    const double steps = setting("2_lobby_expedition_accumulatedMax");
    const double minutes = setting("2_lobby_expedition_perMinutes");
    // The product of both settings is the delay after an expedition's start: 48 steps of 10
    // minutes remind 8 hours later. A zero or negative setting means no reminders.
    if (steps <= 0 || minutes <= 0) return;
    for (const Shared<Expedition>& expedition : ClientData::instance->myExpedition) {
        const DateTime start = expedition->startDateTime();
        if (start.isUnset() || !ExpeditionData::GetInstance()->GetDataInfo(expedition->id)) continue;
        remindAt(row, start + TimeSpan::ofMinutes(steps * minutes));
    }
}

void NotificationsManager::remindOfTasks(const Row& row) const {
    constexpr int kUsualLead = 7200;
    const Text key = ConfigStringData::GetInstance()->GetConfig("z_hintKey_task_notification");
    const int rest = ClientData::instance->myHints.get(key, -1);
    if (rest < 0) return;
    const int setting = ConfigIntData::GetInstance()->GetConfig("2_task_endTime_notifySec");
    // With the usual lead, 10000 seconds left give a reminder in 2800 seconds. With 5000 left the
    // lead has already begun (-2200), so it comes one second from now.
    const int untilLead = rest - (setting < 0 ? kUsualLead : setting);
    remindAt(row, DateTime::now() + TimeSpan::ofSeconds(untilLead < 0 ? 1 : untilLead));
}

// Begin and end become the same moment, so a row that does not loop gives at most one reminder; a
// time already past is moved on a day, beyond that end, and gives none. Each call overwrites the
// row, so it is scheduled at once, before the next expedition reuses it.
void NotificationsManager::remindAt(const Row& row, DateTime time) const {
    row->SetBeginDate(time);
    row->SetEndDate(time);
    row->SetHour(time.hour());
    row->SetMinute(time.minute());
    row->SetSecond(time.second());
    CreateNewNotification_Android(row);
}

// --- From a row to the device's reminders

void NotificationsManager::CreateNewNotification_Android(const Row& row) const {
    const DateTime now = DateTime::now(), begin = row->BeginDate();
    const DateParts day = (begin.isUnset() ? now : begin).parts();
    DateTime fire =
        DateTime::of(day.year, day.month, day.day, std::max(row->hourBegin, 0), row->minBegin, row->secBegin);
    // Adds a single day: 09:00 seen at 10:00 becomes tomorrow, but a begin date further back still
    // lies in the past afterwards.
    if (fire < now) fire = fire.addDays(1);
    const bool isWeekly = row->weekdays >= 0 && row->weekdays <= 6;
    // Moves on 0 to 6 days to the row's weekday; the + 7 keeps the remainder from being negative.
    // From day 5 to day 1 it is (1 - 5 + 7) % 7 = 3.
    if (isWeekly) fire = fire.addDays((row->weekdays - fire.weekday() + 7) % 7);

    const auto remind = [&](DateTime time, int repeatDays, const char* line) {
        const Notification reminder{.title = row->GetTitle(),
                                    .text = row->GetContent(),
                                    .time = time,
                                    .repeat = TimeSpan::ofDays(repeatDays),
                                    .smallIcon = "icon_small",
                                    .largeIcon = "icon_0",
                                    .color = {1, 0, 0, 1},
                                    .channel = std::string(channelID)};
        if (!Notifications::schedule(reminder)) return false;
        logInfo(format(line, reminder.title, reminder.text, time));
        return true;
    };
    if (row->isLoop()) {
        const int days = isWeekly ? 7 : 1;
        while (fire < now) fire = fire.addDays(days);  // by the calendar: the clocks may have changed since
        remind(fire, days, "[NotificationManager(loop)]:Title:{0}, Text:{1}, Time:{2}");
        return;
    }
    DateTime end = row->EndDate();
    // Without an end date there is one reminder. With loginIgnore the range reaches a day further,
    // so that tomorrow's is left when today's is skipped below.
    if (end.isUnset()) end = row->loginIgnore ? fire.addDays(1) : fire;
    const DateTime today = now.startOfDay();
    for (DateTime time = fire; time <= end; time = time.addDays(1)) {
        if (row->loginIgnore && time.startOfDay() == today) continue;
        if (isWeekly && time.weekday() != row->weekdays) continue;
        // A refused time in the past is passed over, as later days may still be accepted; a
        // refused one in the future ends the loop.
        if (!remind(time, 0, "[NotificationManager]:Title:{0}, Text:{1}, Time:{2}") && time > now) break;
    }
}
