// Goes away as soon as the battle's logs are defined; theirs wins at once.
#include "battle/battle_replay_log.h"

__attribute__((weak)) const RecordInfo& BattleReplayLog::recordInfo() {
    static const RecordInfo none("BattleReplayLog", nullptr, 0, nullptr, 0, {});
    return none;
}
