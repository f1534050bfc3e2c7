#pragma once
#include "ui/controls/ui_button.h"
#include "ui/lists/base_ui_table.h"

// Picks a day of the year.
class ChooseDate : public Component {
    COMPONENT(ChooseDate, Component)
public:
    SLOT(UILabel, month);
    SLOT(BaseUITable, week_grid);  // its rows are UITabObject_light
    SLOT(UIButton, btn_month_next);
    SLOT(UIButton, btn_month_last);
    SLOT(UILabel, chosenLabel);
    OPERATION(ChangeMonth_next)
    OPERATION(ChangeMonth_last)
    OPERATION(Ok)
    OPERATION(Close)

    // None when there is no such page. Left out, the names come from the configuration.
    static Ref<ChooseDate> GetUI(const Ref<Object>& parent, Text bundle = "", Text asset = "");
    // What is no day of the year begins with today.
    void Setup(Callback<int, int> callback, int month, int day);
    void ChangeMonth_next() { changeMonth(1); }
    void ChangeMonth_last() { changeMonth(-1); }
    void Ok();
    void Close() { object().active(false); }

private:
    void changeMonth(int step);
    void refresh();

    int select_month = 1, select_day = 1;
    Callback<int, int> okCB;
    Task filling;
};
