// The sounds of mood changes: loaded for a play, and gone after it.
#include "AssetRun.h"
#include "game/assets/loading/EnhanceLoadingController.h"
#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"
#include "game/assets/moodchange/DynamicMoodchangeLoader.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"

using namespace game;

namespace {

const char* const kCatalog = R"({ "groups": [{ "label": "MoodchangeSound",
    "bundle": { "name": "moods", "url": "https://bundles.noctavia.example", "files": ["Rain.json"] } }] })";
const char* const kSet = R"({ "DynamicMoodchangeSoundSO": { "SoundStage": { "1": { "bsOffset": 2 } } } })";

struct MoodSoundSets : AssetRun {
    MoodSoundSets() {
        server.files = {{"catalog_moodchange_ota_catalog.json", kCatalog}, {"Rain.json", kSet}};
        auto& feature = Singleton::GameConfigManager().FeatureConfig().DynamicMoodchangeSound;
        auto config = feature.DefaultConfig();
        config.Version = "1";
        feature.SetDefaultConfig(config);
        Loader().Initialize();
    }
    DynamicMoodchangeDataManager& sounds = DynamicMoodchangeDataManager::Instance();
};

}  // namespace

TEST_F(MoodSoundSets, AreLoadedOnceForAPlayAndGoAfterIt) {
    EXPECT_EQ(sounds.GetDataByName("Rain"), nullptr);
    const auto first = sounds.PreloadSoundAsync("Rain", true);
    Await(sounds.PreloadSoundAsync("Rain", true));
    Await(first);
    const engine::Ref<DynamicMoodchangeSoundSO> rain = sounds.GetDataByName("Rain");
    ASSERT_TRUE(rain);
    EXPECT_EQ(server.asked["Rain.json"], 1);
    EXPECT_EQ(rain->SoundStage.at(1).bsOffset, 2);
    EXPECT_EQ(sounds.GetDataByName(""), nullptr);

    sounds.ReleaseAllLoadedSounds();
    Frames();
    EXPECT_FALSE(rain);
    EXPECT_EQ(sounds.GetDataByName("Rain"), nullptr);
    Await(sounds.PreloadSoundAsync("Rain", true));
    EXPECT_NE(sounds.GetDataByName("Rain"), nullptr);
}

TEST_F(MoodSoundSets, FallBackWhereASetIsMissing) {
    Await(sounds.PreloadSoundAsync("Snow", false));
    EXPECT_EQ(sounds.GetDataByName("Snow"), nullptr);
    engine::LogCapture log;
    Await(sounds.PreloadSoundAsync("Snow", true));
    EXPECT_TRUE(log.lines.empty());
    ASSERT_NE(sounds.GetDataByName("Snow"), nullptr);
    EXPECT_EQ(sounds.GetDataByName("Snow")->Path(), "sounds/moods/_FallbackMoodchangeSound");
}

TEST_F(MoodSoundSets, CanAllBeLoadedBesidesThoseThatAreThere) {
    Await(sounds.PreloadSoundAsync("", true));
    const auto graph = std::make_shared<EnhanceLoadingController>();
    graph->RegisterLoader<DynamicMoodchangeLoader>(true);
    engine::LogCapture log;
    Await(graph->LoadAllAsync());
    EXPECT_TRUE(log.Has("Label info: 2 assets loaded."));
    const engine::Ref<DynamicMoodchangeSoundSO> rain = sounds.GetDataByName("Rain"), other = sounds.GetDataByName("");
    ASSERT_TRUE(rain && other && rain != other);
    sounds.ReleaseAllLoadedSounds();
    EXPECT_EQ(sounds.GetDataByName("Rain"), nullptr);
    EXPECT_EQ(LiveHandles(), 1u) << "only the label is still held";
}
