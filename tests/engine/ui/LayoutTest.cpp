#include "UiTest.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/Layouts.h"

using namespace engine;

namespace {

struct LayoutTest : UiTest {
    // One template below the canvas, laid out at once.
    Entity& Make(const std::string& json) {
        const auto made = Template::Read(json, "layout");
        Entity& copy = Copy(*made, &canvas->Owner());
        LayoutNow(copy);
        return copy;
    }
    // The boxes below: "x y width height" from the parent's upper left corner.
    static std::string Places(const Entity& parent) {
        std::string text;
        const Rect room = RectBox::Of(parent)->WorldArea();
        for (const Entity* child : parent.Children()) {
            const Rect r = RectBox::Of(*child)->WorldArea();
            for (const float n : {r.x - room.x, room.Top() - r.Top(), r.width, r.height}) {
                text += std::to_string(std::lround(n)) + " ";
            }
            text.back() = ',';
            text += ' ';
        }
        text.resize(text.size() - 2);
        return text;
    }
};

TEST_F(LayoutTest, PlacesWhatIsBelow) {
    const std::string two =
        R"("children": [ { "RectBox": { "size": [40, 20] } }, { "RectBox": { "size": [60, 30] } } ])";
    struct Case {
        const char* layout;
        const char* places;  // in a room of 300 by 100
    };
    const Case cases[] = {
        {R"("RowLayout": { "gap": 10 })", "0 0 40 20, 50 0 60 30"},
        {R"("RowLayout": { "gap": 10, "align": "Center" })", "95 40 40 20, 145 35 60 30"},
        {R"("RowLayout": { "gap": 10, "align": "BottomRight", "reversed": true })", "260 80 40 20, 190 70 60 30"},
        {R"("RowLayout": { "spreads": true, "stretches": true })", "0 0 40 100, 240 0 60 100"},
        {R"("ColumnLayout": { "padding": [5, 6, 7, 8], "gap": 1 })", "5 6 40 20, 5 27 60 30"},
        {R"("ColumnLayout": { "align": "Bottom", "stretches": true })", "0 50 300 20, 0 70 300 30"},
        {R"("GridLayout": { "cell": [50, 40], "gap": [10, 10], "align": "Top" })", "95 0 50 40, 155 0 50 40"},
        {R"("GridLayout": { "cell": [0, 40], "columns": 1, "gap": [10, 10] })", "0 0 300 40, 0 50 300 40"},
        {R"("GridLayout": { "cell": [50, 40], "byColumn": true, "rows": 2, "first": "BottomLeft" })",
         "0 40 50 40, 0 0 50 40"},
    };
    for (const Case& c : cases) {
        Entity& parent = Make(R"({ "RectBox": { "size": [300, 100] }, )" + std::string(c.layout) + ", " + two + "}");
        EXPECT_EQ(Places(parent), c.places) << c.layout;
    }
}

TEST_F(LayoutTest, SharesRoomByWishes) {
    const std::string items = R"("children": [
        { "RectBox": {}, "LayoutItem": { "least": [20, -1], "preferred": [100, 50], "share": [1, -1] } },
        { "RectBox": {}, "LayoutItem": { "ignored": true } },
        { "RectBox": {}, "LayoutItem": { "least": [40, -1], "preferred": [200, 50], "share": [3, -1] } } ] })";
    Entity& parent = Make(R"({ "RectBox": { "size": [700, 50] }, "RowLayout": {}, )" + items);
    EXPECT_EQ(Places(parent), "0 0 200 50, 300 -25 100 100, 200 0 500 50");
    RectBox::Of(parent)->SetSize({180, 50});
    Frame();
    EXPECT_EQ(Places(parent), "0 0 60 50, 40 -25 100 100, 60 0 120 50");
}

TEST_F(LayoutTest, GrowsWithItsTextsAndLeavesAloneWhatDidNotChange) {
    Entity& card = Make(R"({ "RectBox": { "size": [400, 0] }, "SizeFitter": { "height": "Preferred" },
        "ColumnLayout": { "padding": [20, 20, 20, 20], "gap": 10, "stretches": true }, "children": [
            { "name": "Text", "Label": { "text": "One line" } },
            { "name": "Row", "RectBox": {}, "RowLayout": {}, "children": [ { "RectBox": { "size": [50, 50] } } ] } ] })");
    const float low = RectBox::Of(card)->Height();
    EXPECT_GT(low, 20 + 38 + 10 + 50 + 20);
    card.Find("Text")->Get<Label>()->text = "So many words that they will not find room in a single line of it";
    Frame();
    EXPECT_GT(RectBox::Of(card)->Height(), low + 38);

    Entity& row = *card.Find("Row");
    const Vec3 place = row.LocalPosition();
    row.SetLocalPosition(place + Vec3(30, 0, 0));  // say, a tween shakes it
    Frame();
    EXPECT_EQ(row.LocalPosition(), place + Vec3(30, 0, 0));
    LayoutNow(card);
    EXPECT_EQ(row.LocalPosition(), place);
}

TEST_F(LayoutTest, KeepsShapes) {
    const auto made = [&](const char* mode, const char* pivot = "[0.5, 0.5]") {
        Entity& parent =
            Make(R"({ "RectBox": { "size": [400, 100] }, "children": [
            { "RectBox": { "size": [60, 50], "pivot": )" +
                 std::string(pivot) + R"( }, "AspectFitter": { "ratio": 2, "mode": ")" + mode + "\" } } ] }");
        return Places(parent);
    };
    EXPECT_EQ(made("HeightFollows"), "170 35 60 30");
    EXPECT_EQ(made("WidthFollows"), "150 25 100 50");
    EXPECT_EQ(made("Inside"), "100 0 200 100");
    EXPECT_EQ(made("Around"), "0 -50 400 200");
    EXPECT_EQ(made("Around", "[0.5, 0.25]"), "0 -75 400 200");
}

}  // namespace
