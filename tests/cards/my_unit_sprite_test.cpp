/*
 * Checks how MyUnitSprite shows a card: as a large figure, model or flat picture, as an icon, as a
 * figure in battle or on the map, and as somebody who speaks. The tests build their rows by hand
 * and give several in turn to one display, so much depends on what the card before leaves behind.
 * Large pictures come through a coroutine and need some frames, while icons and battle figures are
 * there right after the call. Results are read back as text, through shown for what stands there
 * and worn for the skins of a figure.
 */
#include "cards/my_unit_sprite.h"

#include <gtest/gtest.h>

#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/cv_manager.h"
#include "engine/base/log.h"
#include "engine/figure/figure.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tweener.h"
#include "masterdata/card_information.h"
#include "masterdata/char_lines_data.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "tests/support/player.h"
#include "tests/support/world.h"

namespace {

// These values return in the expectations: -40 is the height of skeletonCharRoot, sootling steps
// in for battle figures that cannot be made, and hair 2 and face 3 are what the main character
// wears.
struct CharacterTest : testing::Test {
    CharacterTest() {
        root.add<UIRoot>();
        root.add<UIPanel>();
        ConfigStringData::GetInstance()->SetDataInfo(
            R"([{"key":"4_default_battlechar_bundle","content":"battle"},
                {"key":"4_default_battlechar_asset","content":"sootling"}])");
        ConfigDoubleData::GetInstance()->SetDataInfo(R"([{"key":"tachie_baseHeight","content":-40}])");
        profile->hairID = 2, profile->faceID = 3, profile->gender = Gender::MALE;
    }
    // One name serves as figure, battle figure, map figure and flat picture, so a name that is in
    // no bundle fails for all of them. Tests then change single fields to make a card special.
    static CardData::Row card(int id, const char* who) {
        const auto row = New<CardData::Information>();
        row->id = id;
        row->name = {{"en", who}};
        row->tachieSpineBundle = "figures", row->btSpineBundle = row->mapSpineBundle = "battle";
        row->tachieSpineAsset = row->btSpineAsset = row->mapSpineAsset = who;
        row->tachieBundle = "cardimage0", row->tachieAsset = who;
        return row;
    }
    // Names for both genders stand in one string, parted by #. The profile picks one of them, here
    // hero_m, as its gender is MALE.
    static CardData::Row main() {
        const auto row = card(1000, "hero_f#hero_m");
        row->isMain = true;
        row->atlasName = "avatar", row->iconName = "hero_f#hero_m";
        return row;
    }
    // Only starts the coroutine, on the hub and not on the display. Callers have to let frames
    // pass before they look, and two calls without frames between them compete with each other.
    void setup(const CardData::Row& row, Callback<> cb = nullptr, int limit = 0) {
        CoRoutineHub::GetInstance()->startTask(display.Setup_big(row, profile, false, cb, limit));
    }
    // What stands below the roots and is not about to leave.
    std::string shown() {
        // This frame lets go of objects that are already marked for removal. Figures and models
        // appear by name, the flat picture in brackets, so "pip " and "[pip] " tell the two apart.
        player::frames(1);
        std::string all;
        for (const auto& place : {display.skeletonCharRoot, display.character3DRoot, display.skeletonBattleCharRoot})
            for (const Object* o : place->children())
                if (o->isActiveInScene()) all += o->name() + " ";
        if (display.texture->object().active()) all += "[" + display.texture->mainTexture()->name + "] ";
        return all;
    }

    // Joins the skins in the order in which the figure lists them, so an expectation fixes their
    // order as well.
    static std::string worn(const Ref<Figure>& figure) {
        std::string all;
        for (const Text& skin : figure->skins()) all += (all.empty() ? "" : " ") + skin;
        return all;
    }

    // Members are built in this order, before the body of the constructor runs. The bundles come
    // first, and root has to come before display, which is made below it.
    const SampleWorld world{"figures", "battle", "cardimage0", "avatar", "icon"};
    const Shared<UserInfo> profile = New<UserInfo>();
    Object& root = Object::make("root");
    MyUnitSprite& display = *Template::parse("<character/>", "page")->make(root).get<MyUnitSprite>();
};

}  // namespace

TEST_F(CharacterTest, TheLatestCardStandsAndNothingIsLeftBehind) {
    std::string heard;
    // Three requests at once, of which only the last may win. The callbacks of those that were
    // overtaken stay silent, so only juniper is heard.
    for (const char* who : {"pip", "nori", "juniper"}) setup(card(1, who), [&heard, who] { heard += who; });
    player::frames(3);
    EXPECT_EQ(shown(), "juniper ");
    EXPECT_EQ(heard, "juniper");
    EXPECT_EQ(display.skeletonCharRoot->childCount(), 1);
    EXPECT_EQ(display.skeletonCharRoot->position().y, -40);

    // Holds on to the figure itself, as its name alone would not show whether an equal one had
    // been built in its place.
    const Ref<Figure> figure = display.skeletonChar;
    setup(card(1, "juniper")), player::frames(3);
    EXPECT_EQ(display.skeletonChar, figure) << "the same one stays";
    // Here pip is asked for and overtaken before it arrives. The second request must call it off,
    // although juniper is still standing there.
    setup(card(1, "pip")), setup(card(1, "juniper")), player::frames(3);
    EXPECT_EQ(shown(), "juniper ") << "also when another one was about to come";

    setup(main()), player::frames(3);
    EXPECT_EQ(shown(), "hero_m ");
    EXPECT_EQ(worn(display.skeletonChar), "face3 hair2");
    // A figure can be dressed anew only for the gender it was made for. RefreshSkeleton takes the
    // hair first, then the face, so 1 and 2 give face2 hair1.
    EXPECT_TRUE(display.CanRefreshSkeleton(Gender::MALE) && !display.CanRefreshSkeleton(Gender::FEMALE));
    EXPECT_TRUE(display.RefreshSkeleton(1, 2));
    EXPECT_EQ(worn(display.skeletonChar), "face2 hair1");

    // Clear comes after a single frame, where the other cases wait for three, so it also has to
    // stop a picture that is still on its way.
    setup(card(1, "pip")), player::frames(1);
    display.Clear();
    player::frames(3);
    EXPECT_EQ(shown(), "") << "what was cleared does not come back";

    setup(card(1, "pip")), player::frames(3);
    // Hiding removes the figure, so the same card has to be built again once the display is back,
    // and must not count as already shown.
    display.object().active(false), player::frames(1);
    EXPECT_EQ(display.skeletonCharRoot->childCount(), 0) << "hidden displays let go of their figure";
    display.object().active(true);
    setup(card(1, "pip")), player::frames(3);
    EXPECT_EQ(shown(), "pip ");

    // This time the display runs the coroutine itself and is hidden before a frame has passed. No
    // figure may turn up below a hidden display.
    display.startTask(display.Setup_big(card(1, "nori"), profile));
    display.object().active(false), player::frames(1);
    EXPECT_EQ(display.skeletonCharRoot->childCount(), 0) << "also of one that was only about to come";
}

TEST_F(CharacterTest, FallsBackFromFigureToModelToTexture) {
    const auto still = card(2, "bram"), model = card(3, "missing model");
    // The figure is used from limit 2 on. With setup's default of 0 the card shows its flat
    // picture, [bram], and with 2 its figure, bram.
    still->tachieSpineUse_limit = 2;
    setup(still), player::frames(2);
    EXPECT_EQ(shown(), "[bram] ");
    EXPECT_TRUE(display.IsSameCard(2, still, profile));
    setup(still, nullptr, 2), player::frames(2);
    EXPECT_EQ(shown(), "bram ");

    // The figure of this card cannot be found, so the model named here takes its place. Later
    // switches to and fro show that each kind hides the other and can return.
    model->bt3DBundle = "avatar", model->bt3DAsset = "hero_f";
    setup(model), player::frames(2);
    EXPECT_EQ(shown(), "hero_f ");
    setup(still), player::frames(2);
    EXPECT_EQ(shown(), "[bram] ") << "the model hides";
    setup(model), player::frames(2);
    EXPECT_EQ(shown(), "hero_f ");

    setup(card(4, "missing")), player::frames(2);
    EXPECT_EQ(shown(), "");
    setup(still), player::frames(2);
    EXPECT_EQ(shown(), "[bram] ") << "comes back after a picture that was missing";
    // Puts up a flat picture, a model and a figure in turn. A row with no assets at all must take
    // away whichever of them stands there.
    for (const auto& before : {still, model, card(1, "pip")}) {
        setup(before), player::frames(2);
        setup(New<CardData::Information>()), player::frames(2);
        EXPECT_EQ(shown(), "") << "a card without any picture";
    }
}

TEST_F(CharacterTest, ACallbackWaitsForThePictureAndForItsCaller) {
    // The callback needs two signals, one from the setup and one from its caller, in either order.
    // The first alone must not run it, and the second runs it exactly once.
    for (const bool callerFirst : {false, true}) {
        int calls = 0;
        display.PresetBeforeSetup([&] { calls++; });
        callerFirst ? display.SetupCallback_calling() : display.SetupCallback_setup();
        EXPECT_EQ(calls, 0);
        callerFirst ? display.SetupCallback_setup() : display.SetupCallback_calling();
        EXPECT_EQ(calls, 1);
    }
}

TEST_F(CharacterTest, IconsAreDressedToo) {
    const auto pip = card(1, "pip");
    pip->atlasName = "icon/faces", pip->iconName = "pip";
    display.Setup_small(pip);
    EXPECT_TRUE(display.sprite->object().active() && display.sprite->isValid());
    // The main character's icon is put together from parts, so the plain sprite loses its atlas.
    // Face 3 and hair 2 in the names below come from the profile.
    display.Setup_small(main(), profile);
    EXPECT_FALSE(display.sprite->atlas());
    std::string parts;
    for (const Object* part : display.MainCharIconTransform->child(0).children())
        if (part->active()) parts += part->get<UISprite>()->spriteName() + " ";
    EXPECT_EQ(parts, "hero_m_body hero_m_face3 hero_m_hair2 hero_m_cap ");
    // Going back to an ordinary card must hide the parts again, or both icons would be seen at
    // once.
    display.Setup_small(pip);
    EXPECT_FALSE(display.MainCharIconTransform->active());
}

TEST_F(CharacterTest, FiguresInBattleActAndRest) {
    display.Setup_btChar_skeleton(main(), profile);
    ASSERT_TRUE(display.skeletonBattleChar);
    EXPECT_EQ(worn(display.skeletonBattleChar), "1 1_face3 1_hair2");
    const auto odd = card(1, "pip");
    odd->btSpineSkin = "no such skin";
    for (const auto& row : {card(1, "missing"), odd}) {
        const LogCapture log;
        display.Setup_btChar_skeleton(row);
        EXPECT_EQ(display.skeletonBattleChar->data()->name, "sootling_SkeletonData");
        EXPECT_TRUE(log.contains("use default BattleSD."));
    }
    display.Setup_btChar_skeleton(card(1, "pip"));
    EXPECT_EQ(shown(), "pip ") << "the others have left";

    const auto plays = [&] { return display.skeletonBattleChar->animation(); };
    EXPECT_EQ(plays(), "idle");
    display.WalkAnimation();
    EXPECT_EQ(plays(), "walk");
    // An attack is played once and falls back to idle within 60 frames. Death is final: its
    // animation is still set after 120.
    display.TriggerAttackAnimation();
    EXPECT_EQ(plays(), "atk");
    player::frames(60);
    EXPECT_EQ(plays(), "idle");
    display.TriggerDeadAnimation();
    player::frames(120);
    EXPECT_EQ(plays(), "dead");

    // On the map the look is a single skin with id and gender in its name, not a set of parts as
    // in battle.
    const auto map = MyUnitSprite::Setup_mapChar(main(), profile, nullptr, &root, &root, 3);
    EXPECT_EQ(worn(map), "1000_m_2");
}

TEST_F(CharacterTest, WhoSpeaksShowsItAndIsQuietAfterwards) {
    const auto pip = card(7, "pip");
    CardData::GetInstance()->SetDataInfo(R"([{"id":7,"dialog":7}])");
    CharLinesData::GetInstance()->SetDataInfo(
        R"([{"id":7,"type":2,"lines":{"en":"Light it up!"},"face":"happy","faceanimate":["attack"]},
            {"id":7,"type":3,"lines":{"en":"Ouch."}}])");
    UILabel& words = Object::make("words", root).add<UILabel>();
    // One label serves as both bubble and message, so its text and its fading can be read in the
    // same place.
    display.CVPopUpWidget = &words, display.CVPopUpMessage = &words;
    setup(pip), player::frames(3);
    // Two animations run at once: the face on the first track and the body's idle on the second.
    EXPECT_EQ(display.skeletonChar->animation() + "+" + display.skeletonChar->animation(1), "emo_wink+idle");
    display.CV_TriggerSpeak(CVType::attack);
    EXPECT_EQ(words.text(), "Light it up!");
    EXPECT_EQ(worn(display.skeletonChar), "happy");
    EXPECT_EQ(display.skeletonChar->animation(), "attack");
    player::frames(150);
    EXPECT_EQ(words.alpha(), 1);
    // Speaking again must restart the clock. After 150 more frames, 300 since the first call, the
    // words are still there, and 70 later they are gone. An old timer left running would have
    // hidden them too early.
    display.CV_TriggerSpeak(CVType::attack);  // begins anew
    player::frames(150);
    EXPECT_EQ(words.alpha(), 1);
    player::frames(70);
    EXPECT_EQ(words.alpha(), 0);
    EXPECT_EQ(worn(display.skeletonChar), "00");
    EXPECT_EQ(display.skeletonChar->animation(), "emo_wink");
    display.CV_TriggerSpeak(CVType::attack);
    display.CV_TriggerSpeak(CVType::home);
    EXPECT_EQ(worn(display.skeletonChar), "00") << "the last line's face goes with it";
    // The line is spoken before the new figure has arrived. Its face has to be remembered and put
    // on once the figure is there.
    setup(card(7, "juniper")), display.CV_TriggerSpeak(CVType::attack);
    player::frames(5);
    EXPECT_EQ(worn(display.skeletonChar), "happy") << "also of one who had not arrived yet";
}

TEST_F(CharacterTest, CardsThatShareAFigureKeepTheirOwnLook) {
    CardData::GetInstance()->SetDataInfo(R"([{"id":7,"dialog":7}])");
    CharLinesData::GetInstance()->SetDataInfo(R"([{"id":7,"type":2,"lines":{"en":"Light it up!"},"face":"happy"}])");
    // Both cards use the figure pip but differ in id and default skin. A figure that is kept from
    // one to the other therefore has to be dressed again.
    const auto cheerful = card(1, "pip"), cross = card(7, "pip");
    cheerful->tachieSpineDefaultSkin = "happy", cross->tachieSpineDefaultSkin = "angry";
    setup(cheerful), player::frames(3);
    EXPECT_EQ(worn(display.skeletonChar), "happy");
    setup(cross), player::frames(3);
    EXPECT_EQ(worn(display.skeletonChar), "angry");
    display.CV_TriggerSpeak(CVType::attack);
    EXPECT_EQ(worn(display.skeletonChar), "happy");
    // Closing takes effect without a frame in between and returns to this card's own default,
    // angry, not to a skin common to all.
    display.CV_Close(true);
    EXPECT_EQ(worn(display.skeletonChar), "angry") << "as before the line";
}

TEST_F(CharacterTest, ShadowsAndOutlinesFollowTheSettings) {
    setup(card(1, "pip")), player::frames(3);
    for (const bool on : {true, false}) {
        ClientConfig::Set<bool>(ClientConfigKey::ForBool::system_shadowMode, on);
        // The display gets one frame to take up the setting. The white set afterwards must not win
        // over the black of the shadow, but it does count once the setting is off.
        player::frames(1);
        display.SetColor(kWhite);  // whatever a battle does with it
        EXPECT_EQ(display.skeletonChar->color(), on ? kBlack : kWhite);
        EXPECT_EQ(display.skeletonChar->outline() != kTransparent, on);
    }
}
