#pragma once
#include <string>

#include "engine/records/json_value.h"

// JSON to and from everything that is described: records, lists, maps, numbers, texts.
// Lenient where servers and tables need it: single quotes, a leading byte-order mark, numbers in quotes.
namespace json {

// Raises a FormatError that names the field and the place. Other types than a record or container start out
// with their defaults. An empty text reads like null: no record.
void read(const Type& type, void* to, const std::string& text);
void write(const Type& type, const void* from, std::string& out);

template <class T>
T read(const std::string& text) {
    T value{};
    read(*typeOf<T>, &value, text);
    return value;
}

// The same without an error: false when the text is not JSON of that shape; `to` then keeps its value.
bool tryRead(const Type& type, void* temporary, const std::string& text);
template <class T>
bool tryRead(const std::string& text, T& to) {
    T value{};
    if (!tryRead(*typeOf<T>, &value, text)) return false;
    to = std::move(value);
    return true;
}

template <class T>
std::string write(const T& value) {
    std::string out;
    write(*typeOf<T>, &value, out);
    return out;
}

}  // namespace json
