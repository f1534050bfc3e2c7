#pragma once
#include "engine/scene/slot.h"
#include "story/event_node.h"

class BaseScrollView;
class EventFigures;
class EventStage;
class UILabel;
class UILogPanel;
class UIPopUp_;
class UISprite;

// Plays a story: lines that write themselves, choices, and what happens on the stage in between. The page "EventMode"
// carries it, and is gone when the story is over.
//
//   co_await EventMode::Play(FileManager::OpenUI("prefab", "EventMode", root, true), "isles_1", outline);
//
// Its sources are by concern: event_mode.cpp has a story's course, event_lines.cpp its lines, event_choices.cpp what
// the player answers, event_commands.cpp what scripts can order.
class EventMode : public Component {
    COMPONENT(EventMode, Component)
public:
    // Waits for the end; at once when there is no page or no such story.
    static Routine Play(Ref<Object> page, Text name, std::string outline, bool showSkipPoPUP = false,
                        int startIndex = -1, int endIndex = -1);
    static bool eventRunning() { return eventRefCount > 0; }
    static bool isEndBySkip() { return _isEndBySkip; }  // the last one that played

    SLOT(EventFigures, figures);
    SLOT(EventStage, stage);
    SLOT(Object, NormalBorder);
    SLOT(UISprite, normalBorderSprite);
    SLOT(UILabel, line);
    SLOT(Object, NoBorder);
    SLOT(UILabel, NoBorderText);
    SLOT(Object, namePlate);
    SLOT(UILabel, NameLabel);
    SLOT(Object, tap);      // takes the taps, but not while one has to choose
    SLOT(Object, more);     // shown when one leads on
    SLOT(Object, waiting);  // for the server
    SLOT(BaseScrollView, EventOptionScrollView);
    SLOT(UILogPanel, LogPanel);
    SLOT(UIPopUp_, MsgBox);
    SLOT(Object, lockImg);
    SLOT(Object, skipBtn);
    SLOT(Object, autoBtn);
    SLOT(Object, logBtn);
    SLOT(Object, autoSymbol);
    SLOT(Object, EndFadeObject);  // the dark before the first line and after the last
    FIELD(float, EndFadeDuration) = 1;
    FIELD(float, TypingSpeed) = 0.0051f;  // seconds from one character to the next, at least
    OPERATION(Next)
    OPERATION(Skip)
    OPERATION(AutoPlay)
    OPERATION(ShowLogPanel)

    // False: there is no such story. With both indexes only these nodes are played, on the stage
    // that the nodes before them have set.
    bool Load(const Text& name, std::string outline, bool showSkipPoPUP, int startIndex, int endIndex);
    void ShowCustomEvent(const EventNodes& nodes);

    void Next();  // a tap
    void NextTo(int index);
    void Skip();
    void AutoPlay();
    void ShowLogPanel();
    bool IsClose() const { return isClose; }
    bool IsLock() const { return locking; }
    void SetLocker(bool on) { locking = on; }
    // After a lock: on to the next node, whether or not the line has been read.
    void goOn();
    bool IsValidOption(int index) const;

    // Texts of scripts, with the player's name and title.
    static std::string RegText(std::string_view text);
    static bool knowsCommand(std::string_view name);

protected:
    void onCreated() override;
    void onFrame() override;
    void onDestroyed() override;

private:
    friend struct EventCourse;

    // --- The course (event_mode.cpp)
    void start(const EventNodes& nodes);
    void Read();
    void read(const EventNode& node);
    void Clear();
    void close();

    // --- Commands (event_commands.cpp)
    void run(const EventNode& node);
    void lockSkip(std::string_view what, bool on);
    void pause() { isReading = false, SetLocker(true); }
    void wait(double seconds);
    void waitForFlag(const Text& flag);
    Routine flagHeld(Text flag);
    void showSubTitle(const EventNode& node);
    void askName(const Text& question);
    void changeScene(const Text& number);

    // --- Lines (event_lines.cpp)
    void say(const EventNode& node);
    void style(const Text& name);
    void write(std::string text);
    void typeOn();
    void finishLine();
    void showTyped();
    double readingTime() const;
    UILabel& shownLine() const;

    // --- Answers (event_choices.cpp)
    void showOptions();
    void follow(int index);
    void offerOutline();
    void closeBySkip();
    bool isCovered() const;

    static int eventRefCount;
    static bool _isEndBySkip;

    EventNodes nodes;
    EventNode* currentNode = nullptr;
    int pickedOption = -1;   // the answer that the player gave, now or long ago
    bool isReading = false;  // off: the story waits for something
    bool isPreview = false;  // only the stage is set
    bool isCounted = false, isClose = false, locking = false, isAuto = false, showSkipPoPUP = false;
    Text outline;
    Ref<Object> subTitle;

    Text message;
    int length = 0, typed = 0;  // in characters
    double sinceTyped = 0, voiceSeconds = 0;
    Text usualBorder;
};
