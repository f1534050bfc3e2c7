#include "tests/support/full_disk.h"

#include <csignal>

FullDisk::FullDisk() {
    std::signal(SIGXFSZ, SIG_IGN);  // writing fails instead of ending the program
    ::getrlimit(RLIMIT_FSIZE, &before_);
    const rlimit none{0, before_.rlim_max};
    ::setrlimit(RLIMIT_FSIZE, &none);
}

FullDisk::~FullDisk() { ::setrlimit(RLIMIT_FSIZE, &before_); }
