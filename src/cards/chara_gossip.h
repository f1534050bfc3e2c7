#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_scroll_view_object.h"

class BaseScrollView;
struct Card;

// The gossip that a character has told so far.
class CharaGossip : public Component {
    COMPONENT(CharaGossip, Component)
public:
    SLOT(BaseScrollView, scrollView);
    OPERATION(Close)
    void Setup(const Shared<Card>& card);
    void Close() { object().active(false); }
};

// One piece of it.
class CharaGossipObject : public BaseScrollViewObject {
    COMPONENT(CharaGossipObject, BaseScrollViewObject)
public:
    SLOT(UILabel, label);
    OPERATION(TriggerEvent)
    void Setup(int index, const Text& eventName);
    void TriggerEvent();

private:
    Text eventName;
};
