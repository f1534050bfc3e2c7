/*
 * Holds the steps that the skill pages share, from the price to the redraw. change() opens the
 * payment dialog, whose consent starts send(); this works through the calls and finally runs the
 * callback that calls InitializeUI.
 */
#include "social/guild/skill_lessons.h"

#include "engine/toolkit/ui_group.h"
#include "items/item_consumer.h"
#include "masterdata/refine_data.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(SkillLessons)

void SkillLessons::onCreated() {
    keepFresh(*this, [this] { InitializeUI(); });
}

void SkillLessons::Close() {
    scrollView->about(nullptr);
    UIViewFlow::Close();
}

List<Shared<Stuff>> SkillLessons::priceOf(int refineType) {
    const auto step = RefineData::GetInstance()->GetDataInfo(refineType, 0);
    // A type without data costs nothing here, and callers get an empty list instead of null.
    return step ? step->GetAllRequire() : List<Shared<Stuff>>(kEmpty);
}

void SkillLessons::showPrice(const List<Shared<Stuff>>& costs) {
    // Grey marks only the lack of means: a disabled button is not greyed here, so enable() must
    // have been called before.
    learnBtn->object().getOrAdd<UIGroup>().isGrey(learnBtn->isEnabled() && !ClientData::instance->CanPay(costs));
}

void SkillLessons::change(const Text& title, const Text& question, const List<Shared<Stuff>>& costs,
                          const std::vector<Call>& calls, bool startsOver) {
    // The pay callback needs the dialog, which exists only after OpenItemConsume returns. Both
    // therefore share this holder, which is filled last.
    const auto dialog = New<Ref<ItemConsumer>>();
    const auto pay = [=, this] {
        (*dialog)->object().active(false);
        send(calls, On(this, [=, this] {
                 // With 0 selected, showSkills picks the first skill again.
                 if (startsOver) selected = 0, scrollView->about(nullptr);
                 drawnFresh(*this);
                 InitializeUI();
             }));
    };
    *dialog = ItemConsumer::OpenItemConsume(
        "2_lobby_itemConsume", {.fixedConsume = costs, .okCB = On(this, pay), .title = title, .str = {question}});
}

void SkillLessons::send(std::vector<Call> calls, const Callback<>& show) {
    // There must be at least one call. Each success sends the rest: if the second of three fails,
    // the third is not sent, and show draws what the first has changed.
    const Call next = calls.front();
    calls.erase(calls.begin());
    ServerRequest::run(
        this, {.close = On(this, [this] { Close(); }), .alsoFetch = ServerAPI::GetMyKnightInfo}, next,
        [=, this](const ServerReply&) { calls.empty() ? show() : send(calls, show); }, show);
}
