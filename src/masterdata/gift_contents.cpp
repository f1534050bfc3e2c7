/*
 * Binds numbered columns to the fields of the reward slots and turns slots into Stuff objects,
 * leaving out those that give nothing.
 */
#include "masterdata/gift_contents.h"

#include "net/stuff.h"

DEFINE_RECORD(GiftSlot)
DEFINE_RECORD(GiftContents)

void GiftContents::numberedKeys(NumberedKeys& keys) {
    keys.add(&GiftContents::gifts, "id_gift", &GiftSlot::id);
    keys.add(&GiftContents::gifts, "rare_gift", &GiftSlot::rare);
    keys.add(&GiftContents::gifts, "limit_gift", &GiftSlot::limit);
    keys.add(&GiftContents::gifts, "buildID_gift", &GiftSlot::buildID);
    keys.add(&GiftContents::gifts, "buildID_suffix_gift", &GiftSlot::buildID_suffix);
    keys.add(&GiftContents::gifts, "amount_gift", &GiftSlot::amount);
}

List<Shared<Stuff>> rewardsOf(std::span<const GiftSlot> slots, int count) {
    List<Shared<Stuff>> rewards;
    // The count is limited to the slots there are, because first() must not go past the end: -1 on
    // three slots takes three, not ten. Other negative counts take none.
    for (const GiftSlot& s : slots.first(std::min(slots.size(), size_t(count == -1 ? 10 : std::max(0, count)))))
        if (s.id > 0 && s.amount > 0)
            rewards.add(New<Stuff>(s.id, s.amount, s.rare, s.limit, s.buildID, s.buildID_suffix));
    return rewards;
}
