/*
 * Loads the numbered episodes of cards from JSON and finds either all those of a card or one by
 * card and number.
 */
#include "masterdata/char_gossip_data.h"

DEFINE_RECORD(CharGossipData::Information)

CharGossipData* CharGossipData::GetInstance() { return instanceOf<CharGossipData>(); }
void CharGossipData::SetDataInfo(const std::string& json) { rows.load(json); }

List<Shared<CharGossipData::Information>> CharGossipData::GetDataInfos(int cardID) const { return byCard.all(cardID); }

Shared<CharGossipData::Information> CharGossipData::GetDataInfo(int cardID, int counter) const {
    return byCounter.find(cardID, counter);
}
