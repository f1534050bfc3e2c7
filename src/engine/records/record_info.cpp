#include "engine/records/record_info.h"

#include <algorithm>
#include <cstring>

#include "engine/base/error.h"

namespace {
uint64_t hashKey(std::string_view key, uint64_t seed) {
    uint64_t head = 0, tail = 0;
    if (key.size() >= 8) {
        std::memcpy(&head, key.data(), 8);
        std::memcpy(&tail, key.data() + key.size() - 8, 8);
        // Long names may differ in their middle only.
        for (size_t i = 8; i + 8 < key.size(); i += 8) {
            uint64_t part = 0;
            std::memcpy(&part, key.data() + i, 8);
            head = head * 0xD6E8FEB86659FD93ull ^ part;
        }
    } else {
        for (const char c : key) head = head << 8 | uint8_t(c);
    }
    uint64_t h = (head ^ seed) * 0x9E3779B97F4A7C15ull;
    h ^= h >> 32;
    return (h ^ tail ^ key.size()) * 0xD6E8FEB86659FD93ull;
}
}  // namespace

void NumberedKeys::add(std::string name, uint32_t offset, const Type* type) {
    const std::string& kept = names.emplace_front(std::move(name));
    fields.push_back({kept.c_str(), uint32_t(kept.size()), offset, type});
}

RecordInfo::RecordInfo(const char* name, const RecordInfo* base, ptrdiff_t baseOffset, const Field* own, size_t count,
                       NumberedKeys numbered)
    : name_(name), base_(base), names_(std::move(numbered.names)) {
    const auto include = [&](const RecordInfo& part, uint32_t offset) {
        for (Field f : part.fields_) {
            f.offset += offset;
            fields_.push_back(f);
        }
    };
    if (base) include(*base, uint32_t(baseOffset));
    for (size_t i = 0; i < count; i++) {
        if (own[i].key().empty())
            include(own[i].type->record(), own[i].offset);
        else
            fields_.push_back(own[i]);
    }
    fields_.insert(fields_.end(), numbered.fields.begin(), numbered.fields.end());

    // A field declared again in a derived record hides the base's.
    for (size_t i = 0; i < fields_.size(); i++)
        for (size_t j = i + 1; j < fields_.size(); j++)
            if (fields_[i].key() == fields_[j].key()) {
                fields_[i] = fields_[j];
                fields_.erase(fields_.begin() + ptrdiff_t(j--));
            }

    // The more fields, the more room they need for not one of them to meet another by chance within a few tries.
    const size_t room = fields_.size() * std::max<size_t>(4, fields_.size() / 4);
    int bits = 4;
    while ((size_t(1) << bits) < room) bits++;
    uint64_t seed = 0;
    for (int tries = 1; !place(seed, bits); tries++) {
        seed = seed * 6364136223846793005ull + 1442695040888963407ull;
        if (tries % 400 == 0) bits++;
    }
}

bool RecordInfo::place(uint64_t seed, int bits) {
    seed_ = seed;
    shift_ = 64 - bits;
    slots_.assign(size_t(1) << bits, 0);
    for (size_t i = 0; i < fields_.size(); i++) {
        uint16_t& slot = slots_[hashKey(fields_[i].key(), seed) >> shift_];
        if (slot) return false;
        slot = uint16_t(i + 1);
    }
    return true;
}

const Field* RecordInfo::find(std::string_view key) const {
    const uint16_t slot = slots_[hashKey(key, seed_) >> shift_];
    return slot && fields_[slot - 1].key() == key ? &fields_[slot - 1] : nullptr;
}
