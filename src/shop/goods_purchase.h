#pragma once
#include "engine/base/callback.h"
#include "engine/scene/component.h"

struct GoodsInfo;

// Asks how many of some goods the player wants, buys them and shows what came.
//
//   GoodsPurchase::Ask(*this, goods, On(this, [this] { Refresh(); }), nullptr);
class GoodsPurchase {
public:
    // ended: bought or not, the goods have changed. close: in place of it when the page cannot go on.
    static void Ask(const Component& owner, const Shared<GoodsInfo>& goods, Callback<> ended, Callback<> close);

private:
    static void ask(const Component& owner, const Shared<GoodsInfo>& goods, const char* hint, const Callback<>& ended,
                    const Callback<>& close);
    static void buy(const Component& owner, const GoodsInfo& goods, int quantity, const Callback<>& ended,
                    const Callback<>& close);
};
