#pragma once
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"
#include "ui/pages/ui_view_flow.h"

struct Benefit;

// The player's bonuses, all or those for one kind of content, such as an area's quests.
class UIBenefitList : public UIViewFlow {
    COMPONENT(UIBenefitList, UIViewFlow)
public:
    enum class Click { OpenList = 0, OpenInfo = 1, GoThere = 10 };
    FIELD(bool, uicond_showAll) = false;  // else one for each condition
    FIELD(Click, uicond_clickType) = Click::OpenList;
    FIELD(Text, paramType) = "";  // only these; empty: of every kind
    FIELD(List<int>, paramArray1);
    FIELD(List<int>, paramArray2);
    FIELD(int, param1) = 0;  // where there is no array; -1: any
    FIELD(int, param2) = 0;
    SLOT(BaseScrollView, scrollView);  // holds the rows,
    SLOT(BaseUITable, table);          // or this does

    void Setup(const Text& pType, const List<int>& pArray1, const List<int>& pArray2, int p1, int p2);
    void ForceRefresh();
    List<Shared<Benefit>> GetDisplayList() const;

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    bool isWanted(const Benefit& benefit) const;
    void click(const Shared<Benefit>& benefit) const;
    static void goTo(const Shared<Benefit>& benefit);
    Task filling;
};
