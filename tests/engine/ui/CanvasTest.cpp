#include "engine/ui/Canvas.h"

#include "../draw/DrawTest.h"
#include "engine/input/Pointers.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/effects/Mask.h"

using namespace engine;

namespace {

// A canvas of 100 by 100 units, seen through the camera: 10 of them are one unit of the world.
struct CanvasTest : DrawTest {
    CanvasTest() : canvas(Create("Canvas").Add<Canvas>()) {
        canvas.reference = {100, 100};
        canvas.mode = CanvasMode::Camera;
        canvas.Fit();
    }
    Image& Plate(Vec2 at, Vec2 size, const char* color, Entity* parent = nullptr) {
        Entity& e = Create("plate", parent ? parent : &canvas.Owner());
        auto& image = e.Add<Image>();
        image.Box().SetAnchoredPosition(at);
        image.Box().SetSizeDelta(size);
        image.color = Color::FromHex(color);
        return image;
    }
    Canvas& canvas;
};

TEST_F(CanvasTest, FillsWhatItsCameraSeesAndSortsAmongSprites) {
    EXPECT_EQ(RectBox::Of(canvas.Owner())->Size(), Vec2(100, 100));
    Plate({0, 0}, {100, 100}, "#0000FF");
    Show(Plain(Color::FromHex("#FF0000"), 20, 20)).sortingOrder = 1;
    EXPECT_EQ(At(0, 0), "#FF0000");
    EXPECT_EQ(At(4.9f, 4.9f), "#0000FF");
    canvas.sortingOrder = 2;
    EXPECT_EQ(At(0, 0), "#0000FF");
    canvas.mode = CanvasMode::Screen;  // over all cameras
    canvas.sortingOrder = 0;
    canvas.Fit();
    EXPECT_EQ(At(0, 0), "#0000FF");
}

TEST_F(CanvasTest, FineLinesAreSeenWhereverTheyStand) {
    Image& line = Plate({0, 0}, {100, 0.3f}, "#00FF00");
    for (float y = 0; y < 1; y += 0.13f) {
        line.Box().SetAnchoredPosition({0, y});
        int rows = 0;
        for (int row = -3; row < 4; ++row) rows += At(0, (static_cast<float>(row) + 0.5f) / 10) == "#00FF00";
        EXPECT_EQ(rows, 1) << y;
    }
}

TEST_F(CanvasTest, InnerCanvasesMaySortByThemselves) {
    Entity& inner = Create("inner", &canvas.Owner());
    auto& own = inner.Add<Canvas>();
    Plate({0, 0}, {40, 40}, "#00FF00", &inner);
    Plate({0, 0}, {100, 100}, "#0000FF");
    EXPECT_EQ(At(0, 0), "#0000FF");
    own.sorts = true;
    own.sortingOrder = 1;
    EXPECT_EQ(At(0, 0), "#00FF00");
    const auto hits = ThePointers().HitsAt({50, 50});
    ASSERT_EQ(hits.size(), 2u);
    EXPECT_EQ(hits[0].object->Parent(), &inner);
    canvas.Owner().Add<CanvasGroup>().alpha = 0;  // reaches it, too
    EXPECT_EQ(At(0, 0), "#000000");
}

TEST_F(CanvasTest, MasksCutHardSoftAndInverted) {
    Image& window = Plate({0, 0}, {50, 100}, "#FFFFFF");
    Plate({0, 0}, {100, 100}, "#FF0000", &window.Owner());
    auto& mask = window.Owner().Add<Mask>();
    mask.showsGraphic = false;
    EXPECT_EQ(At(0, 0), "#FF0000");
    EXPECT_EQ(At(4, 0), "#000000");
    mask.inverted = true;
    EXPECT_EQ(At(0, 0), "#000000");
    EXPECT_EQ(At(4, 0), "#FF0000");
    mask.inverted = false;
    mask.frame = true;
    mask.fades = {20, 0, 0, 0};
    EXPECT_EQ(At(4, 0), "#000000");
    EXPECT_EQ(At(2, 0), "#FF0000");
    EXPECT_NEAR(std::stoi(At(-1.45f, 0).substr(1, 2), nullptr, 16), 128, 12);  // half way into the fading edge
    mask.frame = false;
    mask.soft = true;
    window.sprite = Sprite::Make(Plain(Color{1, 1, 1, 0.5f}));
    EXPECT_NEAR(std::stoi(At(0, 0).substr(1, 2), nullptr, 16), 128, 2);
    EXPECT_EQ(At(4, 0), "#000000");
}

TEST_F(CanvasTest, FingersMeetOnlyWhatIsClearEnough) {
    Pixels half(10, 10);
    for (std::size_t i = 3; i < half.rgba.size(); i += 4) half.rgba[i] = i / 4 % 10 < 5 ? 255 : 20;
    Image& image = Plate({0, 0}, {80, 80}, "#FFFFFF");
    image.sprite = Sprite::Make(Texture::Make(std::move(half)));
    image.leastAlpha = 0.5f;
    EXPECT_EQ(ThePointers().HitsAt({30, 50}).size(), 1u);
    EXPECT_EQ(ThePointers().HitsAt({70, 50}).size(), 0u);
    image.flipX = true;
    EXPECT_EQ(ThePointers().HitsAt({70, 50}).size(), 1u);
}

}  // namespace
