/*
 * Fills one bonus row or page from its Benefit and hands a click on to the callback given in
 * Setup. The bonus must be set before the object is activated, because enabling it without one
 * hides it again.
 */
#include "lobby/benefits/ui_benefit.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/base/log.h"
#include "lobby/benefits/benefit_place.h"
#include "masterdata/qualification_data.h"
#include "net/benefit.h"
#include "net/client_data.h"
#include "net/item.h"

DEFINE_COMPONENT(UIBenefit)

void UIBenefit::Setup(const Shared<Benefit>& benefit, ClickCB callback) {
    if (!benefit) return logWarning("Benefit is missing.");
    dataRef = benefit;
    clickCB = std::move(callback);
    SetupUID(format("{0}_{1}_{2}", benefit->condition, benefit->paramType, benefit->id));
    RefreshUI();
    object().active(true);
}

void UIBenefit::onEnabled() {
    if (!dataRef) object().active(false);
}

void UIBenefit::RefreshUI() const {
    dataRef->GetSprite(icon);
    infoLabel->text(dataRef->GetInfo());
    goHint->active(placeOf(*dataRef).type != CommandType::NONE);

    // A pass the player owns that carries this bonus, if there is one.
    const auto pass = ClientData::instance->myQualifies.find(
        [this](const auto& owned) { return dataRef->qualifications.contains(owned->id); });
    // The bonus ends for the player with whichever ends first. If the bonus runs ten more days but
    // the pass three, the label shows three.
    const bool endsWithPass = pass && pass->GetTime()->GetEndTime() < dataRef->time()->GetEndTime();
    TimePeriod::RestTimeType type;
    timeLabel->text(
        Caption::Get("ui_passed_title", (endsWithPass ? pass->GetTime() : dataRef->time())->GetTC_RestTime(type)));
    // Without a pass, the bonus is credited to an activity.
    if (!pass) return sourceLabel->text(Caption::Get("2_lobby_benefit_source_activity"));
    const auto info = QualificationData::GetInstance()->GetDataInfo(pass->id);
    sourceLabel->text(Caption::Get("2_lobby_benefit_source_from", info ? info->GetName() : Caption::Get("x_unknow")));
}
