#include <epoxy/gl.h>

#include <random>

#include "DrawTest.h"
#include "engine/draw/SpriteMask.h"
#include "engine/draw/Texture.h"
#include "engine/host/Memory.h"

namespace engine {
namespace {

// What the window shows, with the pixels that did not change left from before.
struct KeptPictureTest : DrawTest {
    static Pixels Shown() {
        Pixels pixels(100, 100);
        glReadPixels(0, 0, 100, 100, GL_RGBA, GL_UNSIGNED_BYTE, pixels.rgba.data());
        return pixels;
    }
};

TEST_F(KeptPictureTest, LooksAsIfAllWereDrawn) {
    if (!TheGpu().IsSoftware()) GTEST_SKIP() << "only software keeps it";
    std::mt19937 chance(7);
    const auto draw = [&](int count) { return static_cast<int>(chance() % static_cast<unsigned>(count)); };
    std::vector<SpriteRenderer*> sprites;
    const auto add = [&] {
        const Color color{static_cast<float>(draw(256)) / 255, static_cast<float>(draw(256)) / 255, 0.5f, 0.6f};
        sprites.push_back(&Show(Plain(color, 8, 8), {draw(9) - 4, draw(9) - 4, 0}));
    };
    for (int i = 0; i < 30; ++i) add();
    Entity& mask = Create("mask");
    mask.Add<SpriteMask>().sprite = Sprite::Make(Plain({1, 1, 1, 1}, 40, 40), {.pixelsPerUnit = 10});
    sprites[3]->maskUse = MaskUse::Inside;
    for (int frame = 0; frame < 200; ++frame) {
        SpriteRenderer& one = *sprites[static_cast<std::size_t>(draw(static_cast<int>(sprites.size())))];
        switch (frame % 10) {
            case 0: one.Owner().SetActive(!one.Owner().OwnActive()); break;
            case 3: one.color.a = 1.2f - one.color.a; break;
            case 5: one.Owner().SetSiblingIndex(0); break;
            case 7: add(); break;
            case 8: mask.SetPosition({draw(3), 0, 0}); break;
            case 9: break;  // nothing moves
            default: one.Owner().SetPosition({draw(90) * 0.1f - 4.5f, draw(90) * 0.1f - 4.5f, 0});
        }
        TheFrameLoop().Run(1 / 60.0);
        const Pixels kept = Shown();
        TheDrawing().keepsPicture = false;
        TheDrawing().Invalidate();
        TheFrameLoop().Run(0);
        ASSERT_EQ(kept.rgba, Shown().rgba) << "frame " << frame;
        TheDrawing().keepsPicture = true;
    }
}

TEST_F(KeptPictureTest, BeginsAnewAfterAllOfItMoved) {
    if (!TheGpu().IsSoftware()) GTEST_SKIP() << "only software keeps it";
    SpriteRenderer& all = Show(Plain({1, 0, 0, 1}, 120, 120));
    SpriteRenderer& small = Show(Plain({0, 1, 0, 1}), {-3, 0, 0});
    for (int frame = 0; frame < 150; ++frame) {
        all.color.r = frame < 12 && frame % 2 ? 1 : 0.5f;  // so much that frames are then drawn whole for a while
        small.Owner().SetPosition({frame < 12 || frame % 2 == 0 ? -3 : 3, 0, 0});
        TheFrameLoop().Run(1 / 60.0);
        const Pixels shown = Shown();
        const bool isLeft = small.Owner().Position().x < 0;
        ASSERT_EQ(shown.At(20, 50)[1] == 255, isLeft) << "frame " << frame;
        ASSERT_EQ(shown.At(80, 50)[1] == 255, !isLeft) << "frame " << frame;
    }
}

// As with a graphics card, where frames are drawn whole.
TEST_F(KeptPictureTest, StillFramesTakeNoMemory) {
    TheDrawing().keepsPicture = false;
    for (int i = 0; i < 100; ++i) Show(Plain({1, 0, 0, 1}), {i % 9 - 4, 0, 0});
    const auto frames = [](int count) {
        for (int i = 0; i < count; ++i) TheFrameLoop().Run(1 / 60.0);
        return MeasureHeap().used;
    };
    const std::size_t before = frames(20);
    EXPECT_LT(frames(200), before + 100'000);
}

TEST_F(KeptPictureTest, StaysAsItIsWhileItIsStillPainted) {
    using namespace std::chrono_literals;
    if (!TheGpu().IsSoftware()) GTEST_SKIP() << "a GPU is not waited for";
    SpriteRenderer& all = Show(Plain({1, 1, 1, 1}, 120, 120));
    const auto shows = [&](Color color) {
        all.color = color;
        TheFrameLoop().Run(0.02);
        return Shown().rgba[0] == 255;
    };
    ASSERT_TRUE(shows({1, 0, 0, 1}));
    DrawList much;
    const Vertex corners[] = {{{-1, -1, 0}, {}, {}}, {{1, -1, 0}, {}, {}}, {{1, 1, 0}, {}, {}}, {{-1, 1, 0}, {}, {}}};
    for (int i = 0; i < 50; ++i) much.Quads({}, corners);
    TheGpu().Aim(&Texture::MakeTarget(1000, 1000, "much"));
    TheGpu().Draw(much, Mat4(1), {0, 0, 1000, 1000});
    TheGpu().Aim(nullptr);
    EXPECT_FALSE(TheGpu().HasPainted(0ns));
    EXPECT_TRUE(shows({0, 0, 0, 1}));
    EXPECT_TRUE(TheGpu().HasPainted(10s));
    EXPECT_FALSE(shows({0, 0, 0, 1}));
}

}  // namespace
}  // namespace engine
