#pragma once
#include <sys/resource.h>

// While it lives, no file of this program can grow. A log that goes to a file misses what is written meanwhile.
class FullDisk {
public:
    FullDisk();
    ~FullDisk();
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    rlimit before_;
};
