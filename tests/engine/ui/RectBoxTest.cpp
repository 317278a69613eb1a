#include "engine/ui/RectBox.h"

#include "UiTest.h"
#include "engine/scene/Template.h"

using namespace engine;

namespace {

bool Near(Vec2 a, Vec2 b) { return glm::distance(a, b) < 0.001f; }
std::string Text(Rect r) {
    return std::to_string(std::lround(r.x)) + " " + std::to_string(std::lround(r.y)) + " " +
           std::to_string(std::lround(r.width)) + " " + std::to_string(std::lround(r.height));
}

struct RectBoxTest : UiTest {};

TEST_F(RectBoxTest, HangsBetweenItsAnchorsAndIsExactAtOnce) {
    struct Case {
        Vec2 min, max, pivot, position, size;
        const char* area;  // on a screen of 1080 by 2340
    };
    const Case cases[] = {
        {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {0, 0}, {100, 60}, "490 1140 100 60"},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-100, -200}, "50 100 980 2140"},
        {{0, 1}, {1, 1}, {0.5f, 1}, {0, -10}, {0, 90}, "0 2240 1080 90"},
        {{1, 0}, {1, 0}, {0, 0}, {5, 7}, {20, 30}, "1085 7 20 30"},
        {{-0.5f, 1}, {1.5f, 2}, {0, 0}, {0, 0}, {0, 0}, "-540 2340 2160 2340"},
    };
    for (const Case& c : cases) {
        Entity& e = Create("box", &canvas->Owner());
        RectBox& box = e.Add<RectBox>();
        box.SetAnchors(c.min, c.max);
        box.SetPivot(c.pivot);
        box.SetAnchoredPosition(c.position);
        box.SetSizeDelta(c.size);
        EXPECT_EQ(Text(box.WorldArea()), c.area);
    }
}

TEST_F(RectBoxTest, FollowsItsParentAndIsMovedLikeAnyObject) {
    Entity& panel = Box({100, 0}, {400, 200});
    Entity& child = Box({0, 0}, {-40, -40}, &panel);
    RectBox& box = *RectBox::Of(child);
    box.SetAnchors({0, 0}, {1, 1});
    EXPECT_TRUE(Near(box.Size(), {360, 160}));
    RectBox::Of(panel)->SetSize({600, 300});
    EXPECT_TRUE(Near(box.Size(), {560, 260}));

    child.SetLocalPosition({10, 20, 5});
    EXPECT_TRUE(Near(box.AnchoredPosition(), {10, 20}));
    RectBox::Of(panel)->SetPivot({0, 0});  // its lower left corner now stands where its middle did
    EXPECT_TRUE(Near(Vec2(child.LocalPosition()), {310, 170}));
    EXPECT_EQ(child.LocalPosition().z, 5);

    const Vec3 place = child.Position();
    Entity& other = Box({-200, -300}, {100, 100});
    child.SetParent(&other);
    EXPECT_TRUE(Near(Vec2(child.Position()), Vec2(place)));
    box.SetAnchoredPosition({1, 2});
    child.SetParent(&panel, Pose::KeepLocal);
    EXPECT_TRUE(Near(box.AnchoredPosition(), {1, 2}));

    Destroy(box);
    EXPECT_TRUE(Near(Vec2(child.LocalPosition()), {301, 152}));
}

TEST_F(RectBoxTest, IsWrittenBriefly) {
    const auto card = Template::Read(R"({ "name": "Card", "RectBox": { "size": [500, 400] }, "children": [
        { "name": "Top", "RectBox": { "at": "TopEdge", "insets": [20, 0, 30, 0], "size": [0, 80] } },
        { "name": "Rest", "RectBox": { "at": "Fill", "insets": [1, 2, 3, 4] } } ] })",
                                     "card");
    ASSERT_TRUE(card);
    Entity& copy = Copy(*card, &canvas->Owner());
    const RectBox &top = *RectBox::Of(*copy.Find("Top")), &rest = *RectBox::Of(*copy.Find("Rest"));
    EXPECT_EQ(Text(top.WorldArea()), "310 1290 450 80");
    EXPECT_EQ(Text(rest.WorldArea()), "291 974 496 394");
}

TEST_F(RectBoxTest, CanvasesShowAtLeastTheirReference) {
    struct Case {
        int width, height;
        const char* size;
    };
    for (const Case& c : {Case{1080, 1920, "1080 1920"}, {1440, 3200, "1080 2400"}, {1536, 2048, "1440 1920"}}) {
        TheScreen().width = c.width;
        TheScreen().height = c.height;
        TheScreen().changed();
        const Vec2 size = RectBox::Of(canvas->Owner())->Size();
        EXPECT_EQ(std::to_string(std::lround(size.x)) + " " + std::to_string(std::lround(size.y)), c.size);
        EXPECT_TRUE(Near(At({0, 0}), Vec2(c.width, c.height) / 2.0f));
    }
}

}  // namespace
