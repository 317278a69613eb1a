#pragma once
#include "engine/motion/Ease.h"
#include "engine/scene/Template.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/list/ListCell.h"
#include "engine/ui/widgets/ScrollView.h"

namespace engine {

class VirtualList;

// Who knows what a list shows. It keeps whatever it tells of; the list only asks.
class IListSource {
public:
    virtual ~IListSource() = default;
    virtual int CountCells(VirtualList& list) = 0;
    // Along the list. Below 0: as large as the cell is once it is filled, also when it changes later.
    virtual float SizeOfCell(VirtualList&, int) { return -1; }
    // Takes a cell from the list and fills it. It is in its place and active by then. None: the place stays empty.
    virtual ListCell* FillCell(VirtualList& list, int index) = 0;
};

enum class ListPlace : std::uint8_t { Start, Keep };

struct ListJump {
    float inView = 0, inCell = 0;  // which points of both meet: 0 their beginnings, 0.5 their middles, 1 their ends
    bool withGap = false;          // the cell counts with the gap behind it
    double seconds = 0;            // 0: at once
    Ease ease = Ease::InOutQuart;
    Delegate<void()> done = {};
};

// A list of any length, in a scroll view on the same object: only what is seen exists. Rows, columns (when the view
// scrolls sideways) and grids. Every call takes effect before it returns. With a window only the first cells of a list
// that showed none are there at once, and the others come with the next frames, unless somebody asks for them.
//
//     "ScrollView": {}, "VirtualList": { "cells": ["@templates/kit/ListRow"], "gap": 36 }
//
//     list.Show(songs.size(), [&](VirtualList& l, int i) {
//         ListCell& cell = l.Take();
//         cell.Owner().Find("Title")->Get<Label>()->text = songs[i].name;
//         return &cell;
//     });
class VirtualList final : public LayoutPart {
public:
    using Fill = Delegate<ListCell*(VirtualList&, int)>;
    std::vector<Ref<Entity>> cells;  // templates, known by their names
    float gap = 0;
    Vec4 padding{0};        // left, top, right, bottom
    int lanes = 1;          // cells beside each other
    bool stretches = true;  // cells are as wide as their lane; otherwise they keep their width, in its middle
    float ahead = 0;        // how far beyond the view cells exist
    Event<ListCell&> made;  // a new one, before it is filled for the first time

    void SetSource(IListSource* source);                          // shows nothing until Reload
    void Show(int count, Fill fill);                              // in place of a source
    void Reload(ListPlace place = ListPlace::Start);              // asks for everything anew
    void SetCount(int count, ListPlace place = ListPlace::Keep);  // after Show
    void Resize();  // asks for sizes anew and moves what is shown, but fills nothing that is
    void Refill();  // fills the cells that are shown anew
    ListCell& Take(std::string_view name = {});  // while filling; none: the first template
    ListCell& Take(Entity& original);

    void JumpTo(int index, const ListJump& jump = {});
    ListCell* At(int index);  // null when it is not seen
    std::vector<ListCell*> Shown();
    int Count() const { return count_; }
    int FirstSeen() const;  // the first one of which some is in the view
    float SizeOf(int index) const;
    void SetSizeOf(int index, float size);  // for the moment: Resize and Reload ask again
    // A space after the last cell.
    float Trailing() const { return trailing_; }
    void SetTrailing(float length);
    float Length() const;  // of all cells, with gaps and padding
    ScrollView& View();

    void Arrange(int axis, bool anew) override;
    void AfterLayout() override;

protected:
    void OnEnabled() override;
    DESCRIBED(VirtualList, cells, gap, padding, lanes, stretches, ahead,
              (Trailing, Sets(&VirtualList::SetTrailing), "trailing"))

private:
    struct Seen {
        int index;
        Ref<ListCell> cell;  // absent where the source gave none
    };
    struct Line {  // cells beside each other
        float at = 0, size = 0;
        bool measured = false;  // no longer a guess
    };
    bool Across() const { return view_->horizontal; }
    int Lanes() const { return std::max(1, lanes); }
    int LineOf(int index) const { return index / Lanes(); }
    float ViewLength() const;
    float Scrolled() const;
    float Guess() const;
    float Beginning() const;  // padding before the first cell
    void Connect();
    void AskSizes();
    void PlaceLines(std::size_t from);
    void SizeLine(int line, float size);
    void FitContent();
    void Update();
    bool MayWait(int filled) const;
    void GoOnLater();
    void ShowRest();
    void FillOne(int index);
    void Put(ListCell& cell, int index);
    void Hide(const Seen& seen);
    void HideAll();
    float Target(int index, const ListJump& jump) const;
    void OnMoved(Vec2) {
        if (Active()) Update();
    }

    Ref<ScrollView> view_;
    IListSource* source_ = nullptr;
    Ref<Component> sourceAlive_;  // the source, when it is a component that may be destroyed
    bool sourceIsPart_ = false;
    Fill fill_;
    int count_ = 0, filling_ = -1;
    float trailing_ = 0;
    Vec2 viewSize_{0};  // for which cells were placed
    std::vector<Line> lines_;
    std::vector<Seen> seen_;  // by index
    std::map<std::string, std::vector<Ref<ListCell>>, std::less<>> pools_;
    Ref<ListCell> taken_;
    bool updating_ = false, again_ = false;
    bool goesOn_ = false;     // some cells are still to come, with the next frame
    bool isLaidOut_ = false;  // what comes now would be drawn before it is in its place
    bool comes_ = true;       // it showed nothing before, so some of it may come a little later
    std::size_t atOnce_ = 0;  // cells that were there already, and may not
};

}  // namespace engine
