/*
 * Shows a list of any length with cells only for the lines in view and a margin of `ahead` around
 * it. Lines hold Lanes() cells each and have a position and a size, guessed until a cell has been
 * measured. Update finds the range in view, hides cells outside it into pools by kind and has the
 * source or fill function supply missing ones; that function calls Take, which reuses or copies a
 * template. Measured sizes go back through SizeLine, which moves the later lines. AfterLayout
 * repeats this each frame for cells that have grown.
 */
#include "engine/ui/list/VirtualList.h"

#include "engine/base/Log.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/reading/Needs.h"
#include "engine/time/LongFrames.h"
#include "engine/time/MainQueue.h"

namespace engine {

// ---------------------------------------------------------------- set up
ScrollView& VirtualList::View() {
    Connect();
    return *view_;
}
void VirtualList::Connect() {
    // Runs once, from whichever comes first: being enabled or a call that needs the view.
    if (view_) return;
    view_ = Owner().GetOrAdd<ScrollView>();
    view_->moved += {this, &VirtualList::OnMoved};
    if (!view_->Content()) RectBox::On(Create("Content", &Owner()));
    RectBox& content = *view_->Content();
    content.Put(Across() ? BoxPlace::LeftEdge : BoxPlace::TopEdge);
}
void VirtualList::OnEnabled() {
    LayoutPart::OnEnabled();
    Connect();
}

// Only exchanges the source. The new one is asked for its count at the next Reload or Resize.
void VirtualList::SetSource(IListSource* source) {
    source_ = source;
    auto* part = dynamic_cast<Component*>(source);
    sourceIsPart_ = part != nullptr;
    sourceAlive_ = part;
    fill_ = nullptr;
}
void VirtualList::Show(int count, Fill fill) {
    source_ = nullptr;
    fill_ = std::move(fill);
    count_ = std::max(0, count);
    Reload();
}

// ---------------------------------------------------------------- sizes
float VirtualList::ViewLength() const {
    const Vec2 size = RectBox::Need(Owner()).Size();
    return Across() ? size.x : size.y;
}
float VirtualList::Scrolled() const {
    const Vec2 scroll = view_->Scroll();
    return Across() ? scroll.x : scroll.y;
}
float VirtualList::Beginning() const { return Across() ? padding.x : padding.y; }

// What has not been seen yet is taken to be as large as its template.
float VirtualList::Guess() const {
    for (const Ref<Entity>& cell : cells) {
        const RectBox* box = cell ? RectBox::Of(*cell) : nullptr;
        // At least 1, as lines without length would all fit into the view at once.
        if (box) return std::max(1.0f, Across() ? box->SizeDelta().x : box->SizeDelta().y);
    }
    return 100;
}

void VirtualList::AskSizes() {
    if (source_ && (!sourceIsPart_ || sourceAlive_)) count_ = std::max(0, source_->CountCells(*this));
    // Rounded up: 7 cells in 3 lanes make 3 lines. Lines that remain after the resize keep what
    // was measured of them.
    const int lines = (count_ + Lanes() - 1) / Lanes();
    lines_.resize(static_cast<std::size_t>(lines));
    const float guess = Guess();
    for (int line = 0; line < lines; ++line) {
        Line& one = lines_[static_cast<std::size_t>(line)];
        // One cell answers for its whole line, the first. A negative answer means that the size is
        // not known, and then an earlier measurement stands.
        const float size = source_ ? source_->SizeOfCell(*this, line * Lanes()) : -1;
        if (size >= 0) one.size = size, one.measured = true;
        else if (!one.measured) one.size = guess;
    }
    PlaceLines(0);
}
// Expects the lines before `from` to be in place already. Positions rise from line to line, which
// the binary searches in Update and FirstSeen rely on.
void VirtualList::PlaceLines(std::size_t from) {
    float at = from == 0 ? Beginning() : lines_[from - 1].at + lines_[from - 1].size + gap;
    for (std::size_t i = from; i < lines_.size(); ++i) {
        lines_[i].at = at;
        at += lines_[i].size + gap;
    }
}
float VirtualList::Length() const {
    const float end = Across() ? padding.z : padding.w;
    const float last = lines_.empty() ? Beginning() : lines_.back().at + lines_.back().size;
    return last + trailing_ + end;
}
void VirtualList::FitContent() {
    RectBox& content = *view_->Content();
    const float length = Length();
    const Vec2 size = content.Size();
    if (Across() && size.x != length) content.SetWidth(length);
    if (!Across() && size.y != length) content.SetHeight(length);
}
void VirtualList::SetTrailing(float length) {
    trailing_ = std::max(0.0f, length);
    if (view_) FitContent();
}

// What lies before the view grows away from it, so that what is seen stays where it is.
void VirtualList::SizeLine(int line, float size) {
    Line& one = lines_[static_cast<std::size_t>(line)];
    const float by = size - one.size;
    // Taken before the lines move. If a line at 200 with a size of 100 ends where the view begins,
    // at 300, and grows to 130, the view is shifted by 30 as well.
    const bool before = one.at + one.size <= Scrolled() + 0.5f;
    // Set even if the size turns out as guessed, so that FillOne does not measure the line again.
    one.measured = true;
    if (std::abs(by) < 0.001f) return;
    one.size = size;
    PlaceLines(static_cast<std::size_t>(line));
    FitContent();
    if (before) view_->Shift(Across() ? Vec2(by, 0) : Vec2(0, by));
    for (const Seen& seen : seen_) {
        if (seen.cell && LineOf(seen.index) >= line) Put(*seen.cell, seen.index);
    }
}
float VirtualList::SizeOf(int index) const {
    return index >= 0 && index < count_ ? lines_[static_cast<std::size_t>(LineOf(index))].size : 0;
}
void VirtualList::SetSizeOf(int index, float size) {
    if (index < 0 || index >= count_) return;
    SizeLine(LineOf(index), size);
    Update();
}

// ---------------------------------------------------------------- cells
ListCell& VirtualList::Take(std::string_view name) {
    for (const Ref<Entity>& original : cells) {
        if (original && (name.empty() || original->name == name)) return Take(*original);
    }
    throw std::invalid_argument("the list has no cell " + std::string(name));
}
ListCell& VirtualList::Take(Entity& original) {
    const auto* mark = original.Get<ListCell>();
    const std::string kind = mark && !mark->kind.empty() ? mark->kind : original.name;
    auto& pool = pools_[kind];
    ListCell* cell = nullptr;
    // Cells may have been destroyed while they waited, so empty references are dropped until a
    // live one turns up.
    while (!cell && !pool.empty()) {
        cell = pool.back().Get();
        pool.pop_back();
    }
    // Index, list and place are set before the cell becomes active, so that its hooks already find
    // them.
    const auto ready = [&](ListCell& one) {
        one.kind = kind;
        one.index_ = filling_;
        one.list_ = this;
        if (const RectBox* box = RectBox::Of(original)) one.natural_ = box->SizeDelta();
        // Outside a fill filling_ is -1, which is no place in the list.
        Put(one, std::max(0, filling_));
    };
    if (cell) {
        ready(*cell);
        cell->Owner().SetActive(true);
    } else {
        Entity& copy = GetWorld().Copy(original, &view_->Content()->Owner(), [&](Entity& e) {
            RectBox::On(e);
            ready(e.GetOrAdd<ListCell>());
            made(*e.Get<ListCell>());  // before its hooks run, so that it can be given services
        });
        copy.SetActive(true);
        cell = copy.Get<ListCell>();
    }
    // One fill may take several cells, but only the latest is kept; the one before it goes back to
    // its pool.
    if (taken_ && taken_ != cell) Hide({taken_->Index(), taken_});  // somebody changed their mind
    taken_ = cell;
    return *cell;
}

void VirtualList::Put(ListCell& cell, int index) {
    RectBox& box = RectBox::Need(cell.Owner());
    const Line& line = lines_[static_cast<std::size_t>(LineOf(index))];
    const int along = Across() ? 0 : 1, across = 1 - along;
    const float before = Across() ? padding.y : padding.x, after = Across() ? padding.w : padding.z;
    const auto count = static_cast<float>(Lanes()), place = static_cast<float>(index % Lanes());
    const float room = view_->Content()->Size()[across] - before - after;
    // With a content width of 320, padding of 10 on both sides, a gap of 15 and 3 lanes, a lane is
    // (300 - 30) / 3 = 90 wide, and index 4 in lane 1 starts at 10 + 105 = 115.
    const float lane = (room - gap * (count - 1)) / count;

    Vec2 size = box.Size();
    if (stretches) size[across] = lane;
    // Until its line is measured, a cell starts from its template's length and not from the one it
    // had in its last use.
    size[along] = line.measured ? line.size : cell.natural_[along];
    Vec2 at;  // of its upper left corner, from that of the content
    at[along] = line.at;
    at[across] = before + place * (lane + gap) + (lane - size[across]) / 2;
    const Vec2 pivot = box.Pivot();
    if (box.AnchorMin() != Vec2(0, 1) || box.AnchorMax() != Vec2(0, 1)) box.SetAnchors({0, 1}, {0, 1});
    box.SetSizeDelta(size);
    box.SetAnchoredPosition({at.x + size.x * pivot.x, -at.y - size.y * (1 - pivot.y)});
}

void VirtualList::Hide(const Seen& seen) {
    if (!seen.cell) return;
    seen.cell->index_ = -1;
    seen.cell->new_ = false;
    pools_[seen.cell->kind].push_back(seen.cell);
    seen.cell->Owner().SetActive(false);
}

// The last one first: a pool gives the latest cell back first, so that each row finds the one it had, whose texts and
// pictures are mostly the same.
void VirtualList::HideAll() {
    const std::vector<Seen> shown = std::exchange(seen_, {});
    // With nothing shown before, the list is only now coming up and its cells may be spread over
    // frames. Otherwise atOnce_ makes Update bring back as many as there were without waiting, so
    // that a refill leaves no holes.
    comes_ |= shown.empty();
    atOnce_ = shown.size();
    for (auto seen = shown.rbegin(); seen != shown.rend(); ++seen) Hide(*seen);
}

void VirtualList::FillOne(int index) {
    filling_ = index;
    taken_ = nullptr;
    ListCell* cell = nullptr;
    GetWorld().Call(*this, "filling a cell", [&] {
        if (source_ && (!sourceIsPart_ || sourceAlive_)) cell = source_->FillCell(*this, index);
        else if (fill_) cell = fill_(*this, index);
    });
    filling_ = -1;
    // A cell that was taken but not returned would stay visible without belonging to any index.
    if (taken_ && taken_ != cell) Hide({index, taken_});
    taken_ = nullptr;
    // Keeps seen_ in order of index for the search in Update. An index without a cell is entered
    // too, or Update would ask for it again and again.
    const auto after = std::find_if(seen_.begin(), seen_.end(), [index](const Seen& s) { return s.index > index; });
    seen_.insert(after, {index, cell});

    Line& line = lines_[static_cast<std::size_t>(LineOf(index))];
    if (line.measured) return;
    if (index % Lanes() != 0) return;  // the first of a line speaks for all
    if (cell) {
        // The new cell is laid out at once, because its size decides which further lines fit into
        // the view.
        LayoutNow(cell->Owner());
        const Vec2 size = RectBox::Need(cell->Owner()).Size();
        SizeLine(LineOf(index), Across() ? size.x : size.y);
    } else {
        SizeLine(LineOf(index), 0);
    }
}

// To make a cell and draw its texts for the first time takes a millisecond or two.
bool VirtualList::MayWait(int filled) const {
    constexpr double kEnough = 3;  // milliseconds of a frame; to draw what has come needs as many
    if (!comes_ || seen_.size() < atOnce_ || !LoadsOverFrames()) return false;
    // After the layout of a frame everything waits for the next one. Otherwise the first cell is
    // filled whatever the time, so that each such update gets further.
    return isLaidOut_ || (filled > 0 && TheLongFrames().Busy() > kEnough);
}
// At the start of a frame, so that new cells take part in all of it before they are drawn.
void VirtualList::GoOnLater() {
    if (std::exchange(goesOn_, true)) return;
    // The list may be destroyed or disabled before the queue runs, hence the Ref and the test for
    // Active. goesOn_ keeps a second post from being queued meanwhile.
    TheMainQueue().Post([self = Ref(*this)] {
        if (!self) return;
        self->goesOn_ = false;
        if (self->Active()) self->Update();
    });
}
void VirtualList::ShowRest() {
    // With comes_ off MayWait refuses to wait, so callers that look for cells get them now. It is
    // set again if nothing has appeared.
    if (!std::exchange(comes_, false)) return;
    Update();
    comes_ = seen_.empty();
}

// Hides what is no longer seen and fills what has come into view.
void VirtualList::Update() {
    // Filling and scrolling can lead back here. An inner call only leaves a note in again_, and
    // the outer loop then starts over with the new state.
    if (!view_ || std::exchange(updating_, true)) {
        again_ = true;
        return;
    }
    bool isWhole = true;
    int filled = 0;
    for (bool changed = true; changed;) {  // sizes that become known may let others in
        changed = again_ = false;
        isWhole = true;
        viewSize_ = RectBox::Need(Owner()).Size();
        const float low = Scrolled() - ahead, high = Scrolled() + ViewLength() + ahead;
        const auto first = std::partition_point(lines_.begin(), lines_.end(),
                                                [low](const Line& line) { return line.at + line.size <= low; });
        const auto last =
            std::partition_point(first, lines_.end(), [high](const Line& line) { return line.at < high; });
        const int from = static_cast<int>(first - lines_.begin()) * Lanes();
        const int to = std::min(count_, static_cast<int>(last - lines_.begin()) * Lanes());
        // Hiding comes before filling, so that cells which have just left the view are in their
        // pools when new ones are taken.
        std::erase_if(seen_, [&](const Seen& seen) {
            if (seen.index >= from && seen.index < to) return false;
            Hide(seen);
            return true;
        });
        for (int index = from; index < to && !changed; ++index) {
            const auto known =
                std::lower_bound(seen_.begin(), seen_.end(), index, [](const Seen& s, int i) { return s.index < i; });
            if (known != seen_.end() && known->index == index) continue;
            if (MayWait(filled++)) {
                isWhole = false;
                break;
            }
            // Read before FillOne, which marks the line as measured. A guess that was replaced may
            // have moved the range, so it is worked out anew.
            const bool guessed = !lines_[static_cast<std::size_t>(LineOf(index))].measured;
            FillOne(index);
            changed = guessed || again_;
        }
    }
    updating_ = false;
    // Once the view is full and has shown something, later cells, such as those that scrolling
    // brings in, are filled without waiting.
    if (isWhole) comes_ &= seen_.empty();
    else GoOnLater();
}

void VirtualList::Reload(ListPlace place) {
    Connect();
    if (updating_) {  // from within a fill: the update under way goes on with what is new
        again_ = true;
        return;
    }
    const Vec2 scroll = place == ListPlace::Keep ? view_->Scroll() : Vec2(0);
    HideAll();
    // Start forgets the measured sizes too; the other places keep them by line for the new
    // content.
    if (place == ListPlace::Start) lines_.clear();
    AskSizes();
    FitContent();
    // ScrollTo reports the move, and updating_ keeps that from filling cells before the view has
    // arrived.
    updating_ = true;  // only once it is in its place
    view_->ScrollTo(scroll);
    updating_ = false;
    Update();
}
void VirtualList::SetCount(int count, ListPlace place) {
    count_ = std::max(0, count);
    Reload(place);
}
// Fills the cells anew but keeps the count, the scroll position and the known sizes of lines.
void VirtualList::Refill() {
    HideAll();
    Update();
}
void VirtualList::Resize() {
    Connect();
    AskSizes();
    FitContent();
    for (const Seen& seen : seen_) {
        // The count may just have shrunk; Update hides cells beyond it, and Put would find no line
        // for them.
        if (seen.cell && seen.index < count_) Put(*seen.cell, seen.index);
    }
    if (view_->Resting()) view_->ScrollTo(view_->Scroll());  // it may have become too short
    Update();
}

// ---------------------------------------------------------------- looking around
ListCell* VirtualList::At(int index) {
    ShowRest();
    for (const Seen& seen : seen_) {
        if (seen.index == index) return seen.cell.Get();
    }
    return nullptr;
}
std::vector<ListCell*> VirtualList::Shown() {
    ShowRest();
    std::vector<ListCell*> shown;
    for (const Seen& seen : seen_) {
        if (seen.cell) shown.push_back(seen.cell.Get());
    }
    return shown;
}
// Goes by the view itself, without the margin of `ahead`, and gives the first index of a line.
int VirtualList::FirstSeen() const {
    if (!view_) return 0;
    const float low = Scrolled();
    const auto first = std::partition_point(lines_.begin(), lines_.end(),
                                            [low](const Line& line) { return line.at + line.size <= low; });
    return static_cast<int>(first - lines_.begin()) * Lanes();
}

float VirtualList::Target(int index, const ListJump& jump) const {
    const Line& line = lines_[static_cast<std::size_t>(LineOf(index))];
    const float size = line.size + (jump.withGap ? gap : 0);
    // Brings a point of the cell to a point of the view, both as fractions. For a line at 1000
    // with a size of 100 in a view of 600, 0.5 and 0.5 give 1000 + 50 - 300 = 750, which centres
    // it.
    return line.at + size * jump.inCell - ViewLength() * jump.inView;
}
void VirtualList::JumpTo(int index, const ListJump& jump) {
    Connect();
    if (count_ == 0) return;
    index = std::clamp(index, 0, count_ - 1);
    const auto at = [this](float length) { return Across() ? Vec2(length, 0) : Vec2(0, length); };
    if (jump.seconds <= 0) {
        for (int i = 0; i < 4; ++i) {  // cells that are seen for the first time may be of another size than was thought
            const float target = Target(index, jump);
            view_->ScrollTo(at(target));
            Update();
            // Filling the cells around the target can move it; the rounds end once it holds still
            // to within half a unit.
            if (std::abs(Target(index, jump) - target) < 0.5f) break;
        }
        if (jump.done) jump.done();
        return;
    }
    // The target is worked out once, from the sizes known or guessed at the start of the glide.
    view_->GlideTo(at(Target(index, jump)), jump.seconds, jump.ease, jump.done);
}

// ---------------------------------------------------------------- the frame
void VirtualList::Arrange(int, bool) {}
void VirtualList::AfterLayout() {
    for (std::size_t i = 0; i < seen_.size(); ++i) {  // cells may grow while they are shown
        // A copy reached by index, since sizing a line can scroll the view and so change seen_
        // during the loop.
        const Seen seen = seen_[i];
        if (!seen.cell || seen.index % Lanes() != 0) continue;
        const Vec2 size = RectBox::Need(seen.cell->Owner()).Size();
        const float length = Across() ? size.x : size.y;
        if (std::abs(length - SizeOf(seen.index)) > 0.001f) SizeLine(LineOf(seen.index), length);
    }
    isLaidOut_ = true;
    // viewSize_ is what the last Update worked with. A different size changes the lanes' width as
    // well, so the cells shown are placed again and not only the range checked.
    if (RectBox::Need(Owner()).Size() != viewSize_) Resize();
    else Update();
    isLaidOut_ = false;
}

}  // namespace engine
