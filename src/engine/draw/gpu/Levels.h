#pragma once
#include "engine/draw/Pixels.h"

namespace engine {

// How a picture is to lie on the GPU: with an edge that repeats its outermost pixels, in several sizes.
struct LevelPlan {
    int edge = 0, width = 0, height = 0, levels = 1;
    bool Suits(const Pixels& pixels) const { return !pixels.rgba.empty() && pixels.width + 2 * edge <= width; }
    friend bool operator==(const LevelPlan&, const LevelPlan&) = default;
};

// A picture as the GPU wants it: lower row first, colours multiplied by alpha, and in sizes of which each is half the
// one before. To make them takes as long as decoding the picture, so workers do it where they can.
struct Levels {
    void Make(const Pixels& pixels, const LevelPlan& how);
    // Some rows of all sizes, to a place of the bound texture that is still whole in the smallest.
    void Upload(int row, int rows, int x, int y, int skipped) const;

    LevelPlan plan;
    std::vector<std::uint32_t> texels;  // of one size after the other; their memory is used again
};

}  // namespace engine
