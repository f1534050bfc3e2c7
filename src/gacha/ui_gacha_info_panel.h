#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_ui_table_object.h"
#include "ui/pages/ui_view_flow.h"

class BaseUITable;
class UIScrollView;
class UITally;
class UITemplateCard;
class UITexture;
struct GachaInfo;
struct GachaRateInfo;

// What a draw may bring, and how likely each thing is; apart from that the last draw of several, where a banner has
// better things for it. Also a part of other pages.
class UIGachaInfoPanel : public UIViewFlow {
    COMPONENT(UIGachaInfoPanel, UIViewFlow)
public:
    SLOT(UILabel, titleLabel);
    SLOT(UITexture, picture);
    SLOT(UIScrollView, scrollView);
    SLOT(BaseUITable, probabilitySummary_uitable);  // by rarity
    SLOT(Object, ensureTitle);                      // of its column for the last draw
    SLOT(UILabel, hint_normal_label);
    SLOT(BaseUITable, probability_normal_uitable);
    SLOT(Object, prob_ensure_border);
    SLOT(UILabel, hint_ensure_label);
    SLOT(BaseUITable, probability_ensure_uitable);

    void Setup(const Shared<GachaInfo>& gachaInfo);

private:
    using Rates = List<Shared<GachaRateInfo>>;
    Routine ShowRates(Shared<GachaInfo> banner);
    Routine ShowContents(Ref<BaseUITable> table, Rates rates);
    Routine ShowSummary(Rates normal, Rates ensured);
};

class UIGachaInfoObject : public BaseUITableObject {
    COMPONENT(UIGachaInfoObject, BaseUITableObject)
public:
    SLOT(UILabel, rateLabel);
    SLOT(UITemplateCard, cardIcon);

    // all: what one can turn to from its page. False: there is no such thing.
    bool Initialize(const GachaRateInfo& info, int index, const List<int>& all);
};

class UIGachaInfoSummary : public BaseUITableObject {
    COMPONENT(UIGachaInfoSummary, BaseUITableObject)
public:
    SLOT(UITally, stars);
    SLOT(Object, emptyStarHint);
    SLOT(UILabel, rate);
    SLOT(UILabel, rateEnsure);
};
