// The way to a draw, and what follows it: reveals, the list of all, a second chance where there is one, extra gifts and
// the server's notices.
#include "core/caption.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "gacha/gacha.h"
#include "gacha/gacha_mode.h"
#include "lobby/lobby_mode.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "net/notify.h"
#include "net/player_replies.h"
#include "net/server_request.h"
#include "net/stuff.h"
#include "shop/cashier/iap_manager.h"
#include "shop/cashier/open_payments.h"
#include "ui/dialogs/ui_pop_up.h"

// Flag and rows change together. ShowUI reads the flag again when it has filled the list, so new
// rows are locked as well during a draw.
void GachaMode::LockSelectGacha(bool isLocked) {
    isLockGacha = isLocked;
    LockGachaDrag(isLocked);
}

// --- The question

std::string GachaMode::question(int combo) const {
    const GachaInfo& banner = *selectInfo;
    const auto left = [](const char* key, const PlayLogLimit& limit) {
        return Caption::Get(key + toText(int(limit.playLogType)), limit.RestDailyTimes());
    };
    // A banner for money has a fixed amount of its own, which is named in place of that of the
    // pressed button.
    std::string text = Caption::Get("3_gacha_ask_msg_combo", banner.IsCashierGacha() ? std::abs(banner.combo) : combo);
    if (const auto& limit = banner.playForGachaLimit; limit && limit->HasDailyLimit(true))
        text += left("3_gacha_ask_msg_gachaLimit_", *limit);

    const auto& free = combo == 1 ? banner.playForFreeOne : banner.playForFreeCombo;
    if (free && free->HasDailyLimit(true)) text += left("3_gacha_ask_msg_playForFree_", *free);
    // A free draw ends the text before any price is named.
    if (isFree(combo)) return text + Caption::Get("3_gacha_ask_msg_end");
    if (banner.IsCashierGacha()) {
        text += Caption::Get("3_gacha_ask_msg_consume_realMoney", banner.GetCurreny(), banner.GetPrice());
    } else {
        const auto item = ItemData::GetInstance()->GetDataInfo(banner.consumeID);
        text += Caption::Get("3_gacha_ask_msg_consume",
                             ItemData::IsPaidGem(banner.consumeID) ? Caption::Get("3_gacha_paidGem") : "",
                             item ? item->GetName() : "", priceOf(combo));
    }
    return text + Caption::Get("3_gacha_ask_msg_end");
}

void GachaMode::ask(int combo, const Callback<>& yes, const Callback<>& no) {
    UIPopUp_::Open(selectInfo->GetName(), question(combo), yes, no);
}

void GachaMode::CheckGacha(int combo) {
    if (isLockGacha || !selectInfo) return;
    // Locked before the question is asked, so that nobody can move to another banner while it is
    // open: the answer and all that follows read selectInfo again. Declining or failing unlocks;
    // otherwise the lock stays until ShowNotify has no notice left.
    LockSelectGacha(true);
    const auto& free = combo == 1 ? selectInfo->playForFreeOne : selectInfo->playForFreeCombo;
    gachaParam = {{"id", selectInfo->id}, {"amount", combo}, {"isReplace", false}, {"isRetryEnd", false}};
    // A banner for money names an item and its amount only if it has a daily free draw; its paid
    // draws go through the purchase instead.
    if (!selectInfo->IsCashierGacha() || (free && free->HasDailyLimit(true))) {
        gachaParam.set("consumeID", selectInfo->consumeID);
        gachaParam.set("consumeAmount", priceOf(combo));
    }
    const auto unlock = On(this, [this] { LockSelectGacha(false); });
    ask(combo, On(this, [this, unlock] { AskGachaAns(unlock); }), unlock);
}

// --- The draw

// `failed` lets the player go on without it. Until it has come, an earlier one may still be kept.
void GachaMode::AskGachaAns(const Callback<>& failed) {
    // A copy, because gachaParam must go on describing the earlier draw, which accept may still
    // send, until the new one has come. The "verify" set below stays out of it, too.
    const ServerAPI::Parameters param = gachaParam.copy();
    if (!selectInfo->IsCashierGacha() || isFree(int(param.get("amount").integer()))) return draw(param, failed);
    const auto product = CashierData::GetInstance()->GetProduct(selectInfo->cashierID);
    if (!product) return UIPopUp_::Open(selectInfo->GetName(), Caption::Get("99_purhcase_precheckFailed"), failed);

    const auto purchase = New<IAP_Param>(product, "GACHA_" + toText(selectInfo->cashierID));
    // By this entry send tells a paid draw from the others.
    param.set("verify", purchase->verify);
    purchase->draw = param;
    purchase->Callback_PurchaseCallBack = On(this, [=, this](bool isPaid, const Text&) {
        if (!isPaid) return failed();
        // Before draw, whose success overwrites gachaParam: here it still describes the earlier
        // draw, and param the one just paid for.
        OpenPayments::Decline(gachaParam, param);
        draw(param, failed);
    });
    LobbyMode::instance->iapManager->Purchase(purchase);
}

void GachaMode::draw(const ServerAPI::Parameters& param, const Callback<>& failed) {
    const auto show = [=, this](const List<int>& cards) {
        // Only now does the new draw take the place of the earlier one, for a later retry or
        // accept.
        gachaParam = param;
        reveal(cards);
    };
    // If the reply was lost but the rewards are there, the list of drawn cards is not known. It is
    // passed on empty, and reveal then shows each reward under its own id.
    send(
        param, failed, [=](const ServerReply& reply) { show(reply.read<APIData::GachaResult>()->cardList); },
        [=] { show(kEmpty); });
}

void GachaMode::send(const ServerAPI::Parameters& param, const Callback<>& failed, Callback<const ServerReply&> done,
                     Callback<> isDrawn) {
    // Emptied before the request, because hasCome takes a filled rewardList as proof that this
    // draw has arrived. Rewards left from before would pass for it.
    ClientData::instance->rewardList = ClientData::instance->bonusList = kEmpty;  // of an earlier reply
    const bool isPaid = param.contains("verify");
    const auto leave = On(this, [this] {
        // Unlocking comes first, since LeaveGacha does nothing while a draw is under way.
        LockSelectGacha(false);
        LeaveGacha();
    });
    // To ask for the banners is to leave the ferry: a draw that may still be declined would come by letter. So the next
    // one waits until they are there.
    const auto refused = On(this, [=, this] {
        failed();
        if (!isPaid && !isUndecided) fetchBanners();
    });
    // Returning true takes the error over. That is done only for a paid draw whose reply was lost:
    // the player is told that it comes later and then leaves, and `failed` is not called from
    // here.
    const auto promise = [=](int errorCode) {
        if (!isPaid || !OpenPayments::isLost(errorCode)) return false;
        UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_cashier_comesLater"), leave);
        return true;
    };
    const auto hasCome = [isDrawn] {
        if (ClientData::instance->rewardList.empty()) return false;
        isDrawn();
        return true;
    };
    // When nothing could be sent, `failed` is called directly, without fetching the banners. A
    // paid draw goes through OpenPayments and always counts as sent.
    const bool isSent = ServerRequest::run(
        this,
        {.failedCaption = "3_gacha_goGachaFailed",
         .action = "3_gacha_goGacha",
         .takesOver = promise,
         .close = leave,
         .wasDone = hasCome,
         .fetchesNothing = isPaid,  // it is asked for again
         .tellsLobby = false},
        [=](auto reply) { return isPaid ? (OpenPayments::Draw(param, reply), true) : ServerAPI::Gacha(param, reply); },
        done, refused);
    if (!isSent) failed();
}

// A card that arrived as something else, such as its fragments, is revealed as the card.
void GachaMode::reveal(const List<int>& drawnCards) {
    // Set until finish or until the ferry closes. Meanwhile send does not fetch the banners after
    // a refusal.
    isUndecided = selectInfo->canRetry;
    // Held in the callbacks from here on, as the reveals take time and the player's data may
    // change under them.
    const auto drawn = ClientData::instance->rewardList;
    drawnBonus = ClientData::instance->bonusList;
    List<Gacha::Reward> rewards = kEmpty;
    // If card 1200 was drawn and came as item 55, the reward is shown with id 1200 and the stuff
    // of 55. If 1200 is not among the drawn cards, or originID is 0, it is shown as 55.
    for (const auto& stuff : drawn)
        rewards.add({stuff->originID > 0 && drawnCards.contains(stuff->originID) ? stuff->originID : stuff->id, stuff});
    MusicManager::stop(0.5f);
    const auto shown = On(this, [this, drawn] {
        MusicManager::play(ProjectConfig::MUSIC_GACHA, 1, 1);
        showResults(drawn);
    });
    Gacha::Play(rewards, selectInfo->gachaAnimBundle(), selectInfo->gachaAnimAsset(), shown,
                hasGachaVideo ? GACHA_ANIMATE_TIME_SEC : 0);
}

// Nobody waits for the result. When a displayed banner's record has been replaced, hasNewBanners
// lets the refresh in onCreated build the list anew.
void GachaMode::fetchBanners() {
    ServerRequest::run(
        this, {.fetchesNothing = true, .isQuiet = true, .tellsLobby = false},
        [](auto reply) { ServerAPI::GetGachaList(reply); }, nullptr);
}

void GachaMode::SkipGacha() { Gacha::SkipCurrent(); }

void GachaMode::showResults(const List<Shared<Stuff>>& drawn) {
    ClientData::instance->rewardList = drawn;  // other replies may have come meanwhile
    const auto finished = On(this, [this] { finish(); });
    const bool isShown =
        selectInfo->canRetry
            ? LobbyMode::ShowRewardResult("2_lobby_resultTitle_gacha", 2, On(this, [this, drawn] { retry(drawn); }),
                                          On(this, [this] { accept(); }), true)
            : LobbyMode::ShowRewardResult("2_lobby_resultTitle_gacha", 0, finished, finished, true);
    // Without the page no button would ever lead on, and the ferry would stay locked.
    if (!isShown) finish();
}

// Whoever gets no other draw still has this one. Nobody pays money a second time without having read how much.
void GachaMode::retry(const List<Shared<Stuff>>& drawn) {
    // Used both for "no" and for a failed draw: either way the same results are open again with
    // the same choice.
    const auto back = On(this, [this, drawn] { showResults(drawn); });
    if (!selectInfo->IsCashierGacha()) return AskGachaAns(back);
    ask(int(gachaParam.get("amount").integer()), On(this, [this, back] { AskGachaAns(back); }), back);
}

// What the server does not let him keep now comes by itself later; until then, another draw would take its place.
void GachaMode::accept() {
    gachaParam.set("isRetryEnd", true);
    // Takes any arguments, because it serves both as the callback with a reply and as the one
    // without.
    const auto finished = [this](auto&&...) { finish(); };
    const auto leave = On(this, [this] {
        LockSelectGacha(false);
        LeaveGacha();
    });
    send(gachaParam, leave, finished, finished);
}

// --- What else there is

void GachaMode::finish() {
    isUndecided = false;
    // It runs beside the pages opened below. The lock still holds, so the new rows cannot be
    // dragged until the last notice is closed.
    startTask(ShowUI());  // with what is left to draw
    // The reply to accept may have brought gifts of its own, and those come first. Otherwise the
    // ones kept by reveal are put back, since send has emptied the list.
    if (auto& bonus = ClientData::instance->bonusList; bonus.empty()) bonus = drawnBonus;
    drawnBonus = kEmpty;
    const auto notices = On(this, [this] { ShowNotify(0); });
    if (!LobbyMode::ShowRewardResult("2_lobby_resultTitle_gachaBonus", 0, notices, notices, false)) ShowNotify(0);
}

// Opens one notice at a time and goes on behind it once it is closed. With a "msg", another type
// and a "msg", it opens 0, then 2, and then ends the lock that CheckGacha began.
void GachaMode::ShowNotify(int from) {
    const auto& notices = ClientData::instance->noResponseNotify;
    for (int i = from; i < notices.count(); i++) {
        const auto notice = notices[size_t(i)];
        if (notice->type != "msg" || notice->read) continue;
        return UIPopUp_::Open(notice->title, notice->msg, On(this, [this, notice, i] {
                                  notice->read = true;
                                  ShowNotify(i + 1);
                              }));
    }
    LockSelectGacha(false);
}
