#include "engine/records/json_value.h"

#include <cmath>

#include "engine/records/json.h"
#include "engine/records/json_scanner.h"

JsonValue JsonValue::operator[](std::string_view key) const {
    const Object* object = as<Object>();
    return object ? object->get(key) : JsonValue();
}

JsonValue JsonValue::operator[](size_t i) const {
    const Array* array = as<Array>();
    return array && i < array->size() ? (*array)[i] : JsonValue();
}

Text JsonValue::text() const {
    if (const Text* t = as<Text>()) return *t;
    if (isNone()) return nullptr;
    return json::write(*this);
}

int64_t JsonValue::integer(int64_t otherwise) const {
    if (const int64_t* n = as<int64_t>()) return *n;
    if (const bool* b = as<bool>()) return *b;
    const double n = number(NAN);
    return std::trunc(n) == n && std::fabs(n) < 9.2e18 ? int64_t(n) : otherwise;
}

double JsonValue::number(double otherwise) const {
    if (const double* n = as<double>()) return *n;
    if (const int64_t* n = as<int64_t>()) return double(*n);
    JsonScanner::Number n;
    const Text* t = as<Text>();
    return t && JsonScanner::parseNumber(*t, n) ? n.value() : otherwise;
}

bool JsonValue::boolean(bool otherwise) const {
    if (const bool* b = as<bool>()) return *b;
    const int64_t n = integer(-1);
    return n == 0 || n == 1 ? n == 1 : otherwise;
}

void JsonValue::write(std::string& out) const {
    std::visit(
        [&](const auto& v) {
            using V = std::decay_t<decltype(v)>;
            if constexpr (std::is_same_v<V, std::monostate>)
                out += "null";
            else if constexpr (std::is_same_v<V, Written>)
                out += v.json;
            else
                json::write(*typeOf<V>, &v, out);
        },
        v_);
}
