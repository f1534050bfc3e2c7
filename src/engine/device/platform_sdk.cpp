/*
 * Plays the platform's part within the program: replies come from the functions in answers(),
 * which a test may replace. A reply does not reach the callback at once but is posted to
 * OutsideAnswers under the host, so initialize has to come before the requests. Payments that
 * succeed are first entered in the books, by a post that is waited for, and then reported.
 */
#include "engine/device/platform_sdk.h"

#include <random>

#include "engine/base/reset.h"
#include "engine/device/outside_answers.h"
#include "engine/frame/frame.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "engine/web/transfers.h"

DEFINE_RECORD(PlatformSdk::Payment)
DEFINE_RECORD(PlatformSdk::Handshake)

Callback<Text, Text> PlatformSdk::onPaymentResult;
std::string PlatformSdk::books;

namespace {

Ref<const Target> host;
Text lastPayment;

const ResetStep reset([] {
    host = nullptr;
    PlatformSdk::onPaymentResult = nullptr;
    // Puts the default replies back, so that those chosen by one test do not reach the next.
    PlatformSdk::answers() = {};
});

// The reply is already known here; the callback gets it when OutsideAnswers delivers, and not at
// all if the host is gone by then.
void answer(PlatformSdk::Callback callback, PlatformSdk::Reply reply) {
    if (!host) throw GameError("the platform's SDK is not initialised");
    OutsideAnswers::post(host, [callback = std::move(callback), reply = std::move(reply)] { callback(reply); });
}

// At once: whoever hears that a payment was paid may ask for its goods.
void enterInBooks(const Text& paymentId) {
    // Without an address there are no books, and payments go through unrecorded.
    if (PlatformSdk::books.empty()) return;
    // Blocks the caller until the transfer is done. The loop has to deliver transfers itself,
    // since the frame loop cannot go on meanwhile.
    const auto entry = Transfers::post(PlatformSdk::books, std::string(paymentId), {});
    while (!entry->done()) Transfers::sleep(0.001), Transfers::deliver();
}

}  // namespace

// The stand-in server reads from the id what was bought.
PlatformSdk::Reply PlatformSdk::beginPayment(const Order& order, const std::string& nextStep) {
    std::random_device device;  // two runs of the program never use the same id
    // The sku stands in front, followed by random digits, so that two orders of the same goods get
    // different ids. The id is kept for the payInBrowser that takes a status alone.
    lastPayment = order.sku + "-" + toText(device()) + toText(device());
    return {201, R"({"paymentId": ")" + lastPayment + R"(", "nextStep": ")" + nextStep +
                     R"(", "transactionUrl": "https://wispholm.example/pay"})"};
}

PlatformSdk::Answers& PlatformSdk::answers() {
    static Answers answers;
    return answers;
}

// By default a created payment asks for "put" as its next step, and put replies with the code 200
// that Reply starts with.
PlatformSdk::Answers::Answers()
    : handshake([] { return Reply{200, R"({"resultCode": 0, "text": "sample-handshake"})"}; }),
      created([](const Order& order) { return beginPayment(order, "put"); }),
      put([](const Text&) { return Reply(); }) {}

void PlatformSdk::initialize(Ref<const Target> newHost) { host = newHost; }
int PlatformSdk::userId() { return host ? answers().userId : 0; }
std::string PlatformSdk::gameToken() { return answers().gameToken; }
void PlatformSdk::gameHandshake(Callback callback) { answer(std::move(callback), answers().handshake()); }
void PlatformSdk::createPayment(const Order& order, Callback callback) {
    answer(std::move(callback), answers().created(order));
}
void PlatformSdk::putPayment(const Text& paymentId, Callback callback) {
    const Reply reply = answers().put(paymentId);
    // The books come before the answer: the callback may ask for the goods straight away. Other
    // codes leave no entry.
    if (reply.code == 200) enterInBooks(paymentId);
    answer(std::move(callback), reply);
}
void PlatformSdk::signOut() { quitProgram(); }

PlatformSdk::Handshake PlatformSdk::readHandshake(const std::string& body) { return json::read<Handshake>(body); }
PlatformSdk::Payment PlatformSdk::readPayment(const std::string& body) { return json::read<Payment>(body); }

void PlatformSdk::payInBrowser(const Text& paymentId, const Text& status) {
    // Any other status is still reported to onPaymentResult, but nothing is entered.
    if (status == "purchase") enterInBooks(paymentId);
    // The id and the status are copied into the answer, as the caller's references may have ended
    // by the time it is delivered.
    OutsideAnswers::post(host, [=] { onPaymentResult(paymentId, status); });
}
void PlatformSdk::payInBrowser(const Text& status) {
    if (lastPayment.empty()) throw GameError("nobody has bought anything that could be paid");
    payInBrowser(lastPayment, status);
}
