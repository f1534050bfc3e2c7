/*
 * Loads title backgrounds from small folders of shipped files and checks which scene object and
 * which music come out. Seasons are read from a JSON table and judged by the server's clock, so
 * each test sets that clock to the present before it loads anything. The second test lets the
 * loaded figure play for a while and watches its animation.
 */
#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/figure/figure.h"
#include "engine/records/json.h"
#include "net/server_clock.h"
#include "startup/title_background_loader.h"
#include "tests/support/player.h"
#include "tests/support/sounds.h"
#include "tests/support/world.h"

// The first season whose time has come decides; what it lacks comes from the usual title.
TEST(TitleBackground, ChangesWithTheSeason) {
    const std::string over = "{'dateBegin':'2001/1/1','dateEnd':'2001/2/1','content':'usual','bgm':'blossoms'}";
    // The brace stays open, because each case adds its own content and music and closes it.
    const std::string now = "{'dateBegin':'2001/1/1','dateEnd':'2901/1/1',";
    struct Case {
        std::string seasons;
        const char* background;
        const char* music;
    };
    // The first case skips the season that ended in 2001 and takes spring, not the later entry. In
    // the second the background is not shipped, so the usual one stands in, yet the season's music
    // stays. The third has no dates and still counts, but its missing music gives an empty name.
    // In the last no season is in force.
    for (const Case& c :
         {Case{over + "," + now + "'content':'spring','bgm':'blossoms'},{'content':'usual'}", "spring", "blossoms"},
          {now + "'content':'lost','bgm':'blossoms'}", "usual", "blossoms"},
          {"{'content':'spring','bgm':'lost'}", "spring", ""},
          {over, "usual", ""}}) {
        SCOPED_TRACE(c.seasons);
        const TempFolder device;
        const std::string shipped = files::folders().shipped = device / "shipped";
        files::writeCache(shipped + "/titleBackground/usual.xml", "<object name='usual'/>");
        files::writeCache(shipped + "/titleBackground/spring.xml", "<object name='spring'/>");
        files::writeCache(shipped + "/BGM/blossoms.wav", soundFile(1));
        files::writeCache(shipped + "/StaticData/TitleBackgroundSetting.json", "[" + c.seasons + "]");
        resetAll();
        ServerClock::SetServerTime(DateTime::now().unixMilliseconds());
        Object& root = Object::make("root");
        EXPECT_EQ(TitleBackgroundLoader().SetBackground(root, "usual"), c.music);
        EXPECT_EQ(root.child(0).name(), c.background);
    }
}

TEST(TitleBackground, ItsCharacterDoesSomethingElseAfterAWhile) {
    const SampleWorld world;
    resetAll();
    ServerClock::SetServerTime(DateTime::now().unixMilliseconds());
    Object& root = Object::make("root");
    TitleBackgroundLoader().SetBackground(root, "TITLE_01");
    const Figure& hero = *root.child(0).child("hero_f")->get<Figure>();
    // At sixty frames a second the figure is still in TA01 after eight seconds and has changed by
    // ten.
    player::frames(60 * 8);
    EXPECT_EQ(hero.animation(), "TA01");
    player::frames(60 * 2);
    EXPECT_EQ(hero.animation(), "TA02");
}
