#include "tests/wander/news.h"

#include "sample/server/player.h"

void bringNews(const Player& book) {
    for (const JsonValue& item : book.list("item"))
        if (const int64_t amount = item["amount"].integer(); amount > 1)  // the others are owned or not
            objectOf(item).set("amount", amount + 1);
}
