#pragma once

// The panel with the equipment presets.
class UIPresetPanel {
public:
    static int preset_vipStartID();  // presets from here on belong to VIP pages
};
