/*
 * Starts a battle and gives it what it needs from settings, screen and master data. The first
 * frame runs the setup and, if that succeeds, the task in which a TurnLoop plays the battle. New
 * waves make a round trip: the controller asks the screen, whose default comes back to
 * PlaceUnits() with a test for the units wanted. Units added through addUnit() are owned here,
 * while lists and figures only refer to them.
 */
#include "battle/turn_base_battle_controller.h"

#include "battle/battle_set_up.h"
#include "battle/screen/ui_battle_start.h"
#include "battle/turn_loop.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "engine/frame/game_clock.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/player_data.h"
#include "ui/controls/ui_button.h"

DEFINE_COMPONENT(TurnBaseBattleController)

Ref<TurnBaseBattleController> TurnBaseBattleController::Instance;

void TurnBaseBattleController::onCreated() { turnBaseBattleUI->SetActiveFadeOut(true); }

void TurnBaseBattleController::onFrame() {
    // The label follows isAuto by comparison, so it is right whoever changes the public field.
    // labelled is empty at first and equals neither value, so the first frame writes the label in
    // either case.
    if (labelled == isAuto) return;
    labelled = isAuto;
    turnBaseBattleUI->SetAutoLabel(Caption::Get(isAuto ? "bt_automode_auto" : "bt_automode_manual"));
}

void TurnBaseBattleController::ChangeSpeed() {
    isSpeedUp = !isSpeedUp;
    ClientConfig::Set(ClientConfigKey::ForBool::battle_isSpeedUp, isSpeedUp);
    AdjustSpeed();
}

void TurnBaseBattleController::AdjustSpeed() {
    PlaySpeed = isSpeedUp ? GetMaxSpeed() : 1.5f;
    turnBaseBattleUI->AdjustSpeed(PlaySpeed);
    // During a pause the time scale is 0 and setting it would let the battle run on; the new speed
    // is then only kept in PlaySpeed.
    if (GameClock::timeScale() > 0) GameClock::timeScale(PlaySpeed);  // a pause ends when its page closes
}

// GetVIPParam() takes two variables for its answer, of which only speed is used. Without a player
// or profile the result is 1.
float TurnBaseBattleController::GetMaxSpeed() const {
    int whole = 0;
    float speed = 1;
    if (myPlayerData && myPlayerData->profile)
        myPlayerData->profile->GetVIPParam(VIPCurveData::TYPE::BattleSpeed, whole, speed);
    return speed;
}

void TurnBaseBattleController::ToggleAuto() {
    isAuto = !isAuto;
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, isAuto);
}

void TurnBaseBattleController::PlayBGM() const {
    MusicManager::play(map->bgm.empty() ? Text(ProjectConfig::BATTLE_DEFAULT_BGM) : map->bgm, 1, 0);
}

// Fallen figures of team 0, the allies, leave before the next wave is placed.
void TurnBaseBattleController::AllyWaveRefresh() {
    UIBattleUnit::RemoveDeadUnit(0);
    turnBaseBattleUI->AllyWaveRefresh();
}

// An unknown area counts as one without guild skills.
bool TurnBaseBattleController::CanUseGuildSkill(int areaID) {
    const auto area = BattleAreaData::GetInstance()->GetDataInfo(areaID);
    return area && area->category != BattleAreaData::Information::Category::PVP_ARENA;
}

// Looks through the owner's cards for the unit's asset id. A matching card without a skin does not
// end the search; if no match has one, or the unit has no owner, its own info is used.
BattleUnitData::CardInfo TurnBaseBattleController::GetSkinInfoOverride(Unit unit) const {
    if (unit->playerDataRef)
        for (const Shared<Card>& card : unit->playerDataRef->cards)
            if (card->assetID == unit->assetID)
                if (const auto skin = card->GetSkinInfo()) return skin;
    return unit->infoRef;
}

// Each unit has its own allocation, so references to it stay valid when units_ grows. The caller
// still has to enter the unit in the lists of the battle.
TurnBaseBattleController::Unit TurnBaseBattleController::addUnit(std::unique_ptr<BattleUnitData> unit) {
    return *units_.emplace_back(std::move(unit));
}

void TurnBaseBattleController::PlaceUnits(const std::function<bool(const BattleUnitData&)>& test) {
    // ListUnitData is sorted again and again; this list makes the order of the figures independent
    // of that.
    for (const Unit& unit : OriginListUnitData)
        if (test(*unit)) PlaceUnit(unit);
}

TurnBaseBattleController::Figure TurnBaseBattleController::PlaceUnit(Unit unit) {
    const bool isAlly = unit->Team == 0;
    const Ref<UIGrid> grid = isAlly ? AllyGrid : EnemyGrid;
    // Without a grid the figure is put under the controller's own object.
    const Figure figure =
        UIBattleUnit::AddUnit(isAlly ? AllyObject : EnemyObject, grid ? grid->object() : object(), unit);
    figure->object().name((isAlly ? "Ally_" : "Enemy_") + unit->key);
    if (UIButton* const button = figure->TargetToken->get<UIButton>()) {
        // The ID has to be in place before RegisterID() is called.
        button->buttonID = figure->object().name();  // the tutorial waits for it
        button->RegisterID();
    }
    return figure;
}

void TurnBaseBattleController::layOutField() {
    AllyGrid->requestLayout();
    EnemyGrid->requestLayout();
}

Routine TurnBaseBattleController::waitFor(std::string what, std::function<bool()> isThere) {
    constexpr double kLongest = 20;  // seconds of the game
    // The condition is tested before the first wait, so something already there costs no frame.
    // Giving up after 20 seconds is a normal return: the caller cannot tell it from success and
    // must test again if it matters.
    for (double waited = 0; !isThere(); waited += GameClock::frameTime()) {
        if (waited > kLongest) {
            logWarning("The battle goes on without " + what);
            co_return;
        }
        co_await Wait::frame();
    }
}

TurnBaseBattleController::Skill TurnBaseBattleController::skillOf(int id) {
    if (id <= 0) return nullptr;
    const Skill skill = SkillData::GetInstance()->GetDataInfo(id);
    // An entry with another id than the one asked for counts as unknown: if 999 brought entry 1,
    // the result would be none.
    return skill->id == id ? skill : nullptr;
}

Ref<UIBattleStart> TurnBaseBattleController::GetBattleStartUI() const {
    return openBanner(ConfigStringData::GetInstance()->GetConfig("bt_battleStart_pvp_uiAsset"));
}

// Both banners come from the same bundle and differ only in the asset. The page is opened
// inactive, so the caller has to show it; a page without the component gives none.
Ref<UIBattleStart> TurnBaseBattleController::openBanner(std::string_view asset) const {
    const Text bundle = ConfigStringData::GetInstance()->GetConfig("bt_battleStart_pvp_uiBundle");
    const Ref<Object> page = turnBaseBattleUI->OpenUI(bundle, asset, false);
    return page ? Ref<UIBattleStart>(page->get<UIBattleStart>()) : nullptr;
}

Ref<Object> TurnBaseBattleController::showEffect(const std::string& name, Figure at) {
    if (!at) return nullptr;
    const Ref<Object> effect = turnBaseBattleUI->CreateFX(name, at->standsAt(), {1, 1, 1});
    // The effect removes itself, so callers may drop the result.
    if (effect) effect->destroyAfter(5);
    return effect;
}

Routine TurnBaseBattleController::Logic() {
    TurnLoop loop(*this);
    std::string problem;
    try {
        co_await loop.run();
    } catch (const std::exception& error) {
        // The text is copied because the exception is gone after this block.
        problem = error.what();
    }
    // finish() stops this task, so a battle that ended that way does not get here. If the loop
    // simply returns, problem is empty.
    abandon(problem);
}

void TurnBaseBattleController::onFirstFrame() {
    if (BattleSetUp(*this).run()) startTask(Logic());
}
