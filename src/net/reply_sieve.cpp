// Reads replies as far as they make sense: one odd value among thousands must not lock the player out. Entries of lists
// and maps that cannot be read are left out, and so are single values that the reply can do without.
#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/records/mending.h"
#include "engine/records/record_info.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "net/user_data_response.h"

namespace {

using Array = JsonValue::Array;
using Object = JsonValue::Object;

// Without these an account would look like an empty one, or like another.
constexpr std::string_view kNeeded[] = {"errorCode", "userdata", "UID", "seqID", "item", "card", "asset", "team"};

bool isReply(const RecordInfo& info) {
    const RecordInfo* root = &info;
    while (root->base()) root = root->base();
    return root == &APIData::Response::recordInfo();
}

template <class T>
bool reads(const JsonValue& value) {
    T read{};
    return json::tryRead(json::write(value), read);
}

class Sieve {
public:
    int odd = 0;  // values that were left out or changed

    // Whether the value can be read once what does not fit is taken out of it.
    bool fits(const Type& type, JsonValue& value) {
        if (value.isNone()) return true;
        switch (type.kind) {
            case Kind::Bool: return reads<bool>(value);
            case Kind::Int32: return reads<int32_t>(value);
            case Kind::Int64: return reads<int64_t>(value);
            case Kind::Float:
            case Kind::Double: return reads<double>(value);
            case Kind::Text: return reads<Text>(value);
            case Kind::Parsed: return &type != typeOf<DateTime> || reads<DateTime>(value);
            case Kind::List: return list(*type.item, value.as<Array>());
            case Kind::TextMap:
            case Kind::IntMap: return map(type, value);
            case Kind::Shared: return fits(*type.item, value);
            case Kind::Record: return record(type.record(), value.as<Object>());
            default: return true;
        }
    }

private:
    bool entry(const Type& type, JsonValue& value) {
        entries_++;
        const bool isWhole = fits(type, value);
        entries_--;
        odd += !isWhole;
        return isWhole;
    }

    // Numbers and texts keep their places: some lists have one for each slot.
    bool list(const Type& item, const Array* values) {
        if (!values) return false;
        const bool hasPlaces = item.kind <= Kind::Text;
        std::vector<JsonValue> kept;
        for (JsonValue& value : values->items())
            if (entry(item, value))
                kept.push_back(value);
            else if (hasPlaces)
                kept.emplace_back();
        values->items() = std::move(kept);
        return true;
    }

    bool map(const Type& type, JsonValue& value) {
        // Some servers cannot tell an empty object from an empty list.
        if (const Array* const list = value.as<Array>(); list && list->empty()) {
            value = Object(std::initializer_list<Object::Entry>{});
            odd++;
        }
        const Object* const object = value.as<Object>();
        if (!object) return false;
        int number = 0;
        for (const Text& key : object->keys())
            if ((type.kind == Kind::IntMap && !parseNumber(key, number)) || !entry(*type.item, (*object)[key]))
                object->remove(key);
        return true;
    }

    // Half a card is none; what belongs to no entry is looked at field by field. An endpoint's own answer is whole, or
    // it has failed; of the player's data what is missing has not changed.
    bool record(const RecordInfo& info, const Object* object) {
        if (!object) return false;
        const bool isAnswer = isReply(info) && &info != &APIData::UserDataResponse::recordInfo();
        for (const Text& key : object->keys()) {
            const Field* const field = info.find(key);
            if (!field || fits(*field->type, (*object)[key])) continue;
            if (entries_ > 0 || isAnswer || std::ranges::count(kNeeded, std::string_view(key)) > 0) return false;
            object->remove(key);
            odd++;
        }
        return true;
    }

    int entries_ = 0;  // around the value being looked at
};

}  // namespace

static Text sifted(const Type& type, const std::string& json, const FormatError& why) {
    const Type& content = type.kind == Kind::Shared ? *type.item : type;
    if (content.kind != Kind::Record || !isReply(content.record())) return nullptr;
    auto reply = json::read<JsonValue>(json);
    Sieve sieve;
    if (!sieve.fits(type, reply) || sieve.odd == 0) return nullptr;
    logWarning(format("{0} values of a reply make no sense and are left out. {1}", sieve.odd, why.what()));
    return json::write(reply);
}

static const bool isSet = (json::mend = sifted, true);
