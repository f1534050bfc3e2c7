/*
 * Works on values whose type is known only at run time: a Type tells what lies behind a void
 * pointer, and the code branches on its kind. readText() fills a value from plain text and is
 * called again for the items of lists and the members of records. cloneValue() and cloneFields()
 * call each other to copy nested data; links go through the caller's relink, and operations are
 * left out. The callbacks capture nothing and get what they need from a Context passed as a void
 * pointer.
 */
#include "engine/records/field_value.h"

#include "engine/records/json.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"

namespace {

template <class T>
bool readNumber(void* to, std::string_view text) {
    return parseNumber(text, *static_cast<T*>(to));
}

bool readEnum(const Type& type, void* to, std::string_view name) {
    int64_t value = 0;
    if (!type.enumNames().parse(name, value)) return false;
    *static_cast<int32_t*>(to) = int32_t(value);
    return true;
}

// An empty text gives an empty list. With items of two members, "1, 2, 3, 4" becomes the items "1,
// 2" and "3, 4", while three numbers are refused.
bool readList(const Type& type, void* to, std::string_view text) {
    type.create(to);
    if (trim(text).empty()) return true;
    // Vectors take as many numbers each as they have members.
    const size_t members = type.item->kind == Kind::Record ? type.item->record().fields().size() : 1;
    const List<Text> parts = split(text, ",");
    // A record without members would mean a division by 0 here and a loop below that never moves
    // on.
    if (members == 0 || parts.size() % members != 0) return false;
    for (size_t i = 0; i < parts.size(); i += members) {
        std::string item(trim(parts[i]));
        for (size_t k = 1; k < members; k++) item += "," + parts[i + k];
        if (!readText(*type.item, type.add(to, nullptr), item)) return false;
    }
    return true;
}

// "1, 2" fills the members of a small record, such as a vector, in order; "1" fills them all.
bool readMembers(const Type& type, void* to, std::string_view text) {
    const auto& fields = type.record().fields();
    const List<Text> parts = split(text, ",");
    if (parts.size() == 1)
        while (parts.size() < fields.size()) parts.add(parts[0]);
    if (parts.size() != fields.size()) return false;
    // Members with access functions are refused, as this writes straight to the offset. A failure
    // part way leaves the earlier members written.
    for (size_t i = 0; i < fields.size(); i++)
        if (fields[i].access || !readText(*fields[i].type, static_cast<char*>(to) + fields[i].offset, trim(parts[i])))
            return false;
    return true;
}

}  // namespace

bool readText(const Type& type, void* to, std::string_view text) {
    // Text that opens like JSON is read as JSON; the other forms, such as "1, 2", go to the cases
    // below.
    if (type.kind >= Kind::List && type.kind <= Kind::Record && (text.starts_with('{') || text.starts_with('[')))
        return json::tryRead(type, to, std::string(text));
    switch (type.kind) {
        case Kind::Int32: return type.enumNames ? readEnum(type, to, text) : readNumber<int32_t>(to, text);
        case Kind::Int64: return readNumber<int64_t>(to, text);
        case Kind::Float: return readNumber<float>(to, text);
        case Kind::Double: return readNumber<double>(to, text);
        case Kind::Bool: return parseBool(text, *static_cast<bool*>(to));
        case Kind::Text: *static_cast<Text*>(to) = text; return true;
        case Kind::Parsed: return type.parse(to, text);
        case Kind::List: return readList(type, to, text);
        case Kind::Record: return readMembers(type, to, text);
        default: return false;
    }
}

void cloneValue(const Type& type, void* to, const void* from, const Relink& relink) {
    switch (type.kind) {
        case Kind::List:
        case Kind::TextMap:
        case Kind::IntMap: {
            // None stays none, while an empty container goes on to create() and becomes an empty
            // one.
            if (type.isNone(from)) return type.clear(to);
            struct Context {
                const Type& type;
                void* to;
                const Relink& relink;
            } context{type, to, relink};
            type.create(to);
            type.each(from, &context, [](void* c, const void* key, const void* item) {
                const auto& [type, to, relink] = *static_cast<Context*>(c);
                cloneValue(*type.item, type.add(to, key), item, relink);
            });
            return;
        }
        case Kind::Shared:
            // Nothing remembers which records were copied, so one that two fields of the source
            // share becomes two in the copy.
            if (const void* record = type.held(from))
                cloneValue(*type.item, type.add(to, nullptr), record, relink);
            else
                type.clear(to);
            return;
        case Kind::Record:
            return cloneFields(type.record(), static_cast<char*>(to), static_cast<const char*>(from), relink);
        case Kind::Link: type.link(to, relink(type.linked(from))); return;
        case Kind::Operation: return;
        default: type.assign(to, from);
    }
}

void cloneFields(const RecordInfo& info, char* to, const char* from, const Relink& relink) {
    for (const Field& field : info.fields()) {
        if (field.type->kind == Kind::Operation) continue;
        if (!field.access) {
            cloneValue(*field.type, to + field.offset, from + field.offset, relink);
            continue;
        }
        struct Context {
            const Field& field;
            char* to;
            const Relink& relink;
            const void* value = nullptr;
        } context{field, to + field.offset, relink};
        // A property is copied through its functions: get lends the value to the outer callback,
        // and set, called inside it, lends a temporary to the inner one to fill. They are nested
        // so that the value is used while get is still lending it. The inner one returns false
        // when there is no temporary to fill.
        field.access->get(from + field.offset, &context, [](void* c, const void*, const void* value) {
            auto& context = *static_cast<Context*>(c);
            context.value = value;
            context.field.access->set(context.to, c, [](void* c, const Type& type, void* temporary) {
                const auto& context = *static_cast<Context*>(c);
                if (temporary) cloneValue(type, temporary, context.value, context.relink);
                return temporary != nullptr;
            });
        });
    }
}

bool copyField(const Field& field, const char* record, const Type& type, void* to) {
    // Types are compared by address, so one that merely has the same shape is refused.
    if (field.type != &type) return false;
    // Links in the copied value keep pointing at the same targets.
    const Relink same = [](Target* t) { return t; };
    if (!field.access) return cloneValue(type, to, record + field.offset, same), true;
    struct Context {
        const Type& type;
        void* to;
        const Relink& relink;
        bool done = false;
    } context{type, to, same};
    field.access->get(record + field.offset, &context, [](void* c, const void*, const void* value) {
        auto& context = *static_cast<Context*>(c);
        cloneValue(context.type, context.to, value, context.relink);
        context.done = true;
    });
    // Stays false when get did not call back with a value.
    return context.done;
}
