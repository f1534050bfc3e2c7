/*
 * Offers points, or new tries at a quest, for gems. Open stores the request through Initialize and
 * shows the dialog just when that succeeds; onEnabled then fills it, and RecoverPoint pays through
 * the server. Both take the price from today's number of purchases, counted under a key that
 * includes the quest's parameters. After a success the caller's callback runs before the dialog
 * closes.
 */
#include "lobby/points/ui_recover_point.h"

#include "core/caption.h"
#include "lobby/lobby_mode.h"
#include "lobby/points/gem_price.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/item_data.h"
#include "net/new_day.h"
#include "net/server_request.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIRecoverPoint)

void UIRecoverPoint::Open(DefPointData::Type type, Callback<> recoverCB, int areaID, int questID) {
    const auto dialog = LobbyMode::OpenUIByConfig<UIRecoverPoint>("2_lobby_recoverPoint", false, false);
    // Initialize runs before the object is switched, so onEnabled finds its fields set. A failure
    // also hides a dialog that was still open.
    if (dialog) dialog->object().active(dialog->Initialize(type, std::move(recoverCB), areaID, questID));
}

bool UIRecoverPoint::Initialize(DefPointData::Type type, Callback<> callback, int areaID, int questID) {
    // Both ids are needed: area 3 with quest -1 is treated as the player's own points.
    const bool isForQuest = areaID != -1 && questID != -1;
    pointInfo = DefPointData::GetInstance()->GetDataInfo(type);
    questInfo = isForQuest ? BattleMapData::GetInstance()->GetDataInfo(areaID, questID) : nullptr;
    parameters = isForQuest ? List<int>{areaID, questID} : List<int>();
    recoverCB = std::move(callback);
    // A missing questInfo is a failure just when a quest was asked for; otherwise it is null by
    // design.
    return pointInfo && (questInfo || !isForQuest);
}

void UIRecoverPoint::onCreated() {
    keepFresh(*this, [this] { onEnabled(); });
}

void UIRecoverPoint::onEnabled() {
    if (!pointInfo) return Close();
    const int bought = usedToday(pointInfo->GetPlayLogKey(parameters));
    // The price depends on the purchases already made today, the gain on the quest or, with null,
    // on the player's own points.
    const int gain = pointInfo->GetRecoverPointByInfo(questInfo), price = pointInfo->GetConsumeValue(bought);
    const int points = pointInfo->GetPointByInfo(questInfo);
    const int limit = pointInfo->consume_limit;
    const auto named = [name = pointInfo->GetName()](const char* key) {
        return Caption::Get(std::string("2_lobby_recoverPoint_") + key, name);
    };
    const auto change = [](int from, int to) {
        return Caption::Get("2_lobby_recoverPoint_change", toText(int64_t(from), "#,0"), toText(int64_t(to), "#,0"));
    };

    for (const auto& icon : pointIcon) pointInfo->GetSprite(icon);
    titleLabel->text(named("title"));
    recoverTitleLabel->text(named("point"));
    recoverLabel->text(gain);
    recoverChangeTitleLabel->text(named("pointChange"));
    // With 5 points and a gain of 10 the caption gets "5" and "15".
    recoverChangeLabel->text(change(points, points + gain));
    consumeLabel->text(price);
    consumeChangeLabel->text(GemPrice::change("2_lobby_recoverPoint_change", price));
    dailyTimesLabel->object().active(limit != -1);
    dailyTimesLabel->text(Caption::Get("2_lobby_recoverPoint_consumeLimit", limit - bought, limit));
    // With a limit of 3, two purchases leave the button on and the third turns it off; -1 means no
    // limit.
    yesBtn->SetStateCustom(limit == -1 || bought < limit);
}

void UIRecoverPoint::RecoverPoint() {
    // Counted again rather than kept from onEnabled, so the check uses the price that holds at the
    // moment of the tap.
    const int bought = usedToday(pointInfo->GetPlayLogKey(parameters));
    if (!GemPrice::canPay(pointInfo->GetConsumeValue(bought))) return;
    ServerRequest::run(
        this, "2_lobby_recoverPoint_failed",
        [this](auto reply) { return ServerAPI::RecoverPoint(pointInfo->key, parameters, reply); },
        [this](const ServerReply&) {
            recoverCB();
            Close();
        },
        [this] { onEnabled(); });
}
