#include "shop/cashier/open_payments.h"

#include "core/client_config.h"
#include "core/co_routine_hub.h"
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

constexpr auto kSetting = ClientConfigKey::ForString::openPayments;

struct OpenPayment {
    RECORD(OpenPayment)
    FIELD(Text, account);
    FIELD(Text, paymentId);
    FIELD(Text, verify);
    FIELD(ServerUtil::Parameters, draw);  // none where the goods come at once
    FIELD(bool, isAskedFor) = false;      // the draw; the server keeps only the latest one that is undecided
    FIELD(Text, replaces);                // payment of the draw that was declined for this one
};
using Payment = Shared<OpenPayment>;
DEFINE_RECORD(OpenPayment)

List<Payment> stored() {
    List<Payment> payments = kEmpty;
    json::tryRead(ClientConfig::Get<Text>(kSetting), payments);
    return payments;
}

void store(const List<Payment>& payments) {
    ClientConfig::Set(kSetting, Text(json::write(payments)));
    const std::string file(ClientConfig::FILE_PATH_FOR_STRING);
    files::secure(LocalFileHandler::instance->dir() + "/" + file);  // money may be on its way
}

Text account() {
    const auto& device = ClientData::instance->myLocalDataCache;
    return device ? device->seqID : Text("");
}

void change(const OpenPayment& payment, const std::function<void(OpenPayment&)>& how) {
    const List<Payment> payments = stored();
    const Payment found = payments.find([&](const Payment& p) { return p->paymentId == payment.paymentId; });
    if (found) how(*found), store(payments);
}

// The server has refused. While it only knows of no money, the player may still have the platform's page open; a draw
// that was paid may be possible again later.
void refuse(const OpenPayment& payment) {
    bool isPaid = false;
    change(payment, [&](OpenPayment& p) { isPaid = std::exchange(p.isAskedFor, false), p.replaces = ""; });
    constexpr int64_t kDay = 24LL * 60 * 60 * 1000;
    const int64_t begun = numberOr<int64_t>(payment.verify.substr(payment.verify.rfind('_') + 1), 0);
    if (DateTime::now().unixMilliseconds() - begun > (isPaid ? 30 : 1) * kDay) OpenPayments::remove(payment.paymentId);
}

void askForDraw(const OpenPayment& payment) {
    change(payment, [](OpenPayment& p) { p.isAskedFor = true; });
}

// Whatever it replaces is gone for good.
bool finish(const OpenPayment& payment) {
    OpenPayments::remove(payment.replaces);
    return OpenPayments::remove(payment.paymentId);
}

// --- In the background

// A draw that waits for the player's decision comes before another one could take its place.
List<Payment> due() {
    const List<Payment> all = stored();
    List<Payment> payments = kEmpty;
    for (const bool isAskedFor : {true, false})
        for (const Payment& payment : all) {
            const auto replacesIt = [&](const Payment& other) { return other->replaces == payment->paymentId; };
            if (payment->account == account() && payment->isAskedFor == isAskedFor && !all.any(replacesIt))
                payments.add(payment);
        }
    return payments;
}

// Asks for one after the other.
struct Delivery {
    List<Payment> payments;
    Resends resends;
    int at = -1;
};
void askForNext(const Shared<Delivery>& delivery);

// Not while the player draws: a payment that he has given up must not take the place of what he looks at.
Routine startDelivery(Resends resends) {
    co_await Wait::until([] { return LobbyMode::IsInLobby() && !GachaMode::IsOpen(); });
    askForNext(New<Delivery>(due(), resends));
}

Routine askAgain(Resends resends) {
    if (!resends.again()) co_return;  // then at the next visit to the lobby
    co_await Wait::realSeconds(resends.pause());
    co_await startDelivery(resends);
}

ServerRequest::Manner quietly(const Payment& payment, const Shared<Delivery>& delivery) {
    const auto takesOver = [=](int errorCode) {
        if (OpenPayments::isLost(errorCode))
            CoRoutineHub::GetInstance()->startTask(askAgain(delivery->resends));
        else
            refuse(*payment), askForNext(delivery);
        return true;
    };
    return {.takesOver = takesOver, .changesNothing = true, .blocks = false};
}

void show(const Payment& payment, const Text& titleKey, const Shared<BattleResult>& rewards) {
    if (!rewards || !rewards->HasReward()) return;
    const Text key = "payment_" + payment->paymentId;
    UIPopManager& queue = *UIPopManager::GetInstance();
    queue.EnqueueData(
        {.key = key, .isSuper = true, .checkFunc = LobbyMode::IsInLobby, .setupFunc = [=](const Ref<Object>&) {
             ClientData::instance->rewardList = rewards->loots;
             LobbyMode::TriggerCardAnimate([=] {
                 LobbyMode::OpenRewardSettleUI(titleKey, rewards, "",
                                               [key] { UIPopManager::GetInstance()->TriggerPOPUI(key); });
             });
             return true;
         }});
    queue.TriggerPOPUI(key);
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
    return stored().find([&](const Payment& p) { return p->verify == verify; });
}

void draw(const Payment& payment, const Shared<Delivery>& delivery, bool isAccepted) {
    const ServerUtil::Parameters param = payment->draw.copy();
    param.set("isRetryEnd", isAccepted);
    askForDraw(*payment);
    ServerRequest::run(
        LobbyMode::instance.get(), quietly(payment, delivery),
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
    if (!LobbyMode::instance || ++delivery->at >= delivery->payments.count()) return;
    const Payment payment = delivery->payments[size_t(delivery->at)];
    ServerRequest::run(
        LobbyMode::instance.get(), quietly(payment, delivery),
        [&](auto reply) { ServerAPI::Velnor_GetPurchaseResult(payment->paymentId, reply); },
        [=](const ServerReply& reply) {
            if (payment->draw != nullptr) return draw(payment, delivery, false);
            if (finish(*payment))
                show(payment, "2_cashier_ui_cashier_result", reply.read<APIData::ExitBattleResult>()->finalRewards);
            askForNext(delivery);
        });
}

}  // namespace

void OpenPayments::add(const Text& paymentId, const IAP_Param& purchase) {
    const List<Payment> payments = stored();
    const auto payment = New<OpenPayment>();
    payment->account = account();
    payment->paymentId = paymentId;
    payment->verify = purchase.verify;
    payment->draw = purchase.draw;
    payments.add(payment);
    store(payments);
}

bool OpenPayments::remove(const Text& paymentId) {
    const List<Payment> payments = stored();
    const bool wasThere = payments.removeIf([&](const Payment& p) { return p->paymentId == paymentId; }) > 0;
    if (wasThere) store(payments);
    return wasThere;
}

void OpenPayments::deliver() { CoRoutineHub::GetInstance()->startTask(startDelivery(Resends())); }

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
