#pragma once
#include "engine/scene/component.h"

class UIWidget;
struct WidgetQuads;

// Shows all widgets of its object, and below it, as if not now: without their colours, or half transparent.
class UIGroup : public Component {
    COMPONENT(UIGroup, Component)
public:
    ~UIGroup() override;

    bool isGrey() const { return isGrey_; }
    void isGrey(bool on) { change(isGrey_, on); }
    ACCESSORS_AS(bool, grey, isGrey, isGrey)
    bool isPale() const { return isPale_; }
    void isPale(bool on) { change(isPale_, on); }

    // Paints a widget's parts as the groups around it want them.
    static void repaint(const UIWidget& widget, std::vector<WidgetQuads>& parts);

private:
    void change(bool& look, bool on);
    bool isGrey_ = false, isPale_ = false;
};
