#pragma once
#include "engine/tween/tween_place.h"
#include "ui/lists/base_scroll_view.h"

class UITemplateCard;
struct Stuff;

// Shows what the player got.
class UIRewardRes : public Component {
    COMPONENT(UIRewardRes, Component)
public:
    SLOT(UILabel, title);
    SLOT(BaseScrollView, scrollView);  // its rows are tiles
    SLOT(TweenScale, tweenScale);
    SLOT(UIWidget, frame);  // stands in one of the next two: a single line, or as much as there is room for
    SLOT(UIWidget, placeOfFew);
    SLOT(UIWidget, placeOfMany);
    FIELD(Text, uidFormat) = "{0:0000}";
    OPERATION(OK)
    OPERATION(Close)

    void Setup(const Text& titleKey, const List<Shared<Stuff>>& resultList, Callback<> closeCB, Callback<> okCB);
    void OK() { end(okCB); }
    void Close() { end(closeCB); }
    // Whether the player did not have it before it came with these.
    static bool IsNewCard(const Stuff& card, const List<Shared<Stuff>>& brought);

private:
    void end(const Callback<>& callback);
    void makeRoom(int count);
    Routine ShowList(List<Shared<Stuff>> stuffs);
    static void present(UITemplateCard& tile, const Stuff& stuff, int index, bool isNew);
    void RemoveAll();
    Callback<> closeCB, okCB;
    int mostPerLine_ = 0;
    int shown_ = 0;  // counts the lists; an older one stops where a newer has begun
};

// A button that shows beforehand what there is to get.
class PreviewRewardList : public Component {
    COMPONENT(PreviewRewardList, Component)
public:
    SLOT(Object, previewHint);
    FIELD(int, showHintWhenListSizeBiggerThan) = 1;
    OPERATION(ShowList)

    void SetupList(const List<Shared<Stuff>>& list);
    void ShowList();

private:
    List<Shared<Stuff>> rewardList = kEmpty;
};
