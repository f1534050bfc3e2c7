#pragma once
#include "engine/base/callback.h"
#include "engine/scene/component.h"

// The scene's dialog for messages and questions.
class UIPopUp_ : public Component {
    COMPONENT(UIPopUp_, Component)

public:
    // A message with one button. Where the scene has no dialog, `ok` runs at once.
    static void Open(std::string_view caption, std::string_view msg, Callback<> ok, std::string_view okCaption = "");
    static Ref<UIPopUp_> ins;

    void Msg(std::string_view caption, std::string_view msg, Callback<> ok, std::string_view okCaption);
    void OK();

    std::string captionText, messageText;

private:
    Callback<> callbackOk;
};
