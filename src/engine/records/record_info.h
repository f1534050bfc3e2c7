#pragma once
#include <array>
#include <forward_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/records/type.h"

// A key without a member of its own goes through functions; Fill reads into a temporary of the key's type.
using Fill = bool (*)(void* context, const Type& type, void* temporary);
struct Access {
    void (*set)(void* object, void* context, Fill fill) = nullptr;
    void (*get)(const void* object, void* context, Visit visit) = nullptr;
};

struct Field {
    const char* name = nullptr;
    uint32_t length = 0;
    uint32_t offset = 0;
    const Type* type = nullptr;
    const Access* access = nullptr;

    std::string_view key() const { return {name, length}; }
};

// Keys that are numbered from 1, such as "id_gift1", "id_gift2" ...: one for each element of an array.
class NumberedKeys {
public:
    template <class T, class Slot, size_t N, class Member>
    void add(std::array<Slot, N> T::* array, const char* key, Member Slot::* member) {
        T* const record = reinterpret_cast<T*>(4096);
        for (size_t i = 0; i < N; i++) {
            const auto* place = reinterpret_cast<char*>(&((record->*array).data()[i].*member));
            add(key + std::to_string(i + 1), uint32_t(place - reinterpret_cast<char*>(record)), typeOf<Member>);
        }
    }
    std::vector<Field> fields;
    std::forward_list<std::string> names;

private:
    void add(std::string name, uint32_t offset, const Type* type);
};

// The members of one record type, those of its bases first.
class RecordInfo {
public:
    RecordInfo(const char* name, const RecordInfo* base, ptrdiff_t baseOffset, const Field* own, size_t count,
               NumberedKeys numbered);

    const char* name() const { return name_; }
    const RecordInfo* base() const { return base_; }
    const std::vector<Field>& fields() const { return fields_; }
    const Field* find(std::string_view key) const;

private:
    bool place(uint64_t seed, int bits);

    const char* name_;
    const RecordInfo* base_;
    std::vector<Field> fields_;
    std::forward_list<std::string> names_;
    std::vector<uint16_t> slots_;  // perfect hash: key -> field number + 1
    uint64_t seed_ = 0;
    int shift_ = 64;
};

// Members by name, as the numbered columns of tables need them. Missing or not convertible: the default.
namespace member {
Text getText(const RecordInfo& info, const void* record, std::string_view name, Text otherwise);
int getInt(const RecordInfo& info, const void* record, std::string_view name, int otherwise);
bool getBool(const RecordInfo& info, const void* record, std::string_view name, bool otherwise);

template <Described T>
Text getText(const T& record, std::string_view name, Text otherwise = nullptr) {
    return getText(T::recordInfo(), &record, name, std::move(otherwise));
}
template <Described T>
int getInt(const T& record, std::string_view name, int otherwise = 0) {
    return getInt(T::recordInfo(), &record, name, otherwise);
}
template <Described T>
bool getBool(const T& record, std::string_view name, bool otherwise = false) {
    return getBool(T::recordInfo(), &record, name, otherwise);
}
}  // namespace member
