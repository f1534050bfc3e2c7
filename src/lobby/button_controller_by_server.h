#pragma once
#include "core/localizer_2d.h"
#include "ui/controls/invisible_button.h"

// A button that the server shows, hides and explains.
class ButtonControllerByServer : public InvisibleButton {
    COMPONENT(ButtonControllerByServer, InvisibleButton)
public:
    SLOT(Localizer2D, picture);
    OPERATION(ShowMessageBox)

    void ShowMessageBox();

protected:
    void onCreated() override;
    void onEnabled() override;
};
