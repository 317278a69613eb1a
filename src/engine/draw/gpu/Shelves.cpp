#include "engine/draw/gpu/Shelves.h"

namespace engine {

std::optional<Shelves::Spot> Shelves::TakeFrom(Shelf& shelf, int width) {
    const auto gap =
        std::find_if(shelf.gaps.begin(), shelf.gaps.end(), [width](const Gap& g) { return g.width >= width; });
    if (gap == shelf.gaps.end()) return {};
    const Spot spot{gap->x, shelf.y};
    gap->x += width;
    gap->width -= width;
    if (gap->width == 0) shelf.gaps.erase(gap);
    return spot;
}

std::optional<Shelves::Spot> Shelves::Take(int width, int height) {
    if (width > side_ || height > side_) return {};
    // The lowest shelf that is high enough, unless most of its height would be wasted while there is room above.
    std::vector<Shelf*> fitting;
    for (Shelf& s : shelves_) {
        if (s.height >= height) fitting.push_back(&s);
    }
    std::stable_sort(fitting.begin(), fitting.end(), [](Shelf* a, Shelf* b) { return a->height < b->height; });
    const auto take = [&](int highest) -> std::optional<Spot> {
        for (Shelf* s : fitting) {
            if (s->height > highest) break;
            if (const auto spot = TakeFrom(*s, width)) return spot;
        }
        return {};
    };
    if (const auto spot = take(height + height / 4 + 8)) return spot;
    const int top = shelves_.empty() ? 0 : shelves_.back().y + shelves_.back().height;
    if (top + height <= side_) {
        shelves_.push_back({top, height, {{0, side_}}});
        return TakeFrom(shelves_.back(), width);
    }
    if (Shelf* rebuilt = Rebuild(height)) return TakeFrom(*rebuilt, width);
    return take(side_);
}

// Makes a shelf of this height out of neighbours that are empty.
Shelves::Shelf* Shelves::Rebuild(int height) {
    for (std::size_t first = 0, last = 0; last < shelves_.size(); ++last) {
        if (!IsEmpty(shelves_[last])) {
            first = last + 1;
            continue;
        }
        const int y = shelves_[first].y, rest = shelves_[last].y + shelves_[last].height - y - height;
        if (rest < 0) continue;
        auto at = shelves_.erase(shelves_.begin() + std::ptrdiff_t(first), shelves_.begin() + std::ptrdiff_t(last + 1));
        if (rest > 0) at = shelves_.insert(at, {y + height, rest, {{0, side_}}});
        return &*shelves_.insert(at, {y, height, {{0, side_}}});
    }
    return nullptr;
}

void Shelves::Widen(int side) {
    for (Shelf& s : shelves_) {
        if (!s.gaps.empty() && s.gaps.back().x + s.gaps.back().width == side_) s.gaps.back().width += side - side_;
        else s.gaps.push_back({side_, side - side_});
    }
    side_ = side;
}

void Shelves::Give(Spot spot, int width) {
    const auto shelf = std::find_if(shelves_.begin(), shelves_.end(), [&](const Shelf& s) { return s.y == spot.y; });
    if (shelf == shelves_.end()) return;
    auto& gaps = shelf->gaps;
    auto next = std::find_if(gaps.begin(), gaps.end(), [&](const Gap& g) { return g.x > spot.x; });
    next = gaps.insert(next, {spot.x, width});
    if (const auto after = std::next(next); after != gaps.end() && next->x + next->width == after->x) {
        next->width += after->width;
        gaps.erase(after);
    }
    if (next != gaps.begin()) {
        const auto before = std::prev(next);
        if (before->x + before->width == next->x) {
            before->width += next->width;
            gaps.erase(next);
        }
    }
    while (!shelves_.empty() && IsEmpty(shelves_.back())) {
        shelves_.pop_back();  // its height is free for others again
    }
}

}  // namespace engine
