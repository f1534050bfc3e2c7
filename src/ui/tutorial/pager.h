#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/helper_data.h"
#include "ui/marks/page_dots.h"

// Shows pages of help, one at a time.
class Pager : public Component {
    COMPONENT(Pager, Component)
public:
    SLOT(UILabel, CaptionLabel);
    SLOT(UILabel, ContentLabel);
    SLOT(UITexture, Tex);
    SLOT(Object, NextBtn);
    SLOT(Object, PrevBtn);
    SLOT(PageDots, dots);
    OPERATION(Next)
    OPERATION(Perv)

    // They are shown with the next opening.
    void SetupFromData(const List<Shared<HelperData::Information>>& infos);
    void Next() { Turn(1); }
    void Perv() { Turn(-1); }
    void Refresh();

protected:
    void onEnabled() override { Refresh(); }

private:
    void Turn(int pages);
    List<Shared<HelperData::Information>> infos;
    int count = 0;  // the page, from 0
};
