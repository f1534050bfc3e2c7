/*
 * Keeps the buffs of all units in one list and finds a unit's own by owner and id. AddBuff sees to
 * it that an owner has a buff at most once, and find relies on that by returning the first match.
 * Global buffs stay outside the list and are mixed in on reading, so removals and turn counts do
 * not touch them.
 */
#include "battle/buff_manager.h"

#include "engine/base/instance.h"
#include "masterdata/buff_data.h"

BuffManager* BuffManager::GetInstance() { return instanceOf<BuffManager>(); }

void BuffManager::Reset() { buffs.clear(); }

int BuffManager::find(std::string_view ownerID, int buffID) const {
    for (size_t i = 0; i < buffs.size(); i++)
        if (buffs[i]->BuffID == buffID && buffs[i]->OwnerID == ownerID) return int(i);
    return -1;
}

void BuffManager::AddBuff(const Text& ownerID, int buffID, const Text& giverID, int maxStack, int turn, int addStack) {
    if (addStack <= 0) return;
    // GetBuff includes the global buffs, so one of the map's can keep a buff off as well.
    for (const Shared<Buff>& held : GetBuff(ownerID)) {
        const auto info = BuffData::GetInstance()->GetDataInfo(held->BuffID);
        if (info && info->resistBuf.contains(buffID)) return;
    }
    const int old = find(ownerID, buffID);
    if (old >= 0) {
        // With maxStack 3, 2 stacks held and 2 added, the result is 3. The old entry goes, so
        // turns and giver are those of the new addition.
        addStack = std::min(maxStack, addStack + buffs[size_t(old)]->Stack);
        buffs.removeAt(size_t(old));
    }
    buffs.add(New<Buff>(Buff{buffID, turn, addStack, giverID, ownerID}));
}

void BuffManager::UpdateTurn() {
    for (const Shared<Buff>& buff : buffs) buff->LeftTurn--;
    // Counting comes first, so a buff with 1 turn left ends in this call.
    buffs.removeIf([](const Shared<Buff>& buff) { return buff->LeftTurn <= 0; });
}

void BuffManager::UpdateTurn(std::string_view ownerID) {
    for (const Shared<Buff>& buff : buffs)
        if (buff->OwnerID == ownerID) buff->LeftTurn--;
    dropEnded(ownerID);
}

void BuffManager::UpdateTurn(std::string_view ownerID, int buffID, int turn) {
    for (const Shared<Buff>& buff : buffs)
        if (buff->OwnerID == ownerID && buff->BuffID == buffID) buff->LeftTurn += turn;
    dropEnded(ownerID);
}

void BuffManager::dropEnded(std::string_view ownerID) {
    buffs.removeIf([&](const Shared<Buff>& buff) { return buff->OwnerID == ownerID && buff->LeftTurn <= 0; });
}

bool BuffManager::RemoveBuffStack(std::string_view ownerID, int buffID, int stack) {
    const int i = find(ownerID, buffID);
    if (i < 0) return false;
    Buff& buff = *buffs[size_t(i)];
    buff.Stack -= stack;
    if (buff.Stack <= 0) return buffs.removeAt(size_t(i)), true;
    // Cuts down what a first addition put above the limit: 10 stacks less 1 are 9, and a maxStack
    // of 3 leaves 3.
    if (const auto info = BuffData::GetInstance()->GetDataInfo(buffID))
        buff.Stack = std::min(buff.Stack, info->maxStack);
    return true;
}

bool BuffManager::RemoveBuff(std::string_view ownerID, int buffID) {
    const int i = find(ownerID, buffID);
    if (i >= 0) buffs.removeAt(size_t(i));
    return i >= 0;
}

void BuffManager::RemoveBuff(std::string_view ownerID) {
    buffs.removeIf([&](const Shared<Buff>& buff) { return buff->OwnerID == ownerID; });
}

List<Shared<Buff>> BuffManager::GetBuff(std::string_view ownerID) const {
    List<Shared<Buff>> found;
    for (const Shared<Buff>& buff : buffs)
        if (buff->OwnerID == ownerID) found.add(buff);
    // These are made for this call alone; changing one has no effect on the battle.
    for (const int id : globalBuffs) found.add(New<Buff>(Buff{id, 999, 1, nullptr, ownerID}));
    return found;
}

int BuffManager::GetBuffCount(std::string_view ownerID, int buff_id) const {
    const int own = find(ownerID, buff_id);
    // The unit's own stacks hide a global buff of the same id: 3 of its own give 3, not 4,
    // although each() reports both.
    return own >= 0 ? buffs[size_t(own)]->Stack : globalBuffs.contains(buff_id) ? 1 : 0;
}
