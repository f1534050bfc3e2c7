#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"

class UIPanel;
class UIScrollView;

// Makes a long or endless list of the few children that it has: what leaves the scroll view around it at one end comes
// in again at the other, and onItem fills it anew.
//
//   <object component="UIWrapContent" itemSize="220"> ...tiles... </object>      in a view with endless="true"
class UIWrapContent : public Component {
    COMPONENT(UIWrapContent, Component)
public:
    FIELD(int, itemSize) = 100;  // of each item with its gap, both ways
    // The first and last line, counted upwards or to the right; equal: there is no end.
    FIELD(int, minIndex) = 0;
    FIELD(int, maxIndex) = 0;
    FIELD(bool, culls) = true;         // hides what is out of sight
    FIELD(bool, skipsHidden) = false;  // children hidden at the start take no place

    // The child, its number among the children, and which entry it shows now.
    Callback<Ref<Object>, int, int> onItem;

    // Puts the children back in their places.
    void sortByMovement();
    // Fills the children anew where they are.
    void refresh();

protected:
    // How many children stand side by side.
    virtual int perLine() const { return 1; }
    void onFirstFrame() override;

private:
    void resetPositions();
    void wrap(bool isFirst);
    void updateItem(int child);

    Ref<UIScrollView> view_;
    std::vector<Ref<Object>> children_;
};
