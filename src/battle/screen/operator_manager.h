#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

// Comments on battles in arenas: a face, and one line now and then.
class OperatorManager : public Component {
    COMPONENT(OperatorManager, Component)

public:
    SLOT(UILabel, Message);
    SLOT(UILabel, Name);
    SLOT(UISprite, Sprite);
    SLOT(Object, whileAsked);  // where she talks while the commands are shown,
    SLOT(Object, whileActing);

    static Ref<OperatorManager> GetInstance() { return ins; }
    bool isPVP = false;  // nobody talks in other battles
    // "stage", "command", "critical", "heal", "knockDownEnemy", "knockDownAlly", "win" or "winHard"
    void Talk(std::string_view dialogueType);
    static void Close() {
        if (ins) ins->object().active(false);
    }

protected:
    void onFirstFrame() override;

private:
    static Ref<OperatorManager> ins;
    double timestamp = 0;  // of the last line, in the game's time
};
