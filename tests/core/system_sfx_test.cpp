/*
 * Checks how loud sounds come out and which of them are heard at all. Volumes multiply on their
 * way to heard(), clip lookups by name are remembered, and a cool-down for each name drops
 * repeats. The sound objects are shared by the whole process, so the fixture resets everything
 * before a test begins.
 */
#include "core/system_sfx.h"

#include <gtest/gtest.h>

#include "core/music_manager.h"
#include "core/sfx_synchronize.h"
#include "core/sfx_volume_trigger.h"
#include "engine/base/reset.h"
#include "engine/files/temp_folder.h"
#include "engine/sound/master_volume.h"
#include "tests/support/online.h"
#include "tests/support/sounds.h"

namespace {

struct SfxTest : testing::Test {
    SfxTest() { resetAll(); }
    const TempFolder folder;
    static void silence() { SystemSFX::GetInstance()->object().get<AudioSource>()->stop(); }
};

}  // namespace

TEST_F(SfxTest, TheVolumeIsAlsoTheMasterVolume) {
    SystemSFX& sfx = *SystemSFX::GetInstance();
    EXPECT_EQ(sfx.GetSFXVolume(), 0.8f);  // of a fresh device
    sfx.SetSFXVolume(2, 0);
    EXPECT_EQ(sfx.GetSFXVolume(), 1);
    EXPECT_EQ(MasterVolume::get(), 1);
    sfx.SetSFXVolume(0.5f, 0);
    sfx.Play(soundOf("hit", 1));
    EXPECT_EQ(heard(), "hit 0.125");  // its own, the source's and the master volume
}

TEST_F(SfxTest, NamesAreLookedUpOnceUntilTheClipsAreForgotten) {
    SystemSFX& sfx = *SystemSFX::GetInstance();
    sfx.Play("click");
    // The first Play found no clip and that miss is remembered, so the second stays silent even
    // with the folder in place, until forgetClips.
    files::folders().shipped = worldFolder() + "/shipped";
    sfx.Play("click");
    EXPECT_EQ(heard(), "");
    sfx.forgetClips();
    sfx.Play("click");
    EXPECT_EQ(heard(), "click 0.512");
}

TEST_F(SfxTest, SoundsOfManyThingsAtOnceArePlayedOnce) {
    constexpr int64_t kCoolDown = SFXVolumeTrigger::CD_TIME_TICKS;
    const auto isHeard = [](const char* name, int64_t ticks) {
        silence();
        SFXVolumeTrigger::CheckAndPlaySFX(soundOf(name, 1), ticks);
        return !heard().empty();
    };
    EXPECT_TRUE(isHeard("coin", 1000));
    EXPECT_FALSE(isHeard("coin", 1000 + kCoolDown / 2));
    EXPECT_FALSE(isHeard("coin", 1000 + kCoolDown));
    EXPECT_TRUE(isHeard("drum", 1000));
    // Refused sounds do not restart the cool-down. One tick past it "coin" is heard again, and the
    // next try, exactly kCoolDown later, is still too early.
    EXPECT_TRUE(isHeard("coin", 1001 + kCoolDown));
    EXPECT_FALSE(isHeard("coin", 1001 + kCoolDown * 2));
}

TEST_F(SfxTest, SoundsOfAnObjectTakeTheVolumeOfEffectsOrMusic) {
    SystemSFX::GetInstance()->SetSFXVolume(0.5f, 0);
    MusicManager::setVolume(0.75f, 0);
    for (const bool isMusic : {false, true}) {
        Object& fountain = Object::make("fountain");
        fountain.active(false);
        isMusic ? void(fountain.add<BgmSynchronize>()) : void(fountain.add<SfxSynchronize>());
        for (const bool playsWhenShown : {true, false}) {
            AudioSource& source = fountain.add<AudioSource>();
            source.clip = soundOf(playsWhenShown ? "water" : "splash", 1);
            source.playsWhenShown = playsWhenShown;
        }
        // The master volume of 0.5 applies to both kinds: 0.5 * 0.5 for effects, 0.75 * 0.5 for
        // music. Showing the object again must not scale the source a second time, and "splash"
        // stays silent.
        for (int i = 0; i < 2; i++) {
            fountain.active(true);
            EXPECT_EQ(heard(), isMusic ? "water 0.375" : "water 0.25");
            fountain.active(false);
        }
    }
}
