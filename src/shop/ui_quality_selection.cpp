#include "shop/ui_quality_selection.h"

#include "core/caption.h"
#include "masterdata/config_constant.h"
#include "net/stuff.h"
#include "ui/controls/ui_change_quality.h"
#include "ui/counters/ui_change_stuff.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(UIQualitySelection)

int UIQualitySelection::SYSTEM_MAX() {
    static const ConfigConstant<int> most("shop_auto_max_limit", 999);
    return most();
}

void UIQualitySelection::Setup(const Shared<Stuff>& stuff, const Shared<Stuff>& price, int max, const Text& msgKey,
                               const Text& infoOverwrite, OkCallback ok, Callback<> no, OkCallback update) {
    okCB = std::move(ok), cancelCB = std::move(no);
    const int most = std::min(max, SYSTEM_MAX());
    if (!msgKey.empty()) msgLabel->text(Caption::Get(msgKey));
    target->Setup(0, stuff, nullptr, "");
    if (!infoOverwrite.empty()) target->stuffInfo->text(infoOverwrite);
    consume->object().active(price != nullptr);
    const auto changed = [this, price, update](int quality) {
        if (price) consume->Setup(price, quality);
        okBtn->SetStateCustom(quality > 0 && quality <= stepper->qualityMax);
        update(quality);
    };
    stepper->Setup(stuff, most, On(this, [changed](int, int quality) { changed(quality); }));
    changed(stepper->quality);
    object().active(true);
}

void UIQualitySelection::ClickOk() {
    cancelCB = nullptr;
    const int quality = stepper->quality;
    const OkCallback answer = std::exchange(okCB, nullptr);
    object().active(false);
    answer(quality);
}

void UIQualitySelection::onDisabled() { std::exchange(cancelCB, nullptr)(); }
