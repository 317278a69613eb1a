#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Finds room on an atlas page for pictures of all sizes, which come and go. It knows every largest free rectangle, so
// that a page is nine tenths full before another one is needed; for thousands of letters, Shelves are quicker.
class FreeSpace {
public:
    struct Spot {
        int x, y;
    };
    explicit FreeSpace(int side) : side_(side) {}
    std::optional<Spot> Take(int width, int height);
    void Give(Spot spot);  // back
    bool IsEmpty() const { return taken_.empty(); }
    std::int64_t Taken() const;  // pixels

private:
    struct Box {
        int x, y, width, height;
        bool Contains(const Box& other) const;
        bool Overlaps(const Box& other) const;
    };
    void Cut(const Box& taken);
    int side_;
    std::vector<Box> taken_;
    std::vector<Box> gaps_;  // they overlap; none lies within another
    bool isStale_ = true;    // the gaps are, as something was given back
};

}  // namespace engine
