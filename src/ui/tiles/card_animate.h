#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"

// Shows the cards of a party for a few seconds, as when they leave for an expedition.
class CardAnimate : public Component {
    COMPONENT(CardAnimate, Component)
public:
    SLOTS(Object, cards);        // where they stand
    FIELD(float, lifeTime) = 4;  // seconds
    OPERATION(Close)

    // By card id; 0 leaves a place as it is. `endCB` always comes, once. None when there is no such template.
    static Ref<CardAnimate> Open(std::string_view bundle, std::string_view asset, const List<int>& cards,
                                 Callback<> endCB);
    void Close() { object().destroy(); }

protected:
    void onFrame() override;
    void onDestroyed() override { endCB(); }

private:
    void Setup(const List<int>& ids, Callback<> endCB);
    Callback<> endCB;
};
