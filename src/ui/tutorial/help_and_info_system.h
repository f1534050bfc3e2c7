#pragma once
#include "engine/scene/slot.h"

class OpenWebviewButton;
class TutorialPageTrigger;

// The buttons of a page that explain it: by pages of help and by a page on the web. One that has nothing to show is
// disabled.
class HelpAndInfoSystem : public Component {
    COMPONENT(HelpAndInfoSystem, Component)
public:
    SLOT(TutorialPageTrigger, helpButton);
    SLOT(OpenWebviewButton, infoButton);
    FIELD(Text, helpFlag) = "";  // the topic of help
    FIELD(Text, infoTag) = "";   // an address, or "#" and the tag that the game's help page knows

    // What is empty stays as it was.
    void Setup(const Text& helpFlag, const Text& infoTag);
    static Text GetHelperURL(std::string_view tag);

protected:
    void onCreated() override { Refresh(); }

private:
    void Refresh();
};
