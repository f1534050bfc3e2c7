#include "shop/cashier/open_payments.h"

#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "engine/text/number.h"
#include "engine/web/resends.h"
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
};
using Payment = Shared<OpenPayment>;
DEFINE_RECORD(OpenPayment)

List<Payment> stored() {
    List<Payment> payments = kEmpty;
    json::tryRead(ClientConfig::Get<Text>(kSetting), payments);
    return payments;
}

void store(const List<Payment>& payments) { ClientConfig::Set(kSetting, Text(json::write(payments))); }

Text account() {
    const auto& device = ClientData::instance->myLocalDataCache;
    return device ? device->seqID : Text("");
}

// The server has refused: nothing was paid. But the player may still have the platform's page open.
void forgetOld(const OpenPayment& payment) {
    constexpr int64_t kDay = 24LL * 60 * 60 * 1000;
    const int64_t begun = numberOr<int64_t>(payment.verify.substr(payment.verify.rfind('_') + 1), 0);
    if (DateTime::now().unixMilliseconds() - begun > kDay) OpenPayments::remove(payment.paymentId);
}

// --- In the background

void ask(const Payment& payment, Resends resends);

Routine askAgain(Payment payment, Resends resends) {
    if (!resends.again()) co_return;  // then at the next visit to the lobby
    co_await Wait::realSeconds(resends.pause());
    co_await Wait::until(LobbyMode::IsInLobby);
    ask(payment, resends);
}

ServerRequest::Manner quietly(const Payment& payment, const Resends& resends) {
    const auto takesOver = [=](int errorCode) {
        if (OpenPayments::isLost(errorCode))
            CoRoutineHub::GetInstance()->startTask(askAgain(payment, resends));
        else
            forgetOld(*payment);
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

bool isDone(const ServerResponseObject& response) {
    APIData::Response answer;
    return !response.IsFailed && json::tryRead(response.Result, answer) && answer.errorCode >= 0;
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

void draw(const Payment& payment, const Resends& resends, bool isAccepted) {
    const ServerUtil::Parameters param = payment->draw.copy();
    param.set("isRetryEnd", isAccepted);
    ServerRequest::run(
        LobbyMode::instance.get(), quietly(payment, resends),
        [&](auto reply) { CoRoutineHub::GetInstance()->startTask(waitForTurn(param, reply)); },
        [=](const ServerReply&) {
            if (isUndecided(param)) return draw(payment, resends, true);
            if (!OpenPayments::remove(payment->paymentId)) return;
            const auto rewards = New<BattleResult>();
            rewards->loots = ClientData::instance->rewardList;
            show(payment, "2_lobby_resultTitle_gacha", rewards);
        });
}

void ask(const Payment& payment, Resends resends) {
    if (!LobbyMode::instance) return;
    ServerRequest::run(
        LobbyMode::instance.get(), quietly(payment, resends),
        [&](auto reply) { ServerAPI::Velnor_GetPurchaseResult(payment->paymentId, reply); },
        [=](const ServerReply& reply) {
            if (payment->draw != nullptr) return draw(payment, resends, false);
            if (OpenPayments::remove(payment->paymentId))
                show(payment, "2_cashier_ui_cashier_result", reply.read<APIData::ExitBattleResult>()->finalRewards);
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

void OpenPayments::deliver(const Text& paymentId) {
    for (const Payment& payment : stored())
        if (payment->account == account() && (paymentId.empty() || payment->paymentId == paymentId))
            ask(payment, Resends());
}

void OpenPayments::Draw(ServerUtil::Parameters param, ServerAPI::callback_sro reply) {
    const Payment payment = paymentOf(param);
    const auto whenAnswered = [=](const ServerAPI::Response& response) {
        if (payment && !isDone(*response))
            CoRoutineHub::GetInstance()->startTask(askAgain(payment, Resends()));
        else if (payment && !isUndecided(param))
            remove(payment->paymentId);
        reply(response);
    };
    CoRoutineHub::GetInstance()->startTask(waitForTurn(param, whenAnswered));
}

void OpenPayments::Decline(const ServerUtil::Parameters& param) {
    if (const Payment payment = paymentOf(param)) remove(payment->paymentId);
}
