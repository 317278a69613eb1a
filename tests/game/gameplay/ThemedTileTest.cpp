#include "Fingers.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/config/app/GameConfigManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/tiles/themed/TileLongCustom.h"
#include "game/tiles/themed/TileLongCustomMeow.h"

using namespace game;

namespace {

struct ThemedTiles : Fingers {
    template <class Tile>
    Tile& Press(const char* name) {
        theme = {"TileShort", name};
        Begin({Long(0, 1), Note(4, 2)});
        WaitFor(0);
        Down(OnLine(0));
        return dynamic_cast<Tile&>(*Core().activeTiles[0]);
    }
    void ExpectFilling(const char* name) {
        const auto& tile = Press<TileLongCustom>(name);
        EXPECT_TRUE(tile.isHit);
        WaitFor(0.5);
        EXPECT_NEAR(tile.spriteEffect->size.y, 2 * 4.8f + 2.4f, 2.5f);
        EXPECT_EQ(completed, 0);
        WaitFor(1);
        EXPECT_EQ(completed, 2) << "themes listen to both";
        Up();
        WaitFor(1.3);
        EXPECT_EQ(lost, 0);
    }
};

}  // namespace

TEST_F(ThemedTiles, FillUpToTheFingerAndAreDone) { ExpectFilling("themed/TileLongCustom"); }
TEST_F(ThemedTiles, FillWithASingleLight) { ExpectFilling("themed/TileLongIndependenceDay"); }

TEST_F(ThemedTiles, ShrinkFromBelowWhileTheirHeadClimbs) {
    const auto& tile = Press<TileLongCustomMeow>("themed/TileLongCustomMeow");
    const float end = tile.Position().y + tile.ContentSize().y;
    WaitFor(0.5);
    const float head = tile.headTile->Owner().Position().y;
    EXPECT_NEAR(tile.spriteLong->WorldBounds().Min().y, head, 0.2f);
    EXPECT_NEAR(tile.spriteLong->WorldBounds().Max().y, end, 0.2f);
    EXPECT_GT(head, tile.Position().y + 8);
    WaitFor(1);
    EXPECT_EQ(completed, 1);
    Up();
    EXPECT_EQ(lost, 0);
}

TEST_F(ThemedTiles, EndTheirLineWhereTheThemeWantsIt) {
    const auto& tile = Press<TileLongDefault>("themed/TileLongThemeLineGap");
    EXPECT_NEAR(tile.GetYTop() - tile.spriteLine->WorldBounds().Max().y, 4.8f / 1.2f, 0.1f);
}

TEST_F(ThemedTiles, TakeOnTheLooksThatDevelopersTry) {
    Singleton::GameConfigManager().SetDevMode(true);
    Begin({Note(0), Long(1, 1)});
    CreativeThemeChangeEventData look;
    look.tileShortSprite = engine::TheAssets().Load<engine::Sprite>("pictures/tiles/start");
    look.tileLongSprite = engine::TheAssets().Load<engine::Sprite>("pictures/light/tile");
    MessageBus::Announce({MessageBusType::CreativeThemeChange, look});
    Frames();
    EXPECT_EQ(Core().activeTiles[0]->sprite->sprite, look.tileShortSprite);
    EXPECT_EQ(dynamic_cast<TileLong&>(*Core().activeTiles[1]).spriteLong->sprite, look.tileLongSprite);
}

TEST_F(ThemedTiles, ShineUntilTheyAreHit) {
    theme = {"themed/TileShortGloss"};
    Begin({Note(0), Note(1, 1), Note(4, 2)});
    const auto& first = *Core().activeTiles[0];
    const auto& gloss = *first.Owner().Find("Gloss")->Get<engine::SpriteRenderer>();
    EXPECT_TRUE(gloss.Enabled());
    EXPECT_NEAR(gloss.WorldBounds().Size().x, first.sprite->WorldBounds().Size().x, 0.01f);
    EXPECT_NEAR(gloss.WorldBounds().Size().y, first.sprite->WorldBounds().Size().y, 0.01f);
    WaitFor(0);
    Tap(OnLine(0));
    EXPECT_FALSE(gloss.Enabled());
    EXPECT_TRUE(Core().activeTiles[1]->Owner().Find("Gloss")->Get<engine::SpriteRenderer>()->Enabled());
}
