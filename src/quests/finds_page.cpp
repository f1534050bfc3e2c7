#include "quests/finds_page.h"

#include "lobby/lobby_mode.h"
#include "net/client_data.h"

void showFinds(const Text& titleKey, const Shared<BattleResult>& result, const List<Text>& members, Callback<> closed) {
    if (result && result->HasAnyExp() &&
        LobbyMode::OpenRewardSettleUI(titleKey, result, "onlyExp_", closed, members))
        return;
    ClientData::instance->rewardList = result ? result->loots : nullptr;
    if (!LobbyMode::ShowRewardResult(titleKey, 0, closed, closed, true)) closed();
}
