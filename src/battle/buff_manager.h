#pragma once
#include "engine/base/list.h"
#include "engine/base/shared.h"
#include "engine/base/text.h"

// A lasting effect on a unit. The units are named by their keys (BattleUnitData::key).
struct Buff {
    int BuffID = 0;
    int LeftTurn = 0;  // it ends at 0
    int Stack = 0;     // how often the record's values count; of a shield, the points
    Text GiverID;      // none for the map's global buffs
    Text OwnerID;
};

// Every buff of the battle, in the order in which they were given; a buff given anew moves to the end. All sums and
// searches walk them in that order, and replays depend on it.
class BuffManager {
public:
    static constexpr int FOREVER = 2147483647;  // turns, or stacks

    static BuffManager* GetInstance();
    void Reset();  // the global buffs stay

    // Refused when a buff of the owner keeps this one off. The first addition may exceed maxStack.
    void AddBuff(const Text& ownerID, int buffID, const Text& giverID, int maxStack, int turn, int addStack);
    void UpdateTurn();
    void UpdateTurn(std::string_view ownerID);
    // Adds turns to one buff; whatever of the owner has run out is dropped.
    void UpdateTurn(std::string_view ownerID, int buffID, int turn);
    // False: the owner has no such buff of its own.
    bool RemoveBuffStack(std::string_view ownerID, int buffID, int stack);
    bool RemoveBuff(std::string_view ownerID, int buffID);
    void RemoveBuff(std::string_view ownerID);

    // A list of its own: the owner's buffs, then a new one with one stack for each global buff.
    List<Shared<Buff>> GetBuff(std::string_view ownerID) const;
    // Calls f(buffID, stacks) for the same ones. Stats are asked for so often that a list each time would be felt.
    template <class F>
    void each(std::string_view ownerID, F f) const {
        for (const Shared<Buff>& buff : buffs)
            if (buff->OwnerID == ownerID) f(buff->BuffID, buff->Stack);
        for (const int id : globalBuffs) f(id, 1);
    }
    int GetBuffCount(std::string_view ownerID, int buff_id) const;  // stacks

    const List<int>& GetGlobalBuff() const { return globalBuffs; }
    void SetGlobalBuff(const List<int>& buffIDs) { globalBuffs = buffIDs.copy(); }

private:
    int find(std::string_view ownerID, int buffID) const;
    void dropEnded(std::string_view ownerID);

    List<Shared<Buff>> buffs;
    List<int> globalBuffs;
};
