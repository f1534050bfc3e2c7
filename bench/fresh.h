#pragma once
#include <unistd.h>

#include <string>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/files/files.h"

// A silent program on a fresh device, as long as a benchmark runs.
struct Fresh {
    Fresh() {
        resetAll();
        setLogHandler({});
        files::remove(folder);
        files::folders().persistent = folder;
    }
    ~Fresh() {
        resetAll();
        setLogHandler({});
        files::remove(folder);
    }
    static inline const std::string folder = "/tmp/client-bench-" + std::to_string(getpid());
};
