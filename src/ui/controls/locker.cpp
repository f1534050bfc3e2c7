/*
 * Finds the first unmet condition and returns it as a text, where empty means unlocked. That one
 * answer decides whether the lock is visible, what its hint says and what the pop-up tells. It is
 * worked out again when the lock is enabled or the client data change.
 */
#include "ui/controls/locker.h"

#include "core/caption.h"
#include "core/system_sfx.h"
#include "lobby/main_info.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/card_data.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(Locker)

void Locker::onCreated() {
    ClientData::whenChanged(*this, [this] { Refresh(); });
}

void Locker::Refresh() {
    const Text reason = Reason();
    hint->text(reason);
    // With -1 the hint stays hidden although its text is set; ShowIfLock tells the reason then.
    hint->object().active(LevelStage != -1);
    object().active(!reason.empty());
}

Text Locker::Reason() const {
    const auto player = ClientData::instance->myProfile;
    if (const Text stage = StageReason(); !stage.empty()) return stage;
    // Without a profile a demanded level counts as not reached, so the lock stays closed.
    if (PlayerLevel > 0 && (!player || player->GetLevel() < PlayerLevel))
        return Caption::Get("ui_locker_hint_playerLevel", PlayerLevel);
    if (const Text card = CardReason(); !card.empty()) return card;
    if (VIPLevel > 0 && (!player || player->GetVIPLevel() < VIPLevel))
        return Caption::Get("ui_locker_hint_vipLevel", VIPLevel);
    return "";
}

Text Locker::StageReason() const {
    const int area = LimitArea ? LimitArea : MainInfo::areaID();
    // Both fields must be set: a LimitStage with LevelStage 0 locks nothing.
    if (!LimitStage || !LevelStage || ClientData::instance->IsPassedBattle(area, LimitStage)) return "";
    if (LevelStage != -1) return Caption::Get("ui_locker_hint_stage", LevelStage);
    const auto areaInfo = BattleAreaData::GetInstance()->GetDataInfo(area);
    const auto stage = BattleMapData::GetInstance()->GetDataInfo(area, LimitStage);
    // A row that is not found leaves its part of the name empty, but the lock still holds.
    return Caption::Get("ui_locker_hint_stage", Caption::Get("ui_map_area_quest", areaInfo ? areaInfo->GetName() : "",
                                                             stage ? stage->GetName() : ""));
}

Text Locker::CardReason() const {
    if (!CardID || !CardLevel) return "";
    const auto info = CardData::GetInstance()->GetDataInfo(CardID);
    // An id that the table lacks keeps the lock closed, with this text as the reason.
    if (!info) return "（X）不存在的角色";
    // A single card must meet both: for CardLevel 30, two copies at level 20 are not enough.
    const bool isReached = ClientData::instance->myCards.any(
        [this](const Shared<Card>& card) { return card->id == CardID && card->GetLevel() >= CardLevel; });
    return isReached ? Text("") : Text(Caption::Get("ui_locker_hint_cardLevel", info->GetName(), CardLevel));
}

void Locker::ShowIfLock() {
    // The pop-up is left out where a hint label already shows the reason.
    const Text reason = hint && LevelStage != -1 ? Text("") : Reason();
    if (reason.empty()) return;
    SystemSFX::GetInstance()->Play("tip");
    UIPopUp_::Open(Caption::Get("ui_locker_hint_title"), reason, [] {});
}
