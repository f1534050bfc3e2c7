// How a tile looks: picture, texts, rarity and what else its template has.
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/text/format.h"
#include "masterdata/build_data.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "masterdata/qualification_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/tiles/rare_ground.h"
#include "ui/tiles/ui_template_card.h"

// Empties the look of the tile but leaves info and the other data in place. A row of a list still
// needs a sort id: without a given one the index is padded to four digits, so that 7 as "0007"
// comes before 10 as "0010" when compared as text.
void UITemplateCard::ResetUI(const Text& specifyUUID) {
    if (cardFace) cardFace->Clear();
    for (const auto& icon : {stuffIcon, stuffIcon_small, borderIcon, cardIcon}) icon->object().active(false);
    if (ground) ground->spriteName("tile_empty");
    for (const auto& label : {stuffName, stuffInfo, stuffAmount, namePrefix}) label->text("");
    StarAnimation::AutoInitializeList(stuffStarGrid, stuffStars, 0, 0, 0);
    StarAnimation::AutoInitializeList(stuffLimitGrid, stuffLimits, 0, 0, 0);
    SetSelector(false, -1);
    if (list) SetupUID(specifyUUID.empty() ? Text(format("{0:0000}", index)) : specifyUUID);
    RefreshWidget();
}

void UITemplateCard::RefreshUI(const Text& specifyUUID) {
    showPicture();
    if (bonusIconHint) bonusIconHint->active(ClientData::instance->IsBonusCard(info->id, areaID_, questID_));
    stuffName->text(needClarifyGem && ItemData::IsPaidGem(info->id) ? Caption::Get("x_paidGem")
                                                                    : Text(info->GetName(mainProfile)));
    stuffInfo->text(info_card ? info_card->GetTitle() : info->GetInfo());
    showAmount();
    const auto item = info.as<ItemData::Information>();
    ItemParam2->text(item && item->param2 > 0 ? Text(toText(item->param2)) : "");
    showRarity();
    SetSelector(false, -1);
    showSortValue(specifyUUID);
    // Gets the same name label that was filled above, so it has to come after the plain name or
    // its work would be overwritten.
    BuildData::GetInstance()->SetPrefixName_byAsset(stuffName, namePrefix, thisAsset);
    RefreshOwnStatus();
    RefreshWidget();
}

// A card shows its face, gear its cardIcon, and anything else stuffIcon with perhaps a small one.
// The tile may have shown another kind before, so each branch also puts away what the others use.
void UITemplateCard::showPicture() {
    const bool isGear = info->GetDataType() == SerialDataInfo::Type::EQUIPMENT;
    bool hasIcon = false;
    if (info_card) {
        if (cardFace && isSmallCard) cardFace->Setup_small(info_skin_card, mainProfile);
        if (cardFace && !isSmallCard)  // with its battle figure
            CoRoutineHub::GetInstance()->startTask(
                cardFace->Setup_big(info_skin_card, mainProfile, true, nullptr, thisCard ? thisCard->limit : 0));
        stuffIcon->object().active(false), stuffIcon_small->object().active(false);
    } else {
        if (cardFace) cardFace->Clear();
        if (isGear) {
            // Stays false when no sprite is found, so the icon is hidden at the end and doesn't
            // keep an old picture.
            hasIcon = cardIcon && info->GetSprite(cardIcon);
            stuffIcon->object().active(false), stuffIcon_small->object().active(false);
        } else {
            info->GetSprite(stuffIcon);
            const auto item = info.as<ItemData::Information>();
            if (!item || !item->GetSmallSprite(stuffIcon_small)) stuffIcon_small->object().active(false);
            if (cardFace && origin_card_info && stuffTweener) {  // without, it would hide the thing for good
                cardFace->Setup_small(origin_card_info);
                cardFace->OpenTweener();
                OpenTweener();
            }
        }
    }
    cardIcon->object().active(hasIcon);
}

// By default an amount shows from 2 upwards, with invisibleAmountOne from 1, and with
// invisibleAmountAll whatever it is. A QUALIFY entry also shows when negative, and its text is a
// term in place of a number. Other amounts get the prefix and grouped digits, so 1500 ends in
// "1,500".
void UITemplateCard::showAmount() {
    if (!stuffAmount) return;
    const bool isPass = info->GetDataType() == SerialDataInfo::Type::QUALIFY;
    const bool isShown = invisibleAmountAll || amount > (invisibleAmountOne ? 0 : 1) || (isPass && amount < 0);
    stuffAmount->object().active(isShown);
    stuffAmount->text(isPass    ? QualificationData::termOf(amount)
                      : isShown ? Text(amountPrefix + format("{0:#,0}", amount))
                                : Text(""));
}

// The current rarity is that of the owned card, else of the owned asset, else of the master data.
// With previewMaximumStar, a current 3 and a rareMax of 5, SetRareStar gets 3 and 5; a rareMax of
// 0 falls back to the current 3.
void UITemplateCard::showRarity() {
    const int current = thisCard ? thisCard->rare : thisAsset ? thisAsset->rare : info->rare;
    const int reachable = previewMaximumStar ? info->rareMax() : current;
    const int maximum = reachable ? reachable : current;
    SetRareStar(info->rare, current, maximum);
    StarAnimation::AutoInitializeList(stuffLimitGrid, stuffLimits, info->limit,
                                      thisCard    ? thisCard->limit
                                      : thisAsset ? thisAsset->limit
                                                  : 0,
                                      info->limit);
    showRareGround(ground, current);
    if (!borderIcon) return;
    // A border named in the master data goes first. The one for the rarity steps in when a name is
    // missing or the sprite can't be set.
    if (info->borderAtlas.empty() || info->borderName.empty() || !info->GetBorder(borderIcon))
        SetBorderIcon(info->rare, current, maximum);
}

void UITemplateCard::SetRareStar(int base, int current, int maximum) {
    StarAnimation::AutoInitializeList(stuffStarGrid, stuffStars, maximum, current, base);
}

// Of the three rarities only the current one chooses the border.
void UITemplateCard::SetBorderIcon(int, int current, int) { SerialDataInfo::GetRareBorder(borderIcon, current); }

// A given id skips the search for a sort value, so both labels end up empty. Otherwise the kind of
// thing decides who makes the id, and what is no card, item or gear is sorted by its padded index.
void UITemplateCard::showSortValue(const Text& specifyUUID) {
    Text name = "", value = "", uuid = specifyUUID;
    if (sfoHint && specifyUUID.empty()) {
        // Means that there is no value unless GetSortUID overwrites it; a value of 0 is therefore
        // still shown.
        double number = -1;
        const Text& key = sfoHint->sortType;
        if (info_card)
            uuid = info_card->GetSortUID(key, index, thisCard, number);
        else if (const auto item = info.as<ItemData::Information>())
            uuid = item->GetSortUID(key, index, thisItem, number);
        else if (const auto gear = info.as<EquipmentData::Information>())
            uuid = gear->GetSortUID(key, index, thisAsset, number);
        else
            uuid = format("{0:0000}", index);
        if (number != -1) name = Caption::Get("2_lobby_sort_" + key), value = toText(number);
    }
    if (list && !uuid.empty()) SetupUID(uuid);
    sfoAbilityNameLabel->text(name);
    sfoAbilityValueLabel->text(value);
    for (const auto& part : sfoAbilityEmptyOpen)
        if (part) part->active(value.empty());
}

// Items tell how many the player has, cards whether one is owned, and other things get an empty
// text. For items isOwned stays false, so the alreadyOwnCard mark appears for cards alone.
void UITemplateCard::RefreshOwnStatus() {
    bool isOwned = false;
    Text status = "";
    if (info->GetDataType() == SerialDataInfo::Type::ITEM) {
        status = Caption::Get("ui_stuff_ownStatus_item", ClientData::instance->GetAmount(info->id));
    } else if (info_card) {
        isOwned = std::ranges::any_of(ClientData::instance->myCards.items(),
                                      [this](const auto& card) { return card->id == info->id; });
        status = Caption::Get(isOwned ? "ui_stuff_ownStatus_card" : "ui_stuff_ownStatus_card_notOwn");
    }
    stuffOwnStatus->text(status);
    if (alreadyOwnCard) alreadyOwnCard->active(isOwned);
}

// The client data may by now hold another object for this card, so thisCard is replaced before its
// skin is read. If the id is no longer found, the tile stays as it was.
void UITemplateCard::UpdateSkin() {
    if (!info_card || !thisCard) return;
    const auto& cards = ClientData::instance->myCards.items();
    const auto now = std::ranges::find_if(cards, [this](const auto& card) { return card->id == thisCard->id; });
    if (now == cards.end()) return;
    thisCard = *now;
    info_skin_card = thisCard->GetSkinInfo();
    // Without a skin the card's ordinary data is drawn, so showPicture doesn't get a null here.
    if (!info_skin_card) info_skin_card = info_card;
    showPicture();
}

// A reward tells its own rarity and limit break, and is not owned yet: a stand-in serves the page of details.
void UITemplateCard::RefreshUIByStuff(const Stuff& stuff) {
    // RefreshUI writes the same stars and prefix, so this has to run after it to have an effect. A
    // rarity of 0 leaves the stars alone. With base 2, reward 3 and rareMax 5, SetRareStar gets 2,
    // 3 and 5 in a preview, else 2, 3 and 3.
    if (stuff.rare > 0) {
        const int reachable = info->rareMax() > 0 ? info->rareMax() : info->rare;
        SetRareStar(info->rare, stuff.rare, previewMaximumStar ? reachable : stuff.rare);
    }
    StarAnimation::AutoInitializeList(stuffLimitGrid, stuffLimits, stuff.limit > 0 ? info->limit : 0, stuff.limit,
                                      info->limit);
    if (const auto card = origin_card_info ? origin_card_info : info_card) {
        reward = New<Card>("", card->id, stuff.rare ? stuff.rare : card->rare, stuff.limit, 0, card->cardType);
        return;
    }
    if (info->GetDataType() != SerialDataInfo::Type::EQUIPMENT || !stuff.assetID.empty()) return;
    reward = New<Asset>();
    reward->id = stuff.id;
    reward->rare = stuff.rare ? stuff.rare : info->rare;
    reward->limit = stuff.limit;
    // Starts out empty, so a build id of 0 or less leaves its key absent and is not stored as a
    // number.
    reward->attribute = Map<Text, int>();
    if (stuff.buildID > 0) reward->attribute[AttributeKey::Equip::buildID] = stuff.buildID;
    if (stuff.buildID_suffix > 0) reward->attribute[AttributeKey::Equip::buildID_suffix] = stuff.buildID_suffix;
    BuildData::GetInstance()->SetPrefixName_byID(stuffName, namePrefix, stuff.buildID, stuff.buildID_suffix,
                                                 zeroIsRandom);
}
