/*
 * Brings a battle from its settings to the point where units stand on the map. run() resets the
 * shared state, then fills the controller either from a stored battle or from the client's data,
 * in which case it also starts a new record; from there both ways share the same steps. The order
 * matters: the seed and the map's numbers come from the record in a replay, later steps use the
 * map unchecked, and the units come last. Failures are thrown and end in run(), which abandons the
 * battle.
 */
#include "battle/battle_set_up.h"

#include "battle/buff_manager.h"
#include "battle/gzip.h"
#include "battle/screen/operator_manager.h"
#include "core/client_config.h"
#include "engine/device/device.h"
#include "engine/text/format.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/knight_info.h"
#include "net/player_data.h"
#include "net/team.h"

namespace {

// The record must keep what the battle began with, so the battle works on copies, in the form that a replay reads.
template <class T>
Shared<T> copyOf(const Shared<T>& record) {
    // Writing to JSON and reading back gives a deep copy that shares nothing with the original;
    // null stays null.
    return record ? json::read<Shared<T>>(json::write(record)) : nullptr;
}

Shared<PlayerData> playerOf(const Text& uid) {
    return uid.empty() ? nullptr : copyOf(ClientData::instance->GetPlayerInfo(uid));
}

}  // namespace

bool BattleSetUp::run() {
    try {
        // Must come first, since it sets isReplay, which decides the next step.
        reset();
        if (battle.isReplay)
            readReplay();
        else
            beginRecord();
        // Only now is the seed settled, as readReplay() replaces it with the recorded one. It has
        // to be set before placeUnits(), which draws random numbers.
        BattleFormula::InitRandomSeed(BattleDataCache::randomSeed);
        battle.TurnCount = 0;
        checkOpponent();
        loadMap();
        if (!battle.isReplay && battle.map->forceBattle)
            BattleDataCache::NoteForced(battle.map->areaID, battle.map->questID);
        // A story map without points has no units to fight, so its replay counts as passed at
        // once. False tells the caller not to start a battle.
        if (battle.isReplay && !battle.map->story.empty() && battle.map->pointObject == nullptr) {
            logInfo("驗證成功-劇情關卡");
            battle.ExitReplay(true);
            return false;
        }
        setUpScripts();
        setUpSeries();
        BuffManager::GetInstance()->SetGlobalBuff(battle.map->globalBuff);
        placeUnits();
        return true;
    } catch (const std::exception& problem) {
        battle.abandon(problem.what());
        return false;
    }
}

void BattleSetUp::fail(const std::string& problem, const std::string& replayProblem) const {
    throw GameError(battle.isReplay ? replayProblem : problem);
}

void BattleSetUp::reset() {
    keepScreenAwake(true);
    TurnBaseBattleController::Instance = battle;
    battle.turnBaseBattleUI->Initialize(battle);
    BattleDataCache::result = BATTLE_RESULT::NONE;
    UIBattleUnit::ResetList();
    // Units count from 1 again, so a replay that creates them in the same order gives them the
    // same numbers and keys.
    BattleUnitData::restartNumbers();
    BuffManager::GetInstance()->Reset();
    battle.isAuto = ClientConfig::Get<bool>(ClientConfigKey::ForBool::battle_autoMode);
    battle.isSpeedUp = ClientConfig::Get<bool>(ClientConfigKey::ForBool::battle_isSpeedUp);
    battle.isReplay = BattleDataCache::replayMode();
    battle.myPlayerData = New<PlayerData>();
}

void BattleSetUp::readReplay() {
    // Replay mode needs replayRawData to be set beforehand, as BattleRun::again() does.
    const BattleLog& raw = *BattleDataCache::replayRawData;
    battle.DecompressBattleLog = GZip::DecompressString(raw.battleLog);
    const auto log = json::read<Shared<BattleReplayLog>>(GZip::DecompressString(raw.battleReplayLog));
    if (!log || !log->userInfo) throw GameError("驗證失敗-沒有重播資料");
    BattleDataCache::battleReplayLog = log;
    BattleDataCache::randomSeed = log->randomSeed;
    BattleDataCache::areaID = raw.areaID;
    BattleDataCache::questID = raw.questID;
    BattleDataCache::type(raw.type);
    BattleDataCache::isOverwriteRes = log->isOverwriteRes;
    BattleDataCache::overwriteRes = log->overwriteRes;
    // The replay writes a log of its own from the start; the recorded one is kept apart in
    // DecompressBattleLog.
    BattleDataCache::battleLog.clear();
    BattleDataCache::enemyUID = raw.targetUID;

    PlayerData& player = *battle.myPlayerData;
    player.profile = New<UserInfo>(*log->userInfo);
    player.items = raw.item;
    player.cards = raw.card;
    player.assets = raw.asset;
    player.knightInfo = log->userKnightInfo;
    battle.enemyData = log->enemyData;
    battle.supporterData = log->supportData;
    team = New<Team>(raw.teamID, raw.member, raw.memoryCard);
}

void BattleSetUp::beginRecord() {
    const ClientData& client = *ClientData::instance;
    PlayerData& player = *battle.myPlayerData;
    player.profile = client.myProfile;
    player.items = client.myItems;
    player.cards = client.myCards;
    // An order that the player has left must not count.
    const bool hasKnight = client.myProfile && !client.myProfile->knightUID.empty();
    // Without an order the player gets an empty KnightInfo and not null.
    player.knightInfo = hasKnight ? copyOf(client.myKnightInfo) : New<KnightInfo>();
    for (const auto& [id, asset] : client.myAssets) player.assets.add(asset);
    battle.enemyData = playerOf(BattleDataCache::enemyUID);
    battle.supporterData = playerOf(BattleDataCache::supporterUID);
    team = client.GetTeam(BattleDataCache::type(), BattleDataCache::teamID);

    BattleReplayLog& log = *BattleDataCache::battleReplayLog;
    // The first entry stands for turn 1 and must exist before commands are noted; entries already
    // there are kept.
    if (log.commands.empty()) log.commands.add(BattleReplayLog::noCommands());
    if (client.myProfile) log.userInfo->SetUserInfo(*client.myProfile);
    // The record shares the copies made above, not the client's own objects, so later changes to
    // the client's knight data do not reach it. The same holds for the enemy and the supporter
    // below.
    log.userKnightInfo = player.knightInfo;
    log.randomSeed = BattleDataCache::randomSeed;
    log.isOverwriteRes = BattleDataCache::isOverwriteRes;
    log.overwriteRes = BattleDataCache::overwriteRes;
    log.enemyData = battle.enemyData;
    log.supportData = battle.supporterData;
}

// Runs after either source has been read, because a replay takes the opponent's UID and data from
// the record.
void BattleSetUp::checkOpponent() {
    const bool needsOpponent = BattleDataCache::IsPvP() || BattleDataCache::Is3v3();
    if (needsOpponent && (BattleDataCache::enemyUID.empty() || !battle.enemyData))
        throw GameError("是PVP但卻沒有對手資料--->返回大廳");
}

void BattleSetUp::loadMap() {
    const int areaID = BattleDataCache::areaID, questID = BattleDataCache::questID;
    const auto areaInfo = BattleAreaData::GetInstance()->GetDataInfo(areaID);
    battle.map = BattleMapData::GetInstance()->GetDataInfo(areaID, questID, areaInfo);
    // fail() does not return, so all later steps can rely on a map.
    if (!battle.map)
        fail(format("找不到地圖檔（area:{0}, quest:{1}）--->返回大廳", areaID, questID),
             format("驗證失敗-找不到地圖檔（area:{0}, quest:{1}）", areaID, questID));
    // The panel may be missing, and the area may be unknown; the latter counts as no arena.
    if (const auto operatorPanel = OperatorManager::GetInstance())
        operatorPanel->isPVP = areaInfo && areaInfo->category == BattleAreaData::Information::Category::PVP_ARENA;
}

void BattleSetUp::setUpScripts() {
    const BattleMapData::Information& map = *battle.map;
    battle.turnBaseBattleUI->SetStageLabel(map.GetName());
    battle.lua.Setup(LuaBattleController::mapScript(map.script));
    // Scripts draw from a generator of their own. It gets the same seed as BattleFormula, so a
    // replay repeats both sequences.
    battle.lua.InitRandomSeed(BattleDataCache::randomSeed);
    battle.turnBaseBattleUI->SetBGTexture(map.BG);
    if (map.forceBattle) battle.turnBaseBattleUI->SetActiveSystemButton(false);
}

void BattleSetUp::setUpSeries() {
    battle.IsGVG = battle.map->IsBattle();
    if (!battle.IsGVG) return;
    battle.CurrentGVGIndex = 0;
    // One open result for each battle of the series: a count of 3 gives 0, 0, 0.
    for (int i = battle.map->BattleCount(); i > 0; i--) battle.GVGResultState.add(0);
}
