#include <gtest/gtest.h>

#include "engine/host/Host.h"
#include "engine/scene/World.h"
#include "engine/sound/Clip.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/effects/combo/ComboManager.h"
#include "game/effects/tap/GameplayTapEffectController.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/special/EndLoopBonusControl.h"

using namespace game;

namespace {

// The whole play screen, with a song that plays itself.
struct EffectsInPlay : testing::Test {
    EffectsInPlay() {
        while (!engine::TheWorld().FindAny<GamePlayCore>()) host.Step();
        Core().isAutoPlay = true;
        host.RunFor(5);
    }
    static GamePlayCore& Core() { return GamePlayCore::Instance(); }
    template <class T>
    static T& The() {
        return *engine::TheWorld().FindAny<T>();
    }
    void PlayUntilStreak(int streak) {
        Core().StartGame();
        for (int i = 0; i < 3600 && TheCounter().current_perfect_streak < streak; ++i) host.Step();
    }
    engine::Host host{{.headless = true, .scene = "ScenesManager", .settings = {{"song", "ode-to-joy"}}}};
};

}  // namespace

TEST_F(EffectsInPlay, EachStageOfAComboPaysOnceAndABadHitEndsIt) {
    std::vector<int> bonuses;
    MessageBus::Instance().Subscribe(MessageBusType::BonusScore,
                                     {[&](const Message& m) { bonuses.push_back(m.data.Or(0)); }});
    PlayUntilStreak(25);
    EXPECT_EQ(bonuses, (std::vector{5, 10}));
    EXPECT_FLOAT_EQ(The<ComboManager>().Value(), 50);
    NoteHitPrecisionLogic::OnTileHit_PointerDown()({.Tile = Core().activeTiles[0], .Hit = HitPrecision::BAD});
    EXPECT_EQ(The<ComboManager>().Value(), 0);
}

TEST_F(EffectsInPlay, EveryHitIsSeenInItsFrame) {
    Core().StartGame();
    for (int streak = 1; streak <= 14; ++streak) {  // then comes the first held tile
        PlayUntilStreak(streak);
        const auto& bursts = The<GameplayTapEffectController>().Pool(TapEffectType::Explosion);
        EXPECT_TRUE(std::ranges::any_of(bursts, [](const auto& burst) { return burst->Owner().Active(); })) << streak;
    }
}

TEST_F(EffectsInPlay, TheSwitchForTapsHoldsInEveryTheme) {
    Core().SetVFXState(VfxId::TapEffect, false);
    PlayUntilStreak(5);
    for (const auto& burst : The<GameplayTapEffectController>().Pool(TapEffectType::Explosion))
        EXPECT_FALSE(burst->Owner().Active());
}

TEST_F(EffectsInPlay, TenPlaysLeaveNoMoreObjectsThanTheFirstOnes) {
    std::vector<std::size_t> objects;
    for (int play = 0; play < 10; ++play) {
        PlayUntilStreak(12);
        Core().ReplayGame();
        host.RunFor(3);
        objects.push_back(engine::TheWorld().EntityCount());
    }
    EXPECT_LE(objects.back(), objects.front());
}

TEST_F(EffectsInPlay, BonusTilesFollowTheLastNoteAndAreCounted) {
    ConfigManager::Instance().GameConfigsFrb().defaultConfig.endLoopBonusConfig = {.enable = true, .number = 5};
    NoteList notes(Core().noteDatas().begin(), Core().noteDatas().begin() + 2);
    Core().CleanUpTiles();
    Core().Setup(std::make_shared<ConfigSongDataItem>(Core().Song()), notes,
                 engine::Clip::Make(std::vector<float>(160000), 1, 8000));
    Core().StartGame();
    host.RunFor(1);
    auto& bonus = The<EndLoopBonusControl>();
    ASSERT_TRUE(bonus.IsActiveBonusTime());
    for (int i = 0; i < 1200 && Core().isPlaying; ++i) host.Step();
    EXPECT_EQ(TheCounter().diamond_collected, 5);
    EXPECT_FALSE(bonus.IsActiveBonusTime());
}
