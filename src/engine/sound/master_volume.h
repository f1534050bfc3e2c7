#pragma once

// Scales every sound that does not ignore it; 0 to 1.
class MasterVolume {
public:
    static float get() { return volume; }
    static void set(float value) { volume = value; }

private:
    static float volume;
};
