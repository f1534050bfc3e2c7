/*
 * Fills a result page in one go, then uncovers its sections step by step. Each Initialize calls
 * show, which resets the page and fills it from the settlement, then sets up the way to a next
 * battle if there is one, and calls Open. From there Next moves waterfallCounter through the
 * sections, passing over those in skipWaterfall, so these must be marked before Open. While
 * countdownKey is set, onFrame takes the same steps by time and ends in GoNextQuest. Close and
 * GoNextQuest hide the page before they run their callbacks.
 */
#include "battle/result/ui_battle_res.h"

#include <cmath>

#include "battle/turn_base_battle_controller.h"
#include "cards/teams/team_places.h"
#include "cards/ui_card.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "engine/frame/game_clock.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "net/team.h"
#include "ui/counters/exp_animation.h"
#include "ui/dialogs/ui_pop_manager.h"

DEFINE_COMPONENT(UIBattleRes)

static constexpr auto kKizuna = AttributeKey::Card::kizuna;

// --- The ways to show it

void UIBattleRes::Initialize(const Text& titleKey, const Result& settle, const List<Text>& memberList, Callback<> cb) {
    // After false the page has already been left and cb has run, so it must not be opened.
    if (!show(titleKey, settle, memberList, std::move(cb))) return;
    // There is no next battle here, so the section around that button is passed over. leadsOn
    // stays false, and closeBtn ends the page.
    if (bt_autoNextBtn) skip(bt_autoNextBtn->object().parent());
    Open();
}

void UIBattleRes::Initialize(const Text& titleKey, const Result& settle, const List<Text>& memberList, Callback<> cb,
                             Callback<> autoNext, bool isAutoContinuous) {
    if (!show(titleKey, settle, memberList, std::move(cb))) return;
    constexpr auto setting = ClientConfigKey::ForBool::battle_autoNextQuest;
    if (isAutoContinuous)
        offer({std::move(autoNext), setting, "bt_autoContinuousButton", "bt_autoContinuousCDsec",
               "bt_autoNextClickCDsec", true});
    else
        offer({std::move(autoNext), setting, "bt_autoNextButton", "bt_autoNextQuestCDsec", "bt_autoNextClickCDsec"});
    Open();
}

void UIBattleRes::Initialize_PVE(const Text& titleKey, const Result& settle, const List<Text>& memberList,
                                 Callback<> cb, Callback<> autoNext) {
    if (!show(titleKey, settle, memberList, std::move(cb))) return;
    offer({std::move(autoNext), BattleDataCache::loopSetting(BattleDataCache::lastType), "bt_autoLoopButton",
           "bt_autoLoopQuestCDsec", "bt_autoLoopClickQuestCDsec"});
    Open();
}

static constexpr int kSection = 1;          // seconds until the next one comes by itself
static constexpr float kTapForMore = 0.4f;  // one tap too many for "Continue", which stood there, leads nowhere

void UIBattleRes::offer(const Continuation& next) {
    if (!bt_autoNextBtn) return;  // this page only leads back
    // Stored before the checks below: the button works even when no countdown runs.
    autoNextCB = next.go;
    bt_autoNextLabel->text(Caption::Get(next.button));
    // Also set without a countdown, because the last section then still carries the buttons and
    // closeBtn has to stay away.
    leadsOn = true;
    // Whoever has retreated wants to stop.
    if (!next.always && (!ClientConfig::Get<bool>(next.setting) || BattleDataCache::result == BATTLE_RESULT::RETREAT))
        return;
    countdownKey = next.countdown;
    // The loop of Initialize_PVE takes its seconds from the same entry as the next quest; only its
    // captions differ.
    waitNextQuestSec =
        ConfigIntData::GetInstance()->GetConfig(next.always ? "bt_autoContinuousCDsec" : "bt_autoNextQuestCDsec");
    autoNextHint_end->object().active(true);
    autoNextHint_click->text(Caption::Get(next.section, kSection));
    // Needs countdownKey and waitNextQuestSec, which are set above.
    showSeconds();
}

void UIBattleRes::Open() {
    object().active(true);
    Next();
}

// --- What it shows

void UIBattleRes::InactiveAll() {
    // The page can be shown again, so whatever the last showing left behind is undone here. An old
    // countdownKey would let onFrame go on by itself, and old entries in skipWaterfall would hide
    // sections that now have something to show.
    for (const auto& section : waterfall) section->active(false);
    waterfallCounter = 0;
    shownLast = nullptr;
    skipWaterfall.clear();
    countdownKey = "";
    timePassed = 0;
    leadsOn = false;
    closeBtn->active(false);
    autoNextHint_end->object().active(false);
}

bool UIBattleRes::show(const Text& titleKey, const Result& settle, const List<Text>& memberList, Callback<> cb) {
    // Stored before the check, because leave runs it when there is no settlement.
    closeCB = std::move(cb);
    if (!settle) {
        logWarning("No settle data!?");
        leave();
        return false;
    }
    // Has to come before the parts below, which call skip, and before offer, which sets leadsOn;
    // it clears both.
    InactiveAll();
    // onFrame sets it again when the countdown runs out.
    BattleDataCache::wentOnByItself = false;
    title->text(Caption::Get(titleKey));
    showStars(settle);
    damageLabel->text(format("{0:#,0}", settle->damage));
    damage->active(settle->damage > 0);
    const auto battle = TurnBaseBattleController::Instance;
    if (battle) {
        showEnd();
        showFoe();
        showWayBack(battle->map->areaID);
        turnLabel->text(Caption::Get("4_battle_reachedTurn", battle->TurnCount));
        const std::string hint = battle->map->GetStrategyHint();
        if (!hint.empty()) advice->text(hint);
    }
    const auto profile = ClientData::instance->myProfile;
    // In a battle the player's data do not have the gain yet.
    const int gain = settle->experience_player, before = profile->experience - (battle ? 0 : gain);
    // Kept for RankLevelUp, which tells the player about the rise when the page is destroyed.
    levelBefore = UserInfo::GetLevelByExp(before);
    playerStatus->Setup(before + gain, gain, ConfigIntData::GetInstance()->GetConfig("playerExpCurve"),
                        profile->GetLevelMax());
    // Outside a battle a section without any gain is left out; after a battle it stays, even with
    // a gain of 0.
    if (!battle && gain == 0) skip(playerStatus->object());
    hall->active(!battle);
    showCrew(memberList);
    showMembers(settle, memberList);
    ShowStuffList(settle);
    return true;
}

void UIBattleRes::showEnd() {
    const TurnBaseBattleController& battle = *TurnBaseBattleController::Instance;
    // Retreat is asked first: whoever retreats from a battle with a turn limit may still have
    // units standing, which would otherwise read as having run out of turns. In other cases the
    // label keeps the text it has.
    if (BattleDataCache::result == BATTLE_RESULT::RETREAT)
        howItEnded->text(Caption::Get("4_battle_retreated"));
    else if (battle.map->maxTurn > 0 && !battle.IsAllDead(0))
        howItEnded->text(Caption::Get("4_battle_outOfTurns"));
}

void UIBattleRes::showFoe() {
    if (!foe) return;
    TurnBaseBattleController::Unit strongest;
    // Units with no hp left do not count, and among equals the first one stays: of 900, 1200 and
    // 1200 it is the second unit.
    for (const auto& unit : TurnBaseBattleController::Instance->ListUnitData)
        if (unit->Team == 1 && unit->hp > 0 && (!strongest || unit->maxHp > strongest->maxHp)) strongest = unit;
    if (!strongest) return;
    foe->SetSkeletonInit("happy", {});
    const auto& player = strongest->playerDataRef;
    CoRoutineHub::GetInstance()->startTask(foe->Setup_big(strongest->infoRef, player ? player->profile : nullptr));
}

// A companion's own way, an area with the companion's id, leads back to him.
void UIBattleRes::showWayBack(int area) {
    const auto info = BattleAreaData::GetInstance()->GetDataInfo(area);
    if (!info || info->category != BattleAreaData::Information::Category::OTHER) return;
    const auto companion = CardData::GetInstance()->GetDataInfo(area);
    if (!companion) return;
    for (const auto& label : {backLabel, closeLabel})
        label->text(Caption::Get("4_battle_toCompanion", companion->GetName()));
}

void UIBattleRes::showStars(const Result& settle) {
    const auto battle = TurnBaseBattleController::Instance;
    const List<bool>& met = settle->starCondition;
    for (size_t i = 0; i < starCondition.size(); i++) {
        // In a battle the map says how many stars are asked for; elsewhere the length of the
        // settlement's list does. A map with three conditions and a list of two shows the third
        // star as asked for but not met.
        const bool isAsked = battle ? i < battle->map->starType.size() : met != nullptr && i < met.size();
        const bool isMet = met != nullptr && i < met.size() && met[i];
        starCondition[i]->SetActive(isAsked);
        if (isAsked) starCondition[i]->Setup(isMet, false);
        // There may be fewer labels than stars; the star itself is already set up by then.
        if (i >= starLabels.size()) continue;
        starLabels[i]->text(battle && isAsked ? battle->map->GetStarConditionInfo(int(i)) : "");
        starLabels[i]->alpha(isMet ? 1 : 0.6f);
    }
}

void UIBattleRes::showMembers(const Result& settle, const List<Text>& memberList) {
    // A list that is null or too short counts as 0 for that member.
    const auto at = [](const List<int>& list, size_t i) { return list != nullptr && i < list.size() ? list[i] : 0; };
    const List<int> bonds = settle->attribute_card.get(kKizuna);
    const int bondForAll = settle->cardAttribute.get(kKizuna);
    size_t shown = 0;
    bool hasGained = false;
    // The lists go by the place in memberList, the tiles by what is shown. If the second of three
    // members is no longer owned, the third takes the second tile but still reads entry 2 of each
    // list.
    for (size_t i = 0; i < memberList.size() && shown < cardList.size(); i++) {
        const auto card = ownedCard(memberList[i]);
        if (!card) continue;
        const auto& tile = cardList[shown++];
        const int experience = at(settle->experience_card, i), bond = at(bonds, i);
        tile->SetExpAdder(experience);
        tile->SetAttributeAdder(kKizuna, bond);
        tile->Setup(int(i), card, nullptr, nullptr, "");
        tile->object().active(true);
        // Gains for the whole team count as well, so the section stays even if no single card has
        // an entry of its own.
        hasGained |= experience > 0 || settle->cardExperience > 0 || bond > 0 || bondForAll > 0;
    }
    for (size_t i = shown; i < cardList.size(); i++) cardList[i]->object().active(false);
    if (!cardGrid) return;
    constexpr float kAsLargeAsCanBe = 4;  // more stand closer together
    // Up to four cards keep full size; five are scaled to 0.8 and eight to 0.5. Counting at least
    // 1 avoids a division by zero when none is shown.
    cardGrid->parent()->scale(std::min(1.f, kAsLargeAsCanBe / float(std::max<size_t>(shown, 1))));
    if (!hasGained) skip(cardGrid->parent());
}

// After a battle guests and helpers, too. What nobody in particular has earned is the whole team's.
void UIBattleRes::showCrew(const List<Text>& memberList) {
    std::vector<std::pair<MyUnitSprite::Row, MyUnitSprite::Profile>> who;
    if (const auto battle = TurnBaseBattleController::Instance) {
        for (const auto& unit : battle->OriginListUnitData)
            if (unit->Team == 0)
                who.emplace_back(battle->GetSkinInfoOverride(unit),
                                 unit->playerDataRef ? unit->playerDataRef->profile : nullptr);
    } else {
        const auto team = ClientData::instance->chosenTeam(BATTLE_TYPE::NORMAL);
        // Without a member list the chosen team stands in. Cards that are not owned drop out, and
        // the figures close up.
        for (const Text& assetID : memberList.empty() ? team->member : memberList)
            if (const auto card = ownedCard(assetID)) who.emplace_back(card->GetSkinInfo(), nullptr);
    }
    for (size_t i = 0; i < crew.size(); i++) {
        MyUnitSprite& figure = *crew[i];
        // Figures without a unit are hidden; units beyond the number of figures are not shown.
        figure.object().active(i < who.size());
        if (i >= who.size()) continue;
        figure.SetSkeletonInit("happy", {});
        CoRoutineHub::GetInstance()->startTask(figure.Setup_big(who[i].first, who[i].second));
    }
}

void UIBattleRes::ShowStuffList(const Result& settle) {
    List<Shared<BattleReward>> rewards = kEmpty;
    const auto add = [&](const Shared<Stuff>& stuff, std::string_view hint) {
        if (!stuff) return;
        // A copy, so the hint is written to the tile's own data and the settlement stays as it is.
        rewards.add(New<BattleReward>(*stuff));
        rewards.items().back()->hint = hint;
    };
    const std::string gift = Caption::Get("2_lobby_questInfo_gifts");
    for (const auto& stuff : {settle->gift1, settle->gift2, settle->gift3}) add(stuff, gift);
    for (const auto& stuff : settle->loots) add(stuff, "");
    if (!itemScrollView) return;
    // Whoever only learnt something does not read that nothing was found.
    if (rewards.empty() && !TurnBaseBattleController::Instance) skip(itemScrollView->object().parent());
    itemScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->startTask(itemScrollView->ShowList<UITemplateCard>(
        rewards,
        [](int i, const Shared<BattleReward>& reward, UITemplateCard& tile, bool&) {
            // The name is the place in the list with leading zeros, such as "0012" for 12, so
            // sorting by name keeps gifts ahead of loot.
            tile.Setup(i, Shared<Stuff>(reward), nullptr, format("{0:0000}", i));
            tile.sfoAbilityNameLabel->text(reward->hint);
            tile.sfoAbilityNameLabel->object().active(!reward->hint.empty());
        },
        nullptr, 1));
}

void UIBattleRes::skip(const Ref<Object>& part) { skipWaterfall.add(part); }

// --- One after the other

void UIBattleRes::Next() {
    timePassed = 0;
    // Read before shownLast changes below: true when an earlier step has already shown something,
    // so that "Continue" stood there. Close needs this to ignore a tap meant for it.
    followsContinue = shownLast != nullptr;
    Object* section = nextSection();
    if (section) SystemSFX::GetInstance()->Play("tip");
    // Only the last section of the previous step is looked at, and it is hidden only when another
    // one follows, so the page does not end up empty.
    if (section && shownLast && needCloseWhenNext.contains(shownLast)) shownLast->active(false);
    while (section) {
        shownLast = section;
        section->active(true);
        // Must come before nextSection, which would otherwise return the same section again. With
        // A, B and C, and B in comeAlong, the first step shows A and B, the second one C.
        waterfallCounter++;
        section = nextSection();
        if (section && !comeAlong.contains(section)) break;
    }
    if (!section) closeBtn->active(!leadsOn);
    showWayOn();
}

Object* UIBattleRes::nextSection() {
    // Moves the counter itself past skipped sections. Because Next always ends with this search,
    // skipped sections at the end do not make hasMore promise another step.
    while (waterfallCounter < waterfall.size() && skipWaterfall.contains(waterfall[waterfallCounter]))
        waterfallCounter++;
    return waterfallCounter < waterfall.size() ? waterfall[waterfallCounter].get() : nullptr;
}

bool UIBattleRes::hasMore() const {
    // Without leadsOn the page is not complete until closeBtn is there, which Next shows together
    // with the last section.
    return waterfallCounter < waterfall.size() || (!leadsOn && closeBtn && !closeBtn->active());
}

void UIBattleRes::showWayOn() {
    hasMore() ? OpenNext() : CloseNext();
    autoNextHint_click->object().active(hasMore() && !countdownKey.empty());
}

void UIBattleRes::onFrame() {
    const float before = timePassed;
    timePassed += GameClock::frameTime();
    // Time is counted even without a countdown, since Close and GoNextQuest measure their tap
    // delay by it.
    if (countdownKey.empty()) return;
    if (hasMore()) {
        if (timePassed >= kSection) Next();
    } else if (std::floor(timePassed) > std::floor(before)) {
        showSeconds();
        if (timePassed < float(waitNextQuestSec)) return;
        // Set before GoNextQuest, so that whatever autoNextCB starts can already see it. At least
        // one second has passed here, so the tap delay in there does not hold it back.
        BattleDataCache::wentOnByItself = true;
        GoNextQuest();
    }
}

void UIBattleRes::showSeconds() {
    autoNextHint_end->text(Caption::Get(countdownKey, waitNextQuestSec - int(std::ceil(timePassed))));
}

void UIBattleRes::GoNextQuest() {
    if (timePassed < kTapForMore) return;
    // Stops onFrame from counting on and going to the next battle a second time.
    countdownKey = "";
    autoNextHint_end->object().active(false);  // the page may come back, when there is no next one
    // Hidden before the callback: the other way round, a page that the callback brings back would
    // vanish at once.
    object().active(false);
    autoNextCB();
}

void UIBattleRes::Close() {
    // If everything came in one step, no "Continue" stood there and the first tap counts at once.
    if (!followsContinue || timePassed >= kTapForMore) leave();
}

void UIBattleRes::leave() {
    object().active(false);
    closeCB();
}

// The lobby tells it, now or as soon as there is one; of several battles in a row, all at once.
void UIBattleRes::RankLevelUp() {
    if (!playerStatus || !playerStatus->IsLevelup) return;
    if (LobbyMode::IsInLobby()) {
        LobbyMode::TriggerLevelUp(levelBefore);
        return UIPopManager::GetInstance()->TriggerPOPUI("RankLevelUp");
    }
    // A rise that still waits to be told keeps its starting level. After 10 to 11 and then 11 to
    // 12, tmpLastLevel remains 10, and the lobby can tell both as one.
    if (LobbyMode::isLevelUpAnimate) return;
    LobbyMode::tmpLastLevel = levelBefore;
    LobbyMode::isLevelUpAnimate = true;
}
