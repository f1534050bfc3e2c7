/*
 * Follows a payment from its beginning until its goods have come. A payment is added as unpaid,
 * marked by paid() on the platform's word, and leaves the book when its goods are there. The
 * records live in PaymentBook, and PaymentDelivery sends the requests; the code here decides what
 * a reply means for the record.
 */
#include "shop/cashier/open_payments.h"

#include "engine/base/log.h"
#include "engine/files/files.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "shop/cashier/iap_manager.h"
#include "shop/cashier/payment_book.h"
#include "shop/cashier/payment_delivery.h"

using Payment = PaymentBook::Payment;

bool OpenPayments::canKeep() {
    try {
        // payments() is called for its error, which it raises if the stored book cannot be read.
        // The room asked for is 64 << 10, which is 65536.
        return PaymentBook::payments(), files::hasRoom(64 << 10);
    } catch (const GameError& e) {
        return logError(e.what()), false;
    }
}

static void keep(const Text& paymentId, const Text& verify, const ServerUtil::Parameters& draw, bool isPaid) {
    const auto payment = New<OpenPayment>();
    payment->account = LocalDataCacheObject::account();
    payment->paymentId = paymentId;
    payment->verify = verify;
    payment->isPaid = isPaid;
    payment->draw = draw;
    PaymentBook::add(payment);
}

void OpenPayments::add(const Text& paymentId, const IAP_Param& purchase) {
    keep(paymentId, purchase.verify, purchase.draw, false);
}

bool OpenPayments::remove(const Text& paymentId) { return PaymentBook::remove(paymentId); }

void OpenPayments::paid(const Text& paymentId) {
    if (paymentId.empty()) return;  // no goods could be asked for
    guarded([&] {
        // A payment that this device did not begin is kept without verify, so findDraw does not
        // match it.
        if (const Payment known = PaymentBook::find(paymentId))
            PaymentBook::setPaid(*known);
        else
            keep(paymentId, "", nullptr, true);
    });
}

void OpenPayments::deliver() { PaymentDelivery::start(); }

// The server's own word; CONNECT where there is none, or only that the player has to log in anew.
static int codeOf(const ServerResponseObject& response) {
    APIData::Response answer;
    // A reply that failed, cannot be read or asks for a new login says nothing about the goods. As
    // CONNECT it counts as lost, and the payment is not marked as refused.
    const bool isWord = !response.IsFailed && json::tryRead(response.Result, answer) && !answer.reLogin;
    return isWord ? answer.errorCode : ServerAPI::CONNECT;
}

void OpenPayments::Draw(ServerUtil::Parameters param, ServerAPI::callback_sro reply) {
    const Payment payment = PaymentBook::findDraw(param);
    // Must be read before setAskedFor, which sets this same flag. True means that an earlier
    // request went out whose outcome may be unknown.
    const bool mayBeDrawn = payment && payment->isAskedFor;
    if (payment) PaymentBook::setAskedFor(*payment);
    PaymentDelivery::drawInTurn(param, [=](const ServerAPI::Response& response) {
        const int code = codeOf(*response);
        if (payment && code < 0) {
            // A refusal counts only if the server really answered and no earlier request may have
            // drawn already. In either case the delivery tries again later.
            if (!isLost(code) && !mayBeDrawn) PaymentBook::refuse(*payment);
            PaymentDelivery::startLater();
        } else if (payment) {
            // While the player may still decline the draw, it stays in the book and just the one
            // it replaces goes. Otherwise both are done with.
            PaymentDelivery::isUndecided(param) ? PaymentBook::remove(payment->replaces)
                                                : PaymentBook::finish(*payment);
        }
        reply(response);
    });
}

void OpenPayments::Decline(const ServerUtil::Parameters& param, const ServerUtil::Parameters& other) {
    const Payment declined = PaymentBook::findDraw(param), wanted = PaymentBook::findDraw(other);
    // The declined draw is not removed yet. It goes when the wanted one comes, and stays if that
    // one is refused, since refuse() clears the link.
    if (declined && wanted) PaymentBook::setReplaces(*wanted, *declined);
}
