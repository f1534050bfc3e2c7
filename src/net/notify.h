/*
 * A notice that can be copied without knowing its exact type.
 */
#pragma once
#include "engine/records/record.h"

// A notice of the server.
struct Notify {
    RECORD(Notify)
    FIELD(Text, type);
    FIELD(Text, title);
    FIELD(Text, msg);
    FIELD(Text, param1);
    FIELD(int, intParam1) = 0;
    FIELD(int64_t, stamp) = 0;  // unique
    FIELD(bool, read) = false;

    virtual ~Notify() = default;
    // A derived notice has to override this, or its copy is cut down to a plain Notify.
    virtual Shared<Notify> Clone() const { return New<Notify>(*this); }
};
