/*
 * Changes a player's book so that the player stands at the limits: full amounts, the highest cards
 * and gear, a full storage, used-up purchases and many gifts. The limits come from the program's
 * own tables, so these must be loaded before bringToItsEnds() is called. Cards and gear that the
 * tables do not know stay as they are.
 */
#include "tests/wander/long_player.h"

#include "engine/text/number.h"
#include "masterdata/card_information.h"
#include "masterdata/equipment_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "net/card.h"
#include "sample/server/game_server.h"
#include "shop/storage_size.h"

using Object = JsonValue::Object;

namespace {

void raise(const Object& card) {
    const auto info = CardData::GetInstance()->GetDataInfo(int(card.get("id").integer()));
    if (!info) return;
    card.set("rare", info->rareMax()), card.set("limit", info->limit);
    // The highest level is asked for a card that already has the full rare and limit, not for the
    // one in the book.
    const int highest = CardData::GetInstance()->GetMaxLevel(
        New<Card>("", info->id, info->rareMax(), info->limit, 0, info->cardType), false);
    // One point short: if the highest level takes 5000, the card gets 4999.
    card.set("experience", ExpCurveData::GetInstance()->GetTotalExpByLevel(highest, info->expCurve) - 1);
}

void strengthen(const Object& piece) {
    const auto info = EquipmentData::GetInstance()->GetDataInfo(int(piece.get("id").integer()));
    if (!info) return;
    piece.set("rare", info->rareMax()), piece.set("limit", info->limit);
    objectOf(piece.get("attribute")).set("enhance", info->max_enhance);
}

}  // namespace

void bringToItsEnds(GameServer& server, const Player& book) {
    constexpr int kMost = 9999999, kGifts = 300, kSpareGear = 30021;
    for (const JsonValue& item : book.list("item")) {
        const auto info = ItemData::GetInstance()->GetDataInfo(int(item["id"].integer()));
        // Items of which there is one or none keep their amount; a maximum of 0 counts as no limit
        // and gives kMost.
        if (info && item["amount"].integer() > 1)
            objectOf(item).set("amount", info->maximum > 0 ? info->maximum : kMost);
    }
    for (const JsonValue& card : book.list("card")) raise(objectOf(card));
    const Object gear = book.object("asset");
    for (const auto& [id, piece] : gear) strengthen(objectOf(piece));
    // Comes after strengthen(), so the pieces that fill the storage stay plain.
    while (gear.count() < StorageSize::maxsize_equip()) {
        const std::string id = book.newAssetID();
        gear.set(id, Object{{"assetID", id}, {"id", kSpareGear}, {"rare", 1}, {"attribute", newObject()}});
    }
    // The counter starts at the limit and holds for a day from the server's now.
    for (const Tables::Row& goods : server.tables.rows("server/Goods"))
        if (const Text key = goods.get("playLogKey").text(); !key.empty())
            book.list("playLogs")
                .add(Object{{"key", key},
                            {"counter", goods.get("playLogLimit")},
                            {"until", server.now() + 24 * 60 * 60 * 1000}});
    for (int i = 0; i < kGifts; i++)
        book.list("giftList")
            .add(Object{{"uuid", "gift_" + toText(i)},
                        {"id", 10012},
                        {"amount", 1 + i % 3},
                        {"from", "Marlo"},
                        {"message", "One more."},
                        {"ticks", i + 10}});
}
