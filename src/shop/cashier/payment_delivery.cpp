/*
 * Brings in the goods of payments that are still in the payment book. The callbacks of a round
 * share one Delivery: askForNext moves its index on and sends a request, and the handlers of
 * answers and refusals come back to it until the list ends. A payment with a draw is asked for
 * first and drawn afterwards, with a second request when the banner leaves a decision open. A
 * request that gets no answer ends the round, and a later round begins with a fresh list.
 */
#include "shop/cashier/payment_delivery.h"

#include "core/co_routine_hub.h"
#include "gacha/gacha_mode.h"
#include "lobby/lobby_mode.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "net/local_data_cache_object.h"
#include "net/server_clock.h"
#include "net/server_request.h"
#include "shop/cashier/open_payments.h"
#include "shop/cashier/payment_book.h"
#include "ui/dialogs/ui_pop_manager.h"

namespace {

using Payment = PaymentBook::Payment;

// A draw that waits for the player's decision comes before another one could take its place.
List<Payment> due() {
    const List<Payment>& all = PaymentBook::payments();
    List<Payment> payments = kEmpty;
    // Two passes put the draws already asked for in front and keep the book's order within each
    // group: A, B (asked for), C becomes B, A, C.
    for (const bool isAskedFor : {true, false})
        for (const Payment& payment : all) {
            // Looks through the whole book, not only this account's part: a payment is left out as
            // long as another one names it as replaced.
            const auto replacesIt = [&](const Payment& other) { return other->replaces == payment->paymentId; };
            // A payment without an account is asked for under whichever account is logged in. One
            // with an account waits until that account is back.
            const bool isMine = payment->account.empty() || payment->account == LocalDataCacheObject::account();
            // isPaid outweighs isGivenUp: what the platform calls paid is still asked for.
            const bool isHopeless = payment->isGivenUp && !payment->isPaid;
            if (isMine && payment->isAskedFor == isAskedFor && !all.any(replacesIt) && !isHopeless)
                payments.add(payment);
        }
    return payments;
}

// Asks for one after the other.
struct Delivery {
    List<Payment> payments;
    Resends resends;
    // Raised before it is used, so that the first payment has index 0.
    int at = -1;
    bool isOwing = false;           // the server has refused what was paid
    List<int64_t> closed = kEmpty;  // banners where it may keep a draw that the player has not got yet
};
int64_t bannerOf(const OpenPayment& payment) { return payment.draw.get("id").integer(); }
void askForNext(const Shared<Delivery>& delivery);

// Not while the player draws: a payment that he has given up must not take the place of what he looks at.
Routine whenFree(std::function<void()> then) {
    co_await Wait::until([] { return LobbyMode::IsInLobby() && !GachaMode::IsDrawing(); });
    then();
}
void startWhenFree(std::function<void()> then) { CoRoutineHub::GetInstance()->startTask(whenFree(std::move(then))); }

// The task's own copy of resends goes on into start, so the next round counts on from here and not
// from a fresh Resends.
Routine askAgain(Resends resends) {
    if (!resends.again()) co_return;  // then at the next visit to the lobby
    co_await Wait::realSeconds(resends.pause());
    PaymentDelivery::start(resends);
}

// The handler returns true for every error code, so each failure is dealt with here: the round
// ends or moves on.
ServerRequest::Manner quietly(const Payment& payment, const Shared<Delivery>& delivery) {
    // isAskedFor is read when the manner is built, which draw does before it calls setAskedFor. A
    // draw refused at its first request therefore goes to refuse, while one asked for earlier
    // closes its banner for the rest of the round.
    const auto takesOver = [=, mayBeDrawn = payment->isAskedFor](int errorCode) {
        // No answer says nothing about the payment, so the book stays as it is. The payments
        // behind this one wait for the next round too.
        if (OpenPayments::isLost(errorCode)) return PaymentDelivery::startLater(delivery->resends), true;
        // Does not stop the round; askForNext starts a later one when it reaches the end of the
        // list.
        delivery->isOwing |= payment->isPaid;
        mayBeDrawn ? delivery->closed.add(bannerOf(*payment)) : PaymentBook::refuse(*payment);
        askForNext(delivery);
        return true;
    };
    return {.takesOver = takesOver, .fetchesNothing = true, .isQuiet = true, .blocks = false};
}

void show(const Payment& payment, const Text& titleKey, const Shared<BattleResult>& rewards) {
    // The browser may report an old payment once more, and the server then repeats what it brought.
    const bool isNew = !payment->verify.empty();
    if (!isNew || !rewards || !rewards->HasReward()) return;
    // The payment's id in the key gives each payment of a round an entry of its own in the queue.
    const Text key = "payment_" + payment->paymentId;
    UIPopManager::GetInstance()->EnqueueData(
        {.key = key, .isSuper = true, .checkFunc = LobbyMode::IsInLobby, .setupFunc = [=](const Ref<Object>&) {
             // Set when the entry opens, not when it is queued: the round goes on meanwhile, and
             // further draws use the same rewardList.
             ClientData::instance->rewardList = rewards->loots;
             LobbyMode::TriggerCardAnimate([=] {
                 LobbyMode::OpenRewardSettleUI(titleKey, rewards, "",
                                               [key] { UIPopManager::GetInstance()->TriggerPOPUI(key); });
             });
             return true;
         }});
    startWhenFree([] { UIPopManager::GetInstance()->TriggerPOPUI("Payments"); });
}

// Gacha itself is the condition: while it returns false, the same request is offered again. Both
// parameters are taken by value because the coroutine goes on after its caller has returned.
Routine waitForTurn(ServerUtil::Parameters param, ServerAPI::callback_sro reply) {
    co_await Wait::until([=] { return ServerAPI::Gacha(param, reply); });
}

void draw(const Payment& payment, const Shared<Delivery>& delivery, bool isAccepted) {
    // A copy, so that isRetryEnd does not get into the draw that the book keeps.
    const ServerUtil::Parameters param = payment->draw.copy();
    param.set("isRetryEnd", isAccepted);
    ServerRequest::Manner manner = quietly(payment, delivery);
    // Marked before the request goes out: if the answer is lost, the next round knows that the
    // draw may have happened and puts it first.
    PaymentBook::setAskedFor(*payment);
    manner.blocks = GachaMode::IsOpen();  // no other draw in between
    ServerRequest::run(
        LobbyMode::instance.get(), manner, [&](auto reply) { PaymentDelivery::drawInTurn(param, reply); },
        [=](const ServerReply&) {
            // The first request says isRetryEnd false. If the banner then allows a retry, the same
            // draw is sent once more with true, which accepts it. That makes isUndecided false, so
            // there is no third request.
            if (PaymentDelivery::isUndecided(param)) return draw(payment, delivery, true);
            // Rewards are shown only if finish returns true, so a payment that was ended elsewhere
            // is not shown twice.
            if (PaymentBook::finish(*payment)) {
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
        if (delivery->isOwing) PaymentDelivery::startLater(delivery->resends);
        return;
    }
    const Payment payment = delivery->payments[size_t(delivery->at)];
    // With banner 5 in closed, further draws with id 5 are passed over in this round, so that they
    // do not push out the one that may wait there.
    if (payment->draw != nullptr && delivery->closed.contains(bannerOf(*payment))) return askForNext(delivery);
    ServerRequest::run(
        LobbyMode::instance.get(), quietly(payment, delivery),
        [&](auto reply) { ServerAPI::Velnor_GetPurchaseResult(payment->paymentId, reply); },
        [=](const ServerReply& reply) {
            // For a draw this answer is only the first half: the payment stays in the book until
            // the draw itself has succeeded.
            if (payment->draw != nullptr)
                return startWhenFree([=, lobby = LobbyMode::instance] {
                    if (lobby) draw(payment, delivery, false);  // the next one may be another player's
                });
            if (PaymentBook::finish(*payment))
                show(payment, "2_cashier_ui_cashier_result", reply.read<APIData::ExitBattleResult>()->finalRewards);
            askForNext(delivery);
        });
}

}  // namespace

void PaymentDelivery::start(Resends resends) {
    // due() runs when the player is free, not when start is called, so the list fits the book and
    // the account of that moment.
    startWhenFree([=] { askForNext(New<Delivery>(due(), resends)); });
}

void PaymentDelivery::startLater(Resends resends) { CoRoutineHub::GetInstance()->startTask(askAgain(resends)); }

void PaymentDelivery::drawInTurn(ServerCallbacks::Parameters param, ServerCallbacks::callback_sro reply) {
    CoRoutineHub::GetInstance()->startTask(waitForTurn(std::move(param), std::move(reply)));
}

bool PaymentDelivery::isUndecided(const ServerCallbacks::Parameters& param) {
    const int64_t id = param.get("id").integer();
    const auto banner = ClientData::instance->gachaList.find([id](const auto& b) { return b->id == id; });
    // A banner that is not in gachaList counts as decided, and so does a request that already
    // carries isRetryEnd true.
    return banner && banner->canRetry && !param.get("isRetryEnd").boolean();
}
