/*
 * Adds sweeping and repeated fights to the base page, with the checks that come before them.
 * UpdateAP sets each stepper up with the highest number that configuration, today's tries and
 * stamina allow. The buttons read the number back from the stepper, have payableTimes compare it
 * with the stamina of that moment, and then call mopUpCB or autoContinuousCB, which the opener
 * provides.
 */
#include "quests/quest_prepare_ui_for_normal.h"

#include "core/caption.h"
#include "core/project_config.h"
#include "engine/toolkit/ui_group.h"
#include "engine/toolkit/ui_label.h"
#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/ranking.h"
#include "net/stuff.h"
#include "net/user_info.h"
#include "quests/quest_facts.h"
#include "ui/controls/ui_button.h"
#include "ui/controls/ui_change_quality.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(QuestPrepareUIForNormal)

bool QuestPrepareUIForNormal::Setup(const Quest& quest, Callback<> cb, Shared<PlayerData> target,
                                    Shared<Ranking> place) {
    // The base goes first, since the lines below read mapInfo.
    const bool hasTeam = QuestPrepareUI::Setup(quest, std::move(cb), std::move(target), std::move(place));
    noTeamHint->active(!hasTeam);
    areaTitleLabel->text(BattleAreaData::GetInstance()->GetAreaName(mapInfo->areaID));
    teamCostLabel->text(questFacts::limitText(*mapInfo));
    passedHint->active(mapInfo->IsPassedThisQuest());
    for (const auto& part : bossObjects) part->active(ProjectConfig::IS_BOSS_UI.contains(mapInfo->teamType()));
    return hasTeam;
}

void QuestPrepareUIForNormal::GoBattle() {
    if (!isTeamTooCostly()) QuestPrepareUI::GoBattle();
}

// Opens the pop-up itself when the answer is true, so callers just return.
bool QuestPrepareUIForNormal::isTeamTooCostly() const {
    if (questFacts::isTeamAllowed(*mapInfo, teamType())) return false;
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_lobby_questInfo_costTooMuch"));
    return true;
}

// --- Several times at once

bool QuestPrepareUIForNormal::CanDisplayMopup() const {
    // In a ranking of type PVE_RB the player needs a score above 0 before sweeping is offered;
    // without a ranking, or with one of another type, the quest's speed type decides alone.
    return mapInfo->mapSpeedBattleType == SpeedType::MopUp &&
           !(ranking && ranking->type == BATTLE_TYPE::PVE_RB && ranking->highestPoint <= 0);
}

bool QuestPrepareUIForNormal::canMopUp() const {
    // A quest without stars passes, as the loop has nothing to refuse.
    for (int i = 0; i < mapInfo->starType.count(); i++)
        if (!mapInfo->IsGotStar(i)) return false;
    return true;
}

int QuestPrepareUIForNormal::cost() const {
    bool hasBenefit = false;
    return mapInfo->GetCost(hasBenefit);
}

void QuestPrepareUIForNormal::UpdateAP() {
    QuestPrepareUI::UpdateAP();
    mopUp->active(CanDisplayMopup());
    autoContinuous->active(mapInfo->mapSpeedBattleType == SpeedType::AutoContinuous);
    if (CanDisplayMopup()) setupStepper(mopUpQuality, mopUpCost, "2_mopUp_uiLimit");
    if (mapInfo->mapSpeedBattleType == SpeedType::AutoContinuous)
        setupStepper(autoContinuousQuality, autoContinuousCost, "2_autoContinuous_uiLimit");
    mopUpBtn->SetStateCustom(mapInfo->CanUse());
    mopUpBtn->object().getOrAdd<UIGroup>().isGrey(!canMopUp());  // a tap tells why
    autoContinuousBtn->SetStateCustom(mapInfo->CanUse());
    // Until every star is earned, the hint takes the place of the stepper.
    mopUpQuality->object().active(canMopUp());
    cantMopUpHint->active(!canMopUp());
    bossMopUpHint->active(CanDisplayMopup() && mapInfo->IsBossQuest());
}

void QuestPrepareUIForNormal::ShowNews() {
    // Read before the base redraws, because UpdateAP sets the steppers up anew and the player's
    // choice would be lost.
    const int sweeps = mopUpQuality->quality, battles = autoContinuousQuality->quality;
    QuestPrepareUI::ShowNews();
    // Raises a stepper but doesn't lower it: if 5 was chosen and it now stands at 1 with a maximum
    // of 3, it goes to 3.
    for (const auto& [stepper, chosen] : {std::pair(mopUpQuality, sweeps), {autoContinuousQuality, battles}})
        if (chosen > stepper->quality) stepper->ForceUpdateQuality(std::min(chosen, stepper->qualityMax));
}

void QuestPrepareUIForNormal::setupStepper(const Slot<UIChangeQuality>& stepper, const Slot<UILabel>& costLabel,
                                           const char* limitKey) {
    constexpr int kMost = 99;
    // The smallest limit wins: with 50 configured, 3 tries left today and stamina for 2, the
    // stepper ends at 2. The limit of the day counts only for quests that have one.
    int most = std::min(ConfigIntData::GetInstance()->GetConfig(limitKey), kMost);
    if (mapInfo->HasDailyLimit(true)) most = std::min(most, mapInfo->RestDailyTimes());
    most = std::min(most, questFacts::affordableTimes(cost()));
    const auto showCost = On(this, [this, costLabel](int, int times) { costLabel->text(cost() * times); });
    const int ap = ItemData::GetInstance()->GetIDByUsage(ItemData::UsageType::AP);
    stepper->Setup(New<Stuff>(ap, cost()), most, showCost);
    // Called once by hand, so that the label fits the starting number before the player touches
    // the stepper.
    showCost(ap, stepper->quality);
}

void QuestPrepareUIForNormal::MopUpBattle() {
    if (!canMopUp()) return UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_lobby_questInfo_mopup_hint"));
    if (const int times = payableTimes(mopUpQuality)) mopUpCB(mapInfo, times, On(this, [this] { UpdateAP(); }));
}

void QuestPrepareUIForNormal::AutoContinuousBattle() {
    if (isTeamTooCostly() || leavesBattleEmpty()) return;
    const int times = payableTimes(autoContinuousQuality);
    if (times == 0) return;
    // Comes after all the checks, so a refused start leaves the helper alone.
    takeHelper();
    autoContinuousCB(times);
}

int QuestPrepareUIForNormal::payableTimes(const Slot<UIChangeQuality>& stepper) {
    const int times = stepper->quality;
    // Both callers take 0 as a reason to do nothing, be it that no number is chosen or that the
    // quest costs nothing.
    if (times <= 0 || cost() <= 0) return 0;
    // The stamina is compared again at the tap, whatever the stepper allowed when it was set up.
    if (times <= questFacts::affordableTimes(cost())) return times;
    questFacts::offerStamina(On(this, [this] { UpdateAP(); }));
    return 0;
}
