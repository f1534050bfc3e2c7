#pragma once
#include "engine/toolkit/ui_wrap_content.h"
#include "masterdata/card_data.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class UITemplateCard;

// The characters in a grid without an end; behind each of them all cards that show the character.
class UICardLibraryRoot : public UIViewFlow {
    COMPONENT(UICardLibraryRoot, UIViewFlow)
public:
    SLOT(Object, l1_view);
    SLOT(UIWrapContent, l1_wrap);
    SLOT(Object, l1_endless);      // what holds it
    SLOT(BaseScrollView, l1_few);  // in its place while it would show somebody twice at once
    SLOT(Object, l2_view);
    SLOT(BaseScrollView, l2_scrollView);
    SLOT(UITemplateCard, l2_selectUnit);  // whose cards they are
    OPERATION(BackL1)

    void BackL1();

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    void show(bool cards);
    void L1_SetupCard(Object& item, int entry);
    void L2_ShowList(int character);
    void refresh();
    void showFew();

    int character_ = 0;  // whose cards are shown
    List<Shared<CardData::Information>> characters_ = kEmpty;
};
