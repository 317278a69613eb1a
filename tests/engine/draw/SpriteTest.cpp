#include <epoxy/gl.h>

#include <filesystem>
#include <fstream>

#include "DrawTest.h"
#include "engine/draw/Sketch.h"
#include "engine/draw/TextRenderer.h"
#include "engine/host/Memory.h"
#include "engine/scene/Assets.h"
#include "engine/time/Errand.h"

namespace engine {
namespace {

TEST_F(DrawTest, LaterOnesCoverEarlierOnes) {
    SetSortingLayers({"Default", "Front"});
    SpriteRenderer& red = Show(Plain(kRed));
    SpriteRenderer& green = Show(Plain(kGreen));
    EXPECT_EQ(At(0, 0), "#00FF00") << "the hierarchy decides last";
    red.Owner().SetSiblingIndex(100);
    EXPECT_EQ(At(0, 0), "#FF0000");
    green.Owner().SetPosition({0, 0, -1e-7f});
    EXPECT_EQ(At(0, 0), "#00FF00") << "smaller z is nearer, however little";
    red.sortingOrder = 1;
    EXPECT_EQ(At(0, 0), "#FF0000");
    green.SetSortingLayer("Front");
    EXPECT_EQ(At(0, 0), "#00FF00");
    green.Owner().SetActive(false);
    EXPECT_EQ(At(0, 0), "#FF0000");
}

TEST_F(DrawTest, TheHierarchyIsFollowedHoweverItChanges) {
    SpriteRenderer& red = Show(Plain(kRed));
    SpriteRenderer& green = Show(Plain(kGreen));
    Entity& first = Create("first");
    first.SetSiblingIndex(0);
    EXPECT_EQ(At(0, 0), "#00FF00");
    green.Owner().SetParent(&first);
    EXPECT_EQ(At(0, 0), "#FF0000");
    Entity& sleeping = TheWorld().CopyDormant(green.Owner());
    EXPECT_EQ(At(0, 0), "#FF0000");
    Entity* const roots[] = {&sleeping};
    TheWorld().Awaken(roots, TheWorld().ActiveScene());
    EXPECT_EQ(At(0, 0), "#00FF00");
    Copy(red.Owner());
    EXPECT_EQ(At(0, 0), "#FF0000");
}

TEST_F(DrawTest, WhatIsGoneDrawsNothing) {
    Texture& texture = Plain(kRed);
    SpriteRenderer& red = Show(texture);
    EXPECT_EQ(At(0, 0), "#FF0000");
    texture.Write(std::move(const_cast<Pixels&>(Plain(kBlue).Read())));
    EXPECT_EQ(At(0, 0), "#0000FF");
    texture.Destroy();
    EXPECT_EQ(At(0, 0), "#000000");
    red.sprite->Destroy();
    EXPECT_EQ(At(0, 0), "#000000");
    EXPECT_FALSE(red.sprite);
}

TEST_F(DrawTest, PicturesOutliveTheirContext) {
    Show(Plain(kRed));
    EXPECT_EQ(At(0, 0), "#FF0000");
    TheGpu().Stop();
    EXPECT_EQ(At(0, 0), "nothing");
    TheFrameLoop().Run(0.01);
    TheGpu().Start();
    EXPECT_EQ(At(0, 0), "#FF0000");
}

// As some cards lose what they hold while the machine sleeps.
TEST_F(DrawTest, PicturesAndLettersComeBackToAGpuThatLostThem) {
    Show(*Texture::Decode(Plain(kRed).Read().Png()), {-3, 0, 0});
    Texture& large = *Texture::Decode(Plain(kRed, 1200, 600).Read().Png());  // too large for a page
    Show(large, {60, 30, 0});
    Entity& e = Create("text");
    e.SetPosition({2, -3, 0});
    auto& text = e.Add<TextRenderer>();
    text.text = "\u2588\u2588";  // full blocks
    text.style.size = 20;
    text.style.color = kRed;
    const auto all = [this] { return At(-3, 0) + At(3, 3) + At(2, -3); };
    EXPECT_EQ(all(), "#FF0000#FF0000#FF0000");

    unsigned framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glClearColor(0, 0, 0, 1);
    for (unsigned picture = 1; picture < 10'000; ++picture) {
        for (int level = 0; glIsTexture(picture) && level < 3; ++level) {
            glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, level);
            glClear(GL_COLOR_BUFFER_BIT);
        }
    }
    glDeleteFramebuffers(1, &framebuffer);
    EXPECT_EQ(all(), "#000000#000000#000000");
    TheDrawing().BringAgain();
    EXPECT_EQ(all(), "#FF0000#FF0000#FF0000");
}

// A sprite of 3 by 3 pixels, one colour each, borders of one pixel, shown 6 by 6 units large.
TEST_F(DrawTest, PicturesOutliveTheirMemory) {
    Texture* downloaded = Texture::Decode(Plain(kRed).Read().Png());
    Show(*downloaded);
    EXPECT_EQ(At(0, 0), "#FF0000");
    GiveFreedMemoryBack();
    EXPECT_EQ(At(0, 0), "#FF0000");
    EXPECT_EQ(downloaded->Read().At(5, 5)[0], 255) << "decoded anew, as only the GPU had it";
    downloaded->Destroy();
    GiveFreedMemoryBack();  // with the atlas page that is empty now
    Show(Plain(kBlue));
    EXPECT_EQ(At(0, 0), "#0000FF");
}

TEST_F(DrawTest, OnlyTheMiddleOfASlicedSpriteStretches) {
    Pixels pixels(30, 30);
    for (int y = 0; y < 30; ++y) {
        for (int x = 0; x < 30; ++x) {
            const std::uint8_t c[] = {static_cast<std::uint8_t>(x / 10 * 100), static_cast<std::uint8_t>(y / 10 * 100),
                                      50, 255};
            std::memcpy(pixels.At(x, y), c, 4);
        }
    }
    SpriteRenderer& r = Show(Texture::Make(std::move(pixels)));
    r.sprite = Sprite::Make(*r.sprite->GetTexture(), {.border = {10, 10, 10, 10}, .pixelsPerUnit = 10});
    r.mode = SpriteMode::Sliced;
    r.size = {6, 8};
    EXPECT_EQ(At(-2.5f, 3.5f), "#000032");  // the upper left corner keeps its size
    EXPECT_EQ(At(-1.5f, 3.5f), "#640032");
    EXPECT_EQ(At(2.5f, -3.5f), "#C8C832");
    EXPECT_EQ(At(0, 0), "#646432");
    EXPECT_EQ(At(-1.4f, 2.4f), "#646432");
    EXPECT_EQ(r.WorldBounds().Size(), Vec3(6, 8, 0));
    r.mode = SpriteMode::Simple;
    EXPECT_EQ(r.WorldBounds().Size(), Vec3(3, 3, 0));
}

TEST_F(DrawTest, FilledSpritesShowTheirPart) {
    struct Case {
        FillMethod method;
        FillFrom from;
        float amount;
        bool clockwise;
        const char* shown;  // of a 3 by 3 raster, from the upper left
    };
    const Case cases[] = {
        {FillMethod::Horizontal, FillFrom::Left, 0.4f, true, "#..#..#.."},
        {FillMethod::Horizontal, FillFrom::Right, 0.4f, true, "..#..#..#"},
        {FillMethod::Vertical, FillFrom::Bottom, 0.4f, true, "......###"},
        {FillMethod::Vertical, FillFrom::Top, 0.7f, true, "######..."},
        {FillMethod::Radial360, FillFrom::Top, 0.3f, true, ".##.##..."},
        {FillMethod::Radial360, FillFrom::Top, 0.3f, false, "#..#....."},
        {FillMethod::Radial360, FillFrom::Bottom, 0.7f, true, "#####.#.."},
        {FillMethod::Radial180, FillFrom::Bottom, 0.3f, true, "......#.."},
        {FillMethod::Radial90, FillFrom::BottomLeft, 0.4f, false, ".....#.##"},
        {FillMethod::Radial360, FillFrom::Left, 1, true, "#########"},
        {FillMethod::Radial360, FillFrom::Left, 0, true, "........."},
    };
    SpriteRenderer& r = Show(Plain(kRed, 90, 90));
    r.mode = SpriteMode::Filled;
    for (const Case& c : cases) {
        r.fillMethod = c.method;
        r.fillFrom = c.from;
        r.fillAmount = c.amount;
        r.clockwise = c.clockwise;
        std::string shown;
        for (const Vec2 p : {Vec2(-3, 3), Vec2(0.2f, 3), Vec2(3, 3), Vec2(-3, 0.2f), Vec2(0.2f, 0.2f), Vec2(3, 0.2f),
                             Vec2(-3, -3), Vec2(0.2f, -3), Vec2(3, -3)}) {
            shown += At(p.x, p.y) == "#FF0000" ? '#' : '.';
        }
        EXPECT_EQ(shown, c.shown) << static_cast<int>(c.method) << " " << c.amount;
    }
}

TEST_F(DrawTest, CamerasConvertBothWays) {
    TheScreen().width = 200;
    camera->viewport = {0.5f, 0, 0.5f, 1};
    camera->Owner().SetPosition({3, 4, -10});
    camera->Owner().SetLocalAngles({0, 0, 90});
    const Vec3 world = camera->ScreenToWorld({200, 50, 10});
    EXPECT_NEAR(world.x, 3, 1e-4);
    EXPECT_NEAR(world.y, 9, 1e-4);
    EXPECT_NEAR(world.z, 0, 1e-4);
    const Vec3 back = camera->WorldToScreen(world);
    EXPECT_NEAR(back.x, 200, 1e-3);
    EXPECT_NEAR(back.y, 50, 1e-3);
    EXPECT_NEAR(back.z, 10, 1e-4);
    EXPECT_EQ(Camera::Main(), camera);
}

TEST_F(DrawTest, CamerasLayTheirPicturesOverEachOther) {
    SpriteRenderer& red = Show(Plain(kRed));
    SpriteRenderer& green = Show(Plain(kGreen));
    green.Owner().layer = 5;
    Camera& second = Create("second").Add<Camera>();
    second.clear = CameraClear::Nothing;
    second.depth = -1;
    second.cullingMask = 1u << 5;
    camera->cullingMask = ~second.cullingMask;
    EXPECT_EQ(At(0, 0), "#FF0000") << "the later camera covers the earlier one";
    second.overlay = true;
    EXPECT_EQ(At(0, 0), "#FF0000") << "an overlay needs a camera to follow";
    camera->stack = {nullptr, second};
    EXPECT_EQ(At(0, 0), "#00FF00");
    camera->stack.clear();
    second.overlay = false;
    second.depth = 1;
    EXPECT_EQ(At(0, 0), "#00FF00");
    camera->background = kBlue;
    red.Owner().SetActive(false);
    EXPECT_EQ(At(3, 3), "#0000FF");

    Texture& target = Texture::MakeTarget(40, 40);
    second.target = target;
    second.clear = CameraClear::Color;
    second.background = {0, 0, 0, 0};
    EXPECT_EQ(At(0, 0), "#0000FF");
    Show(target).sprite = Sprite::Make(target, {.pixelsPerUnit = 4});
    EXPECT_EQ(At(0, 0), "#00FF00") << "what one camera drew, another shows";
    EXPECT_EQ(At(3, 3), "#0000FF");
}

TEST_F(DrawTest, PicturesAreWholeWheneverTheyAreFirstShown) {
    for (const auto& [name, width, height] : {std::tuple("alone", 1101, 1001), std::tuple("on-a-page", 301, 201)}) {
        const std::string folder = testing::TempDir() + name;
        std::filesystem::create_directories(folder);
        Pixels picture(width, height);  // red above, blue below
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) picture.At(x, y)[y < height / 2 ? 0 : 2] = picture.At(x, y)[3] = 255;
        }
        const std::vector<std::uint8_t> file = picture.Png();
        std::ofstream(folder + "/" + name + ".png").write(reinterpret_cast<const char*>(file.data()), std::ssize(file));
        std::ofstream(folder + "/cut.png").write(reinterpret_cast<const char*>(file.data()), 100);
        TheAssets().AddFolder(folder);
        const Vec2 corner = Vec2(width, height) / 200.0f - 0.1f;
        for (const int frames : {0, 1, 10}) {  // not decoded yet, partly handed over, all there
            const Ref<Texture> texture = TheAssets().Load<Texture>(name);
            EXPECT_EQ(texture->Size(), Vec2(width, height));
            while (frames > 0 && Errand::UnderWay()) TheFrameLoop().Run(0.01);
            for (int i = 1; i < frames; ++i) TheFrameLoop().Run(0.01);
            Show(*texture).sprite = Sprite::Make(*texture, {.pixelsPerUnit = 100});
            EXPECT_EQ(At(std::min(4.0f, corner.x), std::min(4.9f, corner.y)), "#FF0000") << name << frames;
            EXPECT_EQ(At(-std::min(4.0f, corner.x), -std::min(4.9f, corner.y)), "#0000FF") << name << frames;
            const Pixels sketch = SketchOf(*texture);
            EXPECT_EQ(sketch.At(31, 0)[0], 255) << "its colours are known although only the GPU has it now";
            EXPECT_EQ(sketch.At(0, 31)[2], 255);
            texture->Destroy();
        }
    }
    LogCapture log;
    EXPECT_EQ(TheAssets().Load<Texture>("cut")->Read().At(300, 200)[3], 0) << "what is damaged is clear";
}

TEST_F(DrawTest, SpritesComeFromTheResourcesWithTheirFacts) {
    const std::string folder = testing::TempDir() + "sprites";
    std::filesystem::create_directories(folder + "/cards");
    Pixels(80, 40).SavePng(folder + "/cards/wide.png");
    std::ofstream(folder + "/cards/broken.png") << "no picture";
    std::ofstream(folder + "/cards/sprites.json")
        << R"({ "wide": { "border": [1, 2, 3, 4], "pivot": [0.5, 0], "pixelsPerUnit": 10, "scale": 2 } })";
    TheAssets().AddFolder(folder);
    const Ref<Sprite> wide = TheAssets().Load<Sprite>("Cards/Wide");
    ASSERT_TRUE(wide);
    EXPECT_EQ(wide->Facts().border[3], 4);
    EXPECT_EQ(wide->Facts().pivot, Vec2(0.5f, 0));
    EXPECT_EQ(wide->Size(), Vec2(4, 2));
    EXPECT_EQ(wide, TheAssets().Load<Sprite>("cards/wide"));
    LogCapture log;
    EXPECT_FALSE(TheAssets().Load<Sprite>("cards/broken"));
    EXPECT_TRUE(log.Has("broken.png"));
}

TEST_F(DrawTest, ASmallerFrameFillsTheWindow) {
    Show(Plain({1, 0, 0}, 50, 50), {2.5f, 2.5f, 0});
    TheDrawing().renderScale = 0.5f;
    for (int i = 0; i < 3; ++i) TheFrameLoop().Run(0.02);
    const auto redAt = [](int x, int y) {
        std::uint8_t pixel[4] = {};
        glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
        return pixel[0] == 255;
    };
    EXPECT_TRUE(redAt(55, 55) && redAt(95, 95));
    EXPECT_FALSE(redAt(45, 75) || redAt(75, 45));
}

}  // namespace
}  // namespace engine
