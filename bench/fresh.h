#pragma once
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/files/temp_folder.h"

// A silent program on a fresh device, as long as a benchmark runs.
struct Fresh {
    Fresh() { begin(); }
    ~Fresh() { begin(); }
    static void begin() {
        resetAll();
        setLogHandler({});
    }
    const TempFolder folder;
};
