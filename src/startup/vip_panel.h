#pragma once

// The page with the benefits of the VIP levels.
class VIPPanel {
public:
    static int vipCurve();  // an experience curve
    static int vipLvMax();
};
