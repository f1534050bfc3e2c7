#pragma once
#include <cstddef>

#include "engine/records/record_info.h"

// Describes a record once: its JSON keys are its members' names.
//
//   struct Information : SerialDataInfo {
//       RECORD(Information, SerialDataInfo)             // the base only if it has one
//       FIELD(int, order) = -1;
//       FIELD(Map<Text, Text>, name);
//       PROPERTY(int, rareMax, &Self::rareMax, &Self::setRareMax)   // through functions; nullptr for none
//   };
//   DEFINE_RECORD(SomeData::Information)                // once, in the .cpp
//
// Fields that several records share are a record of their own, a further base. COLUMNS says where they stand:
//
//   struct Information : SerialDataInfo, TimeColumns {
//       RECORD(Information, SerialDataInfo)
//       FIELD(int, category) = 0;
//       COLUMNS(TimeColumns)
//       FIELD(Text, url);
//   };
//
// Records nested in a record are declared before its RECORD line. Fields are written in the order of declaration.

template <class Base = void>
Base baseOfRecord();
template <int N>
struct FieldNumber {};

// A friend of every record, so that private members can be keys too.
struct RecordMaker {
    template <class T, int I>
    static consteval bool has() {
        return requires { T::template fieldAt<T>(FieldNumber<I>{}); };
    }
    template <class T, int I = 1>
    static consteval int count() {
        if constexpr (has<T, I>())
            return count<T, I + 1>();
        else
            return I - 1;
    }
    // A record declared between two fields uses up numbers and would cut the list short.
    template <class T, int N, int... K>
    static consteval bool gap(std::integer_sequence<int, K...>) {
        return (has<T, N + 2 + K>() || ...);
    }

    template <class T, class Base>
    static ptrdiff_t offsetOf() {
        return reinterpret_cast<char*>(static_cast<Base*>(reinterpret_cast<T*>(4096))) - reinterpret_cast<char*>(4096);
    }

    template <class T, class Base, int... I>
    static const RecordInfo& make(const char* name, std::integer_sequence<int, I...>) {
        static_assert(!gap<T, int(sizeof...(I))>(std::make_integer_sequence<int, 60>{}),
                      "declare nested records before the RECORD line");
        static const Field fields[] = {T::template fieldAt<T>(FieldNumber<I + 1>{})..., Field{}};
        NumberedKeys numbered;
        if constexpr (requires { T::numberedKeys(numbered); }) T::numberedKeys(numbered);
        if constexpr (std::is_void_v<Base>) {
            static const RecordInfo info(name, nullptr, 0, fields, sizeof...(I), std::move(numbered));
            return info;
        } else {
            static const RecordInfo info(name, &Base::recordInfo(), offsetOf<T, Base>(), fields, sizeof...(I),
                                         std::move(numbered));
            return info;
        }
    }
    template <class T, class Base>
    static const RecordInfo& make(const char* name) {
        return make<T, Base>(name, std::make_integer_sequence<int, count<T>()>{});
    }
};

template <class T, class Value, auto Get, auto Set>
struct PropertyAccess {
    static constexpr Access value{
        .set =
            [](void* object, void* context, Fill fill) {
                if constexpr (std::is_null_pointer_v<decltype(Set)>) {
                    fill(context, *typeOf<Value>, nullptr);
                } else {
                    Value value{};
                    if (fill(context, *typeOf<Value>, &value)) (static_cast<T*>(object)->*Set)(std::move(value));
                }
            },
        .get =
            [](const void* object, void* context, Visit visit) {
                if constexpr (!std::is_null_pointer_v<decltype(Get)>) {
                    const Value& value = (static_cast<const T*>(object)->*Get)();
                    visit(context, nullptr, &value);
                }
            },
    };
};

template <class T, class Value, class Get, class Set>
struct AccessorPair {
    static constexpr Access value{
        .set =
            [](void* object, void* context, Fill fill) {
                Value value{};
                if (fill(context, *typeOf<Value>, &value)) Set()(*static_cast<T*>(object), std::move(value));
            },
        .get =
            [](const void* object, void* context, Visit visit) {
                const Value value = Get()(*static_cast<const T*>(object));
                visit(context, nullptr, &value);
            },
    };
};

#define RECORD(T, ...)                                          \
public:                                                         \
    friend struct ::RecordMaker;                                \
    static const RecordInfo& recordInfo();                      \
    using RecordBase = decltype(baseOfRecord<__VA_ARGS__>());   \
    template <class Self>                                       \
    static void fieldAt(FieldNumber<0>); /* hides the base's */ \
    enum { kFirstField = __COUNTER__ };

#define FIELD_ENTRY(key, offset, type, access)                               \
    template <class Self>                                                    \
    static constexpr Field fieldAt(FieldNumber<__COUNTER__ - kFirstField>) { \
        return {#key, sizeof(#key) - 1, offset, type, access};               \
    }

#define FIELD2(T, name) FIELD_ENTRY(name, uint32_t(offsetof(Self, name)), typeOf<decltype(Self::name)>, nullptr) T name
// A type such as Map<Text, int> holds commas of its own: the last argument is the name.
#define FIELD3(A, B, name) \
    FIELD_ENTRY(name, uint32_t(offsetof(Self, name)), typeOf<decltype(Self::name)>, nullptr) A, B name
#define FIELD4(A, B, C, name) \
    FIELD_ENTRY(name, uint32_t(offsetof(Self, name)), typeOf<decltype(Self::name)>, nullptr) A, B, C name
#define FIELD_PICK(a, b, c, d, chosen, ...) chosen
#define FIELD(...) FIELD_PICK(__VA_ARGS__, FIELD4, FIELD3, FIELD2, )(__VA_ARGS__)

// A field without a key stands for all fields of its type.
#define COLUMNS(Base) FIELD_ENTRY(, uint32_t(RecordMaker::offsetOf<Self, Base>()), typeOf<Base>, nullptr)

#define PROPERTY(T, name, get, set) FIELD_ENTRY(name, 0, typeOf<T>, (&PropertyAccess<Self, T, get, set>::value))

// A field that is read by name() and set by name(value), as the engine's components have it.
#define ACCESSORS(T, name) ACCESSORS_AS(T, name, name, name)
// The same with methods of other names than the key.
#define ACCESSORS_AS(T, key, get, set)                                                        \
    FIELD_ENTRY(key, 0, typeOf<T>,                                                            \
                (&AccessorPair<Self, T, decltype([](const Self& s) -> T { return s.get(); }), \
                               decltype([](Self& s, T v) { s.set(std::move(v)); })>::value))

#define DEFINE_RECORD(T) \
    const RecordInfo& T::recordInfo() { return RecordMaker::make<T, T::RecordBase>(#T); }
