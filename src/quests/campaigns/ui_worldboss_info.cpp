/*
 * Draws the page of a shared boss from the inherited campaignInfo. RefreshUI picks the matching
 * variant, lets the base class draw its part, then adds the card, the refresh button, the life bar
 * and the gifts. Refreshed acts only while the event runs: it stamps the refresh button and may
 * lead straight into the opening story. The life last shown is kept outside the page object, so a
 * newly opened page can still let the bar fall from it.
 */
#include "quests/campaigns/ui_worldboss_info.h"

#include "battle/battle_data_cache.h"
#include "cards/ui_card.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/time_period.h"
#include "engine/base/reset.h"
#include "engine/scene/component_of.h"
#include "engine/time/device_clock.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "engine/tween/sequence.h"
#include "lobby/lobby_mode.h"
#include "masterdata/gift_contents.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/stuff.h"
#include "quests/ranking/ui_rank_info.h"
#include "ui/controls/refresh_button.h"
#include "ui/lists/base_ui_table.h"

DEFINE_COMPONENT(UIWorldbossInfo)

Shared<CampaignInfo> UIWorldbossInfo::campaign() const { return ClientData::instance->GetWBInfo(displayType); }

// Measured by the server's clock, so a wrongly set device neither opens nor closes the event.
bool UIWorldbossInfo::isRunning() const { return campaignInfo->time()->IsInTime(ServerClock::serverTime()); }

void UIWorldbossInfo::RefreshUI() {
    // Exactly the variants whose name equals the text of bossHPType are shown. rankInfo is
    // inherited, so it is pointed at the visible variant before the base class refreshes. A
    // variant without a UIRankInfo leaves it as it was.
    for (const auto& variant : hpTypeTarget) {
        const bool isIt = variant->name() == toText(campaignInfo->bossHPType);
        variant->active(isIt);
        if (UIRankInfo* const info = isIt ? variant->get<UIRankInfo>() : nullptr) rankInfo = info;
    }
    UICampaignInfo::RefreshUI();
    // Only a title that is still empty after the base refresh gets the general caption.
    if (title->text().empty()) title->text(Caption::Get("2a_worldboss_title"));
    bossCard->Setup(0, New<Stuff>(campaignInfo->bossID, 1), nullptr, "");
    refreshThings->Setup([this] { return isRunning(); }, nullptr, On(this, [this] { UpdateCampaign(); }), isRunning(),
                         "2a_worldboss_refreshBossCD");
    refreshThings->object().active(isRunning());
    showLife();
    showGifts();
}

void UIWorldbossInfo::Refreshed() {
    if (!isRunning()) return;
    refreshThings->UpdateRefreshTime(DeviceClock::now().ticks());
    playOpening();
}

static Map<Text, float> lifeSeen;  // by its key, also in the lobby before a battle
static const ResetStep reset([] { lifeSeen = {}; });

void UIWorldbossInfo::showLife() {
    const CampaignInfo& boss = *campaignInfo;
    // Divided as double, so whole numbers do not cut the share down to 0: 3 of 4 gives 0.75. A
    // maximum of 0 or less counts as no life instead of dividing by it.
    const float life = boss.bossHPMax > 0 ? float(double(boss.bossHP) / boss.bossHPMax) : 0;
    const float before = lifeSeen.get(displayType);
    // Stored before anything moves, so the next call compares with this value. With 0.8 seen and
    // 0.5 now, the bar starts at 0.8 and slides to 0.5 while the card shakes; a second call with
    // 0.5 just sets the bar.
    lifeSeen.set(displayType, life);
    if (life < before && bossHP) {
        // Motion::of needs one thing to call, while value both reads and writes the bar; the
        // generic lambda forwards whichever arguments it is given.
        constexpr auto value = [](UIProgressBar& bar, auto... v) { return bar.value(v...); };
        bossHP->value(before);
        Sequence().append(Motion::of(*bossHP, value, life, 0.6f)).join(Motion::shake(bossCard->object(), 12, 0.4f));
    } else {
        bossHP->value(life);
    }
    bossHP_now->text(format("{0:#,0}", boss.bossHP));
    bossHP_max->text(format("{0:#,0}", boss.bossHPMax));
}

// What everybody gets when he has fallen so many times, and whoever strikes the last blow, as long as that is to be
// had.
void UIWorldbossInfo::showGifts() {
    // Keeps each gift with its own threshold, because steps without a gift are skipped and row
    // numbers then no longer match breakTimes. With thresholds 1, 5 and 10 and no second gift, row
    // 1 holds the 10.
    struct Break {
        Shared<Stuff> gift;
        int times;
    };
    List<Break> breaks = kEmpty;
    for (int i = 0; i < campaignInfo->breakTimes.count(); i++)
        if (const auto gift = ClientData::GetGift(campaignInfo->breakGift, "", "_gift{0}", i + 1))
            breaks.add({gift, campaignInfo->breakTimes[size_t(i)]});
    // Copied, as is the list, because the rows are filled in a coroutine that may still run after
    // this function has returned.
    const int fallen = campaignInfo->bossDead;
    CoRoutineHub::GetInstance()->startTask(
        breakGiftGrid->ShowList(breaks, [breaks, fallen](int i, BaseUITableObject& row, bool&) {
            const auto& [gift, times] = breaks[size_t(i)];
            UITemplateCard& tile = componentOf<UITemplateCard>(row.object());
            tile.Setup(i, gift, nullptr, format("{0:000}", i));
            tile.stuffInfo->text(Caption::Get("2a_worldboss_breakTimes", times));
            // Marks the steps already reached: after 5 falls the gift for 5 is marked, the one for
            // 10 is not.
            tile.SetSelector(fallen >= times, -1);
        }));
    const auto last = ClientData::GetGift(campaignInfo, "", "_killerGift", 0);
    lastBlow->active(last != nullptr);
    if (last) killerGift->Setup(0, last, nullptr, "");
}

// The story of his coming, once.
void UIWorldbossInfo::playOpening() {
    // Only a pure story stage that was not passed is entered, so once it is passed, later
    // refreshes stay on the page.
    const auto first = BattleMapData::GetInstance()->GetDataInfo_FirstQuest(campaignInfo->areaID);
    if (first && first->isPureStory && !first->IsPassedThisQuest())
        LobbyMode::EnterBattleInit(first->areaID, first->questID, first->teamType(), nullptr, nullptr);
}
