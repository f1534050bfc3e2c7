// What the lobby shows by itself after each refresh of the player's data.
#include <algorithm>
#include <functional>

#include "battle/battle_data_cache.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/project_config.h"
#include "core/system_sfx.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"
#include "lobby/banner_picture.h"
#include "lobby/hall.h"
#include "lobby/level_up_ui.h"
#include "lobby/lobby_mode.h"
#include "lobby/main_info.h"
#include "lobby/missions/ui_login_bonus_panel.h"
#include "lobby/ui_banner_panel.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_value.h"
#include "masterdata/def_point_data.h"
#include "net/client_data.h"
#include "net/login_bonus.h"
#include "net/new_day.h"
#include "net/server_clock.h"
#include "net/server_util.h"
#include "net/user_info.h"
#include "quests/arenas/ui_pvp.h"
#include "quests/expeditions/idle_game.h"
#include "social/friends/ui_social_panel.h"
#include "startup/web_view_page.h"
#include "story/event_mode.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_manager.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/tiles/character_card_cg.h"
#include "ui/tutorial/tutorial_system.h"

namespace {

using Banner = Shared<BannerData::Information>;

UIPopManager& queue() { return *UIPopManager::GetInstance(); }
bool hasEndedTutorial() { return ClientData::instance->HasFlag(ProjectConfig::TUTORIAL_FLAG_END); }

// What the hall explains while the main story is young: from one passed quest on until another one, and once.
struct Guide {
    const char* page;
    // The guide is due once quest "after" is passed and as long as "until" is not.
    int after, until;       // quests; 0: none
    std::string_view done;  // the player's flag for having followed or skipped it
    bool (*isUseful)() = [] { return true; };
};
// Decides between two guides for the same stretch of quests: before the first draw Tutorial_Gacha
// applies, after it Tutorial_Team.
bool hasDrawn() { return ClientData::instance->HasFlag(ProjectConfig::TUTORIAL_FLAG_GACHA); }
// The order counts, as ShowGuide takes the first that is due. After quest 10 the arena comes
// first, and the guild skill follows when the arena's flag is set.
constexpr Guide kGuides[] = {
    {"Tutorial_1", 2, 3, "TutorialLevelUpEnd"},
    {"Tutorial_2", 4, 5, "TutorialGiftsEnd"},
    {"Tutorial_3", 6, 7, "TutorialShopEnd"},
    {"Tutorial_Gacha", 8, 9, "TutorialGachaEnd", [] { return !hasDrawn(); }},
    {"Tutorial_Team", 8, 9, "TutorialTeamEnd", hasDrawn},
    {"Tutorial_Arena", 10, 0, "TutorialArenaEnd"},
    {"Tutorial_GuildSkill_1", 10, 0, "TutorialGuildSkill_1", [] { return !UIPvP::IsOpening(); }},
    {"Tutorial_Idle", 11, 0, "TutorialIdleEnd", [] { return LobbyMode::instance->idleGameUI->CanReceive(); }},
    {"Tutorial_Task", 12, 0, "TutorialTaskEnd"},
};

bool isPassed(int quest) { return ClientData::instance->IsPassedBattle(MainInfo::areaID(), quest); }

bool isDue(const Guide& guide) {
    if (!isPassed(guide.after) || (guide.until != 0 && isPassed(guide.until))) return false;
    // isUseful is asked last, so the lobby's parts it looks at are touched just for guides that
    // are otherwise due.
    return !ClientData::instance->HasFlag(guide.done) && guide.isUseful();
}

// What a level allows, for the comparison of before and after. Without data for the action points
// their maximum is 0.
LevelUpUI::InitializeParam limitsAt(int level) {
    const auto ap = DefPointData::GetInstance()->GetDataInfo(UserInfo::AP_KEY);
    LevelUpUI::InitializeParam limits;
    limits.level = level;
    limits.apMax = ap ? curveValue(ap->max_value, level) : 0;
    limits.friendMax = UISocialPanel::GetFriendMax(level);
    return limits;
}

// The name in the queue. The time of the last showing is stored under banner::keyOf instead, so
// the two must not be mixed up.
Text queueKeyOf(const BannerData::Information& banner) { return "bannerPOPUP_" + toText(banner.id); }

// When each pop-up banner was shown last.
Map<Text, DateTime> bannerTimes() {
    Map<Text, DateTime> times = kEmpty;
    json::tryRead(ClientConfig::Get<Text>(ofPlayer(ClientConfigKey::ForString::lastUpdate_lobbyPopUp)), times);
    return times;
}

// On a page, in another scene or on a web page, as whoever has followed a banner.
bool isAway() { return !Hall::IsHome() || LobbyMode::instance->webView->webView->object().active(); }

// The other half of following a banner: the queue was locked then and is unlocked here, before the
// trigger, once the player is back in the hall.
Routine showOthersWhenBack() {
    co_await Wait::whilst(isAway);
    queue().UnlockPopup();
    queue().TriggerPOPUI("LobbyPopUp");
}

// There are two ways out. Closing hides the page and gives the queue its key back, while following
// a link locks the queue and leaves the rest to showOthersWhenBack.
void showBanner(const Banner& banner, Ref<Object> page) {
    UIBannerPopUpVer& picture = componentInside<UIBannerPopUpVer>(*page);
    const auto follow = [page](const Text& url) {
        // Locked before leaving the pop-up, so that the next one doesn't open over the place the
        // banner leads to.
        queue().LockPopup();
        queue().ExitPopUP();
        page->active(false);
        UIBannerPanel::ClickBannerCB(url);
        LobbyMode::instance->startTask(showOthersWhenBack());
    };
    picture.Initialize(banner->id, *banner, follow);
    picture.closeCB = [page, key = queueKeyOf(*banner)] {
        page->active(false);
        queue().TriggerPOPUI(key);
    };
    page->active(true);
    SystemSFX::GetInstance()->Play("click");

    Map<Text, DateTime> times = kEmpty;  // only today's count: banners come and go
    // Entries of earlier days drop out here, so the stored text does not grow from day to day.
    for (const auto& [key, time] : bannerTimes())
        if (serverDay(time) == serverDay()) times.set(key, time);
    // Counted from the showing, not from the closing: a banner that is followed or cut short has
    // had its turn for today.
    times.set(banner::keyOf(*banner), ServerClock::serverTime());
    ClientConfig::Set(ofPlayer(ClientConfigKey::ForString::lastUpdate_lobbyPopUp), Text(json::write(times)));
}

// Outside the class, so it does not depend on one lobby object. Set on arriving from another
// scene, and cleared by the first run that gets as far as greeting.
bool isGreetingDue = false;  // by the companion in the hall, once a visit

// Something else has the player's eye.
bool isBusy() {
    return isAway() || TutorialSystem::InTutorial() || UILoading::counterV0 > 0 || queue().IsPopping() ||
           EventMode::eventRunning() || BattleDataCache::isEnteringBattle;
}

// Not before the next frame: a reply may open a page in this one. What a lobby wanted ends with it.
void onceInTheHall(const Ref<LobbyMode>& lobby, const std::function<void()>& then) {
    // One name for all calls: a newer refresh cancels the waiting one, so several replies in a row
    // lead to a single run.
    constexpr auto kName = "greetings";
    const auto hub = CoRoutineHub::GetInstance();
    hub->cancelCall(kName);
    hub->callLater(kName, 0, [lobby, then] {
        // While something else is going on, it calls itself again and so looks once a frame. If
        // the lobby is gone, the chain ends here.
        if (lobby) isBusy() ? onceInTheHall(lobby, then) : then();
    });
}

}  // namespace

// Guides and greetings wait for the hall; the page from which the player went into a battle comes before them.
void LobbyMode::MustTriggerAfterEveryGetUserData() {
    // LastScene differs from LOBBY just for the first refresh after arriving, so the way back into
    // a page is tried once and later refreshes go straight to the waiting part.
    if (MySceneManager::LastScene != MySceneManager::LOBBY) {
        // If TriggerAfterBackLobby has brought the player somewhere, there is no greeting on this
        // visit.
        isGreetingDue = !TriggerAfterBackLobby();
        if (!isGreetingDue && !lobbyCard) CharacterCardCG::CloseActive();
        MySceneManager::LastScene = MySceneManager::LOBBY;
    }
    onceInTheHall(this, [this] {
        if (ShowGuide()) return;
        // The last guide starts after quest 12. With quest 13 passed and no guide due, the
        // tutorial is over.
        if (isPassed(13)) ClientData::instance->SetFlag(Text(ProjectConfig::TUTORIAL_FLAG_END));
        if (!hasEndedTutorial()) return;  // the reply brings us here again

        // From here on everything is queued with false, in the order level, announcement, log-in
        // bonus, notice, banners. The one trigger further down sets the queue going, so nothing
        // pops up while the others are still being added.
        if (isLevelUpAnimate) TriggerLevelUp(tmpLastLevel);
        const std::string day = ofPlayer(ClientConfigKey::ForString::lastUpdate_announcement);
        const bool isToday = !isNewDay();  // or else the next log-in brings what there is to greet with
        if (isToday && !ClientConfig::AlreadyWatched(day)) {
            // Written before the page is shown, so another refresh on the same day does not queue
            // these two again.
            ClientConfig::Set(day, Text(serverDay()));
            TriggerAnnouncement(false);
            TriggerLoginBonusPage(false);
        }
        TriggerNotify(false);
        if (isToday) TriggerLobbyPopUp(false);
        queue().TriggerPOPUI("TriggerAfterEveryGetUserData");

        // exchange takes the flag back in the same step, so later refreshes of this visit don't
        // greet again.
        if (std::exchange(isGreetingDue, false)) Greet();
    });
}

// While one is due, the lobby shows nothing else; each comes once a visit.
bool LobbyMode::ShowGuide() {
    // The result tells whether a guide is due, not whether it was opened just now. After its page
    // was closed, the rest of the lobby's pop-ups still wait until its flag is set or its stretch
    // of quests is over.
    const auto* const guide = std::ranges::find_if(kGuides, isDue);
    if (guide == std::end(kGuides)) return false;
    if (!shownGuides.contains(guide->page)) {
        shownGuides.add(guide->page);
        const Ref<Object> page = OpenUI("lobbyui", guide->page, true, false);
        // The page sets the flag itself, so it has to be told which one belongs to this guide.
        if (TutorialSystem* const tutorial = page ? page->get<TutorialSystem>() : nullptr)
            tutorial->doneFlag = guide->done;
    }
    return true;
}

void LobbyMode::TriggerLevelUp(int before_level) {
    // Cleared at once: the pop-up keeps the old level itself, and the next refresh must not queue
    // it again.
    isLevelUpAnimate = false;
    const Text key = "levelUP_" + toText(before_level);
    queue().EnqueueData({
        .key = key,
        .isSuper = true,
        .checkFunc =
            [before_level] {
                return hasEndedTutorial() && !TutorialSystem::InTutorial() &&
                       before_level != ClientData::instance->myProfile->GetLevel();
            },
        .createUIFunc =
            [](Ref<Object>& made) {
                made = OpenUIByConfig("ui_anim_playerUpgrade", false, false);
                // Refuses a page without LevelUpUI, on which the set-up below relies.
                return made && made->get<LevelUpUI>();
            },
        .setupFunc =
            [before_level, key](const Ref<Object>& made) {
                // Read when the pop-up is set up, not when it was queued. Whoever rose from 5 to 6
                // and then to 7 in the meantime sees 5 and 7.
                const UserInfo& player = *ClientData::instance->myProfile;
                auto after = limitsAt(player.GetLevel());
                after.ap = player.GetActionPoint();
                componentOf<LevelUpUI>(*made).Initialize(limitsAt(before_level), after, nullptr,
                                                         [key] { queue().TriggerPOPUI(key); });
                return true;
            },
    });
}

void LobbyMode::TriggerAnnouncement(bool forceShow) {
    queue().EnqueueData(
        {.key = "announcement",
         .isSuper = true,
         .checkFunc = [] { return !EventMode::eventRunning(); },
         .createUIFunc =
             [](Ref<Object>& made) { return bool(made = OpenUI("prefab", "OshirasePanel", true, false)); }});
    if (forceShow) queue().TriggerPOPUI("announcement");
}

void LobbyMode::TriggerLoginBonusPage(bool forceShow) {
    const auto& campaigns = ClientData::instance->loginBonus;
    // Whoever asked for the page gets told that there is nothing, while the automatic call stays
    // silent. The loop then has nothing to do.
    if (forceShow && campaigns.empty())
        UIPopUp_::Open(Caption::Get("2_lobby_system_loginBonusEmptyTitle"),
                       Caption::Get("2_lobby_system_loginBonusEmptyMsg"), nullptr);
    for (const auto& [id, campaign] : campaigns) {
        // One pop-up for each campaign. The ID in the key keeps them apart and lets each one end
        // its own turn.
        const Text key = "loginBonus_" + campaign->campaignID;
        queue().EnqueueData({
            .key = key,
            .isSuper = true,
            .createUIFunc =
                [campaign](Ref<Object>& made) {
                    if (campaign->bannerBundle.empty()) return false;
                    // The keyword makes OpenUI load the page in the player's language.
                    const std::string bundle = campaign->bannerBundle + std::string(ProjectConfig::KeyWord::LANGUAGE);
                    made = OpenUI(bundle, campaign->bannerAsset, false, false);
                    return made && made->get<UILoginBonusPanel>();
                },
            .setupFunc =
                [campaign, key](const Ref<Object>& made) {
                    return componentOf<UILoginBonusPanel>(*made).Open(campaign->campaignID,
                                                                      [key](bool) { queue().TriggerPOPUI(key); });
                },
        });
    }
    if (forceShow) queue().TriggerPOPUI("LoginBonus");
}

// --- Banners, each once a day

void LobbyMode::TriggerLobbyPopUp(bool forceShow) {
    if (!IsInLobby()) return;
    const Map<Text, DateTime> times = bannerTimes();
    // A copy, as the general banners are added to it and must not end up in the player's data.
    List<Banner> banners = ClientData::instance->popupBanner.copy();
    banners.addRange(BannerData::GetInstance()->GetActiveList(BannerData::Type::LOBBY_POPUP));
    for (const Banner& banner : banners) {
        // Compared by server day, not by 24 hours: a banner shown late one evening may come again
        // after the day changes.
        if (serverDay(times.get(banner::keyOf(*banner))) == serverDay()) continue;
        queue().EnqueueData({
            .key = queueKeyOf(*banner),
            .checkFunc = [forceShow] { return IsInLobby() && (forceShow || hasEndedTutorial()); },
            .createUIFunc =
                [](Ref<Object>& made) { return bool(made = OpenUIByConfig("2_lobby_popupBanner", false, false)); },
            .setupFunc =
                [banner](const Ref<Object>& made) {
                    showBanner(banner, made);
                    return true;
                },
        });
    }
    if (forceShow) queue().TriggerPOPUI("LobbyPopUp");
}
