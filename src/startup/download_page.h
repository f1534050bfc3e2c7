#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"

// How far the download of the bundles is.
class DownloadPage : public Component {
    COMPONENT(DownloadPage, Component)
public:
    float ProgressRate = 0;             // share of the bundles that are done
    SLOT(UIProgressBar, ProgressBar);   // all of them
    SLOT(UIProgressBar, ProgressBar2);  // the one that is on its way
    SLOT(UILabel, PLabel);              // percentages
    SLOT(UILabel, PLabel2);             // what is going on

protected:
    void onFrame() override;
};
