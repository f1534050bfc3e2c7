// Stories that are watched: while one plays, the server hears of it as of a quest that was won, and pays its reward.
#include "battle/battle_data_cache.h"
#include "cards/chara_profile.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "lobby/lobby_mode.h"
#include "masterdata/battle_map_data.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "quests/quest_selector.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

// What the story's player, the requests and the waiting coroutine share. Each callback holds it by
// shared pointer, so it stays valid even if the page goes away first.
struct CharaProfile::Watched {
    bool hasEnded = false, isReported = false;
    List<Shared<Stuff>> rewards;
};

void CharaProfile::ClickStoryCB(const Story& story) {
    // Its report would take the place of the battle that is being prepared.
    if (isPreparingBattle) return UIPopUpNoReply::Quick(Caption::Get("2_lobby_character_story_unavailable"));
    if (story->type == CHAR_EVENT_TYPE::BATTLE) return playQuest(story);
    // Runs on the hub and not as a task of the page, since watch itself deals with a page that
    // disappears while it waits.
    CoRoutineHub::GetInstance()->startTask(watch(story));
}

// Some are quests of the card's own. Whoever turns back on the way stands before the card again; after a battle the
// lobby opens it.
void CharaProfile::playQuest(const Story& story) {
    // ID, list and closing callback are copied before Close() is called, so that coming back does
    // not depend on what the page still holds afterwards.
    const auto comeBack = On(this, [this, id = AssetID, all = assetidList, closed = closeCB] {
        // The same callback is handed over for several ways back, so more than one may call it; a
        // page that is already open is left alone.
        if (object().active()) return;
        InitialData(id, all, false, closed);
        Open();
    });
    Close();
    enterQuest(story, assetidList, comeBack);
}

// Sends the player through the quest's preparation and then into battle. The battle gets a
// callback that leads here again with the same story, cards and way back.
void CharaProfile::enterQuest(const Story& story, const List<Text>& cards, const Callback<>& comeBack) {
    const auto fight = On(this, [=, this] {
        // The cache gets a list of its own, so later changes to either list do not reach the
        // other.
        BattleDataCache::cardList = cards.copy();
        const auto quest = BattleMapData::GetInstance()->GetDataInfo(story->cardID, story->id);
        LobbyMode::EnterBattleInit(story->cardID, story->id, quest->teamType(), nullptr,
                                   On(this, [=, this] { enterQuest(story, cards, comeBack); }));
    });
    QuestSelector::ForceIntoQuest(
        story->cardID, story->id,
        {.recoverDone = comeBack, .endMopUp = comeBack, .prepareDone = fight, .close = comeBack});
}

// Between the story's end and that of its report nothing else may begin: the report would speak of that.
Routine CharaProfile::watch(Story story) {
    const Ref<CharaProfile> page(this);  // a new log-in takes it away
    // Starts with both flags down; watch first waits for hasEnded, then for isReported.
    const auto watched = New<Watched>();
    LobbyMode::TriggerEvent(
        story->eventName, story->GetOutline(), [watched] { watched->hasEnded = true; }, false, -1, -1);
    // The report starts while the story is still playing, so it may be finished by the time the
    // story ends, and then the second wait is over at once.
    enterStory(*story, watched);
    co_await Wait::until([watched] { return watched->hasEnded; });
    {
        // The inner braces matter: the loading screen lasts as long as this object, and so is gone
        // before the page is redrawn and rewards are shown.
        const UILoading::Scope loading;
        // The page's end also ends the wait. Callbacks bound to the page might not come any more,
        // and the loading screen would stay.
        co_await Wait::until([watched, page] { return watched->isReported || !page; });
    }
    // From here on members are used, which needs a page that still exists.
    if (!page) co_return;
    BattleDataCache::ClearSetting();  // or the next battle would send its star again
    RefreshUI();
    // A story without rewards, or one whose report was given up, ends without a result window.
    if (watched->rewards.empty()) co_return;
    ClientData::instance->rewardList = watched->rewards;
    LobbyMode::ShowRewardResult("2_lobby_character_story_watched", 0, nullptr, nullptr, true);
}

// Reports the start of the story as the entry into a battle, and on success goes on to leaveStory.
// The cache is filled first, because the request is passed on without arguments of its own.
void CharaProfile::enterStory(const CharEventData::Information& story, const Shared<Watched>& watched) {
    BattleDataCache::areaID = story.id;
    BattleDataCache::questID = 0;
    BattleDataCache::type("branch");
    BattleDataCache::teamID = -1;
    // Giving up counts as reported, with the rewards still empty: watch must not wait for a reply
    // that nobody expects.
    const auto giveUp = [watched] { watched->isReported = true; };
    const auto won = On(this, [this, watched](const ServerReply& reply) {
        // Seed, star and result have to be in the cache before leaveStory sends the exit.
        BattleDataCache::randomSeed = reply.readUnlessRefused<APIData::EnterBattleResult>()->randomSeed;
        BattleDataCache::starType.add(0);
        BattleDataCache::result = BATTLE_RESULT::WIN;
        leaveStory(watched);
    });
    const ServerRequest::Manner manner{.failedCaption = "2_lobby_quest_enterBattle",
                                       .action = "2_lobby_quest_enterBattle",
                                       .fetchesNothing = true,
                                       .blocks = false};
    // The request is wrapped in a function so that it can be made again. It copies the manner and
    // the callbacks, which are locals here.
    ServerRequest::insist(this,
                          [=, this] { return ServerRequest::run(this, manner, ServerAPI::EnterBattle, won, giveUp); });
}

// Puts the gifts that are present first, then the loot: a first and a third gift with two pieces
// of loot make a list of four.
static List<Shared<Stuff>> listed(const BattleResult& won) {
    List<Shared<Stuff>> all = kEmpty;
    for (const auto& gift : {won.gift1, won.gift2, won.gift3})
        if (gift) all.add(gift);
    all.addRange(won.loots);
    return all;
}

// What the server may not have heard is told again.
void CharaProfile::leaveStory(const Shared<Watched>& watched) {
    const auto isDone = [watched] { watched->isReported = true; };
    const auto paid = [watched, isDone](const ServerReply& reply) {
        const auto result = reply.read<APIData::ExitBattleResult>();
        // The rewards are stored before isDone can run, since watch reads them as soon as
        // isReported is set.
        if (result->finalRewards) watched->rewards = listed(*result->finalRewards);
        // With nothing to update the report is done at once. Otherwise isDone is left to
        // GetUserData, so that watch redraws the page from the new data.
        if (result->updateList.empty()) return isDone();
        ServerAPI::GetUserData(result->updateList, true, true, isDone, true);
    };
    // Tells whether an earlier report got through after all: rewards already in the client's list
    // count as a yes and end the wait. An empty list leaves the flag down.
    const auto hasCome = [watched, isDone] {
        watched->rewards = ClientData::instance->rewardList;
        if (watched->rewards.empty()) return false;
        isDone();
        return true;
    };
    // Repeats with the same shared state, so the watch that is already waiting is the one that
    // gets the result.
    const auto again = On(this, [this, watched] { leaveStory(watched); });
    const ServerRequest::Manner manner{.failedCaption = "2_lobby_quest_exitBattle",
                                       .action = "2_lobby_quest_exitBattle",
                                       .close = again,
                                       .again = again,
                                       .wasDone = hasCome,
                                       .blocks = false};
    // isDone stands here where enterStory passes giveUp, so an exit that is abandoned also
    // releases the waiting watch.
    ServerRequest::insist(this,
                          [=, this] { return ServerRequest::run(this, manner, ServerAPI::ExitBattle, paid, isDone); });
}

// --- Those of others, and in the library

static Shared<BattleMapData::Information> questOf(const CharEventData::Information& story) {
    return BattleMapData::GetInstance()->GetDataInfo(story.cardID, story.id);
}

// Stories without a battle can be told as they are. A battle story needs a quest with a beginning
// or an end to tell; one of the two is enough.
static bool canBeTold(const CharEventData::Information& story) {
    if (story.type != CHAR_EVENT_TYPE::BATTLE) return true;
    const auto quest = questOf(story);
    return quest && !(quest->story.empty() && quest->endStory.empty());
}

List<CharaProfile::Story> CharaProfile::storiesToTell(int cardID) {
    // Works on a copy, because removeIf would otherwise take stories out of the list that the
    // master data hands out.
    List<Story> stories(CharEventData::GetInstance()->GetDataInfos(cardID).copy().items());
    stories.removeIf([](const Story& story) { return !canBeTold(*story); });
    return stories;
}

void CharaProfile::tell(const Story& story) {
    if (story->type != CHAR_EVENT_TYPE::BATTLE)
        return LobbyMode::TriggerEvent(story->eventName, story->GetOutline(), nullptr, false, -1, -1);
    // The quest is used without a check: the rows that call this come from storiesToTell, which
    // drops battle stories that have none.
    const auto quest = questOf(*story);
    // The three steps are defined from last to first, as each captures the one that follows it.
    // They copy what they need, since they run after tell has returned.
    const auto isOver = [] { LobbyMode::CustomBlockerStart(false, nullptr, true, 1.45f); };
    const auto showEnd = [=] {
        LobbyMode::TriggerEvent(quest->endStory, quest->GetOutline(true), isOver, false, -1, -1);
    };
    const auto showBeginning = [=] {
        LobbyMode::TriggerEvent(quest->story, quest->GetOutline(false), showEnd, false, -1, -1);
    };
    // Raises the blocker, then plays beginning and end; isOver, called after the end, lowers it
    // again.
    LobbyMode::CustomBlockerStart(true, showBeginning, false, 0.5f);
}
