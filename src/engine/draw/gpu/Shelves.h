#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Finds room for letters on their sheet: shelves of one height each, filled from the left.
class Shelves {
public:
    struct Spot {
        int x, y;
    };
    explicit Shelves(int side) : side_(side) {}
    std::optional<Spot> Take(int width, int height);
    void Give(Spot spot, int width);  // back
    bool IsEmpty() const { return shelves_.empty(); }
    void Widen(int side);  // what is taken stays where it is

private:
    struct Gap {
        int x, width;
    };
    struct Shelf {
        int y, height;
        std::vector<Gap> gaps;  // from the left
    };
    std::optional<Spot> TakeFrom(Shelf& shelf, int width);
    bool IsEmpty(const Shelf& shelf) const { return shelf.gaps.size() == 1 && shelf.gaps[0].width == side_; }
    Shelf* Rebuild(int height);
    int side_;
    std::vector<Shelf> shelves_;  // from the bottom, without holes between them
};

}  // namespace engine
