#include <charconv>
#include <cmath>

#include "engine/records/json.h"
#include "engine/records/record_info.h"

namespace {

void writeText(std::string_view text, std::string& out) {
    static const char* const hex = "0123456789abcdef";
    out += '"';
    for (const char c : text) {
        switch (c) {
            case '"': out += "\\\""; break;
            case '\\': out += "\\\\"; break;
            case '\n': out += "\\n"; break;
            case '\r': out += "\\r"; break;
            case '\t': out += "\\t"; break;
            default:
                if (uint8_t(c) < 0x20)
                    out += {'\\', 'u', '0', '0', hex[c >> 4], hex[c & 15]};
                else
                    out += c;
        }
    }
    out += '"';
}

template <class T>
void writeNumber(T value, std::string& out) {
    if constexpr (std::is_floating_point_v<T>) {
        if (!std::isfinite(value)) {
            out += "null";
            return;
        }
    }
    char buffer[40];
    std::to_chars_result end{};
    if constexpr (std::is_floating_point_v<T>) {
        // 100000 instead of 1e+05: others read these texts too.
        const T size = std::abs(value);
        const bool isPlain = size == 0 || (size >= T(1e-5) && size < T(1e15));
        end = std::to_chars(buffer, buffer + sizeof buffer, value,
                            isPlain ? std::chars_format::fixed : std::chars_format::scientific);
    } else {
        end = std::to_chars(buffer, buffer + sizeof buffer, value);
    }
    out.append(buffer, end.ptr);
}

struct Items {
    std::string& out;
    const Type& type;
    bool first = true;

    void add(const void* key, const void* item) {
        if (!first) out += ',';
        first = false;
        if (type.kind == Kind::TextMap) {
            writeText(*static_cast<const std::string*>(key), out);
            out += ':';
        } else if (type.kind == Kind::IntMap) {
            out += '"';
            writeNumber(*static_cast<const int64_t*>(key), out);
            out += "\":";
        }
        json::write(*type.item, item, out);
    }
};

void writeItems(const Type& type, const void* from, char open, char close, std::string& out) {
    if (type.isNone(from)) {
        out += "null";
        return;
    }
    Items items{out, type};
    out += open;
    type.each(from, &items, [](void* c, const void* key, const void* item) { static_cast<Items*>(c)->add(key, item); });
    out += close;
}

struct Member {
    std::string& out;
    const Field& field;
    bool& first;

    void add(const void* item) {
        if (!first) out += ',';
        first = false;
        writeText(field.key(), out);
        out += ':';
        json::write(*field.type, item, out);
    }
};

void writeRecord(const RecordInfo& info, const void* from, std::string& out) {
    bool first = true;
    out += '{';
    for (const Field& field : info.fields()) {
        if (field.type->kind >= Kind::Link) continue;
        Member member{out, field, first};
        const void* place = static_cast<const char*>(from) + field.offset;
        if (!field.access)
            member.add(place);
        else
            field.access->get(place, &member,
                              [](void* c, const void*, const void* v) { static_cast<Member*>(c)->add(v); });
    }
    out += '}';
}

}  // namespace

void json::write(const Type& type, const void* from, std::string& out) {
    switch (type.kind) {
        case Kind::Bool: out += *static_cast<const bool*>(from) ? "true" : "false"; return;
        case Kind::Int32: writeNumber(*static_cast<const int32_t*>(from), out); return;
        case Kind::Int64: writeNumber(*static_cast<const int64_t*>(from), out); return;
        case Kind::Float: writeNumber(double(*static_cast<const float*>(from)), out); return;
        case Kind::Double: writeNumber(*static_cast<const double*>(from), out); return;
        case Kind::Text: {
            const Text& text = *static_cast<const Text*>(from);
            if (text.isNone())
                out += "null";
            else
                writeText(text, out);
            return;
        }
        case Kind::List: writeItems(type, from, '[', ']', out); return;
        case Kind::TextMap:
        case Kind::IntMap: writeItems(type, from, '{', '}', out); return;
        case Kind::Record: writeRecord(type.record(), from, out); return;
        case Kind::Parsed: writeText(type.print(from), out); return;
        case Kind::Link:
        case Kind::Event:
        case Kind::Operation: out += "null"; return;
        case Kind::Shared:
            if (const void* record = type.held(from))
                write(*type.item, record, out);
            else
                out += "null";
            return;
        case Kind::Any: static_cast<const JsonValue*>(from)->write(out); return;
    }
}
