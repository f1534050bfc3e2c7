#include "shop/cashier/open_payments.h"

#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/local_file_handler.h"
#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/crypto/hash.h"
#include "engine/files/files.h"
#include "engine/text/number.h"
#include "engine/web/resends.h"
#include "gacha/gacha_mode.h"
#include "lobby/lobby_mode.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "net/local_data_cache_object.h"
#include "net/server_request.h"
#include "shop/cashier/iap_manager.h"
#include "ui/dialogs/ui_pop_manager.h"

namespace {

struct OpenPayment {
    RECORD(OpenPayment)
    FIELD(Text, account);  // none where the platform spoke before anybody had logged in
    FIELD(Text, paymentId);
    FIELD(Text, verify);                  // none where this device did not begin it
    FIELD(bool, isPaid) = false;          // says the platform
    FIELD(ServerUtil::Parameters, draw);  // none where the goods come at once
    FIELD(bool, isAskedFor) = false;      // the draw; the server keeps only the latest one that is undecided
    FIELD(Text, replaces);                // payment of the draw that was declined for this one
};
using Payment = Shared<OpenPayment>;
DEFINE_RECORD(OpenPayment)

// --- On the device

struct Book {
    RECORD(Book)
    FIELD(int, revision) = 0;
    FIELD(List<Payment>, payments) = kEmpty;
};
DEFINE_RECORD(Book)

// Money hangs on it, so it is kept twice. Each copy begins with its checksum.
constexpr const char* kCopies[] = {"openPayments", "openPayments_copy"};

Shared<Book> book;
const ResetStep reset([] { book = nullptr; });

std::string sealed(const std::string& json) { return toText(int64_t(crc32(json))) + "\n" + json; }

Shared<Book> readCopy(const std::string& text) {
    Shared<Book> copy;
    const std::string json = text.substr(std::min(text.size(), text.find('\n') + 1));
    return text == sealed(json) && json::tryRead(json, copy) ? copy : nullptr;
}

// Raises an error while the disk does not give what it has: to begin anew would lose it.
Book& stored() {
    if (book) return *book;
    Shared<Book> latest;
    std::string trouble;
    for (const char* name : kCopies) try {
            const Text text = LocalFileHandler::instance->Load(name, false);
            const Shared<Book> copy = readCopy(text);
            if (!copy && !text.empty()) logError(std::string(name) + " is damaged");
            if (copy && (!latest || copy->revision > latest->revision)) latest = copy;
        } catch (const GameError& e) {
            trouble = e.what();
        }
    if (!latest && !trouble.empty()) throw GameError(trouble);
    if (!latest) {
        latest = New<Book>();  // earlier versions kept them among the settings
        json::tryRead(ClientConfig::Get<Text>(ClientConfigKey::ForString::openPayments), latest->payments);
    }
    return *(book = latest);
}

// One copy is enough: the newer one is read.
void save() {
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

Text account() {
    const auto& device = ClientData::instance->myLocalDataCache;
    return device ? device->seqID : Text("");
}

Payment paymentOf(const Text& id) {
    return stored().payments.find([&](const Payment& p) { return p->paymentId == id; });
}

// What no file takes counts as long as the program runs.
void change(const OpenPayment& payment, const std::function<void(OpenPayment&)>& how) {
    guarded([&] {
        if (const Payment found = paymentOf(payment.paymentId)) how(*found), save();
    });
}

// The server has refused. While it only knows of no money, the player may still have the platform's page open; a draw
// that was paid may be possible again later.
void refuse(const OpenPayment& payment) {
    change(payment, [&](OpenPayment& p) { p.isAskedFor = false, p.replaces = ""; });
    constexpr int64_t kMonth = 30LL * 24 * 60 * 60 * 1000;
    const int64_t begun = numberOr<int64_t>(payment.verify.substr(payment.verify.rfind('_') + 1), 0);
    if (!payment.isPaid && DateTime::now().unixMilliseconds() - begun > kMonth) OpenPayments::remove(payment.paymentId);
}

void askForDraw(const OpenPayment& payment) {
    change(payment, [](OpenPayment& p) { p.isPaid = p.isAskedFor = true; });
}

// Whatever it replaces is gone for good.
bool finish(const OpenPayment& payment) {
    OpenPayments::remove(payment.replaces);
    return OpenPayments::remove(payment.paymentId);
}

// --- In the background

// A draw that waits for the player's decision comes before another one could take its place.
List<Payment> due() {
    const List<Payment>& all = stored().payments;
    List<Payment> payments = kEmpty;
    for (const bool isAskedFor : {true, false})
        for (const Payment& payment : all) {
            const auto replacesIt = [&](const Payment& other) { return other->replaces == payment->paymentId; };
            const bool isMine = payment->account.empty() || payment->account == account();
            if (isMine && payment->isAskedFor == isAskedFor && !all.any(replacesIt)) payments.add(payment);
        }
    return payments;
}

// Asks for one after the other.
struct Delivery {
    List<Payment> payments;
    Resends resends;
    int at = -1;
    bool isOwing = false;  // the server has refused what was paid
};
void askForNext(const Shared<Delivery>& delivery);

// Not while the player draws: a payment that he has given up must not take the place of what he looks at.
Routine whenFree(std::function<void()> then) {
    co_await Wait::until([] { return LobbyMode::IsInLobby() && !GachaMode::IsDrawing(); });
    then();
}
void startWhenFree(std::function<void()> then) { CoRoutineHub::GetInstance()->startTask(whenFree(std::move(then))); }

void startDelivery(Resends resends) {
    startWhenFree([=] { askForNext(New<Delivery>(due(), resends)); });
}

Routine askAgain(Resends resends) {
    if (!resends.again()) co_return;  // then at the next visit to the lobby
    co_await Wait::realSeconds(resends.pause());
    startDelivery(resends);
}

ServerRequest::Manner quietly(const Payment& payment, const Shared<Delivery>& delivery) {
    const auto takesOver = [=](int errorCode) {
        if (OpenPayments::isLost(errorCode)) {
            CoRoutineHub::GetInstance()->startTask(askAgain(delivery->resends));
        } else {
            delivery->isOwing |= payment->isPaid;
            refuse(*payment), askForNext(delivery);
        }
        return true;
    };
    return {.takesOver = takesOver, .fetchesNothing = true, .isQuiet = true, .blocks = false};
}

void show(const Payment& payment, const Text& titleKey, const Shared<BattleResult>& rewards) {
    // The browser may report an old payment once more, and the server then repeats what it brought.
    const bool isNew = !payment->verify.empty();
    if (!isNew || !rewards || !rewards->HasReward()) return;
    const Text key = "payment_" + payment->paymentId;
    UIPopManager::GetInstance()->EnqueueData(
        {.key = key, .isSuper = true, .checkFunc = LobbyMode::IsInLobby, .setupFunc = [=](const Ref<Object>&) {
             ClientData::instance->rewardList = rewards->loots;
             LobbyMode::TriggerCardAnimate([=] {
                 LobbyMode::OpenRewardSettleUI(titleKey, rewards, "",
                                               [key] { UIPopManager::GetInstance()->TriggerPOPUI(key); });
             });
             return true;
         }});
    startWhenFree([key] { UIPopManager::GetInstance()->TriggerPOPUI(key); });
}

Routine waitForTurn(ServerUtil::Parameters param, ServerAPI::callback_sro reply) {
    co_await Wait::until([=] { return ServerAPI::Gacha(param, reply); });
}

// The server's own word; CONNECT where there is none.
int codeOf(const ServerResponseObject& response) {
    APIData::Response answer;
    return !response.IsFailed && json::tryRead(response.Result, answer) ? answer.errorCode : ServerAPI::CONNECT;
}

// Whoever could draw again would have to pay again: until he accepts it, a draw is neither his nor gone.
bool isUndecided(const ServerUtil::Parameters& param) {
    const int64_t id = param.get("id").integer();
    const auto banner = ClientData::instance->gachaList.find([id](const auto& b) { return b->id == id; });
    return banner && banner->canRetry && !param.get("isRetryEnd").boolean();
}

Payment paymentOf(const ServerUtil::Parameters& param) {
    const Text verify = param.get("verify").text();
    return stored().payments.find([&](const Payment& p) { return p->verify == verify; });
}

void draw(const Payment& payment, const Shared<Delivery>& delivery, bool isAccepted) {
    const ServerUtil::Parameters param = payment->draw.copy();
    param.set("isRetryEnd", isAccepted);
    askForDraw(*payment);
    ServerRequest::Manner manner = quietly(payment, delivery);
    manner.blocks = GachaMode::IsOpen();  // no other draw in between
    ServerRequest::run(
        LobbyMode::instance.get(), manner,
        [&](auto reply) { CoRoutineHub::GetInstance()->startTask(waitForTurn(param, reply)); },
        [=](const ServerReply&) {
            if (isUndecided(param)) return draw(payment, delivery, true);
            if (finish(*payment)) {
                const auto rewards = New<BattleResult>();
                rewards->loots = ClientData::instance->rewardList;
                show(payment, "2_lobby_resultTitle_gacha", rewards);
            }
            askForNext(delivery);
        });
}

void askForNext(const Shared<Delivery>& delivery) {
    if (!LobbyMode::instance) return;
    if (++delivery->at >= delivery->payments.count()) {
        if (delivery->isOwing) CoRoutineHub::GetInstance()->startTask(askAgain(delivery->resends));
        return;
    }
    const Payment payment = delivery->payments[size_t(delivery->at)];
    ServerRequest::run(
        LobbyMode::instance.get(), quietly(payment, delivery),
        [&](auto reply) { ServerAPI::Velnor_GetPurchaseResult(payment->paymentId, reply); },
        [=](const ServerReply& reply) {
            if (payment->draw != nullptr) return startWhenFree([=] { draw(payment, delivery, false); });
            if (finish(*payment))
                show(payment, "2_cashier_ui_cashier_result", reply.read<APIData::ExitBattleResult>()->finalRewards);
            askForNext(delivery);
        });
}

}  // namespace

bool OpenPayments::canKeep() {
    try {
        return stored(), files::hasRoom(64 << 10);
    } catch (const GameError& e) {
        return logError(e.what()), false;
    }
}

static void keep(const Text& paymentId, const Text& verify, const ServerUtil::Parameters& draw, bool isPaid) {
    const auto payment = New<OpenPayment>();
    payment->account = account();
    payment->paymentId = paymentId;
    payment->verify = verify;
    payment->isPaid = isPaid;
    payment->draw = draw;
    stored().payments.add(payment);
    save();
}

void OpenPayments::add(const Text& paymentId, const IAP_Param& purchase) {
    keep(paymentId, purchase.verify, purchase.draw, false);
}

bool OpenPayments::remove(const Text& paymentId) {
    bool wasThere = false;
    guarded([&] {
        wasThere = stored().payments.removeIf([&](const Payment& p) { return p->paymentId == paymentId; }) > 0;
        if (wasThere) save();
    });
    return wasThere;
}

void OpenPayments::paid(const Text& paymentId) {
    guarded([&] {
        if (const Payment known = paymentOf(paymentId))
            change(*known, [](OpenPayment& p) { p.isPaid = true; });
        else
            keep(paymentId, "", nullptr, true);
    });
}

void OpenPayments::deliver() { startDelivery(Resends()); }

void OpenPayments::Draw(ServerUtil::Parameters param, ServerAPI::callback_sro reply) {
    const Payment payment = paymentOf(param);
    if (payment) askForDraw(*payment);
    const auto whenAnswered = [=](const ServerAPI::Response& response) {
        const int code = codeOf(*response);
        if (payment && code < 0) {
            if (!isLost(code)) refuse(*payment);
            CoRoutineHub::GetInstance()->startTask(askAgain(Resends()));
        } else if (payment) {
            isUndecided(param) ? remove(payment->replaces) : finish(*payment);
        }
        reply(response);
    };
    CoRoutineHub::GetInstance()->startTask(waitForTurn(param, whenAnswered));
}

void OpenPayments::Decline(const ServerUtil::Parameters& param, const ServerUtil::Parameters& other) {
    const Payment declined = paymentOf(param), wanted = paymentOf(other);
    if (declined && wanted) change(*wanted, [&](OpenPayment& p) { p.replaces = declined->paymentId; });
}
