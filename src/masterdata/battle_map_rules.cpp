// When a quest is open, what it asks of the player, and the texts that tell it.
#include "core/caption.h"
#include "core/project_config.h"
#include "core/time_period.h"
#include "engine/text/number.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/card_information.h"
#include "masterdata/lock_reasons.h"
#include "net/card.h"
#include "net/client_data.h"

using Information = BattleMapData::Information;

namespace {
// Takes the player's copies of one card from myCards when it is built, so cards gained afterwards
// are not in it. Build a new one for each check instead of keeping it.
struct NeededCard {
    List<Shared<Card>> copies;

    explicit NeededCard(int id) {
        for (const auto& card : ClientData::instance->myCards)
            if (card->id == id) copies.add(card);
    }
    // Each need may be met by another copy.
    bool reaches(int need, int (*value)(const Card&)) const {
        // A need of 0 or below passes even with no copies, so callers test for ownership
        // separately. With copies at levels 3 and 7, a need of 5 is met by the second.
        return need <= 0 || copies.any([&](const auto& card) { return value(*card) >= need; });
    }
};
int levelOf(const Card& card) { return card.GetLevel(); }
int kizunaOf(const Card& card) { return card.GetAttribute(AttributeKey::Card::kizuna); }
int rareOf(const Card& card) { return card.rare; }

// A row with too few parameters gives 0 here instead of reading past the end of the list.
int at(const List<int>& params, size_t i) { return i < params.size() ? params[i] : 0; }

// The caption with the card's title and name, and what else it shows.
template <class... More>
std::string cardCaption(const char* missing, const std::string& key, int cardID, const More&... more) {
    const auto card = CardData::GetInstance()->GetDataInfo(cardID);
    if (card) return Caption::Get(key, card->GetTitle(), card->GetName(), more...);
    logWarning(format("{0}{1}", missing, cardID));
    return "";
}
}  // namespace

bool Information::CanOpenQuest(const QuestProgress& progress, bool checkCard) const {
    // Earlier quests come first: while one is still to be passed, the player's cards are not
    // looked at.
    if (!BattleMapData::IsPreBattleeAllPassed(preBattle, progress)) return false;
    if (ownCardID <= 0) return true;
    const NeededCard card(ownCardID);
    // Without checkCard, owning any copy is enough. With it, each need searches all copies again:
    // a copy at the needed level and another with the needed kizuna open the quest together.
    if (card.copies.empty() || !checkCard) return !card.copies.empty();
    return card.reaches(ownCardLevel, levelOf) && card.reaches(ownCardKizuna, kizunaOf) &&
           card.reaches(ownCardRare, rareOf);
}

bool Information::IsPassedThisQuest(const QuestProgress& progress) const {
    // A quest counts as passed once its list of stars holds something. Progress is looked up by
    // the area's text, hence toText.
    return !starsOf(progress, toText(areaID), questID).empty();
}

bool Information::IsGotStar(int idx, const QuestProgress& progress) const {
    // In this mode idx is not looked at: one pass gives every star.
    if (ProjectConfig::IS_QUEST_START_ONLY_ONE) return IsPassedThisQuest(progress);
    // The progress holds condition types, not positions: with starType {1, 4, 5}, idx 2 looks for
    // 5. The range check must stay ahead of the cast, as a negative idx would turn into a huge
    // size_t.
    return idx >= 0 && idx < starType.count() &&
           starsOf(progress, toText(areaID), questID).contains(int(starType[size_t(idx)]));
}

void Information::GetOneNoPassedID(const QuestProgress& progress, int& noPassedArea, int& noPassedQuest) const {
    // Both results stay at -1 when no earlier quest is left to pass.
    noPassedArea = noPassedQuest = -1;
    for (const auto& [area, quests] : preBattle)
        for (const int quest : quests)
            if (starsOf(progress, area, quest).empty()) {
                noPassedArea = numberOr(area, -1);
                noPassedQuest = quest;
                return;
            }
}

void Information::GetLockStatus(Text& lockReason, bool& isLock) const {
    LockReasons reasons;
    reasons.checkTime(*time());
    if (!CanOpenQuest(nullptr, true)) {
        // Set here directly, so the quest stays locked even if no text can be made for the reason.
        reasons.isLocked = true;
        // Names may bring another map file into memory: only this record itself is used from here on.
        reasons.addQuests(preBattle, false,
                          [](const Text& area, const List<int>& quests) { return !allPassed(nullptr, area, quests); });
        if (ownCardID > 0) reasons.add(lockingCard());
    }
    lockReason = reasons.text;
    isLock = reasons.isLocked;
}

// Goes through the card needs of CanOpenQuest again, but collects every one that fails instead of
// stopping at the first. The result is empty when the card meets them all, as when only earlier
// quests lock this one.
std::string Information::lockingCard() const {
    const auto info = CardData::GetInstance()->GetDataInfo(ownCardID);
    if (!info) {
        logWarning(format("Get lock status failed. Didn't find CardData Info [{0}]", ownCardID));
        return "";
    }
    const NeededCard card(ownCardID);
    const std::string key = "2_lobby_character_story_cantWatch_";
    if (card.copies.empty()) return Caption::Get(key + "cardID", info->GetTitle(), info->GetName());
    std::string reasons;
    const auto check = [&](int need, int (*value)(const Card&), const char* what) {
        // The line break goes in front of the second and later reasons only, so the text neither
        // starts nor ends with one.
        if (!card.reaches(need, value)) reasons += (reasons.empty() ? "" : "\n") + Caption::Get(key + what, need);
    };
    check(ownCardLevel, levelOf, "lv");
    check(ownCardKizuna, kizunaOf, "kizuna");
    check(ownCardRare, rareOf, "rare");
    return reasons;
}

List<int> Information::GetStarCondition(int idx) const { return _starParam.get(idx); }

std::string Information::GetStarConditionInfo(int idx) const {
    if (idx < 0 || idx >= starType.count()) return "";
    const char* const missing = "Star condition specify card, invalid ID: ";
    const StarCondition type = starType[size_t(idx)];
    // The caption key ends in the number of the type, so renumbering StarCondition would pick
    // other texts.
    const std::string key = "2_lobby_btSettle_starCon_" + toText(int(type));
    const List<int> params = GetStarCondition(idx);
    switch (type) {
        case StarCondition::HasSpecifyCard: return cardCaption(missing, key, at(params, 0));
        case StarCondition::PassedInTurns: return Caption::Get(key, at(params, 0));
        case StarCondition::SpecifyCardDamage: {
            std::string all;
            // Parameters come in pairs of card id and number. A last one without a partner is
            // dropped: {101, 500, 102} tells only of card 101 with 500.
            for (size_t i = 0; i + 1 < params.size(); i += 2) {
                const std::string one = cardCaption(missing, key, params[i], params[i + 1]);
                // The joining words need text on both sides, so a card that is not found leaves no
                // stray joiner behind.
                if (!all.empty() && !one.empty()) all += Caption::Get("2_lobby_btSettle_starCon_5_add");
                all += one;
            }
            return all;
        }
        default: return Caption::Get(key);
    }
}

std::string Information::GetWinConditionInfo(int idx) const {
    if (idx < 0 || idx >= winType.count()) return "";
    const WinCondition type = winType[size_t(idx)];
    const std::string key = "2_lobby_btSettle_winCon_" + toText(int(type));
    // Read before the type is known: the same first parameter is a number of turns for two types
    // and a card id for DefendVIP.
    const int param = at(_winParam.get(idx), 0);
    switch (type) {
        case WinCondition::WipeEnemyInTurns:
        case WinCondition::SurviveTurns: return Caption::Get(key, param);
        case WinCondition::DefendVIP: return cardCaption("Win condition specify card, invalid ID: ", key, param);
        default: return Caption::Get(key);
    }
}
