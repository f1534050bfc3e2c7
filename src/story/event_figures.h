#pragma once
#include "engine/base/empty.h"
#include "engine/base/map.h"
#include "story/event_figure.h"

// Who stands on a story's stage: the two who talk, any number of named figures, and those in the inset picture.
class EventFigures : public Component {
    COMPONENT(EventFigures, Component)
public:
    SLOT(EventFigure, FaceLeft);
    SLOT(EventFigure, FaceRight);
    SLOT(EventFigure, FaceWipe);  // the pattern of all others
    SLOT(Object, Wipe);           // the inset picture
    SLOT(Object, WipeRoot);       // what it shows

    // Whoever begins to talk stands where the last one did not.
    void talk(const EventNode& line);
    bool isLeftTalking() const { return speaker && speaker->object().position().x < 0; }

    // --- Commands; `param` names the figure
    void enter(const EventNode& node);
    void leave(const EventNode& node);
    void move(const EventNode& node);
    void change(const EventNode& node);
    void highlight(const EventNode& node);
    void openWipe(const EventNode& node);
    void leaveWipe() { inWipeMode = false; }  // it stays in sight
    void closeWipe();
    void Clear();

private:
    using Figures = Map<Text, Ref<EventFigure>>;
    const Figures& figures() const { return inWipeMode ? wipeList : faceList; }
    void takeTurn(const EventNode& line);
    EventFigure& makeFigure(const Figures& all, const Text& name, const Ref<Object>& root);

    Figures faceList = kEmpty, wipeList = kEmpty;
    Ref<EventFigure> speaker;
    int CurrentFace = -1;
    bool isRightTalking = false;
    bool inWipeMode = false;  // moods are those of the inset picture
};
