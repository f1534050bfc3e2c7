#include "startup/vip_panel.h"

#include "masterdata/config_constant.h"

int VIPPanel::vipCurve() {
    static const ConfigConstant<int> curve("vipExpCurve");
    return curve();
}
int VIPPanel::vipLvMax() {
    static const ConfigConstant<int> level("vipMaxLevel");
    return level();
}
