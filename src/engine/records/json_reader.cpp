/*
 * Reads JSON straight into described values, building a JsonValue only where the type asks for
 * one. whole() takes one value and makes sure that nothing follows it; value() branches on the
 * kind and recurses through list(), map() and record(). They all share the position of one
 * scanner, so each must consume exactly its own value before it returns. A mismatch raises a
 * FormatError, which json::read() may answer with a second attempt on a mended text.
 */
#include <charconv>
#include <cmath>
#include <limits>

#include "engine/base/error.h"
#include "engine/records/json.h"
#include "engine/records/json_scanner.h"
#include "engine/records/mending.h"
#include "engine/records/record_info.h"

namespace {

// Fills described values from the tokens of a text.
class Reader {
public:
    explicit Reader(const std::string& text) : in_(text) {}

    void whole(const Type& type, void* to) {
        if (in_.peek() == 0) {
            if (type.clear) type.clear(to);
            return;
        }
        value(type, to);
        if (in_.peek() != 0) in_.fail("end of the JSON text");
    }

private:
    void value(const Type& type, void* to) {
        // Null clears what can be cleared and sets texts and JsonValues to none; other kinds keep
        // the value they had. That is how a default survives a null in the text.
        if (in_.peek() == 'n') {
            in_.literal("null");
            if (type.clear)
                type.clear(to);
            else if (type.kind == Kind::Text)
                *static_cast<Text*>(to) = nullptr;
            else if (type.kind == Kind::Any)
                *static_cast<JsonValue*>(to) = nullptr;
            return;
        }
        switch (type.kind) {
            case Kind::Int32: *static_cast<int32_t*>(to) = int32_t(integer(INT32_MIN, INT32_MAX)); return;
            case Kind::Int64: *static_cast<int64_t*>(to) = integer(INT64_MIN, INT64_MAX); return;
            case Kind::Float: *static_cast<float*>(to) = float(number().value()); return;
            case Kind::Double: *static_cast<double*>(to) = number().value(); return;
            case Kind::Bool: *static_cast<bool*>(to) = boolean(); return;
            case Kind::Text: text(*static_cast<Text*>(to)); return;
            case Kind::List: list(type, to); return;
            case Kind::TextMap:
            case Kind::IntMap: map(type, to); return;
            case Kind::Shared: value(*type.item, type.add(to, nullptr)); return;
            case Kind::Record: record(type.record(), static_cast<char*>(to)); return;
            case Kind::Any: any(*static_cast<JsonValue*>(to)); return;
            case Kind::Parsed:
                in_.quoted(scratch_);
                // An empty text leaves the value as it was, without asking the type's parser.
                if (!scratch_.empty() && !type.parse(to, scratch_)) in_.fail("another form of text");
                return;
            case Kind::Link: in_.fail("a plain value (JSON cannot name objects)");
            case Kind::Event:
            case Kind::Operation: in_.skip(); return;
        }
    }

    JsonScanner::Number number() {
        if (!in_.atQuote()) return in_.number();
        in_.quoted(scratch_);
        JsonScanner::Number n;
        if (!JsonScanner::parseNumber(scratch_, n)) in_.fail("number");
        return n;
    }

    int64_t integer(int64_t least, int64_t most) {
        const auto n = number();
        int64_t value = n.integer;
        if (!n.whole) {
            // Accepts 3.0 but not 3.5. The bound lies just below the largest int64_t, about
            // 9.22e18, so that the conversion fits.
            if (std::trunc(n.real) != n.real || std::fabs(n.real) >= 9.2e18) in_.fail("whole number");
            value = int64_t(n.real);
        }
        if (value < least || value > most) in_.fail("smaller number");
        return value;
    }

    bool boolean() {
        if (in_.peek() == 't') return in_.literal("true"), true;
        if (in_.peek() == 'f') return in_.literal("false"), false;
        // Takes 0 and 1 as well, also in quotes, and refuses other numbers.
        return integer(0, 1) != 0;
    }

    void text(Text& to) {
        if (!in_.atQuote()) {
            // A bare number goes into the text as its token, without being converted to a number
            // and back.
            to = in_.number().token;
            return;
        }
        // Makes it a text before reading, so that empty quotes give an empty text and not none.
        if (to.isNone()) to = "";
        in_.quoted(to);
    }

    void list(const Type& type, void* to) {
        in_.expect('[', "list");
        in_.enter();
        type.create(to);
        if (!in_.take(']')) {
            do value(*type.item, type.add(to, nullptr));
            while (in_.take(','));
            in_.expect(']', "',' or ']'");
        }
        in_.leave();
    }

    void map(const Type& type, void* to) {
        in_.expect('{', "object");
        in_.enter();
        type.create(to);
        if (!in_.take('}')) {
            do {
                in_.quoted(key_);
                in_.expect(':', "':'");
                void* item;
                if (type.kind == Kind::TextMap) {
                    // The item is added before its value is read, because a nested map or record
                    // overwrites key_.
                    item = type.add(to, &key_);
                } else {
                    int64_t number = 0;
                    const auto r = std::from_chars(key_.data(), key_.data() + key_.size(), number);
                    // The number must take up the whole key: "12" passes, "12a" does not.
                    if (r.ec != std::errc() || r.ptr != key_.data() + key_.size()) in_.fail("whole number as a name");
                    item = type.add(to, &number);
                }
                value(*type.item, item);
            } while (in_.take(','));
            in_.expect('}', "',' or '}'");
        }
        in_.leave();
    }

    void record(const RecordInfo& info, char* to) {
        in_.expect('{', "object");
        in_.enter();
        const Field* const fields = info.fields().data();
        const Field* const end = fields + info.fields().size();
        const Field* next = fields;  // tables name their fields in one order: try the next before looking it up
        if (!in_.take('}')) {
            do {
                if (!in_.atQuote()) in_.fail("name");
                const Field* field = next;
                // With fields a, b and c and a text that names a and c, b is tried after a and
                // does not match, so c is looked up by name. Past the last field there is nothing
                // to try, hence the test for the end first.
                if (next == end || !in_.takeKey(next->key())) {
                    in_.quoted(key_);
                    field = info.find(key_);
                    // An unknown name is no error: it is reported if a handler is set, and its
                    // value is skipped below.
                    if (!field && json::unknownKey) json::unknownKey(info, key_);
                }
                in_.expect(':', "':'");
                if (!field || field->type->kind == Kind::Operation) {
                    in_.skip();
                    // Goes to the loop's condition, which still takes the comma before the next
                    // name.
                    continue;
                }
                next = field + 1;
                in_.where = field->name;
                // A property is not written in place: its setter calls fill(), which reads the
                // value into a temporary.
                if (field->access)
                    field->access->set(to + field->offset, this, &Reader::fill);
                else
                    value(*field->type, to + field->offset);
            } while (in_.take(','));
            in_.expect('}', "',' or '}'");
        }
        in_.leave();
    }

    // Gives a property's setter its value; false when there is none to set.
    static bool fill(void* context, const Type& type, void* temporary) {
        auto& reader = *static_cast<Reader*>(context);
        const bool isPlain = type.kind <= Kind::Double || type.kind == Kind::Parsed;
        // The value is skipped even when nothing is set, because record() expects a comma or a
        // brace next. Null for a plain type would leave the temporary untouched, so false is
        // returned instead of passing that on as a value.
        if (!temporary || (isPlain && reader.in_.peek() == 'n')) {
            reader.in_.skip();
            return false;
        }
        reader.value(type, temporary);
        return true;
    }

    void any(JsonValue& to) {
        // Null does not arrive here, as value() deals with it first.
        switch (in_.peek()) {
            case '{': {
                JsonValue::Object object;
                map(*typeOf<JsonValue::Object>, &object);
                to = object;
                return;
            }
            case '[': {
                JsonValue::Array array;
                list(*typeOf<JsonValue::Array>, &array);
                to = array;
                return;
            }
            case '"':
            case '\'': {
                Text t("");
                in_.quoted(t);
                to = std::move(t);
                return;
            }
            case 't':
                in_.literal("true");
                to = true;
                return;
            case 'f':
                in_.literal("false");
                to = false;
                return;
            default: {
                const auto n = in_.number();
                // Whole numbers stay integers, so that large ones lose no digits in a double.
                to = n.whole ? JsonValue(n.integer) : JsonValue(n.real);
            }
        }
    }

    JsonScanner in_;
    // Buffers reused from value to value; what they hold is good only until the next nested read.
    std::string key_, scratch_;
};

}  // namespace

namespace json {

// While this is null, a FormatError goes straight to the caller of read().
Text (*mend)(const Type&, const std::string&, const FormatError&) = nullptr;
std::function<void(const RecordInfo&, const std::string&)> unknownKey;

void read(const Type& type, void* to, const std::string& text) {
    try {
        Reader(text).whole(type, to);
    } catch (const FormatError& e) {
        const Text mended = mend ? mend(type, text, e) : Text();
        if (mended == nullptr) throw;
        // The second attempt fills the same place and is not mended again, so an error in it
        // reaches the caller.
        Reader(mended).whole(type, to);
    }
}

// Goes through read(), so a text that can be mended counts as readable. Only a FormatError becomes
// false, and the value may then be partly filled, which is why it should be a temporary.
bool tryRead(const Type& type, void* temporary, const std::string& text) {
    try {
        read(type, temporary, text);
        return true;
    } catch (const FormatError&) {
        return false;
    }
}

}  // namespace json
