// The player's guild master, VIP level and cards on show.
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "masterdata/skill_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "startup/vip_panel.h"

namespace {
int config(const char* key) { return ConfigIntData::GetInstance()->GetConfig(key); }

Shared<Card> cardOf(const List<Shared<Card>>& cards, std::string_view assetID) {
    return cards.find([&](const Shared<Card>& card) { return card->assetID == assetID; });
}
}  // namespace

int UserInfo::guildMasterID() const {
    if (guildMasterID_ == -1) guildMasterID_ = config("guild_masterID");
    return guildMasterID_;
}

CardData::Row UserInfo::GetGuildMasterCardInfo() const { return CardData::GetInstance()->GetDataInfo(guildMasterID()); }

// Makes the card on first use and brings it to the player's level. updateLevel calls it whenever
// the level is worked out anew, so an existing card follows.
void UserInfo::updateGuildMasterCard() const {
    if (!guildMasterCard_) guildMasterCard_ = New<Card>(UID + "_C00000000", guildMasterID(), 0, 0, 0, 0);
    // Not through GetLevel(), which would call back into this method by way of updateLevel().
    if (level_ == -1) level_ = GetLevelByExp(experience);
    const CardData::Row info = GetGuildMasterCardInfo();
    if (guildMasterCard_->GetLevel(info) != level_) guildMasterCard_->SetLevel(level_, info);
}

Shared<Card> UserInfo::GetGuildMasterCardData() const {
    if (!guildMasterCard_) updateGuildMasterCard();
    return guildMasterCard_;
}

// A negative usedPoint asks for the cost of the learned guild skills to be summed here; another
// value, 0 included, is taken as spent. With 30 from card levels, 5 from cards, 10 from VIP and 12
// used, 33 remain.
int UserInfo::GetRestGuildPoint(int usedPoint) const {
    if (usedPoint < 0) {
        usedPoint = 0;
        for (const auto& skill : SkillData::GetInstance()->GetGuildSkills())
            if (IsLearnedGuildSkill(skill->id)) usedPoint += skill->learnPoint;
    }
    const ClientData& data = *ClientData::instance;
    return GetAttribute(AttributeKey::Account::cardLvSum) + data.GetCardProvideGuildPoint() +
           data.GetVIPProvideGuildPoint() - usedPoint;
}

// Reads the player's own profile from ClientData, not this object, and adds the amount held of the
// item for VIP experience.
int UserInfo::GetVIPCashier() const {
    const ClientData& data = *ClientData::instance;
    const int paid = data.myProfile ? data.myProfile->GetAttribute(AttributeKey::Account::totalCashier) : 0;
    return paid + data.GetItemAmount(ItemData::GetInstance()->GetIDByUsage(ItemData::UsageType::VIP_EXP));
}

// -1 stands for the current amount; the level from the curve is capped at vipLvMax().
int UserInfo::GetVIPLevel(int vipCashier) const {
    if (vipCashier == -1) vipCashier = GetVIPCashier();
    return std::min(ExpCurveData::GetInstance()->GetLevelByExp(vipCashier, VIPPanel::vipCurve()), VIPPanel::vipLvMax());
}

void UserInfo::GetVIPParam(VIPCurveData::TYPE type, int& param1, float& param2) const {
    const auto benefit = VIPCurveData::GetInstance()->GetDataInfo(type, GetVIPLevel());
    param1 = benefit ? benefit->param1 : 0;
    // Without a row, BattleSpeed gets 1 and the other types 0.
    param2 = benefit ? float(benefit->param2) : type == VIPCurveData::TYPE::BattleSpeed ? 1 : 0;
}

// Tries the card chosen for this timing, then the configured default. A chosen card that is
// missing from the list is passed over; none as the list means the player's own cards.
Shared<Card> UserInfo::GetRepresentCard(SupportTime timing, List<Shared<Card>> cardList, bool isMemoryCard) const {
    if (cardList == nullptr) cardList = ClientData::instance->myCards;
    if (const Text* chosen = reference.find(toText(timing)))
        if (const Shared<Card> card = cardOf(cardList, *chosen)) return card;
    // Memory cards have no default to fall back on.
    if (isMemoryCard) return nullptr;
    const int otherwise = config("2_profile_personal_changeDisplay_default");
    return cardList.find([&](const Shared<Card>& card) { return card->id == otherwise; });
}

bool UserInfo::SetRepresentCard(SupportTime timing, Text assetID, bool isMemoryCard) {
    const List<Shared<Card>>& cards = ClientData::instance->myCards;
    if (cards == nullptr) return false;
    // A card that the player does not own gives way to the main card, or to none if there is no
    // main card. Memory cards are stored unchecked.
    if (!isMemoryCard && !cardOf(cards, assetID)) {
        const Shared<Card> main = ClientData::instance->GetMainCard();
        assetID = main ? main->assetID : nullptr;
    }
    reference.set(toText(timing), assetID);
    return true;
}

void UserInfo::SetLobbyDisplay(const List<Text>& assets) {
    const int size = config("2_lobbyDisplaySize");
    List<Text> chosen = kEmpty;
    for (const Text& assetID : assets)
        if (!assetID.empty() && chosen.count() <= size) chosen.add(assetID);  // one more than the size, as ever
    if (chosen.empty())
        if (const Shared<Card> main = ClientData::instance->GetMainCard()) chosen.add(main->assetID);
    lobbyDisplayList = chosen;
}

// The fallback is written into lobbyDisplayList, so later calls return it even if they pass
// another mainCard.
List<Text> UserInfo::GetLobbyDisplayAssetIDs(Shared<Card> mainCard) const {
    if (lobbyDisplayList.empty()) {
        if (!mainCard) mainCard = ClientData::instance->GetMainCard();
        if (mainCard) lobbyDisplayList.add(mainCard->assetID);
    }
    return lobbyDisplayList;
}

List<Shared<Card>> UserInfo::GetLobbyDisplayCards(List<Shared<Card>> refList) const {
    if (refList == nullptr) refList = ClientData::instance->myCards;
    List<Shared<Card>> cards;
    // An id with no card in refList adds none, so the cards keep the positions of the ids.
    for (const Text& assetID : GetLobbyDisplayAssetIDs(ClientData::instance->GetMainCard(refList)))
        cards.add(cardOf(refList, assetID));
    return cards;
}
