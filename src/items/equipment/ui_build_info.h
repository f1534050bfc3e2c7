#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/buff_data.h"
#include "masterdata/build_data.h"
#include "ui/lists/base_scroll_view_object.h"

class BaseScrollView;
class BaseUITable;
class UIBuffInfoList;

// What the builds of a piece of gear give, or one build of all that a card wears.
class UIBuildInfo : public BaseScrollViewObject {
    COMPONENT(UIBuildInfo, BaseScrollViewObject)
public:
    SLOT(UILabel, buildName);
    SLOT(Object, build_none);
    SLOT(Object, build_have);
    SLOT(UILabel, buffList);
    SLOT(UIBuffInfoList, uiBuffList);
    SLOT(BaseUITable, extraInfo_uiTable);  // of UIExtraAbility
    SLOT(UILabel, stateHint);              // pieces that carry it
    SLOT(UILabel, matchNumber);            // pieces that it takes
    SLOT(UILabel, conditionHint);
    SLOT(Object, reachHint);
    FIELD(bool, isSimpleUI) = false;  // says whether it works instead of only its name
    OPERATION(ShowDetail)

    static constexpr int kAlwaysWorks = -1;
    // Either build may be none. state: how many pieces that are worn carry it, or kAlwaysWorks. hashKey: the piece
    // whose values it has.
    void Setup(const BuildData::Row& prefix, const BuildData::Row& second, int state, const Text& hashKey);
    void ShowDetail();
    bool hasContent() const { return hasContent_; }

private:
    Text nameOf(const BuildData::Row& build, int state, bool works) const;

    List<Shared<BuffData::Information>> buffInfos = kEmpty;
    bool hasContent_ = false;
};

// The builds of what a card wears, as part of a page or as a dialog of its own.
class UIBuildInfoList : public Component {
    COMPONENT(UIBuildInfoList, Component)
public:
    SLOT(BaseScrollView, scrollView);  // of UIBuildInfo
    OPERATION(ShowDetail)

    void Setup(const List<int>& builds);  // one for each piece that is worn
    void ShowDetail() { OpenList(builds); }
    static void OpenList(const List<int>& builds);

private:
    List<int> builds = kEmpty;
};
