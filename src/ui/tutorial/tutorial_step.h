#pragma once
#include "engine/records/record.h"
#include "engine/toolkit/ui_label.h"

class MyUnitSprite;

// Plays one script: a character speaks, points at what to tap, and waits until it is done. A script is a JSON array,
// each node a line to say or a command (tutorial_commands.cpp):
//
//   [{"name": "Odile", "faceID": 1003, "message": "Somebody is waiting for you, <name>."},
//    {"command": "on", "param": "pointer", "pointTo": "Ferry"},
//    {"command": "wait", "param": "Ferry"}]
//
// A tap shows the whole line, the next one goes on.
class TutorialStep : public Component {
public:
    struct EventNode {
        RECORD(EventNode)
        FIELD(Text, name) = "";  // who speaks
        FIELD(Text, message) = "";
        FIELD(int, faceID) = -1;  // the card that is shown; -1: as before
        FIELD(Text, skin) = "";
        FIELD(List<Text>, skinAnimate) = kEmpty;
        FIELD(Text, command) = "";  // empty: a line to say
        FIELD(Text, param) = "";
        FIELD(Text, pointTo) = "";  // the id of a control, for the pointer
        FIELD(Text, music) = "";
        FIELD(Text, cv) = "";
        FIELD(Text, sound) = "";
    };

    COMPONENT(TutorialStep, Component)
    SLOT(UILabel, TextLabel);
    SLOT(UILabel, NameLabel);  // on a plate of its own
    SLOT(MyUnitSprite, CurrentSprite);
    SLOT(UIWidget, dialogue);  // keeps clear of what the pointer shows
    SLOT(Object, tapArea);     // over everything while there is something to read
    SLOT(Object, more);        // a tap goes on
    FIELD(Text, EventName) = "";
    FIELD(Text, SkipFlag) = "";           // of the player who does not need it
    FIELD(float, TypingSpeed) = 0.0051f;  // seconds a character; at most one a frame
    OPERATION(Next)
    OPERATION(Skip)

    Text waitingEvent = "";  // goes on when it arrives; empty: waits for none

    // False, and the step is over, when there is no such script.
    bool Load(std::string_view name);
    void ShowCustomEvent(const List<Shared<EventNode>>& nodes);
    void Next();
    void Skip();  // to its end
    void SendWaitEvent(std::string_view eventName);
    // A hand needs room, too: below the light, unless that leaves none for it and the text.
    bool PointsFromBelow(const Rect& light) const;
    // The speaker and the text; in the step's own space.
    void KeepClearOf(const Rect& light);

protected:
    void onCreated() override;
    void onFrame() override;

private:
    void Read();
    // False: the script ends here.
    bool Execute(const EventNode& node);
    void WaitForStory();
    void Say(const EventNode& node);
    void ShowSpeaker(const EventNode& node);
    void MoveSpeaker(float x);
    void Clear();
    void Type();
    bool IsWhole() const;  // all of the line is shown
    void Close();

    List<Shared<EventNode>> events;
    int at = 0;          // the node that is played
    float waitTime = 0;  // seconds until it goes on by itself
    float sinceTyped = 0;
    int typed = 0;  // characters of the line, without its marks
    int CurrentFace = -1;
};
