#include "items/ui_preset_panel.h"

#include "masterdata/config_constant.h"

int UIPresetPanel::preset_vipStartID() {
    static const ConfigConstant<int> start("preset_vipStartID");
    return start();
}
