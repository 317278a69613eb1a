/*
 * Checks a list that keeps cells only for the rows in view. The fixture is the list's source: its
 * fields give the count, sizes and gaps in the content, and a test changes them before Start or a
 * reload. Most expectations follow from rows 100 high in a view 1000 high. Shown() writes the
 * visible cells as text so that one comparison covers names, order and places.
 */
#include "engine/ui/list/VirtualList.h"

#include "UiTest.h"

using namespace engine;

namespace {

struct VirtualListTest : UiTest, IListSource {
    VirtualListTest() {
        // The row is only a pattern and stays dormant. The list makes its cells from it, and Take
        // can ask for it by its name.
        Entity& row = TheWorld().CreateDormant("Row");
        row.Add<RectBox>().SetSizeDelta({300, 100});
        row.Add<Image>();
        list = &Plate({0, 0}, {400, 1000}).Add<VirtualList>();
        list->cells = {row};
    }
    int CountCells(VirtualList&) override { return count; }
    float SizeOfCell(VirtualList&, int index) override { return sizes.contains(index) ? sizes[index] : size; }
    // Counts its calls, so a test can tell laying out anew from filling anew. A null result leaves
    // the row without a cell.
    ListCell* FillCell(VirtualList& l, int index) override {
        ++fills;
        if (index == missing) return nullptr;
        ListCell& cell = l.Take();
        EXPECT_TRUE(cell.Active());
        cell.Owner().name = std::to_string(index);
        return &cell;
    }
    void Start(int rows) {
        count = rows;
        list->SetSource(this);
        list->Reload();
        // The first filling is not counted, only what a test causes afterwards.
        fills = 0;
    }
    // "name:distance from the view's beginning" of all that is shown.
    std::string Shown() const {
        std::string text;
        const Rect view = RectBox::Of(list->Owner())->WorldArea();
        for (const ListCell* cell : list->Shown()) {
            const Rect r = RectBox::Of(cell->Owner())->WorldArea();
            // The distance grows downwards: -50 is a cell whose upper half has left the view.
            text += cell->Owner().name + ":" + std::to_string(std::lround(view.Top() - r.Top())) + " ";
        }
        return text;
    }
    int count = 0, missing = -1, fills = 0;
    float size = 100;
    std::map<int, float> sizes;
    VirtualList* list;
};

TEST_F(VirtualListTest, OnlyWhatIsSeenExists) {
    Start(10000);
    EXPECT_EQ(list->Shown().size(), 10u);
    const std::size_t before = TheWorld().EntityCount();
    for (int i = 0; i < 500; ++i) list->View().ScrollTo({0, static_cast<float>(i) * 33});
    // Between two rows the view touches eleven instead of ten, so one more cell may be made. All
    // others have to be used again.
    EXPECT_LE(TheWorld().EntityCount(), before + 1);
    // The last step ends at 499 * 33 = 16467, within row 164.
    EXPECT_EQ(list->FirstSeen(), 164);
    EXPECT_EQ(list->At(164)->Owner().name, "164");
    EXPECT_EQ(list->At(3), nullptr);
    // A place far beyond the end stops at the end.
    list->View().ScrollTo({0, 1e9f});
    EXPECT_EQ(list->Shown().back()->Index(), 9999);
}

TEST_F(VirtualListTest, JumpsSoThatPointsMeet) {
    list->gap = 10;
    Start(100);
    list->JumpTo(20);
    // With the gap a row takes 110, so row 20 begins at 20 * 110.
    EXPECT_EQ(list->View().Scroll().y, 2200);
    list->JumpTo(20, {.inView = 0.5f, .inCell = 0.5f});
    // The cell's middle, 50 below its beginning, meets the view's middle at 500.
    EXPECT_EQ(list->View().Scroll().y, 2200 + 50 - 500);
    list->JumpTo(20, {.inView = 1, .inCell = 1, .withGap = true});
    // With the gap counted the cell ends at 110, and that point meets the view's lower edge.
    EXPECT_EQ(list->View().Scroll().y, 2200 + 110 - 1000);
    bool done = false;
    list->JumpTo(50, {.seconds = 0.2, .done = [&] { done = true; }});
    EXPECT_FALSE(done);
    // Fifteen frames are a quarter of a second, a little more than the jump takes.
    Frames(15);
    EXPECT_TRUE(done);
    EXPECT_EQ(list->View().Scroll().y, 5500);
    list->JumpTo(1000);
    // A row that does not exist leads to the end. No gap follows the last row, hence the 10 less.
    EXPECT_EQ(list->View().Scroll().y, 100 * 110 - 10 - 1000);
}

TEST_F(VirtualListTest, ReloadsAtTheStartOrWhereItIsAndResizesWithoutFilling) {
    Start(100);
    list->View().ScrollTo({0, 450});
    list->Reload(ListPlace::Keep);
    EXPECT_EQ(list->View().Scroll().y, 450);
    sizes[5] = 300;
    fills = 0;
    list->Resize();
    EXPECT_EQ(fills, 0);
    // Row 5 now ends at 350 instead of 150, so the rows behind it move down by 200 while the
    // scroll place stays.
    EXPECT_EQ(Shown(), "4:-50 5:50 6:350 7:450 8:550 9:650 10:750 11:850 12:950 ");
    list->Reload();
    EXPECT_EQ(Shown().substr(0, 4), "0:0 ");
    count = 0;
    list->Reload();
    EXPECT_TRUE(list->Shown().empty());
}

TEST_F(VirtualListTest, CellsMayGrowWhileTheyAreShown) {
    size = -1;  // as large as they are
    Start(100);
    list->View().ScrollTo({0, 300});
    // Row 4 begins at 100 and now ends at 350, where row 5 must be after the next frame.
    RectBox::Of(list->At(4)->Owner())->SetHeight(250);
    Frame();
    EXPECT_EQ(Shown().substr(0, 19), "3:0 4:100 5:350 6:4");
    list->JumpTo(40);
    list->At(41)->Owner();
    RectBox::Of(list->At(40)->Owner())->SetHeight(130);
    Frame();
    // Row 40 keeps its place at the top while it grows, and only what follows is pushed down.
    EXPECT_EQ(Shown().substr(0, 11), "40:0 41:130");
    list->SetTrailing(70);
    // The 150 that row 4 has grown still count although it is long out of view.
    EXPECT_EQ(list->Length(), 100 * 100 + 150 + 30 + 70);
}

TEST_F(VirtualListTest, ARowMayStayEmptyAndKindsKeepApart) {
    missing = 2;
    Start(5);
    // Row 2 has no cell but keeps its space: row 3 stays at 300.
    EXPECT_EQ(Shown(), "0:0 1:100 3:300 4:400 ");

    Entity& banner = TheWorld().CreateDormant("Banner");
    banner.Add<RectBox>().SetSizeDelta({300, 200});
    list->cells.emplace_back(banner);
    std::set<const ListCell*> banners;
    // From here this function fills the list instead of the fixture.
    list->Show(50, [&](VirtualList& l, int i) {
        ListCell& cell = l.Take(i % 10 == 0 ? "Banner" : "Row");
        if (i % 10 == 0) banners.insert(&cell);
        else EXPECT_FALSE(banners.contains(&cell));
        return &cell;
    });
    for (float at = 0; at < 6000; at += 90) list->View().ScrollTo({0, at});
    // Banners begin 1100 apart, so at most two are in view at once, and two cells serve all five.
    EXPECT_EQ(banners.size(), 2u);
    EXPECT_EQ(list->Length(), 45 * 100 + 5 * 200);
}

TEST_F(VirtualListTest, GridsAndRowsWork) {
    list->lanes = 3;
    list->gap = 20;
    list->padding = {10, 30, 10, 0};
    Start(100);
    // Rows repeat every 120 after a padding of 30, so nine of them begin within the 1000.
    EXPECT_EQ(list->Shown().size(), 3u * 9);
    const Rect view = RectBox::Of(list->Owner())->WorldArea(), fifth = RectBox::Of(list->At(4)->Owner())->WorldArea();
    // The width of 400 loses 20 of padding and two gaps of 20, which leaves 340 for three lanes.
    // Index 4 is the second lane of the second row.
    EXPECT_NEAR(fifth.x - view.x, 10 + 20 + 340 / 3.0, 0.01);
    EXPECT_NEAR(view.Top() - fifth.Top(), 150, 0.01);

    Entity& e = Box({0, 0}, {500, 100});
    // The scroll view is set to horizontal before the list is added, and the list then runs along
    // it: nine cells of 300 in width make 2700.
    e.Add<ScrollView>().horizontal = true;
    auto& row = e.Add<VirtualList>();
    row.cells = list->cells;
    row.Show(9, [](VirtualList& l, int) { return &l.Take(); });
    EXPECT_EQ(row.Shown().size(), 2u);
    EXPECT_EQ(row.Length(), 2700);
}

}  // namespace
