/*
 * Runs the layout parts once a frame, or at once for one object through Now. Sort puts parts of
 * outer objects first, and Arrange goes through all widths before heights, so that a parent has
 * given its children their size before they divide it. Wishes travel the other way: WishOf asks
 * what is on a box, which may ask its children in turn, and keeps the answer until pass_ moves on.
 */
#include "engine/ui/layout/Layouts.h"

#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/RectBox.h"

namespace engine {

Layouts& TheLayouts() {
    static PerRun<Layouts> layouts;
    return *layouts;
}

void LayoutPart::OnEnabled() {
    RectBox::On(Owner());
    TheLayouts().Add(*this);
}
void LayoutPart::OnDisabled() { TheLayouts().Remove(*this); }

Layouts::Layouts() {
    TheCanvases();  // fits them to the screen first
    TheFrameLoop().Add(Phase::Layout, {this, &Layouts::Step});
}
void Layouts::Add(LayoutPart& part) {
    parts_.push_back(&part);
    // Makes the next Sort run even though the hierarchy has not changed.
    hierarchyKnown_ = 0;
}
void Layouts::Remove(LayoutPart& part) { std::erase(parts_, &part); }

void Layouts::Sort() {
    if (hierarchyKnown_ == TheWorld().HierarchyChanges()) return;
    hierarchyKnown_ = TheWorld().HierarchyChanges();
    std::vector<std::pair<int, LayoutPart*>> byDepth;
    for (LayoutPart* part : parts_) {
        int depth = 0;
        for (const Entity* e = &part->Owner(); e; e = e->Parent()) ++depth;
        byDepth.emplace_back(depth, part);
    }
    std::stable_sort(byDepth.begin(), byDepth.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (std::size_t i = 0; i < parts_.size(); ++i) parts_[i] = byDepth[i].second;
}

void Layouts::Arrange(const std::vector<Ref<LayoutPart>>& parts, bool anew) {
    for (int axis = 0; axis < 2; ++axis) {
        ++pass_;
        for (const Ref<LayoutPart>& part : parts) {
            if (part && part->Active()) TheWorld().Call(*part, "layout", [&] { part->Arrange(axis, anew); });
        }
    }
}
void Layouts::Step() {
    Sort();
    // Parts may come, go or be destroyed while others are arranged, so the round works on its own
    // list of Refs and tests each before use.
    const std::vector<Ref<LayoutPart>> all(parts_.begin(), parts_.end());
    Arrange(all, false);
    for (const Ref<LayoutPart>& part : all) {
        if (part && part->Active()) TheWorld().Call(*part, "layout", [&] { part->AfterLayout(); });
    }
}
void Layouts::Now(const Entity& object) {
    Sort();
    std::vector<Ref<LayoutPart>> below;
    for (LayoutPart* part : parts_) {
        if (part->Owner().IsBelow(object)) below.emplace_back(part);
    }
    // Groups apply their slots again even if these are the same, which undoes moves made by hand.
    // AfterLayout is not called on this path.
    Arrange(below, true);
}

float Layouts::OwnSize(const RectBox& box, int axis) {
    const BoxWish& known = box.wishes[static_cast<std::size_t>(axis)];
    const float size = box.Size()[axis];
    // While a box still has the size a layout gave it, its earlier size counts. Otherwise a box
    // that was stretched once would wish for the stretched size from then on.
    return std::abs(size - known.given) < 0.001f ? known.own : size;
}
LayoutWish Layouts::WishOf(const RectBox& box, int axis) {
    BoxWish& known = box.wishes[static_cast<std::size_t>(axis)];
    if (known.pass == pass_) return known.wish;
    LayoutWish wish;
    int least = 0, preferred = 0, share = 0;  // the highest rank that has spoken of each so far
    const auto take = [](float& to, int& toRank, float from, int rank) {
        // Each value is settled by itself: if rank 0 prefers 200 and rank 1 prefers 300, the
        // result is 300 in either order, but if rank 1 says -1 the 200 stays.
        if (from < 0 || (to >= 0 && rank < toRank)) return;
        to = to >= 0 && rank == toRank ? std::max(to, from) : from;
        toRank = rank;
    };
    for (const ILayoutSize* size : box.parts.sizes) {
        const int rank = size->Rank();
        const LayoutWish one = size->Wish(axis);
        take(wish.least, least, one.least, rank);
        take(wish.preferred, preferred, one.preferred, rank);
        take(wish.share, share, one.share, rank);
    }
    // From here on the gaps are closed, so callers get a least and a preferred size that is no
    // smaller, and a share of at least 0.
    if (wish.preferred < 0) wish.preferred = wish.least > 0 ? wish.least : OwnSize(box, axis);
    if (wish.least < 0) wish.least = wish.preferred;
    wish.preferred = std::max(wish.least, wish.preferred);
    wish.share = std::max(0.0f, wish.share);
    known.pass = pass_;
    known.wish = wish;
    return wish;
}

}  // namespace engine
