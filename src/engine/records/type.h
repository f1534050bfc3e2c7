/*
 * Describes C++ types as constant tables of function pointers, so that code holding only a void
 * pointer and a Type can build, read and write the value behind it. typeOf<T> picks the matching
 * TypeOf at compile time. Each table sets the members its kind needs and leaves the others
 * nullptr, so callers look at kind before they call. Writers call create or add and then fill the
 * address that add returns; readers go through each, held or record. Tables refer to one another
 * by item, which lets nested values be handled by recursion.
 */
#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/empty.h"
#include "engine/base/map.h"
#include "engine/base/shared.h"
#include "engine/text/enum_names.h"
#include "engine/time/date_time.h"

// What a field is, as data: one small interpreter reads and writes every record, component and template.
enum class Kind : uint8_t {
    Bool,
    Int32,
    Int64,
    Float,
    Double,
    Text,
    List,
    TextMap,
    IntMap,
    Shared,     // a record that may be none
    Record,     // a record in place
    Any,        // a tree of JSON values
    Parsed,     // travels as text: dates, colours, assets by name
    Link,       // another object or component
    Event,      // what runs when something happens to a control
    Operation,  // a method that templates may bind to an event
};

class RecordInfo;
class Target;
using Visit = void (*)(void* context, const void* key, const void* item);

// The void pointers have to point to exactly the C++ type that the table was made for, as the
// functions cast them without a check.
struct Type {
    Kind kind;
    const Type* item = nullptr;               // element of a container, argument of an operation (none: it takes none)
    const RecordInfo& (*record)() = nullptr;  // members of a record
    // Returns the address of the new value, for the caller to fill. The key is a std::string for
    // TextMap, an int64_t for IntMap and is ignored by List and Shared.
    void* (*add)(void* box, const void* key) = nullptr;
    void (*clear)(void* box) = nullptr;   // back to none
    void (*create)(void* box) = nullptr;  // to an empty container
    void (*each)(const void* box, void* context, Visit visit) = nullptr;
    bool (*isNone)(const void* box) = nullptr;
    const void* (*held)(const void* box) = nullptr;        // the record that a Shared holds
    void (*assign)(void* to, const void* from) = nullptr;  // of types that hold no others
    const EnumNames& (*enumNames)() = nullptr;
    bool (*parse)(void* to, std::string_view text) = nullptr;
    std::string (*print)(const void* from) = nullptr;
    bool (*link)(void* to, Target* target) = nullptr;  // false: a target of another type; `to` may be nullptr
    Target* (*linked)(const void* from) = nullptr;
};

// Only declared here, so a field of a type without a specialisation fails to compile.
template <class T>
struct TypeOf;
template <class T>
inline constexpr const Type* typeOf = &TypeOf<T>::value;

template <class T>
void assignValue(void* to, const void* from) {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}

// For values that plain assignment copies whole; apart from kind, only assign is set.
template <Kind K, class T>
struct PlainType {
    static constexpr Type value{.kind = K, .assign = &assignValue<T>};
};
template <>
struct TypeOf<bool> : PlainType<Kind::Bool, bool> {};
template <>
struct TypeOf<int32_t> : PlainType<Kind::Int32, int32_t> {};
template <>
struct TypeOf<int64_t> : PlainType<Kind::Int64, int64_t> {};
template <>
struct TypeOf<float> : PlainType<Kind::Float, float> {};
template <>
struct TypeOf<double> : PlainType<Kind::Double, double> {};
template <>
struct TypeOf<Text> : PlainType<Kind::Text, Text> {};
// Such enums share the kind of int32_t, which is why the size must be 4 bytes. A set enumNames
// tells them apart from plain integers.
template <class T>
    requires(std::is_enum_v<T> && sizeof(T) == 4)
struct TypeOf<T> {
    static constexpr Type value{.kind = Kind::Int32, .assign = &assignValue<T>, .enumNames = &::enumNames<T>};
};

template <class T>
struct TypeOf<List<T>> {
    // None and empty are two states: clear leads to the first, create to the second, and isNone
    // tells which one holds.
    static constexpr Type value{
        .kind = Kind::List,
        .item = typeOf<T>,
        .add = [](void* box, const void*) -> void* { return &static_cast<List<T>*>(box)->items().emplace_back(); },
        .clear = [](void* box) { *static_cast<List<T>*>(box) = nullptr; },
        .create = [](void* box) { *static_cast<List<T>*>(box) = kEmpty; },
        .each =
            [](const void* box, void* context, Visit visit) {
                for (const T& item : *static_cast<const List<T>*>(box)) visit(context, nullptr, &item);
            },
        .isNone = [](const void* box) { return static_cast<const List<T>*>(box)->isNone(); },
    };
};

template <class K, class V>
struct TypeOf<Map<K, V>> {
    // Decides both the kind and what the key pointers point to; every key type other than Text
    // passes as a number.
    static constexpr bool kText = std::is_same_v<K, Text>;
    static constexpr Type value{
        .kind = kText ? Kind::TextMap : Kind::IntMap,
        .item = typeOf<V>,
        .add = [](void* box, const void* key) -> void* {
            const auto& map = *static_cast<Map<K, V>*>(box);
            if constexpr (kText)
                return &map[*static_cast<const std::string*>(key)];
            else
                return &map[K(*static_cast<const int64_t*>(key))];
        },
        .clear = [](void* box) { *static_cast<Map<K, V>*>(box) = nullptr; },
        .create = [](void* box) { *static_cast<Map<K, V>*>(box) = kEmpty; },
        .each =
            [](const void* box, void* context, Visit visit) {
                for (const auto& [key, item] : *static_cast<const Map<K, V>*>(box)) {
                    if constexpr (kText) {
                        // Visitors get the key in the form that add expects, so a visited key can
                        // be passed straight to the add of another map.
                        visit(context, static_cast<const std::string*>(&key), &item);
                    } else {
                        // Widened into a local, since visitors read an int64_t whatever K is. The
                        // pointer holds only until visit returns.
                        const int64_t number = int64_t(key);
                        visit(context, &number, &item);
                    }
                }
            },
        .isNone = [](const void* box) { return static_cast<const Map<K, V>*>(box)->isNone(); },
    };
};

template <class T>
concept Described = requires { T::recordInfo(); };

template <Described T>
struct TypeOf<T> {
    // Stores the address of recordInfo without calling it, so the table remains a compile-time
    // constant and the members are looked up on demand.
    static constexpr Type value{.kind = Kind::Record, .record = &T::recordInfo};
};

template <Described T>
struct TypeOf<Shared<T>> {
    // What add returns is the address of the new T, not of the Shared, so it is to be filled by
    // the type in item. A record held before is replaced. There is no isNone here; held is the one
    // to ask.
    static constexpr Type value{
        .kind = Kind::Shared,
        .item = typeOf<T>,
        .add = [](void* box, const void*) -> void* { return (*static_cast<Shared<T>*>(box) = New<T>()).get(); },
        .clear = [](void* box) { *static_cast<Shared<T>*>(box) = nullptr; },
        .held = [](const void* box) -> const void* { return static_cast<const Shared<T>*>(box)->get(); },
    };
};

template <>
struct TypeOf<DateTime> {
    static constexpr Type value{
        .kind = Kind::Parsed,
        .assign = &assignValue<DateTime>,
        .parse = [](void* to, std::string_view text) { return DateTime::parse(text, *static_cast<DateTime*>(to)); },
        .print = [](const void* from) { return static_cast<const DateTime*>(from)->toIso(); },
    };
};

// An asset that templates name: static Shared<T> byName(std::string_view).
template <class T>
concept NamedAsset = requires(std::string_view s) {
    { T::byName(s) } -> std::same_as<Shared<T>>;
};
// A T with both recordInfo() and byName() would fit this and the record version above, and would
// not compile as ambiguous.
template <NamedAsset T>
struct TypeOf<Shared<T>> {
    static constexpr Type value{
        .kind = Kind::Parsed,
        .assign = &assignValue<Shared<T>>,
        .parse =
            [](void* to, std::string_view name) {
                auto& asset = *static_cast<Shared<T>*>(to);
                // An empty name means no asset and succeeds. A name for which byName gives none
                // clears the field too, but returns false.
                asset = name.empty() ? nullptr : T::byName(name);
                return name.empty() || asset;
            },
        .print = [](const void*) { return std::string(); },
    };
};
