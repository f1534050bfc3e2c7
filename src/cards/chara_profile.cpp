#include "cards/chara_profile.h"

#include "masterdata/config_constant.h"

int CharaProfile::kizuna_max() {
    static const ConfigConstant<int> highest("kizuna_max");
    return highest();
}

int CharaProfile::kizuna_curve() {
    static const ConfigConstant<int> curve("kizuna_curve");
    return curve();
}
