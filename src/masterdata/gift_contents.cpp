#include "masterdata/gift_contents.h"

DEFINE_RECORD(GiftContents)

void GiftContents::numberedKeys(NumberedKeys& keys) {
    keys.add(&GiftContents::gifts, "id_gift", &GiftSlot::id);
    keys.add(&GiftContents::gifts, "rare_gift", &GiftSlot::rare);
    keys.add(&GiftContents::gifts, "limit_gift", &GiftSlot::limit);
    keys.add(&GiftContents::gifts, "buildID_gift", &GiftSlot::buildID);
    keys.add(&GiftContents::gifts, "buildID_suffix_gift", &GiftSlot::buildID_suffix);
    keys.add(&GiftContents::gifts, "amount_gift", &GiftSlot::amount);
}
