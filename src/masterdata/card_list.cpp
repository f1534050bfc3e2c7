// How lists of cards are sorted and filtered.
#include "cards/chara_profile.h"
#include "masterdata/card_information.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/sort_key.h"
#include "net/card.h"
#include "ui/lists/ui_sort_n_filter_hint.h"

using Info = CardData::Information;

// The value starts at -1, and only sortings that go through shown, or the base class at the end,
// put another one in its place.
std::string Info::GetSortUID(std::string_view sortType, int index, const Shared<Card>& card,
                             double& abilityValue) const {
    abilityValue = -1;
    const auto shown = [&](double value) { return abilityValue = value, sortKey(value, index); };

    // Sorts by the level reached and not by the raw points, so two cards on the same level get the
    // same value.
    if (sortType == "KIZUNA")
        return shown(ExpCurveData::GetInstance()->GetLevelByExp(card->GetAttribute(AttributeKey::Card::kizuna),
                                                                CharaProfile::kizuna_curve()));
    if (sortType == "MOV") return shown(mov);
    if (sortType == "LEVEL" || sortType == "MEMORYLEVEL") return sortKey(card->GetLevel(), index);
    if (sortType == "RARE") return sortKey(card->rare, index);
    if (sortType == "LIMIT") return sortKey(card->limit, index);
    if (sortType == "CHAR_ID" || sortType == "MEMORY_ID") {
        // A variant takes the order of the card it is bound to, so both stand together: bound to
        // card 200 with order 12, it sorts at 12. If card 200 is not found, the bare 200 is used.
        const auto owner = originIDBind == id ? nullptr : CardData::GetInstance()->GetDataInfo(originIDBind);
        return sortKey(originIDBind == id ? order : owner ? owner->order : originIDBind, index);
    }
    // The own items are included here, so titles can change the order of the list. The full stats
    // are worked out only for sortings by a stat.
    if (isSortedByStat(sortType)) return shown(statSortValue(sortType, GetStatus_all({card, true})));
    return SerialDataInfo::GetSortUID(sortType, index, abilityValue);
}

bool Info::CanDisplay(const List<Text>& filterList, const Shared<Card>& card, bool isIntersection) const {
    // Tells the filter the card's value for one group of conditions; a group it does not know
    // gives -1.
    const auto valueOf = [&](std::string_view group, const List<int>& wanted) {
        const int cardID = card ? card->id : id;
        if (group == "JOB") return job;
        if (group == "ELEM") return elem;
        if (group == "RARE" || group == "MEMORYRARE") return card ? card->rare : rare;
        // A wanted 0 lets the limit pass whatever it is, because the value given is then 0 itself.
        // Without a card there is no limit to compare and -1 is given.
        if (group == "LIMIT") return !card ? -1 : wanted.contains(0) ? 0 : card->limit;
        if (group == "FAVORITE") return int(CardData::GetFavoriteList().contains(cardID));
        if (group == "HASSKIN") return int(CardData::CheckCardSkin(cardID));
        return -1;
    };
    return UISortNFilterHint::passes(filterList, valueOf, isIntersection);
}
