#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

template <class E>
concept Enumeration = std::is_enum_v<E>;

// The members of an enumeration by name, exactly as declared; nothing has to be registered.
// Known are the values from -16 to 239 of enumerations with an underlying type (enum class, or enum X : int). One with
// higher values names its last one; inside a class, as a friend:
//
//   enum class Prize : int { Small = 1, Grand = 900 };
//   friend constexpr Prize lastOf(Prize) { return Prize::Grand; }
class EnumNames {
public:
    explicit EnumNames(std::string_view listing);
    std::string_view name(int64_t value) const;  // empty when no member has this value
    bool parse(std::string_view name, int64_t& value) const;

    static constexpr int kFirst = -16, kLast = 239;

private:
    std::vector<std::string_view> names_;
};

// The compiler writes the members' names into this function's own name.
template <class E, E... Values>
constexpr std::string_view enumListing() {
    return __PRETTY_FUNCTION__;
}
template <class E>
constexpr int lastNamedValue() {
    if constexpr (requires { lastOf(E{}); })
        return int(lastOf(E{}));
    else
        return EnumNames::kLast;
}
template <class E>
const EnumNames& enumNames() {
    static_assert(requires { E{0}; }, "needs an enumeration with an underlying type: enum class, or enum X : int");
    static const EnumNames names([]<int... I>(std::integer_sequence<int, I...>) {
        return enumListing<E, E(I + EnumNames::kFirst)...>();
    }(std::make_integer_sequence<int, lastNamedValue<E>() - EnumNames::kFirst + 1>()));
    return names;
}

// The member's name; a value without one gives its number.
template <Enumeration E>
std::string toText(E value) {
    const std::string_view name = enumNames<E>().name(int64_t(value));
    return name.empty() ? std::to_string(int64_t(value)) : std::string(name);
}

// Reads a member by name, case respected, or any value by number.
template <Enumeration E>
bool parseEnum(std::string_view text, E& result) {
    int64_t value = 0;
    if (!enumNames<E>().parse(text, value)) return false;
    result = E(value);
    return true;
}
