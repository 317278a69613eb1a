#include "engine/draw/gpu/FreeSpace.h"

namespace engine {

bool FreeSpace::Box::Contains(const Box& other) const {
    return x <= other.x && y <= other.y && x + width >= other.x + other.width && y + height >= other.y + other.height;
}
bool FreeSpace::Box::Overlaps(const Box& other) const {
    return x < other.x + other.width && other.x < x + width && y < other.y + other.height && other.y < y + height;
}

std::optional<FreeSpace::Spot> FreeSpace::Take(int width, int height) {
    if (std::exchange(isStale_, false)) {
        gaps_ = {{0, 0, side_, side_}};
        for (const Box& taken : taken_) Cut(taken);
    }
    const auto left = [&](const Box& gap) {  // the narrowest rest is the least loss
        return gap.width < width || gap.height < height ? std::numeric_limits<int>::max()
                                                        : std::min(gap.width - width, gap.height - height);
    };
    const auto best = std::ranges::min_element(gaps_, {}, left);
    if (best == gaps_.end() || left(*best) == std::numeric_limits<int>::max()) return {};
    const Box taken{best->x, best->y, width, height};
    taken_.push_back(taken);
    Cut(taken);
    return Spot{taken.x, taken.y};
}

void FreeSpace::Cut(const Box& taken) {
    std::vector<Box> rests;
    std::erase_if(gaps_, [&](const Box& gap) {
        if (!gap.Overlaps(taken)) return false;
        const int right = taken.x + taken.width, top = taken.y + taken.height;
        const int gapRight = gap.x + gap.width, gapTop = gap.y + gap.height;
        if (gap.x < taken.x) rests.push_back({gap.x, gap.y, taken.x - gap.x, gap.height});
        if (right < gapRight) rests.push_back({right, gap.y, gapRight - right, gap.height});
        if (gap.y < taken.y) rests.push_back({gap.x, gap.y, gap.width, taken.y - gap.y});
        if (top < gapTop) rests.push_back({gap.x, top, gap.width, gapTop - top});
        return true;
    });
    std::ranges::sort(rests, std::greater(), [](const Box& rest) { return rest.width * rest.height; });
    for (const Box& rest : rests) {
        if (std::ranges::none_of(gaps_, [&](const Box& gap) { return gap.Contains(rest); })) gaps_.push_back(rest);
    }
}

void FreeSpace::Give(Spot spot) {
    isStale_ = std::erase_if(taken_, [spot](const Box& b) { return b.x == spot.x && b.y == spot.y; }) > 0 || isStale_;
}

std::int64_t FreeSpace::Taken() const {
    std::int64_t pixels = 0;
    for (const Box& taken : taken_) pixels += std::int64_t{taken.width} * taken.height;
    return pixels;
}

}  // namespace engine
