#pragma once

// How a call that failed is sent again: after 1, 2, 4 and 8 seconds, then no more, unless another number is said.
//
//     for (Resends resends;;) {
//         ... send and wait; leave the loop when it went well ...
//         if (!resends.again()) ... it failed for good ...
//         ... wait for resends.pause() seconds of real time ...
//     }
class Resends {
public:
    Resends() = default;
    explicit Resends(int most) : most_(most) {}
    bool again() { return ++count_ <= most_; }
    double pause() const { return double(1 << (count_ - 1)); }

private:
    int most_ = 4, count_ = 0;
};
