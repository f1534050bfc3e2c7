#include "sample/server/prices.h"

using Object = JsonValue::Object;

void prices::tell(Call& call, const std::string& thing, const Object& price) {
    call.player->object("toldPrices").set(thing, price.copy());
}

bool prices::hold(Call& call, const std::string& thing, const Object& price) {
    const Object told = objectOf(call.player->object("toldPrices").get(thing));
    return told == nullptr || isWithin(call, price, told);
}

bool prices::isWithin(Call& call, const Object& price, const Object& known) {
    if (price.get("id").integer() == known.get("id").integer() &&
        price.get("amount").integer() <= known.get("amount").integer())
        return true;
    return call.refuse(-1, "The price has changed. Look again, please."), false;
}
