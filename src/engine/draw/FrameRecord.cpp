#include "engine/draw/FrameRecord.h"

#include <cstring>

#include "engine/draw/PictureHash.h"

namespace engine {

// Grows around whatever is added.
class FrameRecord::Area {
public:
    void Add(const List& list, const Part& part, std::uint32_t first, std::uint32_t last) {
        Vec2 low(kFar), high(-kFar);
        for (std::uint32_t i = first; i < last; ++i) {
            const Vec2 at = ToPixels(list.view, list.points[i].at);
            low = glm::min(low, at);
            high = glm::max(high, at);
        }
        if (part.clip) {
            const Vec2 a = ToPixels(list.view, {part.clip->x, part.clip->y, 0});
            const Vec2 b = ToPixels(list.view, {part.clip->Right(), part.clip->Top(), 0});
            low = glm::max(low, glm::min(a, b));
            high = glm::min(high, glm::max(a, b));
        }
        if (low.x >= high.x || low.y >= high.y) return;
        low_ = glm::min(low_, low);
        high_ = glm::max(high_, high);
    }
    void Add(const List& list, const Part& part) { Add(list, part, part.first, part.last); }
    Rect WholePixels() const {
        if (low_.x >= high_.x) return {};
        const Vec2 low = glm::floor(low_) - 1.0f, high = glm::ceil(high_) + 1.0f;  // smooth edges reach further
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }

private:
    static constexpr float kFar = 1e9f;
    static Vec2 ToPixels(const View& view, Vec3 at) {
        const Vec2 clip = view.toClip * Vec4(at, 1);
        return Vec2(view.area.x, view.area.y) + (clip + 1.0f) * Vec2(view.area.width, view.area.height) * 0.5f;
    }
    Vec2 low_{kFar}, high_{-kFar};
};

bool FrameRecord::List::Same(std::uint32_t mine, const List& other, std::uint32_t its, std::uint32_t count) const {
    return std::memcmp(points.data() + mine, other.points.data() + its, count * sizeof points[0]) == 0;
}
bool FrameRecord::List::Same(const Part& mine, const List& other, const Part& its) const {
    return mine.look == its.look && mine.last - mine.first == its.last - its.first &&
           Same(mine.first, other, its.first, mine.last - mine.first);
}

void FrameRecord::Add(const View& view, const DrawList& list) {
    List& copy = lists_.emplace_back(List{view, list.Points(), {}});
    const auto& indices = list.Indices();
    for (const DrawList::Call& call : list.Calls()) {
        Part part{.clip = call.clip};
        MixIn(part.look, call);
        part.masks = call.clearsMasks || call.paint.masking == Masking::Raise || call.paint.masking == Masking::Lower;
        if (call.indices > 0) {
            const auto begin = indices.begin() + call.firstIndex;
            const auto [low, high] = std::minmax_element(begin, begin + call.indices);
            part.first = *low;
            part.last = *high + 1;
        }
        part.hasOnlyQuads = call.indices * 4 == (part.last - part.first) * 6;
        copy.parts.push_back(part);
    }
}

// Two calls that look alike: only the quads that moved count, or all between those that did not.
void FrameRecord::ComparePoints(const List& before, const Part& old, const List& now, const Part& part, Area& changed) {
    std::uint32_t a = old.first, b = part.first, endA = old.last, endB = part.last;
    while (a < endA && b < endB && before.Same(a, now, b, 4)) a += 4, b += 4;
    while (a < endA && b < endB && before.Same(endA - 4, now, endB - 4, 4)) endA -= 4, endB -= 4;
    if (endA - a != endB - b) {
        changed.Add(before, old, a, endA);
        changed.Add(now, part, b, endB);
        return;
    }
    for (; a < endA; a += 4, b += 4) {
        if (before.Same(a, now, b, 4)) continue;
        changed.Add(before, old, a, a + 4);
        changed.Add(now, part, b, b + 4);
    }
}

bool FrameRecord::Compare(const List& before, const List& now, const Texture* screen, Area& changed) {
    if (before.view != now.view) return false;
    const auto &old = before.parts, &parts = now.parts;
    const bool isAligned = old.size() == parts.size();
    std::size_t head = 0, tail = 0;  // what is the same at both ends, where calls came or went
    const std::size_t shorter = std::min(old.size(), parts.size());
    while (!isAligned && head < shorter && before.Same(old[head], now, parts[head])) ++head;
    while (!isAligned && tail < shorter - head && before.Same(old.end()[-1 - tail], now, parts.end()[-1 - tail]))
        ++tail;

    for (std::size_t i = head; i < std::max(old.size(), parts.size()) - tail; ++i) {
        const Part* was = i < old.size() - tail ? &old[i] : nullptr;
        const Part* is = i < parts.size() - tail ? &parts[i] : nullptr;
        if (isAligned && before.Same(*was, now, *is)) continue;
        if ((was && was->masks) || (is && is->masks) || now.view.target != screen) return false;
        if (isAligned && was->look == is->look && was->hasOnlyQuads && is->hasOnlyQuads) {
            ComparePoints(before, *was, now, *is, changed);
            continue;
        }
        if (was) changed.Add(before, *was);
        if (is) changed.Add(now, *is);
    }
    return true;
}

std::optional<Rect> FrameRecord::ChangedSince(const FrameRecord& before, const Texture* screen) const {
    if (lists_.size() != before.lists_.size()) return {};
    Area changed;
    for (std::size_t i = 0; i < lists_.size(); ++i) {
        if (!Compare(before.lists_[i], lists_[i], screen, changed)) return {};
    }
    return changed.WholePixels();
}

}  // namespace engine
