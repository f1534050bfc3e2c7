/*
 * Runs the battle screen: banners, log, background, moves of the stage, cut-ins, effects and
 * damage numbers. Turn, wave and speed are read from the battle controller. onFirstFrame records
 * where the stage, the enemies' row and the background stand, and later moves are computed from
 * those places, so they do not add up. The dark of a transition lasts until StartTurn fades it. A
 * close view from AttackBegins lasts until ActionEnds, with isClose as the mark between them,
 * which also sets the size of damage numbers.
 */
#include "battle/screen/turn_base_battle_ui.h"

#include "battle/battle_data_cache.h"
#include "battle/battle_events.h"
#include "battle/screen/in_battle_time.h"
#include "battle/turn_base_battle_controller.h"
#include "core/caption.h"
#include "core/file_manager.h"
#include "engine/base/log.h"
#include "engine/scene/component_of.h"
#include "engine/template/template.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_group.h"
#include "engine/tween/tween_color.h"
#include "engine/tween/tween_place.h"
#include "masterdata/card_information.h"
#include "masterdata/vip_curve_data.h"
#include "ui/dialogs/ui_pop_up_double_input.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_options.h"

DEFINE_COMPONENT(TurnBaseBattleUI)

static constexpr int kMostLines = 3;  // more would lie over the fighters
static constexpr float kUsualSpeed = 1.5f;

void TurnBaseBattleUI::onCreated() {
    const Ref<Object> root = uiRoot;
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
    UIPopUpInput::InitUIPopUp(root);
    UIPopUpDoubleInput::InitUIPopUp(root);
    UIPopUpNoReply::InitUIPopUp(root);
    UIPopUpOptions::InitUIPopUp(root);
}

void TurnBaseBattleUI::onFirstFrame() {
    LogObject::Logs = nullptr;
    enemyGridOriginPos = EnemyGrid->object().position();
    BGOriginPos = BG->position();
    stageOriginPos = stage->position();
    TurnLabel->text(Caption::Get("4_btLog_turnStart", 1));
}

void TurnBaseBattleUI::SetEnableFadeOut(bool enable) {
    if (TweenAlpha* const tween = fadeOut->get<TweenAlpha>()) tween->enabled(enable);
}

void TurnBaseBattleUI::SetActiveUIPanel(bool active) {
    for (const auto& part : {uiPanel, stage}) part->active(active);
    if (!active) ClosePages();
}

void TurnBaseBattleUI::ClosePages() {
    for (Object* const page : pages->children()) page->active(false);
}

void TurnBaseBattleUI::SetTurnPanelLabel(const std::string& text) {
    TurnPanelLabel->text(Caption::Get("4_btLog_turnStart", text));
}

// The lowest level of patrons who can make battles faster.
static Shared<VIPCurveData::Information> firstFaster() {
    // The search takes the first step above the usual speed; there may be none, which both callers
    // check.
    return VIPCurveData::GetInstance()->GetDataInfos(VIPCurveData::TYPE::BattleSpeed).find([](const auto& step) {
        return step->param2 > kUsualSpeed;
    });
}

void TurnBaseBattleUI::AdjustSpeed(float PlaySpeed) {
    SpeedIcon->active(PlaySpeed != kUsualSpeed);
    speedButton->getOrAdd<UIGroup>().isGrey(!canChangeSpeed());
    const float own = turnBaseBattleController->GetMaxSpeed();
    const auto patrons = firstFaster();
    // With a maximum of 1.5 of one's own and patrons from 2 on, the label names 2, as what could
    // be had; with a higher maximum of one's own it names that.
    speed->text(Caption::Get("4_battle_speed", own > kUsualSpeed || !patrons ? own : float(patrons->param2)));
}

bool TurnBaseBattleUI::canChangeSpeed() const {
    const TurnBaseBattleController& battle = *turnBaseBattleController;
    // A battle that already runs at another speed may be changed even without a higher maximum, or
    // there would be no way back to the usual one.
    return battle.PlaySpeed != kUsualSpeed || battle.GetMaxSpeed() > kUsualSpeed;
}

void TurnBaseBattleUI::ChangeSpeed() {
    if (canChangeSpeed()) return turnBaseBattleController->ChangeSpeed();
    if (const auto patrons = firstFaster())
        PopUpNoReplyQuickMsg(Caption::Get("4_battle_speed_patrons", patrons->ordinal));
}

void TurnBaseBattleUI::ShowQuest() {
    // Setup comes first, because UpdateTurn switches the panel on and a panel that is not set up
    // closes itself. Later calls only bring the turn up to date.
    if (!questPanel->IsInitialize()) questPanel->Setup(turnBaseBattleController->map);
    questPanel->UpdateTurn(turnBaseBattleController->TurnCount);
}

// A scene of several layers, or a single picture. Those with depth are in a bundle of their own.
void TurnBaseBattleUI::SetBGTexture(const Text& mapBG) {
    if (!BG || mapBG.empty()) return;
    const bool hasDepth = mapBG.find("bg3d") != mapBG.npos;
    const auto layers = FileManager::LoadTemplate(hasDepth ? "bg3d" : "bg", mapBG);
    const auto picture = layers ? nullptr : FileManager::LoadBG(mapBG);
    if (!layers && !picture) return;
    // The children are copied to a list of their own, as destroying them may change the one that
    // is walked.
    for (Object* old : std::vector<Object*>(BG->children())) old->active(false), old->destroy();
    if (layers)
        layers->make(Ref<Object>(BG));
    else
        Object::make("picture", Ref<Object>(BG)).add<UITexture>().mainTexture(picture);
}

void TurnBaseBattleUI::PrintLog(const std::string& msg, Color color) {
    if (!LogObjectTemplate) return;
    // Remove takes the oldest line off the list at once, so the count stays at three after the new
    // one is added.
    if (LogObject::Logs.count() >= kMostLines) LogObject::Logs[0]->Remove();
    Object& line = LogObjectTemplate->object().copy(Logs->object());
    line.position({-500, 0, 0});
    LogObject& shown = componentOf<LogObject>(line);
    shown.Text->text(msg);
    shown.Back->color({color.r / 2, color.g / 2, color.b / 2, 0.67f});
    line.active(true);
    // The line would add itself in its first frame, too, but looks first whether it is listed.
    LogObject::Logs.add(shown);  // more may come in the same frame
    Logs->requestLayout();
}

Routine TurnBaseBattleUI::QuickMsg() {
    co_await Wait::frame();
    if (!popUpNoReply || BattleDataCache::autoContinuousCounter < 1) co_return;
    popUpNoReply->QuickMsg(Caption::Get("4_battle_autoContinuousCounter", BattleDataCache::autoContinuousCounter));
    co_await Wait::seconds(1);
    co_await Wait::frame();
}

Routine TurnBaseBattleUI::ShowHintObject(std::string text, float time) {
    HintObject->active(true);
    HintLabel->text(text);
    co_await Wait::seconds(time);
    HintObject->active(false);
}

Ref<Object> TurnBaseBattleUI::OpenUI(std::string_view bundleName, std::string_view uiName, bool active) {
    Ref<Object>& page = uiList[std::string(bundleName) + "_" + std::string(uiName)];
    if (page)
        page->active(active);
    else
        page = FileManager::OpenUI(bundleName, uiName, Ref<Object>(uiRoot), active);
    return page;
}

void TurnBaseBattleUI::StartTurn(int turnCount) {
    inBattleTime(TweenAlpha::Begin(TransitionPanel->object(), 1, 0));
    inBattleTime(TweenScale::Begin(*stage, 1, {1, 1, 1}));
    TurnLabel->text(Caption::Get("4_btLog_turnStart", turnCount));  // a bare number would not say what it counts
    BattleEvents::talk(turnCount == 1 ? "stage" : "command");
}

Routine TurnBaseBattleUI::TurnBegin() {
    TurnPanel->active(true);
    co_await Wait::seconds(2);
    TurnPanel->active(false);
    TransitionPanel->object().active(false);
}

Routine TurnBaseBattleUI::EnemyNextWaveTransition() {
    const TurnBaseBattleController& battle = *turnBaseBattleController;
    // Waves count from 0: a CurrentEnemyWave of 1 and a MaxEnemyWave of 2 are given to the caption
    // as 2 and 3.
    return darken(true, Caption::Get("4_battle_nextWave", battle.CurrentEnemyWave + 1, battle.MaxEnemyWave + 1));
}

// Where there is an opponent, a banner tells what comes.
Routine TurnBaseBattleUI::GVGNextBattleTransition() {
    const TurnBaseBattleController& battle = *turnBaseBattleController;
    // The index counts from 0, but BattleCount is a count already and gets no 1 added.
    return darken(true, battle.enemyData ? std::string()
                                         : Caption::Get("4_battle_nextBattle", battle.CurrentGVGIndex + 1,
                                                        battle.map->BattleCount()));
}

Routine TurnBaseBattleUI::AllyNextWaveTransition() { return darken(false, Caption::Get("4_battle_nextAllies")); }

// The text is taken by value, since a routine goes on after its caller's temporary string is gone.
Routine TurnBaseBattleUI::darken(bool zooms, std::string whatComes) {
    whatComesLabel->text(whatComes);
    if (zooms) inBattleTime(TweenScale::Begin(*stage, 2, {2, 2, 2}));
    // Clear before it is switched on, or the screen would flash dark.
    TransitionPanel->alpha(0);
    TransitionPanel->object().active(true);
    inBattleTime(TweenAlpha::Begin(TransitionPanel->object(), 1.25f, 1));
    co_await Wait::seconds(3);
}

// The enemies' row slides towards the one that acts, and the scene a little with it.
void TurnBaseBattleUI::EnemyFocus(Ref<UIBattleUnit> focused) {
    // For a unit at x 300 the row goes 60 to the left and the background 22.5 to the right; with
    // nobody in focus both return to where they began.
    const float x = focused ? focused->object().position().x : 0, seconds = focused ? 0.15f : 0.2f;
    inBattleTime(TweenPosition::Begin(EnemyGrid->object(), seconds, enemyGridOriginPos - Vec3(0.2f * x, 0, 0)));
    if (BG) inBattleTime(TweenPosition::Begin(*BG, seconds, BGOriginPos + Vec3(0.075f * x, 0, 0)));
}

// The eyes shall go to who is hit: the stage comes nearer, and everybody else steps into the dark. What one does for
// the own side needs no such show.
void TurnBaseBattleUI::AttackBegins(Ref<UIBattleUnit> attacker, Ref<UIBattleUnit> target) {
    // Without an attacker the side counts as 0. The target must be given.
    const int side = attacker ? attacker->Data->Team : 0;
    if (side == target->Data->Team) return ActionEnds();
    // All are marked before anyone is moved; the target keeps its light and its plate, the
    // attacker only its light.
    for (const Ref<UIBattleUnit>& figure : UIBattleUnit::onField()) {
        figure->isDark = figure != target && figure != attacker;
        figure->plate->active(figure == target);
    }
    for (const Ref<UIBattleUnit>& figure : UIBattleUnit::onField())
        if (figure != attacker) figure == target ? figure->comeBack() : figure->makeRoomAt(*target);
    if (target->isAway()) target->rest();  // whoever is answered has gone back by then
    // Measured in the stage's own coordinates, so a stage that is still moved or enlarged by the
    // last attack gives the same x.
    const float x = stage->worldMatrix().inverse().point(target->object().worldPosition()).x;
    // A target at x 200 would stand at 240 once enlarged by 1.2; the shift of -140 brings it to
    // 100 from the stage's usual origin, nearer to it but still on the same side.
    moveStage({-0.7f * x, -100, 0}, 1.2f, 0.5f);
    isClose = true;
    if (attacker) attacker->jumpTo(*target);
}

void TurnBaseBattleUI::ActionEnds() {
    // Does nothing when no close view is on, so it may be called after any action.
    if (!std::exchange(isClose, false)) return;
    for (const Ref<UIBattleUnit>& figure : UIBattleUnit::onField()) {
        figure->isDark = false;
        figure->plate->active(true);
        figure->comeBack();
    }
    moveStage({}, 1, 0);
}

void TurnBaseBattleUI::moveStage(Vec3 way, float size, float darkness) {
    constexpr float kSeconds = 0.2f;
    inBattleTime(TweenPosition::Begin(*stage, kSeconds, stageOriginPos + way)).ease = Ease::OutCubic;
    inBattleTime(TweenScale::Begin(*stage, kSeconds, {size, size, 1})).ease = Ease::OutCubic;
    inBattleTime(TweenAlpha::Begin(*dusk, kSeconds, darkness));
}

Routine TurnBaseBattleUI::CustomCameraCutInFX(Text fxFileName, Ref<UIBattleUnit> unit, int overrideUnitID) {
    if (fxFileName.empty()) co_return;
    const auto source = FileManager::LoadCutScene(fxFileName);
    if (!source) co_return co_await showPicture(unit);
    CameraCutInFX->active(true);
    const Ref<Object> scene = source->make(Ref<Object>(uiRoot));
    scene->scale(1), scene->position({});
    CutinControllor* const controller = scene->get<CutinControllor>();
    if (controller) logWarning("Get cutin controller!");
    // -1 stands for no override. An override wins over the skin of the unit, which is used only
    // when none is given.
    if (controller && (unit || overrideUnitID != -1)) {
        const auto skin = unit ? turnBaseBattleController->GetSkinInfoOverride(unit->Data) : nullptr;
        const int own = skin ? skin->id : -1;
        controller->Init(overrideUnitID != -1 ? overrideUnitID : own, nullptr, false, nullptr);
    }
    // A CutinControllor destroys its object when its life is over, which ends this wait; a scene
    // that is switched off ends it as well.
    co_await turnBaseBattleController->waitFor("the end of a cut-in",
                                               [=] { return !scene || !scene->active() || scene->isLeaving(); });
    if (scene) scene->destroy();
    CameraCutInFX->active(false);
}

Routine TurnBaseBattleUI::showPicture(Ref<UIBattleUnit> unit) {
    const auto picture = unit && unit->Sprite ? unit->Sprite->texture->mainTexture() : nullptr;
    if (!picture || !cutin) co_return;
    cutin->Sprite->texture->mainTexture(picture);
    co_await Wait::frame();
    cutin->object().active(true);
    co_await Wait::seconds(1);
    cutin->object().active(false);
}

void TurnBaseBattleUI::ShowSkillNameLabel(const std::string& text) {
    SkillNameLabel->text(text);
    SkillPanel->active(true);
}

Ref<Object> TurnBaseBattleUI::CreateFX(std::string_view fxFileName, Vec3 position, Vec3 localScale) {
    const auto effect = FileManager::LoadFX(fxFileName);
    if (!effect) return nullptr;
    Object& object = effect->make(Ref<Object>(FXPanel));
    // DeleteFX finds effects by this name.
    object.name(std::string(fxFileName));
    object.worldPosition(position);
    object.scale(localScale);
    return object;
}

void TurnBaseBattleUI::DeleteFX(std::string_view fxName) {
    for (Object* effect : std::vector<Object*>(FXPanel->children()))
        if (effect->name() == fxName) effect->destroy();
}

// Over the head of whom it is about, below the banner, and beside the numbers that are still there.
DamageBoard& TurnBaseBattleUI::newBoard(Vec3 position, float scale, Vec3 offset, size_t letters, bool hasNote) const {
    constexpr float kOverHead = 390, kHighest = 505, kLetter = 68, kLine = 100, kNote = 45;
    constexpr float kFromAfar = 0.6f;  // while all are in sight, neighbours get numbers, too
    if (!isClose) scale *= kFromAfar;
    Object& object = DamageObject->object().copy(DamageObject->object().parent());
    DamageBoard& board = componentOf<DamageBoard>(object);
    // Reckoned from the finished number: "1,234" has five letters, so 340 by 100 at full size, 145
    // high with a note, and 204 by 60 from afar without one.
    board.room = Vec2{kLetter * float(letters), kLine + (hasNote ? kNote : 0)} * scale;
    object.worldPosition(position);
    object.scale(scale);
    // The position is the board's middle, so half its height is kept free: 505 - 50 = 455 for a
    // plain one at full size.
    const float highest = kHighest - board.room.y / 2;
    Vec3 place = object.position() + offset;
    place.y = std::min(place.y + kOverHead, highest);
    const auto isCovered = [&](const Object* other) {
        const DamageBoard* const shown = other->get<DamageBoard>();
        // A board with a TweenPosition is already rising away and needs no room.
        if (other == &object || !shown || !other->active() || other->get<TweenPosition>()) return false;
        const Vec3 way = place - other->position();
        return std::abs(way.x) < (board.room.x + shown->room.x) / 2 &&
               std::abs(way.y) < (board.room.y + shown->room.y) / 2;
    };
    const auto& others = object.parent()->children();
    float side = 0;
    // Each step may run into yet another board, so it looks again, but four times at most; in a
    // great crowd some may still overlap.
    for (int i = 0; i < 4; i++) {
        const auto found = std::ranges::find_if(others, isCovered);
        if (found == others.end()) break;
        const Vec3 there = (*found)->position();
        // Slightly more than half: two boards 100 high are set 102 apart, which isCovered no
        // longer counts as touching.
        const Vec2 apart = (board.room + componentOf<DamageBoard>(**found).room) * 0.51f;
        // The side is chosen once and kept, or the board could go back and forth between two
        // others. Straight above or below another it goes towards the middle, otherwise away from
        // the other.
        if (side == 0) side = std::abs(place.x - there.x) < 1 ? (place.x < 0 ? 1 : -1) : place.x < there.x ? -1 : 1;
        // Upwards while the limit allows it: over a board at 400 the place would be 502, above
        // 455, so it goes sideways.
        if (there.y + apart.y <= highest)
            place.y = there.y + apart.y;
        else
            place.x = there.x + side * apart.x;
    }
    object.position(place);
    object.active(true);
    return board;
}

Ref<DamageBoard> TurnBaseBattleUI::ShowDamageObject(int v, Color damageColor, std::string elementalText,
                                                    Color elementalColor, Vec3 position, float localScaleFactor,
                                                    Vec3 localPositionOffset, bool isCritical) {
    if (!DamageObject) return nullptr;
    // Laid out for the full number, in the format that onFrame uses, as the label itself starts
    // empty and grows.
    DamageBoard& board = newBoard(position, localScaleFactor, localPositionOffset, toText(int64_t(v), "#,0").size(),
                                  !elementalText.empty());
    board.Setup(v);
    board.Damage->color(damageColor);
    board.Damage->gradient(damageColor == kWhite);  // its gold would make all colours look alike
    board.Elemental->text(elementalText);
    board.Elemental->color(elementalColor);
    board.CriticalObject->active(isCritical);
    if (isCritical) BattleEvents::sound("critical"), BattleEvents::talk("critical");
    return board;
}

Routine TurnBaseBattleUI::ShowDamageObject(int v, Color damageColor, std::string elementalText, Vec3 position,
                                           float localScaleFactor, Vec3 localPositionOffset, bool isCritical,
                                           float waitTime) {
    ShowDamageObject(v, damageColor, elementalText, kWhite, position, localScaleFactor, localPositionOffset,
                     isCritical);
    // The board goes on by itself; the wait only sets the pace for whoever called.
    co_await Wait::seconds(waitTime);
}

Routine TurnBaseBattleUI::ShowDamageObjectMiss(Vec3 position, Vec3, Vec3 localPostionOffset, float waitTime) {
    if (DamageObject) newBoard(position, 1, localPostionOffset, 4, false).SetupMiss();
    co_await Wait::seconds(waitTime);
}
