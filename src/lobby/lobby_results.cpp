#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "ui/tiles/ui_reward_res.h"

bool LobbyMode::ShowRewardResult(const Text& titleKey, int uiType, Callback<> closeCB, Callback<> okCB,
                                 bool isRewardList) {
    constexpr int kRetry = 2;
    const ClientData& data = *ClientData::instance;
    const auto& list = isRewardList ? data.rewardList : data.bonusList;
    if (list == nullptr || list.empty()) return false;
    const Text page = uiType == kRetry ? "ui_rewardRes_retry" : "ui_rewardRes";
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    const Ref<Object> opened =
        OpenUI(config.GetConfig(page + "_bundle"), config.GetConfig(page + "_asset"), true, false);
    UIRewardRes* const result = opened ? opened->getInChildren<UIRewardRes>() : nullptr;
    if (result) result->Setup(titleKey, list, std::move(closeCB), std::move(okCB));
    return result;
}
