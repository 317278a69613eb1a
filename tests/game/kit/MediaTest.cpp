#include "../TestRun.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Assets.h"
#include "engine/scene/World.h"
#include "engine/sound/Clip.h"
#include "engine/web/Web.h"
#include "game/kit/media/DSPHelper.h"
#include "game/kit/media/DynamicColorSync.h"
#include "game/kit/media/MobileDynamicResolution.h"
#include "game/kit/media/ShaderPrewarmer.h"
#include "game/kit/media/Texture2DLoader.h"
#include "game/kit/media/TextureImportSetting.h"
#include "game/kit/scopes/LifetimeScope.h"
#include "game/kit/utilities/FileUtils.h"

using namespace engine;
using namespace game;

namespace {

using Bytes = std::array<std::uint8_t, 4>;

// Bands of ten rows each, from the top.
Texture& Bands(std::vector<Bytes> colors) {
    Pixels pixels(10 * static_cast<int>(colors.size()), 10 * static_cast<int>(colors.size()));
    for (int y = 0; y < pixels.height; ++y) {
        for (int x = 0; x < pixels.width; ++x)
            std::ranges::copy(colors[static_cast<std::size_t>(y / 10)], pixels.At(x, y));
    }
    return Texture::Make(std::move(pixels));
}

constexpr Bytes kRed{255, 0, 0, 255}, kBlue{0, 0, 255, 255}, kBlack{0, 0, 0, 255}, kClear{0, 255, 0, 0};
constexpr Rect kAll{0, 0, 1000, 1000};

struct Media : TestRun {
    LogCapture log;
};

TEST_F(Media, RegionsCountFromTheBottom) {
    const Texture& texture = Bands({kRed, kClear, kBlue, kBlue});
    const auto average = [&](Rect region, bool skipsClear) {
        return Texture2DExtensions::SampleAverageColor(texture, {64, 64}, region, skipsClear).ToHex();
    };
    EXPECT_EQ(average({0, 0, 20, 20}, false), Color(0, 0, 1).ToHex());
    EXPECT_EQ(average({0, 20, 20, 20}, true), Color(1, 0, 0).ToHex());
    EXPECT_EQ(average({0, 20, 20, 20}, false), Color(0.5f, 0.5f, 0).ToHex());
    EXPECT_EQ(average({50, 0, 20, 20}, false), Color(0, 0, 0, 0).ToHex());
    EXPECT_TRUE(log.Has("No non-transparent pixels sampled for average color"));
}

TEST_F(Media, TheDominantColourIsTheLargestClusterThatIsBrightEnough) {
    const auto dominant = [](std::vector<Bytes> bands, DominantColorRules rules = {}) {
        return Texture2DExtensions::SampleDominantColor(Bands(std::move(bands)), {100, 100}, kAll, rules);
    };
    const Bytes warm{255, 30, 0, 255}, cool{255, 0, 30, 255}, dim{0, 128, 0, 255};
    EXPECT_EQ(dominant({kBlue, kBlue, kBlue, warm, warm, cool, cool}).r, 1) << "hues on both sides of red are one";
    EXPECT_EQ(dominant({kBlack, kBlack, dim}).g, 0);
    EXPECT_NEAR(dominant({kBlack, kBlack, dim}, {.minBrightnessThreshold = 0.2f}).g, 0.5, 0.01);
    EXPECT_EQ(dominant({kBlack, kBlack, kRed}, {.minBrightnessThreshold = 0.2f, .maxBrightnessThreshold = 0.9f}).r, 1);
    EXPECT_EQ(dominant({kRed, kBlue}).b, 1) << "a tie goes to the bottom";
    EXPECT_EQ(dominant({kClear}).a, 0);
}

TEST_F(Media, ABlendBeginsWhereTheLastOneIs) {
    auto& source = Create("Source").Add<SpriteRenderer>();
    auto& target = Create("Target").Add<SpriteRenderer>();
    auto& sync = Create("Sync").Add<DynamicColorSync>();
    sync.SourceGameObject = source.Owner();
    sync.ApplyToGameObjects = {target.Owner(), nullptr};
    source.sprite = Sprite::Make(Bands({{0, 0, 64, 255}}));
    sync.ApplyColors();
    EXPECT_EQ(target.color, Color(0, 0, 1)) << "at full brightness";
    source.sprite = Sprite::Make(Bands({kRed}));
    sync.ApplyColors(1);
    Frames(30);
    EXPECT_NEAR(target.color.r, 0.5, 0.03);
    source.sprite = Sprite::Make(Bands({kBlue}));
    sync.ApplyColors(1);
    Frames(30);
    EXPECT_NEAR(target.color.r, 0.25, 0.03);
    Frames(40);
    EXPECT_EQ(target.color, Color(0, 0, 1));
}

TEST_F(Media, ImportSettingsLimitTheSize) {
    TextureImportSetting setting;
    EXPECT_EQ(setting.SizeFor({1024, 768}), glm::ivec2(512, 384));
    setting.TextureFormat = TextureFormat::ASTC_6x6;
    EXPECT_EQ(setting.SizeFor({1024, 768}), glm::ivec2(512, 256));
    EXPECT_EQ(setting.SizeFor({3, 6}), glm::ivec2(2, 4));
    setting.MaxSize = 2000;
    EXPECT_EQ(setting.SizeFor({769, 1900}), glm::ivec2(1024, 1024));
    Texture& texture = Bands({kRed, kRed, kRed});
    setting.ApplyToTexture(&texture);
    EXPECT_EQ(texture.Width(), 32);
    EXPECT_TRUE(log.Has("Cannot use format ASTC_6x6 on this platform"));
}

TEST_F(Media, ATextureIsDownloadedOnce) {
    const std::string url = "https://pictures.test/Cover.PNG";
    const auto wait = [&](const Task<Ref<Texture>>& load) {
        for (int i = 0; i < 600 && !load.Done(); ++i) Frames();
        return load.Result();
    };
    Pixels(8, 8).SavePng(folder + "/Cover.PNG");
    TheWeb().hosts.Set("pictures.test", folder);
    FileUtils files;
    Ref<Texture> texture;
    {
        Texture2DLoader loader(files);
        const auto first = loader.LoadTextureAsync(url), second = loader.LoadTextureAsync(url);
        texture = wait(first);
        EXPECT_EQ(texture->name, "Cover");
        EXPECT_EQ(wait(second), texture);
        EXPECT_FALSE(wait(loader.LoadTextureAsync("https://pictures.test/none.png")));
        EXPECT_THROW(wait(loader.LoadTextureAsync("")), std::invalid_argument);
        loader.LoadTextureAsync("https://pictures.test/late.png").Then([] {});
    }
    EXPECT_FALSE(texture);
    Frames(5);
    std::filesystem::remove(folder + "/Cover.PNG");
    Texture2DLoader loader(files);
    EXPECT_TRUE(wait(loader.LoadTextureAsync(url)));
    loader.ClearFilesCache();
    EXPECT_FALSE(loader.IsCached(url));
}

TEST_F(Media, LevelsOfSounds) {
    const Clip& half = Clip::Make(std::vector(88200, 0.5f), 2, 44100);
    EXPECT_NEAR(DSPHelper::CalculateAverageDB(half), -6.02, 0.01);
    EXPECT_NEAR(DSPHelper::CalculateAverageDB(half, -1, 0.5f), -6.02, 0.01);
    EXPECT_TRUE(std::isnan(DSPHelper::CalculateAverageDB(half, 2, 3)) && log.Has("Invalid time range"));
    EXPECT_TRUE(std::isnan(DSPHelper::CalculateAverageDB(half, 0, 0.00001f)) && log.Has("No samples found"));
    EXPECT_NEAR(DSPHelper::CalculateLUFS(DSPHelper::AdjustAudioClipLUFS(half, -30)), -30, 0.05);
    EXPECT_TRUE(std::isnan(DSPHelper::CalculateShortTermLoudness(std::vector(30, 0.5f), 10)));
    EXPECT_NEAR(DSPHelper::CalculateShortTermLoudness(std::vector(31, 0.5f), 10), -6.02, 0.01);
}

TEST_F(Media, TheRenderScaleFollowsTheFrameRate) {
    Create("Resolution").Add<MobileDynamicResolution>();
    Frames(60, 0.02);
    EXPECT_FLOAT_EQ(TheDrawing().renderScale, 0.95f);
    Frames(500, 0.02);
    EXPECT_FLOAT_EQ(TheDrawing().renderScale, 0.7f);
    Frames(500);
    EXPECT_FLOAT_EQ(TheDrawing().renderScale, 1);
}

TEST_F(Media, ShadersAreWarmedOnceInARun) {
    const auto warm = [this] {
        Container& services = *LifetimeScope::Root()->GetContainer();
        ShaderPrewarmer& prewarmer = services.Resolve<ShaderPrewarmer>();
        const auto config = TheAssets().Load<ShaderPrewarmConfig>("config/ShaderPrewarm");
        config->EnableLog = true;
        EXPECT_FALSE(prewarmer.IsShaderPrewarmed("ribbons"));
        const Task<> first = prewarmer.PrewarmGroupShaderEntryAsync("hold_note_shaders"),
                     second = prewarmer.PrewarmShaderEntryKeyAsync("ribbons");
        EXPECT_TRUE(second.Done());
        for (int i = 0; i < 100 && !first.Done(); ++i) Frames();
        EXPECT_TRUE(prewarmer.IsShaderPrewarmed("ribbons") && prewarmer.IsShaderPrewarmed("strips"));
    };
    warm();
    NextRun();
    EXPECT_TRUE(ShaderPrewarmer::IsShaderPrewarmCached("strips"));
    const LogCapture later;
    warm();  // what the last run compiled is gone
    EXPECT_TRUE(later.Has("Start prewarming: strips (2 variants)"));
    EXPECT_TRUE(later.Has("Skip [ribbons] — prewarming:true warmedUp:false cached:true"));
}

}  // namespace
