/*
 * Lets the player pick a month and a day and hands both to a callback. Setup stores the callback
 * and a starting date that exists, shows the page and draws it. Each change of month and each tap
 * on a day alters select_month or select_day and draws again through refresh. Ok reports those two
 * fields, so Setup has to come before it.
 */
#include "lobby/profile/choose_date.h"

#include "core/caption.h"
#include "core/file_manager.h"
#include "engine/scene/component_of.h"
#include "engine/text/number.h"
#include "masterdata/char_info_data.h"
#include "masterdata/config_data.h"
#include "net/server_clock.h"
#include "ui/lists/ui_tab_object.h"

DEFINE_COMPONENT(ChooseDate)

// Without leap days: those have a birthday every year, too.
static int daysOf(int month) {
    constexpr int kDays[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    return kDays[month - 1];
}

Ref<ChooseDate> ChooseDate::GetUI(const Ref<Object>& parent, Text bundle, Text asset) {
    if (!parent) return nullptr;
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    if (bundle.empty()) bundle = config.GetConfig("ui_chooseDate_uiBundle");
    if (asset.empty()) asset = config.GetConfig("ui_chooseDate_uiAsset");
    const Ref<Object> page = FileManager::OpenUI(bundle, asset, parent, false);
    return page ? Ref<ChooseDate>(page->get<ChooseDate>()) : nullptr;
}

void ChooseDate::Setup(Callback<int, int> callback, int wantedMonth, int day) {
    const DateTime today = ServerClock::serverTime();
    okCB = std::move(callback);
    select_month = wantedMonth >= 1 && wantedMonth <= 12 ? wantedMonth : today.month();
    const int days = daysOf(select_month);
    // Tries the wanted day, then today's, then 1. Setup with month 2 and day 30 on 31 March finds
    // neither 30 nor 31 within 28 days and begins with 1 February.
    select_day = day >= 1 && day <= days ? day : today.day() <= days ? today.day() : 1;
    object().active(true);
    refresh();
}

void ChooseDate::changeMonth(int step) {
    if (select_month + step < 1 || select_month + step > 12) return;
    select_month += step;
    // A shorter month may lack the chosen day: from 31 January one step on leads to 1 February,
    // not to the 28th.
    if (select_day > daysOf(select_month)) select_day = 1;
    refresh();
}

void ChooseDate::refresh() {
    month->text(Caption::Get("x_calendar_month_" + toText(select_month)));
    chosenLabel->text(CharInfoData::GetBirth(1, select_month, select_day));
    btn_month_next->SetStateCustom(select_month < 12);
    btn_month_last->SetStateCustom(select_month > 1);
    List<int> days = kEmpty;
    for (int day = 1; day <= daysOf(select_month); day++) days.add(day);
    // A fill may still be under way when the next tap comes, and two of them must not write to the
    // same grid.
    filling.stop();
    filling = startTask(week_grid->ShowListWitchInfo(days, [this](int, int day, BaseUITableObject& row, bool& isShown) {
        UITabObject_light& cell = componentOf<UITabObject_light>(row.object());
        row.SetupUID(format("{0:00}", day));
        cell.key = toText(day);
        cell.valueLabel->text(day);
        cell.isThis = day == select_day;
        cell.isSelectThis->active(cell.isThis);
        cell.cb = On(this, [this](const Text& key) {
            select_day = numberOr(key, 1);
            refresh();
        });
        isShown = true;
    }));
}

void ChooseDate::Ok() {
    // Hidden before the callback runs, so that a callback which calls Setup again leaves the page
    // open.
    Close();
    okCB(select_month, select_day);
}
