// Rewards in the numbered columns of a row.
#include "engine/base/reset.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "net/client_data.h"
#include "net/stuff.h"

namespace {
// The key holds the row: a new row never gets the place in memory of one whose rewards are kept here.
Map<std::shared_ptr<const void>, List<Shared<Stuff>>> cacheGifts;
const ResetStep reset([] { cacheGifts.clear(); });
}  // namespace

Shared<Stuff> ClientData::readGift(const RecordInfo& info, const void* row, std::string_view prefix,
                                   std::string_view suffix, int index) {
    if (!row) return nullptr;
    const auto column = [&](const char* name) {
        const std::string key = std::string(prefix) + name + std::string(suffix);
        return member::getInt(info, row, replaceAll(key, "{0}", toText(index)), 0);
    };
    const int id = column("id");
    const int amount = id > 0 ? column("amount") : 0;
    if (amount <= 0) return nullptr;
    return New<Stuff>(id, amount, column("rare"), column("limit"), column("buildID"), column("buildID_suffix"));
}

List<Shared<Stuff>> ClientData::readGifts(const RecordInfo& info, std::shared_ptr<const void> row, int giftSize,
                                          std::string_view prefix, std::string_view suffix, bool cacheGifts) {
    if (const List<Shared<Stuff>> kept = ::cacheGifts.get(row); !kept.empty()) {
        if (cacheGifts) return kept;
        ::cacheGifts.clear();  // who reads one row afresh wants no old rewards of others either
    }

    List<Shared<Stuff>> gifts;
    for (int i = 1; i <= (giftSize == -1 ? 10 : giftSize); i++)
        if (const auto gift = readGift(info, row.get(), prefix, suffix, i)) gifts.add(gift);
    if (cacheGifts && !gifts.empty()) ::cacheGifts.set(row, gifts);
    return gifts;
}
