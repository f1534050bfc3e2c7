/*
 * Queues pop-ups in the manager and checks which are shown, in which order and what lets the next
 * one in. Each pop-up writes down its key when it is set up, so the expected strings are the order
 * of showing. A trigger with the key of the pop-up on show reports it as closed; "lobby" merely
 * asks the manager to start if nothing is up.
 */
#include "ui/dialogs/ui_pop_manager.h"

#include "engine/base/log.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "tests/support/game_test.h"
#include "tests/support/player.h"
#include "ui/dialogs/ui_loading.h"

namespace {
struct UIPopManagerTest : GameTest {
    // A pop-up that writes its name down when it is shown.
    PopUIData popup(const char* key, bool isSuper = false) {
        return {.key = key, .isSuper = isSuper, .setupFunc = [this, key](const Ref<Object>&) {
                    shown += std::string(key) + " ";
                    return true;
                }};
    }
    // The frames are needed because a trigger does not show the pop-up at once.
    void trigger(const char* key) {
        queue.TriggerPOPUI(key);
        player::frames(4);
    }
    std::string shown;
    UIPopManager& queue = *UIPopManager::GetInstance();
};
}  // namespace

TEST_F(UIPopManagerTest, ShowsOneAfterTheOther) {
    // The second "news" is dropped, since one with that key is already waiting.
    for (const char* key : {"level", "news", "news", "gift"}) queue.EnqueueData(popup(key));
    EXPECT_FALSE(queue.IsPopping()) << "waiting starts nothing";
    queue.TriggerPOPUI("lobby");
    EXPECT_EQ(UILoading::counterV0, 1) << "no tap gets in between";
    // Neither key is that of the pop-up on show, so "level" stays up.
    trigger("lobby"), trigger("gift");
    EXPECT_EQ(shown, "level ") << "it is still read";
    EXPECT_EQ(UILoading::counterV0, 0);
    trigger("level");
    queue.EnqueueData(popup("news"));  // what is shown may be queued again
    trigger("news"), trigger("gift"), trigger("news");
    EXPECT_EQ(shown, "level news gift news ");
    EXPECT_FALSE(queue.IsPopping());
}

TEST_F(UIPopManagerTest, TheLockHoldsAllButTheImportantOnes) {
    queue.EnqueueData(popup("banner"));
    queue.LockPopup();
    trigger("lobby");
    EXPECT_EQ(shown, "");
    queue.EnqueueData(popup("level", true));
    EXPECT_TRUE(queue.HasSuperPOPUP());
    // "level" was queued after "banner" and passes it. Closing it does not let "banner" in,
    // because the lock is still on.
    trigger("lobby"), trigger("level");
    EXPECT_EQ(shown, "level ");
    queue.UnlockPopup();
    trigger("lobby");
    EXPECT_EQ(shown, "level banner ");
}

TEST_F(UIPopManagerTest, WhatCannotBeShownLetsTheNextOneIn) {
    const LogCapture log;
    PopUIData refused = popup("refused"), unmade = popup("unmade"), broken = popup("broken");
    refused.checkFunc = [] { return false; };
    unmade.createUIFunc = [](Ref<Object>&) { return false; };
    broken.createUIFunc = [](Ref<Object>& made) { return made->active(); };
    // A single trigger has to get past all three failures to "sound", and none of their setup
    // functions may run.
    for (const PopUIData& p : {refused, unmade, broken, popup("sound")}) queue.EnqueueData(p);
    queue.TriggerPOPUI("lobby");
    player::frames(10);
    EXPECT_EQ(shown, "sound ");
    EXPECT_TRUE(log.contains("[POPUP Manager]: checkFunction is not valid"));
    EXPECT_TRUE(log.contains("[POPUP Manager]: createUIFunc is not valid"));
}

TEST_F(UIPopManagerTest, OneThatClosesItselfWhileItOpensStartsTheNextOneOnce) {
    PopUIData brief = popup("brief");
    // This pop-up reports its own end and then also returns false, which are two reasons to go on.
    // Going on twice would show "a b ", though nobody has closed "a".
    brief.setupFunc = [this](const Ref<Object>&) { return queue.TriggerPOPUI("brief"), false; };
    for (const PopUIData& p : {brief, popup("a"), popup("b")}) queue.EnqueueData(p);
    trigger("lobby"), player::frames(6);
    EXPECT_EQ(shown, "a ");
}

TEST_F(UIPopManagerTest, ComesBackWhenTheSceneWasLeftInItsMiddle) {
    Scene::define("hall", [] {});
    Scene::load("hall");
    player::frames(3);
    Ref<Object> page;
    PopUIData gift = popup("gift");
    // Assigns the new object to both references and returns whether there is one; page thus
    // follows the copy made after the reload.
    gift.createUIFunc = [&page](Ref<Object>& made) { return bool(page = made = Object::make("page")); };
    queue.EnqueueData(gift), queue.EnqueueData(popup("news"));
    trigger("lobby");
    // Loading the scene again takes the page away without its having been closed, so "gift" is
    // still due and goes ahead of "news".
    Scene::load("hall");
    player::frames(3);
    EXPECT_FALSE(queue.IsPopping());
    trigger("lobby");
    EXPECT_EQ(shown, "gift gift ");
    // Here the page goes while its scene stays. That counts as closed, and "gift" does not come a
    // third time.
    page->destroyNow();  // closed without a word
    trigger("lobby");
    EXPECT_EQ(shown, "gift gift news ");
}

TEST_F(UIPopManagerTest, ComesBackAlsoWhenItDidNotSayWhatItMade) {
    Scene::define("hall", [] {});
    Scene::load("hall");
    player::frames(3);
    queue.EnqueueData(popup("gift")), queue.EnqueueData(popup("news"));
    trigger("lobby");
    // The manager was given no object to watch, so after the reload it takes a trigger with the
    // key "gift" to end it.
    Scene::load("hall");
    player::frames(3);
    trigger("lobby");
    EXPECT_EQ(shown, "gift gift ");
    trigger("gift");
    EXPECT_EQ(shown, "gift gift news ");
}

TEST_F(UIPopManagerTest, NobodySeesThePopUpsOfAnotherPlayer) {
    ClientData::instance->myLocalDataCache = New<LocalDataCacheObject>();
    queue.EnqueueData(popup("gift")), queue.EnqueueData(popup("news"));
    trigger("lobby");
    // With another seqID both the waiting "news" and the open "gift" are forgotten; otherwise
    // "gift" would still keep "level" out.
    ClientData::instance->myLocalDataCache->seqID = "other";
    queue.EnqueueData(popup("level"));
    trigger("lobby");
    EXPECT_EQ(shown, "gift level ");
}

TEST_F(UIPopManagerTest, APageThatIsClosedFromOutsideGivesUpItsPlace) {
    PopUIData level = popup("level");
    level.createUIFunc = [](Ref<Object>& made) { return made = Object::make("page"), true; };
    queue.EnqueueData(level);
    trigger("lobby");
    queue.EnqueueData(popup("news"));
    trigger("lobby");
    EXPECT_EQ(shown, "level ");
    // Takes the newest root object for the page, so nothing may make another root between the
    // showing and this line.
    Scene::active().roots().back()->active(false);  // as every page of the lobby is, wherever one goes
    EXPECT_FALSE(queue.IsPopping());
    trigger("lobby");
    EXPECT_EQ(shown, "level news ");
}
