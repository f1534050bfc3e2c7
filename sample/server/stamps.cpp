#include "sample/server/stamps.h"

#include "engine/time/date_time.h"

int64_t passedSince(Call& call, const JsonValue::Object& record, std::string_view key) {
    const JsonValue stamp = record.get(key);
    const int64_t now = call.server.now();
    const bool isText = stamp.as<Text>();
    const int64_t passed = now - (isText ? DateTime::fromText(stamp.text()).unixMilliseconds() : stamp.integer());
    if (passed < 0) record.set(key, isText ? JsonValue(GameServer::textOf(now)) : JsonValue(now));
    return std::max<int64_t>(passed, 0);
}
