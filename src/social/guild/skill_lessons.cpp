#include "social/guild/skill_lessons.h"

#include "items/item_consumer.h"
#include "masterdata/refine_data.h"
#include "net/stuff.h"

DEFINE_COMPONENT(SkillLessons)

void SkillLessons::Close() {
    isListToTop = true;
    UIViewFlow::Close();
}

List<Shared<Stuff>> SkillLessons::priceOf(int refineType) {
    const auto step = RefineData::GetInstance()->GetDataInfo(refineType, 0);
    return step ? step->GetAllRequire() : List<Shared<Stuff>>(kEmpty);
}

void SkillLessons::change(const Text& title, const Text& question, const List<Shared<Stuff>>& costs,
                          std::function<bool(const ServerAPI::callback_sro&)> call, bool startsOver) {
    const auto dialog = New<Ref<ItemConsumer>>();
    const auto send = [=, this] {
        (*dialog)->object().active(false);
        const auto show = On(this, [=, this] {
            if (startsOver) selected = 0, isListToTop = true;
            InitializeUI();
        });
        ServerRequest::run(
            this,
            {.close = On(this, [this] { Close(); }),
             .alsoFetch = [](const auto& reply) { ServerAPI::GetMyKnightInfo(reply); }},
            call, [=](const ServerReply&) { show(); }, show);
    };
    *dialog = ItemConsumer::OpenItemConsume(
        "2_lobby_itemConsume", {.fixedConsume = costs, .okCB = On(this, send), .title = title, .str = {question}});
}
