/*
 * Shows what a result holds on one of two pages: the one for experience is tried first, the plain
 * list of rewards second. If neither opens, closed is run here, so the caller can go on.
 */
#include "quests/finds_page.h"

#include "lobby/lobby_mode.h"
#include "net/client_data.h"

// Several quests may give the same.
static List<Shared<Stuff>> summed(const List<Shared<Stuff>>& loots) {
    List<Shared<Stuff>> sums = kEmpty;
    for (const auto& loot : loots) {
        // Only loot without an assetID is merged: equal ones of 2 and 3 become one of 5, while
        // each with an assetID keeps its own entry.
        const auto same = loot->assetID.empty()
                              ? sums.find([&](const auto& sum) { return sum->assetID.empty() && sum->IsEqual(*loot); })
                              : nullptr;
        if (same)
            same->amount += loot->amount;
        else
            sums.add(New<Stuff>(*loot));
    }
    return sums;
}

void showFinds(const Text& titleKey, const Shared<BattleResult>& found, const List<Text>& members, Callback<> closed) {
    // A copy, so the summed list does not replace the caller's.
    const auto result = found ? New<BattleResult>(*found) : New<BattleResult>();
    if (result->loots != nullptr) result->loots = summed(result->loots);
    if (result->HasAnyExp() && LobbyMode::OpenRewardSettleUI(titleKey, result, "onlyExp_", closed, members)) return;
    ClientData::instance->rewardList = result->loots;
    if (!LobbyMode::ShowRewardResult(titleKey, 0, closed, closed, true)) closed();
}
