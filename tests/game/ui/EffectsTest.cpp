// What is done to texts and pictures before they are drawn, and texts in the player's language.
#include "../TestRun.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/GameSettingInitial.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/effects/GradientTextEffect.h"
#include "game/ui/effects/TextCharFadeIn.h"
#include "game/ui/effects/VImage.h"
#include "game/ui/text/TextTov.h"

using namespace game;

namespace {

struct Effects : TestRun {
    std::vector<engine::Vertex> corners{
        {{0, 0, 0}, {}, {}}, {{9, 0, 0}, {}, {}}, {{9, 10, 0}, {}, {}}, {{0, 5, 0}, {}, {}}};
    engine::Entity& object = engine::Create("Text");
    engine::Label& label = object.Add<engine::Label>();
};

}  // namespace

TEST_F(Effects, GradientsRunThroughAllColours) {
    auto& gradient = object.Add<GradientTextEffect>();
    gradient.colors = {{1, 0, 0, 1}, {0, 1, 0, 1}, {0, 0, 1, 1}};
    gradient.Change(corners, label);
    EXPECT_EQ(corners[0].color, (engine::Color{1, 0, 0, 1}));
    EXPECT_EQ(corners[2].color, (engine::Color{0, 0, 1, 1}));
    EXPECT_EQ(corners[3].color, (engine::Color{0, 1, 0, 1}));
    for (engine::Vertex& corner : corners) corner.at = {};
    gradient.Change(corners, label);  // no height at all
    EXPECT_EQ(corners[2].color, (engine::Color{1, 0, 0, 1}));
}

TEST_F(Effects, LettersAppearOneAfterTheOther) {
    auto& fade = object.Add<TextCharFadeIn>();
    corners.resize(40);
    for (engine::Vertex& corner : corners) corner.color.a = 128;
    const auto alphaAfter = [&](int frames, std::size_t corner) {
        Frames(frames, 0.05);
        std::vector<engine::Vertex> copy = corners;
        fade.Change(copy, label);
        return static_cast<int>(copy[corner].color.a);
    };
    EXPECT_EQ(alphaAfter(0, 0), 0);
    EXPECT_NEAR(alphaAfter(3, 0), 64, 1);
    EXPECT_EQ(alphaAfter(0, 39), 0);
    EXPECT_EQ(alphaAfter(13, 39), 128);  // never more than it had
}

TEST_F(Effects, PicturesFillOrFitTheirBox) {
    engine::Entity& frame = engine::Create("Frame");
    frame.Add<engine::RectBox>().SetSize({100, 100});
    auto& image = frame.Add<engine::Image>();
    image.mode = engine::SpriteMode::Simple;
    image.sprite = engine::TheAssets().Load<engine::Sprite>("pictures/frames/progress-fill");  // 64 by 18
    auto& effect = frame.Add<VImage>();
    effect.alignY = 0.5f;
    const auto drawn = [&](FillType type) {
        std::vector<engine::Vertex> quad;
        image.Fill(quad);
        effect.fillType = type;
        effect.Change(quad, image);
        return quad;
    };
    const auto whole = drawn(FillType::Strecth), fitted = drawn(FillType::Fit), filled = drawn(FillType::Fill);
    EXPECT_NEAR(fitted[2].at.y - fitted[0].at.y, 100 * 18 / 64.0, 0.01);
    EXPECT_NEAR(fitted[2].at.y + fitted[0].at.y, whole[2].at.y + whole[0].at.y, 0.01);
    EXPECT_EQ(filled[2].at, whole[2].at);
    EXPECT_EQ(filled[0].uv, whole[0].uv);
    EXPECT_NEAR((filled[2].uv.x - filled[0].uv.x) / (whole[2].uv.x - whole[0].uv.x), 18 / 64.0, 0.001);
}

TEST_F(Effects, TextsFollowTheLanguage) {
    MessageBus::Instance().Initialize();
    label.style = "title";
    auto& text = object.Add<TextTov>();
    text.limitChar = 10;
    text.SetText("Ένα μακρύ όνομα");
    EXPECT_EQ(label.text, "Ένα μακ...");
    engine::Entity& other = engine::Create("Keeps its font");
    const auto& keeps = other.Add<engine::Label>();
    other.Add<TextTov>()._isUseGameInitFont = false;
    const std::string english = LocalizationData::Get("365");
    LocalizationData::SetLanguage("Klingon");
    EXPECT_EQ(LocalizationData::CurrentLanguage(), "English");
    LocalizationData::SetLanguage("Japanese");
    GameSettingInitial::Instance().SetupGameFont("Japanese");
    Frames(2);
    EXPECT_EQ(label.font, "Noto Sans CJK JP");
    EXPECT_EQ(label.weight, 700);
    EXPECT_EQ(keeps.font, "");
    LocalizationData::SetLanguage("Korean");
    EXPECT_EQ(LocalizationData::Get("365"), english);  // not translated
    LocalizationData::SetLanguage("German");
    Frames(2);
    EXPECT_EQ(label.font, "Noto Sans CJK JP");  // until it is told another
    EXPECT_EQ(label.weight, 0);
    EXPECT_NE(LocalizationData::Get("365"), english);
    EXPECT_EQ(LocalizationData::Get("no such key"), "no such key");
    engine::ThePreferences().Save();
    NextRun();
    EXPECT_EQ(LocalizationData::CurrentLanguage(), "German");
}
