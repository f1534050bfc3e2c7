#pragma once
#include <variant>

#include "engine/records/type.h"

namespace json {
void write(const Type& type, const void* from, std::string& out);
}

// Any JSON value. Records, lists and maps of other types can be put in; they are written, not looked up.
class JsonValue {
public:
    using Array = List<JsonValue>;
    using Object = Map<Text, JsonValue>;
    struct Written {
        std::string json;
    };

    JsonValue() = default;
    JsonValue(std::nullptr_t) {}
    JsonValue(bool v) : v_(v) {}
    JsonValue(int v) : v_(int64_t(v)) {}
    JsonValue(int64_t v) : v_(v) {}
    JsonValue(double v) : v_(v) {}
    JsonValue(const char* v) : v_(Text(v)) {}
    JsonValue(std::string v) : v_(Text(std::move(v))) {}
    JsonValue(Text v) : v_(std::move(v)) {}
    JsonValue(Array v) : v_(std::move(v)) {}
    JsonValue(Object v) : v_(std::move(v)) {}
    template <class T>
        requires(!std::is_arithmetic_v<T> && requires { TypeOf<T>::value; })
    JsonValue(const T& v) {
        Written w;
        json::write(*typeOf<T>, &v, w.json);
        v_ = std::move(w);
    }

    template <class T>
    const T* as() const {
        return std::get_if<T>(&v_);
    }
    bool isNone() const { return v_.index() == 0 || (as<Text>() && as<Text>()->isNone()); }

    // The member of an object or element of an array; none when absent.
    JsonValue operator[](std::string_view key) const;
    JsonValue operator[](size_t i) const;

    // Converted leniently, like fields: numbers and texts go both ways.
    Text text() const;
    int64_t integer(int64_t otherwise = 0) const;
    double number(double otherwise = 0) const;
    bool boolean(bool otherwise = false) const;

    void write(std::string& out) const;

private:
    std::variant<std::monostate, bool, int64_t, double, Text, Array, Object, Written> v_;
};

template <>
struct TypeOf<JsonValue> : PlainType<Kind::Any, JsonValue> {};
