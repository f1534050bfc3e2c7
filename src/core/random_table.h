#pragma once
#include <cstdint>
#include <vector>

// Random numbers drawn in advance: the same seed gives the same sequence again, and the place in it can be kept.
class RandomTable {
public:
    enum class Distribution { Uniform, Normal };

    RandomTable(int seed, int size, Distribution dist = Distribution::Uniform);
    void Regenerate(int newSeed);
    void Regenerate();  // from a seed that the table itself gives

    float GetNextRandomNum();  // 0 to 1, both included
    int Range(int min, int max);
    float Range(float min, float max);
    void OverrideIdx(int idx);

    Distribution distribution() const { return dist_; }
    int Seed() const { return randomSeed; }
    int Index() const { return randomIdx; }
    int Size() const { return int(table.size()); }

private:
    Distribution dist_ = Distribution::Uniform;
    std::vector<float> table;
    int randomIdx = 0;
    int randomSeed = -1;
};
