/*
 * Draws one quest row: name, level, lock, stars, reward and the tries left today. Initialize
 * stores the quest before anything else, since the helpers, the tap and the limit dialog all read
 * it from _mapInfo. The lock is worked out before the stars because a locked quest shows none.
 */
#include "quests/quest_selector_quest.h"

#include "core/caption.h"
#include "core/project_config.h"
#include "engine/base/log.h"
#include "net/new_day.h"
#include "net/stuff.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/marks/condition_ui.h"

DEFINE_COMPONENT(QuestSelectorQuest)

Text QuestSelectorQuest::uidOf(const BattleMapData::Information& quest) {
    // Area 3 and quest 7 give "3_007". QuestSelector::chooseQuest builds the same text to find the
    // row, so both must keep using this method.
    return format("{0}_{1:000}", quest.areaID, quest.questID);
}

bool QuestSelectorQuest::Initialize(const Quest& mapInfo, ClickQuestCB cb) {
    _mapInfo = mapInfo;
    OnClickQuestCB = std::move(cb);
    SetupUID(uidOf(*mapInfo));
    questNameLabel->text(mapInfo->GetName());
    const std::string sub = mapInfo->GetSubName();
    subName->text(sub);
    subName->object().active(!sub.empty());

    const bool isPureStory = mapInfo->isPureStory;
    if (isPureStory && isOverwritePureStoryAppearance) {
        questNameLabel->color(pureStoryAppear_color);
        questNameLabel->effectDistance(pureStoryAppear_effectDistance);
        questNameLabel->effectStyle(pureStoryAppear_effectStyle);
    }
    BG2->active(isPureStory);
    isStory->active(isPureStory);
    isBattle->active(!isPureStory);
    Checked->active(mapInfo->IsPassedThisQuest());
    questLevel->text(isPureStory ? "" : Caption::Get("2_lobby_btSettle_level", mapInfo->level));
    questLevel->object().active(!isPureStory);

    // This has to come after the level label is set: showLock hides the label for a locked quest,
    // and the activation above would bring it back.
    const bool isOpen = !showLock();
    showStars(isOpen);
    showReward();
    showRestTimes();
    return true;
}

// The reason takes the place of level and stars.
bool QuestSelectorQuest::showLock() {
    Text reason;
    bool isLock = false;
    _mapInfo->GetLockStatus(reason, isLock);
    locker->active(isLock);
    // Unlike the row's uid, this id is not padded: area 3 and quest 7 give "3_7".
    button->buttonID = format("{0}_{1}", _mapInfo->areaID, _mapInfo->questID);
    button->RegisterID();
    button->SetStateCustom(!isLock);
    lockHint->text(reason);
    lockHint->object().active(isLock);
    if (isLock) questLevel->object().active(false);
    return isLock;
}

void QuestSelectorQuest::showStars(bool isOpen) {
    for (int i = 0; i < star.count(); i++) {
        // A slot needs a matching entry in starType, so with three slots and two entries the third
        // stays hidden.
        const bool isShown = isOpen && !_mapInfo->isPureStory && i < _mapInfo->starType.count();
        star[size_t(i)]->object().active(isShown);
        if (isShown) star[size_t(i)]->Setup(i, _mapInfo, _mapInfo->IsGotStar(i));
    }
}

void QuestSelectorQuest::showReward() {
    const auto& gifts = _mapInfo->gift;
    // An empty list is only logged. The row is still drawn, with the quest's own sprite and no
    // amount, because gifts[0] is read only when isShown holds.
    if (gifts.empty())
        logError(format("MapData gift1 cannot empty. area/quest at {0}-{1}", _mapInfo->areaID, _mapInfo->questID));
    const bool isOffered = !ProjectConfig::QUEST_ONLY_STORY_SHOW_REWARD || _mapInfo->isPureStory;
    // Once star 0 is won, the reward is no longer displayed. With QUEST_ONLY_STORY_SHOW_REWARD on,
    // only pure story quests display one at all.
    const bool isShown = !gifts.empty() && isOffered && !_mapInfo->IsGotStar(0);
    const auto item = isShown ? SerialDataInfo::GetDataInfoByID(gifts[0]->id) : nullptr;
    // The quest's own sprite steps in both when there is no item to show and when the item's
    // sprite cannot be set.
    if (!item || !item->GetSprite(Icon)) _mapInfo->GetSprite(Icon);
    IconAmount->text(isShown ? format("×{0}", gifts[0]->amount) : "");
}

void QuestSelectorQuest::showRestTimes() {
    const bool hasLimit = _mapInfo->HasDailyLimit(true);
    playLogInfoBtn->active(hasLimit);
    playLogLimit->object().active(hasLimit);
    if (hasLimit) playLogLimit->text(_mapInfo->RestDailyTimes());
}

void QuestSelectorQuest::CheckPlayLogLimitInfo() {
    const int base = _mapInfo->playLogLimit;
    UIPopUp_::Open(Caption::Get("2_lobby_quest_playLogLimit_title"),
                   Caption::Get("2_lobby_quest_playLogLimit_message", std::max(0, base - usedTimes(*_mapInfo)), base,
                                _mapInfo->GetPlayLogLimit() - base));
}
