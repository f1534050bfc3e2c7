/*
 * Checks how the flag icon steps through small tables of four parts and two colours, without the
 * lobby or a server. Setup() takes cloth, cloth colour, emblem and emblem colour; the steps then
 * change the flag that GetFlag() returns and the sprites with it.
 */
#include "masterdata/knight_flag_data.h"
#include "social/guild/ui_knight_flag_icon.h"
#include "tests/support/game_test.h"

namespace {
struct KnightFlagTest : GameTest {
    KnightFlagTest() {
        KnightFlagData::GetInstance()->SetDataInfo(
            R"([{"id": 1, "type": 2, "iconName": "plain"}, {"id": 7, "type": 1, "iconName": "star"},
                {"id": 5, "type": 2, "iconName": "fork"}, {"id": 3, "type": 2, "iconName": "round"}])");
        ColorSettingData::GetInstance()->SetDataInfo(R"([{"id": 4, "red": 255}, {"id": 2, "blue": 255}])");
        flag.baseFlagSprite = Object::make("cloth").add<UISprite>();
        flag.mainFlagSprite = Object::make("emblem").add<UISprite>();
        flag.Setup(1, 4, 7, 2);
    }
    // Made before the constructor's body runs, which already hangs the sprites on it.
    UIKnightFlagIcon& flag = Object::make("flag").add<UIKnightFlagIcon>();
};
}  // namespace

// Only parts of type 2 are cloths, in the order 1, 5, 3: four steps on from 1 give 5, 3, 1, 5, and
// four back from there give 1, 3, 5, 1.
TEST_F(KnightFlagTest, StepsGoAroundAtBothEnds) {
    const auto walk = [&](auto step) {
        std::string ids;
        for (int i = 0; i < 4; i++) (flag.*step)(), ids += std::to_string(flag.GetFlag()->backgroundID);
        return ids;
    };
    EXPECT_EQ(walk(&UIKnightFlagIcon::SetBaseID_next), "5315");
    EXPECT_EQ(walk(&UIKnightFlagIcon::SetBaseID_prev), "1351");
    flag.SetBaseColor_prev();
    EXPECT_EQ(flag.GetFlag()->backgroundColor, 2);
    EXPECT_EQ(flag.baseFlagSprite->color(), Color::bytes(0, 0, 255));
    flag.SetMainColor_next();
    EXPECT_EQ(flag.mainFlagSprite->color(), Color::bytes(255, 0, 0));
}

// Unknown ids stay in the flag while the cloth is drawn with alpha 0. From there next leads to the
// first entry, cloth 1, and prev to the last, colour 2.
TEST_F(KnightFlagTest, APartThatIsUnknownHereIsKeptForTheServer) {
    flag.Setup(99, 98, 7, 2);
    EXPECT_EQ(flag.GetFlag()->backgroundID, 99);
    EXPECT_EQ(flag.baseFlagSprite->spriteName(), "plain") << "as before";
    EXPECT_EQ(flag.baseFlagSprite->color().a, 0);
    flag.SetBaseID_next();
    EXPECT_EQ(flag.GetFlag()->backgroundID, 1);
    flag.SetBaseColor_prev();
    EXPECT_EQ(flag.GetFlag()->backgroundColor, 2);
}

TEST_F(KnightFlagTest, WithoutAnythingToChooseNothingChanges) {
    KnightFlagData::GetInstance()->SetDataInfo("[]");
    flag.SetMainID_next();
    flag.SetBaseID_prev();
    EXPECT_EQ(flag.GetFlag()->iconID, 7);
    EXPECT_EQ(flag.GetFlag()->backgroundID, 1);
}
