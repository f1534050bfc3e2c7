#pragma once
#include "ui/controls/consume_button_info.h"

struct GachaInfo;

// What a draw costs, on its button; for money, the price of the product.
class GachaButtonInfo : public ConsumeButtonInfo {
    COMPONENT(GachaButtonInfo, ConsumeButtonInfo)
public:
    // combo: how many are drawn; cost 0: free; daily: draws left today, -1 for any number.
    void Setup(const Shared<GachaInfo>& info, int cost, int combo, int daily);

protected:
    void RefreshContent() override;
    Text GetButtonHint() const override;

private:
    Shared<GachaInfo> gacha_info;
    int combo = 1;
};
