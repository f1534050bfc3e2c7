/*
 * Keeps the open payments in memory and in two files with the same content. stored() reads them at
 * the first use, and changes are written back by save(). The finders return the records
 * themselves, not copies, so a change made through one is a change to the book and needs a save to
 * last. Of two sound files the one with the higher revision is used.
 */
#include "shop/cashier/payment_book.h"

#include "core/local_file_handler.h"
#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/crypto/hash.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_clock.h"

DEFINE_RECORD(OpenPayment)

using Payment = PaymentBook::Payment;

namespace {

// What a file holds. The revision grows with each save and tells which copy is newer.
struct Book {
    RECORD(Book)
    FIELD(int, revision) = 0;
    FIELD(List<Payment>, payments) = kEmpty;
};
DEFINE_RECORD(Book)

constexpr const char* kCopies[] = {"openPayments", "openPayments_copy"};

Shared<Book> book;
// After a reset the next access reads the files again.
const ResetStep reset([] { book = nullptr; });

// The checksum stands on the first line as a decimal number, with the JSON below it, so that a
// file cut short or damaged is noticed.
std::string sealed(const std::string& json) { return toText(int64_t(crc32(json))) + "\n" + json; }

Shared<Book> readCopy(const std::string& text) {
    Shared<Book> copy;
    // Without a line break, npos + 1 wraps to 0 and the whole text is taken as JSON; the
    // comparison with the seal then fails.
    const std::string json = text.substr(std::min(text.size(), text.find('\n') + 1));
    return text == sealed(json) && json::tryRead(json, copy) ? copy : nullptr;
}

Book& stored() {
    if (book) return *book;
    Shared<Book> latest;
    std::string trouble;
    // Each copy has its own try, so that trouble with one does not keep the other from being read.
    // With revisions 7 and 8 the second is taken; if they are equal, the first stays.
    for (const char* name : kCopies) try {
            const Text text = LocalFileHandler::instance->Load(name, false);
            const Shared<Book> copy = readCopy(text);
            // An empty text means that nothing is stored, which is no damage.
            if (!copy && !text.empty()) logError(std::string(name) + " is damaged");
            if (copy && (!latest || copy->revision > latest->revision)) latest = copy;
        } catch (const GameError& e) {
            trouble = e.what();
        }
    // Beginning with an empty book here would let the next save write over payments that merely
    // could not be read just now.
    if (!latest && !trouble.empty()) throw GameError(trouble);
    return *(book = latest ? latest : New<Book>());
}

// One copy is enough: the newer one is read.
void save() {
    // Raised before writing, so that a copy whose writing fails keeps the lower number and loses
    // against the other when they are read.
    stored().revision++;
    const std::string text = sealed(json::write(book));
    std::string trouble;
    int kept = 0;
    for (const char* name : kCopies) try {
            LocalFileHandler::instance->Save(text, name);
            kept++;
        } catch (const GameError& e) {
            logError(trouble = e.what());
        }
    if (kept == 0) throw GameError(trouble);
}

void change(const OpenPayment& payment, const std::function<void(OpenPayment&)>& how) {
    guarded([&] {
        // Looks the record up by its id again, as the caller may hold one that has left the book;
        // then nothing is changed or written.
        if (const Payment found = PaymentBook::find(payment.paymentId)) how(*found), save();
    });
}

}  // namespace

const List<Payment>& PaymentBook::payments() { return stored().payments; }

Payment PaymentBook::find(const Text& paymentId) {
    return payments().find([&](const Payment& p) { return p->paymentId == paymentId; });
}

Payment PaymentBook::findDraw(const ServerCallbacks::Parameters& param) {
    const Text verify = param.get("verify").text();
    if (verify.empty()) return nullptr;  // as those have none that this device did not begin
    return payments().find([&](const Payment& p) { return p->verify == verify; });
}

// Not wrapped in guarded(), unlike the other changes, so that the caller learns when the payment
// could not be kept.
void PaymentBook::add(const Payment& payment) {
    stored().payments.add(payment);
    save();
}

bool PaymentBook::remove(const Text& paymentId) {
    bool wasThere = false;
    guarded([&] {
        wasThere = stored().payments.removeIf([&](const Payment& p) { return p->paymentId == paymentId; }) > 0;
        if (wasThere) save();
    });
    return wasThere;
}

// The record that "its" refers to leaves the list here, so the caller has to hold it by a Shared
// of his own. The result tells of this payment, not of the replaced one.
bool PaymentBook::finish(const OpenPayment& its) {
    remove(its.replaces);
    return remove(its.paymentId);
}

void PaymentBook::setPaid(const OpenPayment& payment) {
    change(payment, [](OpenPayment& p) { p.isPaid = true; });
}

void PaymentBook::setAskedFor(const OpenPayment& draw) {
    // Asking for a draw implies that it was paid, so both marks are set in one save.
    change(draw, [](OpenPayment& p) { p.isPaid = p.isAskedFor = true; });
}

void PaymentBook::setReplaces(const OpenPayment& draw, const OpenPayment& declined) {
    change(draw, [&](OpenPayment& p) { p.replaces = declined.paymentId; });
}

void PaymentBook::refuse(const OpenPayment& payment) {
    constexpr int kDays = 30;
    change(payment, [now = ServerClock::serverTime()](OpenPayment& p) {
        // With the request answered, the next refusal can count again, and the declined draw is no
        // longer tied to this one.
        p.isAskedFor = false, p.replaces = "";
        // The time of the first refusal stays, and the days are counted from it. First refused on
        // day 1, the payment is not given up by a refusal on day 30, after 29 days, but by one on
        // day 31. The record itself stays in the book.
        if (p.refused.isUnset()) p.refused = now;
        p.isGivenUp = now - p.refused >= TimeSpan::ofDays(kDays);
    });
}
