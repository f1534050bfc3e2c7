/*
 * Changes the player's looks and birthday on the avatar page and checks when the changes count.
 * The page shows a choice at once, the profile takes it after a successful save, and the lobby's
 * figure follows. Closing the page without saving drops the choice.
 */
#include "lobby/profile/change_avatar.h"

#include "cards/my_unit_sprite.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "tests/support/road.h"
#include "ui/tiles/skeleton_skin_helper.h"

class ChangeAvatarTest : public RoadTest {
protected:
    ChangeAvatarTest() {
        launch(), reachStart(), reachLobby();
        LobbyMode::instance->RefreshLobbyCard(LobbyMode::NEXT);  // Pip stands before the player's own
        page = LobbyMode::OpenUI("prefab", "ChangeAvatar", true, false)->get<ChangeAvatar>();
        player::frames(30);
    }
    static const UserInfo& profile() { return *ClientData::instance->myProfile; }
    Ref<ChangeAvatar> page;
};

TEST_F(ChangeAvatarTest, ShowsAtOnceAndCountsWhenSaved) {
    const auto hair = [&] { return page->hairHint->text(); };
    EXPECT_EQ(hair(), "Long and free");
    page->ChangeHair_last();
    EXPECT_EQ(hair(), "Cut by the wind");
    // The hair starts at 1; one step back and two forward end on 2, the number saved below.
    page->ChangeHair_next(), page->ChangeHair_next();
    EXPECT_EQ(hair(), "Night braids");
    player::click("male");
    EXPECT_EQ(hair(), "Swept aside") << "the number stays";
    player::click("editBirthday");
    // Twelve steps back reach January from any month, so the 31st can be picked there. Moving on
    // to February then sets the day to 1, not to its last day.
    for (int i = 0; i < 12; i++) player::tryClick("btn_month_last");
    player::frames(10);
    player::click("31");
    player::click("btn_month_next");
    player::click("chosen");
    EXPECT_EQ(page->birthday->text(), "1 February") << "it has no 31st";
    EXPECT_EQ(profile().hairID, 1) << "nothing is saved yet";

    server.faults.add("refuse=-1:not now@ChangeProfile");
    // The order matters: the first save meets the refusal, the second goes through with the same
    // choices.
    for (const char* const outcome : {"not now", "It suits you."}) {
        player::click("saveBtn");
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
        EXPECT_NE(message().find(outcome), std::string::npos) << message();
        player::click("ButtonOK");
        player::frames(3);
    }
    EXPECT_EQ(profile().hairID, 2);
    EXPECT_EQ(profile().gender, Gender::MALE);
    EXPECT_EQ(profile().birthMonth, 2);
    EXPECT_TRUE(player::waitFor([] {
        const auto* const look = LobbyMode::instance->lobbyCard->object().get<SkeletonSkinHelper>();
        return look && look->HairID == 2;
    })) << "the hall shows it too";
}

TEST_F(ChangeAvatarTest, WhatWasNotSavedIsForgotten) {
    page->ChangeFace_next();
    player::key(Key::Escape);
    player::frames(30);
    EXPECT_FALSE(page->object().active());
    LobbyMode::OpenUI("prefab", "ChangeAvatar", true, false);
    // The page was hidden, not destroyed, so the old reference still serves.
    EXPECT_EQ(page->faceHint->text(), "Calm");
}
