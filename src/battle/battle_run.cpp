/*
 * Fights a battle by stepping frames in a loop until the controller reports its end, the
 * controller is gone or the frame limit is reached. Input and outcome pass through the static
 * BattleDataCache: the caller fills it, play() runs the battle on it, and the constructor,
 * stored() and again() read or reset it. Two battles can therefore not run side by side, and
 * stored() must be called before the next one starts.
 */
#include "battle/battle_run.h"

#include "battle/gzip.h"
#include "battle/plain_battle_ui.h"
#include "battle/turn_base_battle_controller.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/world.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/player_data.h"
#include "net/team.h"
#include "startup/replay_check_mode.h"

// Frames as long as they may be: most waits are over in one.
bool BattleRun::play(const BattleRunOptions& options) {
    Object& scene = Object::make("Battle");
    // Kept inactive while the parts are wired together, so that the battle finds its screen and
    // callback in place once it is activated.
    scene.active(false);
    PlainBattleUI& ui = scene.add<PlainBattleUI>();
    const Ref<TurnBaseBattleController> battle = &scene.add<TurnBaseBattleController>();
    ui.command = options.command;
    battle->turnBaseBattleUI = Slot<TurnBaseBattleUIBase>(&ui);
    bool isOver = false;
    // The callback refers to a local of this call, so the scene is destroyed below before play()
    // returns.
    battle->whenOver = [&] { isOver = true; };
    scene.active(true);
    // One that cannot begin, as without a team, leads to another scene by itself.
    for (int frame = 0; battle && !isOver && frame < options.longest; frame++) {
        runFrame(options.frameSeconds);
        // The frame just run may have destroyed the battle, hence the second check. Set after each
        // frame because the set-up overwrites isAuto from the client's settings.
        if (battle) battle->isAuto = !options.command;  // whatever the player's settings say
    }
    if (battle) scene.destroyNow();
    GameClock::timeScale(1);
    return isOver;
}

BattleRun::BattleRun(const BattleRunOptions& options) {
    // At the frame limit the result stays NONE, whatever the cache holds; the log is taken in
    // either case.
    if (play(options)) result = BattleDataCache::result;
    log = BattleDataCache::battleLog;
}

Shared<BattleLog> BattleRun::stored() {
    const ClientData& client = *ClientData::instance;
    const auto stored = New<BattleLog>();
    const Text type = BattleDataCache::type();
    stored->UID = client.myProfile ? client.myProfile->UID : Text();
    stored->type = type;
    stored->areaID = BattleDataCache::areaID;
    stored->questID = BattleDataCache::questID;
    stored->teamID = BattleDataCache::teamID;
    stored->targetUID = BattleDataCache::enemyUID;
    if (const auto team = client.GetTeam(type, BattleDataCache::teamID)) {
        stored->member = team->member;
        stored->memoryCard = team->memoryCard;
    }
    stored->card = client.myCards;
    stored->item = client.myItems;
    for (const auto& [id, asset] : client.myAssets) stored->asset.add(asset);
    stored->battleReplayLog = GZip::CompressString(json::write(BattleDataCache::battleReplayLog));
    stored->battleLog = GZip::CompressString(BattleDataCache::battleLog);
    stored->result = int(BattleDataCache::result);
    return stored;
}

std::string BattleRun::again(const Shared<BattleLog>& stored, const BattleRunOptions& options) {
    BattleDataCache::ClearSetting();
    BattleDataCache::battleMode = BATTLE_MODE::REPLAY;
    BattleDataCache::replayRawData = stored;
    // Static, so a problem found by an earlier replay would otherwise be reported for this one.
    ReplayCheckMode::checkProblem = "";
    const bool isOver = play(options);
    BattleDataCache::ClearSetting();
    return isOver ? ReplayCheckMode::checkProblem : Text("the battle did not end");
}
