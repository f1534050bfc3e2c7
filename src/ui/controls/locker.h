#pragma once
#include "engine/toolkit/ui_label.h"

// Lies over a button until the player has come far enough. Of its conditions, those that are 0 don't count.
//
//   <sprite component="Locker" sprite="shade" LimitStage="6" LevelStage="-1" inset="0"/>
class Locker : public Component {
    COMPONENT(Locker, Component)
public:
    SLOT(UILabel, hint);         // says what is missing
    FIELD(int, LimitArea) = 0;   // the area of the stage; 0: the main story
    FIELD(int, LimitStage) = 0;  // to be cleared
    FIELD(int, LevelStage) = 0;  // the stage's number for the player; -1: its name, told by a tap
    FIELD(int, PlayerLevel) = 0;
    FIELD(int, CardID) = 0;
    FIELD(int, CardLevel) = 0;
    FIELD(int, VIPLevel) = 0;
    OPERATION(ShowIfLock)

    bool IsLocked() const { return !Reason().empty(); }
    // For the button below: tells why, unless the lock itself shows it.
    void ShowIfLock();

protected:
    void onCreated() override;
    void onEnabled() override { Refresh(); }

private:
    void Refresh();
    Text Reason() const;  // empty: nothing is missing
    Text StageReason() const;
    Text CardReason() const;
};
