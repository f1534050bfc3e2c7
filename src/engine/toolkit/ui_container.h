#pragma once
#include <functional>

#include "engine/base/list.h"
#include "engine/scene/object.h"

// Which of two objects comes first: below 0, 0 or above 0, as of compareNames.
struct ObjectOrder : std::function<int(const Object&, const Object&)> {
    using Compare = int (*)(const Object&, const Object&);
    ObjectOrder() = default;
    ObjectOrder(Compare compare) : function(compare) {}  // picks the right one of several with that name
    template <class F>
        requires std::is_class_v<F>
    ObjectOrder(F f) : function(std::move(f)) {}
};

// Puts its children in places. Hidden children take none. The container itself stays where it is, and so does the
// children's z.
class UIContainer : public Component {
    COMPONENT(UIContainer, Component)
public:
    enum class Sorting { ByChild, ByName, Custom };
    FIELD(Sorting, sorting) = Sorting::ByChild;
    void sortBy(ObjectOrder order);

    // The children that take a place, in their order.
    List<Ref<Object>> childList() const;

    // At once, or with this frame; a hidden container waits until it is shown. It is laid out by itself when it is
    // shown for the first time.
    void layOut();
    void requestLayout();

    // Part of the layout: does what was asked for, the inner ones first. With an object: only those inside of it.
    // What is done early comes again with the frame. False when there was nothing to do.
    static bool layOutRequested(bool isEarly, const Object* inside = nullptr);

protected:
    virtual void arrange(const List<Ref<Object>>& children) {}
    void onEnabled() override;

private:
    void enqueue();
    void layOutNow();
    static void showWhetherOwed();
    ObjectOrder order_;
    bool isRequested_ = true;
};
