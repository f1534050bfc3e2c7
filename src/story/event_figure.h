#pragma once
#include "engine/scene/slot.h"

class MyUnitSprite;
struct EventNode;

// Someone on a story's stage. What is asked while the picture still loads holds as soon as it is there.
class EventFigure : public Component {
    COMPONENT(EventFigure, Component)
public:
    SLOT(MyUnitSprite, unit);

    // The card that speaks a line, or what a command names: a card's number, or a bundle's path to a figure ("spine" in
    // it) or picture. False: it is none of these.
    bool show(const EventNode& node);
    // Without a mood or movement in the node, they stay.
    void look(const EventNode& node);
    void light(bool on);  // those who listen stand in the dark

private:
    Routine loadCard(int id);
    Routine loadAsset(Text bundle, Text asset);
    void showFigure();
    void refresh();

    Text skin_;
    List<Text> animations_;
    bool isLit_ = true;
};
