#pragma once

// Plays the characters' voices.
class CVManager {
public:
    static CVManager* GetManager();
    void Stop() {}
};
