/*
 * Times two costly jobs of the interface: scrolling a long list and laying out nested boxes. Both
 * put their widgets under the canvas of Ui, which stands on Stage; as the base is destroyed last,
 * the run ends after everything the benchmark itself holds.
 */
#include <benchmark/benchmark.h>

#include "Stage.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Assets.h"
#include "engine/time/FrameLoop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/list/VirtualList.h"

using namespace engine;

namespace {

struct Ui : Stage {
    // The frame loop is not to draw by itself; the scrolling benchmark draws the canvas
    // explicitly, into a list of its own.
    Ui() { TheDrawing().eachFrame = false; }
    Canvas& canvas = Create("Canvas").Add<Canvas>();
};

// A frame in which the list moves by a third of a row, with all that is drawn of it.
void ScrollTenThousandRows(benchmark::State& state) {
    Ui ui;
    Entity& e = Create("List", &ui.canvas.Owner());
    e.Add<RectBox>().Put(BoxPlace::Fill);
    auto& list = e.Add<VirtualList>();
    list.cells = {TheAssets().Load<Template>("templates/kit/ListRow")->Root()};
    list.gap = 36;
    // Both texts are written each time, since a cell that is taken may have shown another row
    // before.
    list.Show(10000, [](VirtualList& l, int index) {
        ListCell& cell = l.Take();
        cell.Owner().Find("Title")->Get<Label>()->text = "Song " + std::to_string(index);
        cell.Owner().Find("Text")->Get<Label>()->text = "By somebody";
        return &cell;
    });
    DrawList shapes;
    float at = 0;
    for (auto _ : state) {
        at += 100;
        // At 100 a frame this starts over after 30,000 frames. A step is a third of a row, so
        // 10,000 rows are about 3,000,000 long and the list stays within its content.
        if (at > 3e6f) at = 0;
        list.View().ScrollTo({0, at});
        TheFrameLoop().Run(1 / 60.0);
        shapes.Clear();
        ui.canvas.Draw(shapes);
    }
    state.counters["cells"] = static_cast<double>(list.Shown().size());
}
BENCHMARK(ScrollTenThousandRows)->Unit(benchmark::kMillisecond);

// 20 rows of 14 widgets, each row in a column: everything is measured and placed anew.
void LayOut300Widgets(benchmark::State& state) {
    Ui ui;
    const auto row =
        Template::Read(R"({ "name": "Row", "RectBox": { "size": [1000, 60] }, "RowLayout": { "gap": 4 } })", "row");
    const auto column =
        Template::Read(R"({ "name": "Column", "RectBox": { "at": "Fill" }, "ColumnLayout": { "gap": 4 } })", "column");
    Entity& all = Copy(*column, &ui.canvas.Owner());
    std::vector<Label*> labels;
    for (int i = 0; i < 20; ++i) {
        Entity& line = Copy(*row, &all);
        for (int k = 0; k < 14; ++k) {
            Entity& widget = Create("widget", &line);
            widget.Add<RectBox>().SetSizeDelta({40, 40});
            // Even places get images and odd ones labels, seven of each in a row. That makes 280
            // widgets, and the 20 rows bring it to 300.
            if (k % 2 == 0) widget.Add<Image>();
            else labels.push_back(&widget.Add<Label>());
            if (k % 2) labels.back()->text = std::to_string(k);
        }
    }
    float wide = 900;
    for (auto _ : state) {
        // The width differs from the last one in every round, so the layout can't keep its old
        // result: 901, 902 and on to 1001, then back to 900.
        wide = wide > 1000 ? 900 : wide + 1;
        RectBox::Of(all)->SetWidth(wide);
        LayoutNow(all);
    }
}
BENCHMARK(LayOut300Widgets)->Unit(benchmark::kMillisecond);

}  // namespace
