/*
 * Runs one combo game from the start hint to the result page. Setup checks and keeps the rules;
 * Start resets the values, fills the line and freezes game time until the hint is closed. While
 * the state is Playing, a frame lowers the clock and takes at most one strike, which ends in
 * HitEnemy or Miss, with line[0] as the only target. GameOver sends the score, and ShowEnd brings
 * up the result page once the server has answered.
 */
#include "minigames/combo/mini_game_combo_combat_controller.h"

#include "cards/my_unit_sprite.h"
#include "core/file_manager.h"
#include "core/music_manager.h"
#include "core/system_sfx.h"
#include "engine/frame/game_clock.h"
#include "engine/input/input.h"
#include "engine/random/random.h"
#include "engine/scene/component_of.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/sequence.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "minigames/combo/mini_game_combo_combat_enemy_data.h"
#include "minigames/combo/mini_game_combo_combat_settlement_controller.h"
#include "minigames/combo/mini_game_combo_combat_ui.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "net/user_data_response.h"
#include "startup/ui_system.h"
#include "ui/controls/ui_event_notify_helper.h"
#include "ui/dialogs/ui_loading.h"

DEFINE_COMPONENT(MiniGameComboCombatController)

using Level = MiniGameComboCombatEnemyData::EnemyLevel;

static void playMusic(const char* key) { MusicManager::play(ConfigStringData::GetInstance()->GetConfig(key), 0, 0); }

Text MiniGameComboCombatController::background(std::string_view difficulty) {
    return difficulty == "LV2" ? "bg127" : difficulty == "LV3" ? "bg128" : "bg126";
}

void MiniGameComboCombatController::onCreated() {
    // A release reports false, so the flag is or-ed: a tap pressed and let go between two frames
    // still counts.
    UIEventNotifyHelper::RegistOnPress(*leftHitButton, On(this, [this](bool isDown) { hitsLeft |= isDown; }));
    UIEventNotifyHelper::RegistOnPress(*rightHitButton, On(this, [this](bool isDown) { hitsRight |= isDown; }));
}

void MiniGameComboCombatController::onDisabled() {
    // The time scale belongs to the whole clock, not to this page, so leaving during a break has
    // to restart it.
    GameClock::timeScale(1);
    clearField();
    hud->pausePanel->object().active(false);
    state = State::None;
}

void MiniGameComboCombatController::clearField() {
    for (const auto& enemy : line)
        if (enemy) enemy->object().destroy();
    line = kEmpty;
}

// --- A new game

bool MiniGameComboCombatController::Setup(const Text& level, const ComboCombatScore& best,
                                          const Shared<CampaignInfo>& campaign) {
    const auto game = campaign ? campaign->comboCombat : nullptr;
    const auto found = game ? game->diffcultyList.get(level) : nullptr;
    // CreateEnemy draws by these three weights and could pick nothing from a sum of zero. A
    // refused Setup returns before it stores anything.
    if (!found || found->GRERATE + found->BLURATE + found->REDRATE <= 0) return false;
    difficulty = level, highest = best, campaignInfo = campaign, rules = found;
    Start();
    return true;
}

void MiniGameComboCombatController::Start() {
    clearField();
    score = {};
    combo = 0, life = rules->HP, time = float(rules->TIME), hitCD = 0;
    End->object().active(false), mainGameRoot->active(true);
    bgTexture->mainTexture(FileManager::LoadBG(background(difficulty)));
    card->Setup_btChar_skeleton(CardData::GetInstance()->GetDataInfo(campaignInfo->displayID));
    for (int i = 0; i < EnemyPostiton.count(); i++) CreateEnemy(i);
    hud->RefreshUI(life, time);
    playMusic("2_lobby_bgm_MiniGameComboCombat_maingame");
    state = State::Ready;
    hud->OpenPausePanel("2_lobby_minigame_combocombat_hint_start", On(this, [this] { Resume(); }));
    GameClock::timeScale(0);
}

void MiniGameComboCombatController::CreateEnemy(int slot) {
    const auto& game = *campaignInfo->comboCombat;
    struct Kind {
        Level level;
        int weight, point, cardID;
        const char* life;
    };
    const Kind kinds[] = {{Level::Green, rules->GRERATE, rules->GRESCORE, game.GREID, "combocombat_grelife"},
                          {Level::Blue, rules->BLURATE, rules->BLUSCORE, game.BLUID, "combocombat_blulife"},
                          {Level::Red, rules->REDRATE, rules->REDSCORE, game.REDID, "combocombat_redlife"}};
    const bool isLeft = Random::range(0, 100) < 50;
    // Weighted choice: with weights 50, 30 and 20, a draw of 65 is not below 50 and becomes 15,
    // which is below 30, so Blue is taken. The draw must stay below the sum, for the loop has no
    // other end.
    int draw = Random::range(0, rules->GRERATE + rules->BLURATE + rules->REDRATE);
    const Kind* kind = kinds;
    while (draw >= kind->weight) draw -= (kind++)->weight;

    Object& object = enemyTemplate->object().copy(enemyTemplate->object().parent());
    auto& enemy = componentOf<MiniGameComboCombatEnemyData>(object);
    // These and life must be set before Setup, which turns, colours and marks the enemy by them.
    enemy.level = kind->level, enemy.isLeft = isLeft, enemy.point = kind->point;
    enemy.life = ConfigIntData::GetInstance()->GetConfig(kind->life);
    object.position({float(EnemyPostiton[size_t(slot)]) * (isLeft ? -1.f : 1.f), 0, 0});
    object.indexInParent(0);  // behind those before
    object.active(true);
    enemy.Setup(kind->cardID);
    line.add(enemy);
}

// --- Breaks

void MiniGameComboCombatController::OpenPause() {
    // In the other states the panel has a callback of its own, which must not be replaced.
    if (state != State::Playing || hud->IsPaused()) return;
    hud->OpenPausePanel("2_lobby_minigame_combocombat_hint_pause", On(this, [this] { Resume(); }));
    GameClock::timeScale(0);
}

void MiniGameComboCombatController::GoBack() { state == State::Ready ? Close() : hud->ClosePausePanel(); }

void MiniGameComboCombatController::Resume() {
    state = State::Playing;
    GameClock::timeScale(1);
    // Taps made during the break would otherwise strike in the first frame of play.
    hitsLeft = hitsRight = false;
}

// --- Playing

void MiniGameComboCombatController::onFrame() {
    if (hud->IsPaused()) return hud->WatchPausePanel();
    if (state != State::Playing) return;
    time = std::max(0.f, time - GameClock::frameTime());
    hud->ShowTime(time);
    bool isLeft = false;
    if (takeStrike(isLeft)) Strike(isLeft);
    // Checked after the strike, so a kill in the last frame still counts.
    if (time <= 0 || life <= 0) GameOver();
}

// Two thumbs may strike in neighbouring frames; only then one has to wait.
bool MiniGameComboCombatController::takeStrike(bool& isLeft) {
    // Right after a strike hitCD equals hitCDTime, which is not resting, so the next frame may
    // strike too. With 0.05 and frames of 0.02 seconds, the two frames after that see 0.03 and
    // 0.01 and are refused.
    const bool isResting = hitCD > 0 && hitCD < hitCDTime;
    hitCD -= GameClock::realFrameTime();
    // Both flags are emptied even while resting, so a refused tap is dropped, not saved up. If
    // both sides are hit in one frame, left wins.
    isLeft = std::exchange(hitsLeft, false) || Input::wentDown(Key::Left);
    const bool isRight = std::exchange(hitsRight, false) || Input::wentDown(Key::Right);
    if (isResting || (!isLeft && !isRight)) return false;
    hitCD = hitCDTime;
    return true;
}

void MiniGameComboCombatController::Strike(bool isLeft) {
    auto& first = *line[0];
    const bool isThere = first.life > 0 && first.isLeft == isLeft;
    // At 1500 units a second, a frame of 0.02 seconds adds 30, so the reach grows from 275 to 305.
    const float way = speed * GameClock::frameTime();  // it goes on while the blow falls
    if (isThere && std::abs(first.object().position().x) < attackRange + way) {
        MiniGameComboCombatEnemyData::Turn(*card, isLeft);
        return HitEnemy(first);
    }
    // A strike at the wrong side lets the first enemy hit back; one at the right side but too
    // early is only a miss.
    if (first.life > 0 && !isThere) {
        MiniGameComboCombatEnemyData::Turn(*card, first.isLeft);
        first.Attack();
    }
    Miss();
}

void MiniGameComboCombatController::HitEnemy(MiniGameComboCombatEnemyData& enemy) {
    constexpr float kSwing = 0.24f;  // the blow lands with the tap
    card->TriggerAttackAnimation(kSwing);
    shakeRoot->position({});
    Sequence().append(Motion::shake(*shakeRoot, 10, 0.3f, 50));
    hud->ShowCombo(++combo);
    enemy.Hit();
    if (enemy.life > 0) return;

    hud->ShowKill(++score.kill);
    score.killed[size_t(enemy.level)]++;
    score.point += enemy.point;
    enemy.Died();
    // Removed before the others move, so that the second enemy becomes line[0] and walks to place
    // 0. With five places, four enemies remain and the new one gets slot 4, the farthest.
    line.removeAt(0);
    for (int i = 0; i < line.count(); i++) {
        auto& next = *line[size_t(i)];
        next.Forward(float(EnemyPostiton[size_t(i)]) * (next.isLeft ? -1.f : 1.f), speed);
    }
    CreateEnemy(line.count());
}

void MiniGameComboCombatController::Miss() {
    card->TriggerWoundAnimation();
    SystemSFX::GetInstance()->Play(ConfigStringData::GetInstance()->GetConfig("2_lobby_sfx_MiniGameComboCombat_miss_" +
                                                                              toText(Random::range(1, 3))));
    hud->ShowLife(--life);
    // The run is kept before it is cleared: with a best of 9, a broken run of 12 leaves
    // score.combo at 12 and combo at 0.
    score.combo = std::max(score.combo, std::exchange(combo, 0));
    hud->ShowCombo(0);
    if (life > 0) hud->FlashHeart();
}

// --- The end

void MiniGameComboCombatController::GameOver() {
    playMusic("2_lobby_bgm_MiniGameComboCombat_result");
    card->TriggerDeadAnimation();
    score.combo = std::max(score.combo, combo);
    // With 2 hearts left, a best combo of 12 and rates of 100 and 10, this adds 200 + 120 = 320
    // points.
    score.point += life * rules->POINTPERHP + score.combo * rules->POINTPERCOMBO;
    // Set before sending, or it could overwrite the state that an early answer has set.
    state = State::WaitingForServer;
    SendResult();
    hud->ShowResult(On(this, [this] { startTask(ShowEnd()); }));
    callLater("freeze", 0.5, [this] {
        const bool isLeaving = !ServerUtil::logins();  // the way to a re-login fades out first
        // The hero's fall gets its half second before time freezes. If the panel is closed by
        // then, time keeps running for the result page.
        if (hud->IsPaused() && !isLeaving) GameClock::timeScale(0);
    });
}

void MiniGameComboCombatController::SendResult() {
    const auto finish = [this](const List<Shared<Stuff>>& gifts) {
        // Setup compares the score with the old best, so highest is raised only afterwards. The
        // raised values then serve the next PlayAgain.
        End->Setup(score, highest, *campaignInfo, difficulty, life > 0, gifts);
        highest.combo = std::max(highest.combo, score.combo);
        highest.kill = std::max(highest.kill, score.kill);
        state = State::Over;
    };
    const auto wasDone = [this, finish] {
        const auto& gifts = ClientData::instance->rewardList;
        if (gifts.empty()) return false;
        finish(gifts);
        startTask(ShowEnd());
        return true;
    };
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_shop_getListFailed",
         .action = "2_lobby_shop_getList",
         .again = On(this, [this] { SendResult(); }),
         .wasDone = wasDone,
         .blocks = false},
        [this](auto reply) {
            const ServerUtil::Parameters result{{"point", score.point}, {"combo", score.combo}, {"kill", score.kill}};
            return ServerAPI::GetMiniGameResult("combocombat", result, reply);
        },
        [finish](const ServerReply& reply) { finish(reply.userData->rewardList); }, On(this, [this] {
            state = State::Failed;
            Close();
        }));
}

Routine MiniGameComboCombatController::ShowEnd() {
    GameClock::timeScale(1);
    if (state == State::WaitingForServer) {
        const UILoading::Scope loading;
        // The player may close the result panel before the answer is there; finish or the failure
        // callback changes the state and ends the wait.
        co_await Wait::until([this] { return state != State::WaitingForServer; });
    }
    if (state != State::Over) co_return;  // the message leads away
    clearField();
    mainGameRoot->active(false);
    End->object().active(true);
}
