#pragma once
#include "engine/base/reset.h"
#include "masterdata/config_data.h"

// A configuration value that formulas use: read once and then kept for the life of the process, also when the tables
// are loaded again. Missing or negative values are replaced; without a replacement the next use asks again.
//
//   ConfigConstant<double> rareBoost{"btf_rareBoost", 0.25};
//   return rareBoost() * rare;
template <class T>
class ConfigConstant {
public:
    explicit ConfigConstant(const char* key, T otherwise = -1) : key_(key), otherwise_(otherwise) {}
    ConfigConstant(const ConfigConstant&) = delete;

    T operator()() const {
        if (value_ >= 0) return value_;
        if constexpr (std::is_same_v<T, int>)
            value_ = ConfigIntData::GetInstance()->GetConfig(key_);
        else
            value_ = T(ConfigDoubleData::GetInstance()->GetConfig(key_));
        return value_ < 0 ? value_ = otherwise_ : value_;
    }

private:
    const char* key_;
    const T otherwise_;
    mutable T value_ = -1;
    const ResetStep reset_{[this] { value_ = -1; }};
};
