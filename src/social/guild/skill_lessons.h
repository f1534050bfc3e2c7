#pragma once
#include "net/server_request.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/pages/ui_view_flow.h"

struct Stuff;

// A page on which skills are learned for points: their list, and the chosen one at large with its buttons. Whatever the
// server answers to a change, all of it is shown anew.
class SkillLessons : public UIViewFlow {
    COMPONENT(SkillLessons, UIViewFlow)
public:
    SLOT(UILabel, point);
    SLOT(BaseScrollView, scrollView);
    SLOT(UIButton, learnBtn);
    SLOT(UIButton, resetAllBtn);

    void Close() override;

protected:
    void onCreated() override;
    void onEnabled() override { InitializeUI(); }
    virtual void InitializeUI() {}

    // Fills the list; Row::Setup(skill, index, clickCB) gives a row its uid.
    template <class Row, class Skill>
    void showSkills(const List<Shared<Skill>>& skills);
    using Call = std::function<bool(const ServerAPI::callback_sro&)>;
    // Asks whether to pay for it, and then sends the calls, one after the other, until one fails. With `startsOver` the
    // list is then at its first skill again.
    void change(const Text& title, const Text& question, const List<Shared<Stuff>>& costs,
                const std::vector<Call>& calls, bool startsOver = false);
    static List<Shared<Stuff>> priceOf(int refineType);
    // Grey when it cannot be paid; a tap shows what is missing.
    void showPrice(const List<Shared<Stuff>>& costs);

    int selected = 0;  // the id of the chosen skill
private:
    void send(std::vector<Call> calls, const Callback<>& show);
};

template <class Row, class Skill>
void SkillLessons::showSkills(const List<Shared<Skill>>& skills) {
    if (selected == 0 && !skills.empty()) selected = skills[0]->id;
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    const auto setup = [this](int i, const Shared<Skill>& skill, Row& row, bool&) {
        row.Setup(skill, i, On(this, [this, id = skill->id](const Ref<Row>&) {
                      selected = id;
                      InitializeUI();
                  }));
        row.chosen->active(skill->id == selected);
    };
    startTask(scrollView->ShowList<Row>(skills, On(this, setup)));
}
