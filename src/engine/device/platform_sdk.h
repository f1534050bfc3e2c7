#pragma once
#include <functional>
#include <string>

#include "engine/base/callback.h"
#include "engine/base/ref.h"
#include "engine/records/record.h"

// The publishing platform's SDK: signs the player in and takes payments. This one needs no platform; tests choose what
// it answers.
class PlatformSdk {
public:
    struct Reply {
        int code = 200;  // as of HTTP
        std::string body;
    };
    struct Order {
        std::string sku, name;
        int price = 0;
        std::string imageUrl, description;
    };
    struct Payment {
        RECORD(Payment)
        FIELD(Text, paymentId);
        FIELD(Text, transactionUrl);
        FIELD(Text, nextStep);  // "put", or "flyout" for a page in the browser
    };
    struct Handshake {
        RECORD(Handshake)
        FIELD(int, resultCode) = 0;
        FIELD(Text, text);
    };
    using Callback = ::Callback<Reply>;

    // Requests belong to the host: their answers end with it.
    static void initialize(Ref<const Target> host);
    static int userId();  // 0 until the player has signed in
    static std::string gameToken();
    static void gameHandshake(Callback callback);
    // These two may raise an error instead of sending.
    static void createPayment(const Order& order, Callback callback);
    static void putPayment(const Text& paymentId, Callback callback);
    static void signOut();  // ends the program

    static Handshake readHandshake(const std::string& body);
    static Payment readPayment(const std::string& body);

    // The address that hears the id of each payment that was paid: the stand-in server gives out nothing else. It stays
    // when the program ends.
    static std::string books;

    // The player came back from the payment page in the browser.
    static ::Callback<Text, Text> onPaymentResult;  // payment id and status
    static void payInBrowser(const Text& paymentId, const Text& status);
    static void payInBrowser(const Text& status);  // the last payment

    // An answer to createPayment: a payment with an id of its own.
    static Reply beginPayment(const Order& order, const std::string& nextStep);

    struct Answers {
        int userId = 1;
        std::string gameToken = "sample-token";
        std::function<Reply()> handshake;
        std::function<Reply(const Order&)> created;
        std::function<Reply(const Text& paymentId)> put;
        Answers();
    };
    static Answers& answers();
};
