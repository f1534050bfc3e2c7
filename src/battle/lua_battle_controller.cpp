/*
 * Runs the battle's Lua code in one state that Setup creates anew. Call and CallSkillFunc both go
 * through the private call, which catches script errors and leaves results on the stack for them
 * to read and pop. Before Setup they simply report failure.
 */
#include "battle/lua_battle_controller.h"

#include "battle/battle_utility.h"
#include "core/file_manager.h"
#include "engine/base/log.h"
#include "engine/bundle/text_asset.h"
#include "engine/text/format.h"

namespace {

std::string scriptText(std::string_view path) {
    const auto asset = FileManager::LoadTextAsset(path);
    return asset ? asset->text : "";
}

}  // namespace

std::string LuaBattleController::mapScript(std::string_view name) {
    return name.empty() ? "" : scriptText("script/" + std::string(name));
}

void LuaBattleController::Setup(const std::string& code) {
    Lua = std::make_unique<LuaState>();
    BattleUtility::OpenLib(*Lua);
    // The map's code becomes the body of the global function call, so what it returns is what Call
    // reads. The line break before "end" keeps a comment on the code's last line from swallowing
    // it.
    Lua->run("morva = require \"csharpLib\"\nfunction call(turn, current)\n" + code + "\nend\n" +
             scriptText("script/defaultFunction") + "\n" + scriptText("script/skillFunction"));
}

void LuaBattleController::InitRandomSeed(int32_t seed) { call("InitRandomSeed", {seed}, 0); }

void LuaBattleController::Call(int32_t turn, int32_t hash, int32_t& skill, int32_t& targetID) {
    // Set first, so that a failed script leaves -1 in both.
    skill = targetID = -1;
    if (!call("call", {turn, hash}, 2)) return;
    skill = Lua->integer(1);
    targetID = Lua->integer(2);
    // Results are read at fixed places from the bottom, so leftovers would shift what the next
    // call reads.
    Lua->pop(2);
}

bool LuaBattleController::CallSkillFunc(const std::string& functionName, int32_t turn, int32_t hash_caster,
                                        int32_t hash_target, int32_t current_damage, int32_t& damage) {
    if (!call(functionName.c_str(), {turn, hash_caster, hash_target, current_damage}, 1)) return false;
    damage = Lua->integer(1);
    Lua->pop(1);
    return true;
}

// Leaves the results on the stack. A script that fails must not end the battle.
bool LuaBattleController::call(const char* function, std::initializer_list<int32_t> arguments, int results) {
    if (!Lua) return false;
    try {
        BattleUtility::GetAllMember(*Lua);
        // Lua expects the function below its arguments, in their order.
        Lua->pushGlobal(function);
        for (const int32_t argument : arguments) Lua->push(argument);
        Lua->call(int(arguments.size()), results);
        return true;
    } catch (const LuaError& error) {
        logError(format("battle script, function {0}: {1}", function, error.what()));
        return false;
    }
}
