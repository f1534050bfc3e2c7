/*
 * Tests the manager that renders card models and pictures into textures off screen. Asking for a
 * card returns a texture and a key and takes a hold on the scene behind it; the scene goes when
 * the last hold is released, when the limit is exceeded or when a battle begins. The fixture first
 * walks the game into the lobby, then fetches the manager.
 */
#include "engine/scene/scene.h"
#include "masterdata/card_information.h"
#include "tests/support/road.h"
#include "ui/off_screen/auto_release_render_texture.h"
#include "ui/off_screen/render_texture_scene_manager.h"

namespace {

struct OffScreenTest : RoadTest {
    using Kind = RenderTextureSceneManager::Kind;
    OffScreenTest() {
        launch(), reachStart(), reachLobby();
        cards = RenderTextureSceneManager::GetInstance();
    }
    static CardData::Row card(int i) { return CardData::GetInstance()->GetTable().entry(size_t(i)).second; }
    // The raw lookup takes no hold, so asking here does not keep a scene alive.
    bool isThere(const Text& key) const { return bool(cards->GetRenderTextureSceneRawObject(key)); }
    Ref<RenderTextureSceneManager> cards;
};

}  // namespace

TEST_F(OffScreenTest, ModelsAreSharedUntilTheLastHolderLetsGo) {
    const auto one = cards->GetRenderTextureSceneObject(Kind::Model, card(0));
    const auto two = cards->GetRenderTextureSceneObject(Kind::Model, card(0));
    ASSERT_TRUE(one.texture);
    EXPECT_EQ(one.texture, two.texture);
    // Two requests took two holds. This gives back one; the other is handed to the component,
    // which releases it when its page is destroyed.
    cards->ReleaseRenderTextureSceneObject(one.key, false);
    EXPECT_TRUE(isThere(one.key));
    Object& page = Object::make("page");
    page.add<AutoReleaseRenderTexture>().SetKey(two.key);
    page.destroyNow();
    EXPECT_FALSE(isThere(one.key));
    EXPECT_EQ(cards->GetRenderTextureSceneObject(Kind::Model, nullptr).key, "");
}

TEST_F(OffScreenTest, AWidgetThatAsksTwiceStillLetsGo) {
    for (const Kind kind : {Kind::Model, Kind::Picture}) {
        Object& page = Object::make("page");
        AutoReleaseRenderTexture& widget = page.add<AutoReleaseRenderTexture>();
        Text key;
        // Each turn takes another hold under the same key, but the page is destroyed only once.
        // Setting the key again must therefore settle the earlier hold, or the scene would outlive
        // the page.
        for (int i = 0; i < 2; i++) widget.SetKey(key = cards->GetRenderTextureSceneObject(kind, card(0)).key);
        EXPECT_TRUE(isThere(key));
        page.destroyNow();
        EXPECT_FALSE(isThere(key));
    }
}

TEST_F(OffScreenTest, PicturesAreMadeAnewAndTheOldestMakesWay) {
    cards->RTSMaxCount = 3;
    const auto first = cards->GetRenderTextureSceneObject(Kind::Picture, card(0));
    const auto again = cards->GetRenderTextureSceneObject(Kind::Picture, card(0));
    EXPECT_EQ(first.key, again.key);
    EXPECT_NE(first.texture, again.texture);
    // With the picture these make four scenes, one above the limit of 3. The picture is the oldest
    // and goes, although nobody released it.
    for (const int i : {1, 2, 3}) cards->GetRenderTextureSceneObject(Kind::Model, card(i));
    EXPECT_FALSE(isThere(first.key));
    // The loop drops the results, so the key of the last model is built from its id.
    const auto last = cards->GetRenderTextureSceneRawObject(format("{0}_", card(3)->id));
    ASSERT_TRUE(last);
    EXPECT_EQ(last->object().worldPosition().x, 10000) << "it has the place that got free";
}

TEST_F(OffScreenTest, BattlesBeginWithoutThem) {
    const auto held = cards->GetRenderTextureSceneObject(Kind::Model, card(0));
    Scene::activeChanged("2_Lobby", "1_Download_Avatar");
    EXPECT_TRUE(isThere(held.key));
    Scene::activeChanged("2_Lobby", "4_battle");
    EXPECT_FALSE(isThere(held.key));
    // The key is gone at once; the child objects are counted after a frame has passed.
    player::frames(1);
    EXPECT_EQ(cards->object().childCount(), 0);
}
