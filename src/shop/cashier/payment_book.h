#pragma once
#include "engine/records/record.h"
#include "net/server_callbacks.h"

// A payment whose goods may not have come yet.
struct OpenPayment {
    RECORD(OpenPayment)
    FIELD(Text, account);  // none where the platform spoke before anybody had logged in
    FIELD(Text, paymentId);
    FIELD(Text, verify);                       // none where this device did not begin it
    FIELD(DateTime, refused);                  // for the first time, by the server's clock
    FIELD(bool, isPaid) = false;               // says the platform
    FIELD(bool, isGivenUp) = false;            // the server still knew of no money a month later
    FIELD(ServerCallbacks::Parameters, draw);  // none where the goods come at once
    FIELD(bool, isAskedFor) = false;           // the draw; the server keeps only the latest one that is undecided
    FIELD(Text, replaces);                     // payment of the draw that was declined for this one
};

// The open payments as the device keeps them. Money hangs on them, so there are two copies with checksums. What a full
// disk does not take counts as long as the program runs.
class PaymentBook {
public:
    using Payment = Shared<OpenPayment>;

    // Raises an error while the disk does not give what it has: to begin anew would lose it.
    static const List<Payment>& payments();
    static Payment find(const Text& paymentId);
    static Payment findDraw(const ServerCallbacks::Parameters& param);  // that such a request was paid with

    static void add(const Payment& payment);     // raises an error if it is not kept
    static bool remove(const Text& paymentId);   // false when it was not there
    static bool finish(const OpenPayment& its);  // its goods have come; whatever it replaces is gone for good
    static void setPaid(const OpenPayment& payment);
    static void setAskedFor(const OpenPayment& draw);
    static void setReplaces(const OpenPayment& draw, const OpenPayment& declined);
    // The server has refused. While it only knows of no money, the player may still have the platform's page open, or
    // have paid since; a draw that was paid may be possible again later.
    static void refuse(const OpenPayment& payment);
};
