#pragma once

// How a call that failed is sent again when nothing else is said: after 1, 2, 4 and 8 seconds, then no more.
//
//     for (Resends resends;;) {
//         ... send and wait; leave the loop when it went well ...
//         if (!resends.again()) ... it failed for good ...
//         ... wait for resends.pause() seconds of real time ...
//     }
class Resends {
public:
    bool again() { return ++count_ <= 4; }
    double pause() const { return double(1 << (count_ - 1)); }

private:
    int count_ = 0;
};
