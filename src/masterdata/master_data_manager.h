#pragma once
#include "engine/task/routine.h"

// Loads the static tables.
class MasterDataManager {
public:
    static MasterDataManager* const instance;

    // One step a frame. A table that cannot be read ends it with an error and leaves the rest unloaded: the caller
    // catches that and does not go on.
    Routine Setup();
    // Whether the tables were ever loaded whole.
    bool IsSetup() const { return isSetupFinished; }
    // Brings the quests of one map file into memory.
    void SetupMap(std::string_view fileName);

private:
    bool isSetupFinished = false;
};
