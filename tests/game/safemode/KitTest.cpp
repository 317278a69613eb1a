#include "../TestRun.h"
#include "engine/input/Input.h"
#include "game/safemode/kit/ResultPanel.h"
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/kit/menu/SafeModeSettingManager.h"
#include "game/safemode/kit/play/MultiTouch.h"
#include "game/safemode/kit/play/ResultData.h"
#include "game/safemode/kit/play/SafeModeEffect.h"
#include "game/safemode/kit/play/SafeModePoolSystem.h"
#include "game/safemode/kit/play/SafeModeResultUI.h"
#include "game/safemode/kit/songs/SafeModeUserData.h"

namespace game::safemode {
namespace {

struct Kit : TestRun {};

struct Listener {
    std::string* heard;
    char name;
    void Hear(const EventData& data) { *heard += name + std::to_string(data.size()); }
};

}  // namespace

TEST_F(Kit, BusCallsInOrderOverTheListAsItStood) {
    constexpr auto kHit = SafeModeEventID::OnNoteHit;
    std::string heard;
    Listener a{&heard, 'a'}, b{&heard, 'b'};
    const EventCallback first{&a, &Listener::Hear}, second{&b, &Listener::Hear};
    const EventCallback leaves = [&](const EventData&) { SafeModeEventManager::Unsubscribe(kHit, second); };
    SafeModeEventManager::Subscribe(kHit, first);
    SafeModeEventManager::Subscribe(kHit, leaves);
    SafeModeEventManager::Subscribe(kHit, second);
    SafeModeEventManager::Subscribe(kHit, first);
    SafeModeEventManager::RaiseEvent(kHit, {1});
    EXPECT_EQ(heard, "a1b1a1");  // the one that left in between was still called
    SafeModeEventManager::Unsubscribe(kHit, first);
    SafeModeEventManager::RaiseEvent(kHit);
    EXPECT_EQ(heard, "a1b1a1a0");
    SafeModeEventManager::Unsubscribe(kHit, first);
    SafeModeEventManager::Unsubscribe(kHit, leaves);
    EXPECT_FALSE(SafeModeEventManager::HasSubscribers(kHit));
}

TEST_F(Kit, KnowsEachGamesFirstScene) {
    constexpr int kScenes[] = {-1, 6, 4, -1, 10, 0, 16, 17, 18, -1};
    for (int type = 0; type < 10; ++type) {
        const auto scene =
            SafeModeSceneManager::ConvertSpamBypassTypeToScene(static_cast<SafeModeSpamBypassType>(type));
        EXPECT_EQ(static_cast<int>(scene), kScenes[type]) << type;
    }
    for (const auto [value, isOne] : {std::pair(8, true), {0, false}, {6, false}, {INT32_MIN, true}}) {
        EXPECT_EQ(SafeModeSceneManager::HasOnlyOneFlag(value), isOne) << value;
    }
}

TEST_F(Kit, RatesAPlay) {
    const struct {
        int perfect, good, miss, accuracy;
        SafeModeRank rank;
    } cases[] = {{10, 0, 0, 100, SafeModeRank::S}, {3, 2, 1, 67, SafeModeRank::B},   {1, 1, 2, 38, SafeModeRank::C},
                 {0, 0, 0, 0, SafeModeRank::C},    {9, 0, 1, 90, SafeModeRank::S},   {89, 0, 11, 89, SafeModeRank::A},
                 {8, 0, 2, 80, SafeModeRank::A},   {79, 0, 21, 79, SafeModeRank::B}, {6, 0, 4, 60, SafeModeRank::B},
                 {59, 0, 41, 59, SafeModeRank::C}};
    for (const auto& [perfect, good, miss, accuracy, rank] : cases) {
        ResultData result;
        result.hitCounts = {
            {SafeModeHitResult::Perfect, perfect}, {SafeModeHitResult::Good, good}, {SafeModeHitResult::Miss, miss}};
        EXPECT_EQ(result.accuracy(), accuracy);
        EXPECT_EQ(SafeModeResultUI::CalculateRank(result), rank) << accuracy;
    }
}

TEST_F(Kit, KeepsTheBestOfEachSongAndSetsDamagedFilesAside) {
    SafeModeUserData data = SafeModeUserDataManager::Load("merrowin");
    EXPECT_TRUE(data.firstOpen);
    data.firstOpen = false;
    data.SetResultSong("a", {"a", 500, 2});
    data.SetResultSong("a", {"a", 300, 3});
    SafeModeUserDataManager::Save(data, "merrowin");
    data = SafeModeUserDataManager::Load("merrowin");
    EXPECT_FALSE(data.firstOpen);
    EXPECT_EQ(data.GetScore("a"), 500);
    EXPECT_EQ(data.GetStars("a"), 3);
    EXPECT_EQ(data.GetScore("b"), 0);
    EXPECT_TRUE(SafeModeUserDataManager::Load("quillarc").firstOpen);  // each game has its own

    const engine::LogCapture log;
    engine::TheDataFolder().Write(SafeModeUserDataManager::SavePath("merrowin"), "{ \"results\": [");
    EXPECT_EQ(SafeModeUserDataManager::Load("merrowin").GetScore("a"), 0);
}

TEST_F(Kit, SettingsReadAsOneUntilTheyAreStored) {
    EXPECT_EQ(SafeModeSettingManager::GetSetting(SettingName::MusicVolume), 1);
    SafeModeSettingManager::SetSetting(SettingName::MusicVolume, 0);
    EXPECT_EQ(SafeModeSettingManager::GetSetting(SettingName::MusicVolume), 0);
}

TEST_F(Kit, OnlyAPlayThatGoesOnTakesSeveralFingers) {
    const auto takesSeveral = [this] {
        Frames();
        return engine::TheInput().multiTouchEnabled;
    };
    engine::Entity& play = engine::Create("play");
    play.Add<MultiTouch>();
    EXPECT_TRUE(takesSeveral());
    engine::TheClock().scale = 0;
    EXPECT_FALSE(takesSeveral());  // paused
    engine::TheClock().scale = 1;
    EXPECT_TRUE(takesSeveral());
    engine::Entity& offer = engine::TheWorld().CreateDormant("offer");
    offer.Add<MultiTouch>().allowed = false;
    engine::Entity& shown = engine::Copy(offer);
    EXPECT_FALSE(takesSeveral());
    engine::Destroy(shown);
    EXPECT_TRUE(takesSeveral());
    engine::Create("the same play once more").Add<MultiTouch>();  // comes before the old one goes
    engine::Destroy(play);
    EXPECT_TRUE(takesSeveral());
    engine::Destroy(*engine::TheWorld().Find("the same play once more"));
    EXPECT_FALSE(takesSeveral());
}

TEST_F(Kit, EffectsReturnToThePoolByThemselves) {
    engine::Create("pool").Add<SafeModePoolSystem>();
    engine::Entity& original = engine::TheWorld().CreateDormant("spark");
    auto& effect = original.Add<SafeModeEffect>();
    effect.Duration = 0.5f;
    SafeModePoolSystem& pool = *SafeModePoolSystem::Instance();
    SafeModeEffect& first = pool.Spawn(effect, {1, 0, 0});
    engine::TheClock().scale = 0;
    Frames(60);
    EXPECT_TRUE(first.Active());  // by the game's time
    engine::TheClock().scale = 1;
    Frames(32);
    EXPECT_FALSE(first.Active());
    EXPECT_EQ(&pool.Spawn(effect, {2, 0, 0}), &first);
    EXPECT_EQ(first.Owner().Position().x, 2);
}

}  // namespace game::safemode
