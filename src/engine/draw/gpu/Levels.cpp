#include "engine/draw/gpu/Levels.h"

#include <epoxy/gl.h>

#include "engine/time/LongFrames.h"

namespace engine {
namespace {

std::uint32_t Multiplied(const std::uint8_t* from) {
    std::uint32_t pixel;
    std::memcpy(&pixel, from, sizeof pixel);
    const std::uint32_t a = pixel >> 24;
    if (a == 255) return pixel;
    const auto by = [a](std::uint32_t two) {  // two colours at a time, each (v * a + 127) / 255
        two = two * a + 0x007F007F;
        return (two + 0x00010001 + (two >> 8 & 0x00FF00FF)) >> 8 & 0x00FF00FF;
    };
    return by(pixel & 0x00FF00FF) | by(pixel >> 8 & 0xFF) << 8 | a << 24;
}

void MakeFirst(const Pixels& pixels, const LevelPlan& plan, std::uint32_t* to) {
    for (int y = 0; y < plan.height; ++y, to += plan.width) {
        const int row = pixels.height - 1 - std::clamp(y - plan.edge, 0, pixels.height - 1);
        const std::uint8_t* from = pixels.At(0, row);
        for (int x = 0; x < pixels.width; ++x) to[plan.edge + x] = Multiplied(from + x * 4);
        std::fill(to, to + plan.edge, to[plan.edge]);
        std::fill(to + plan.edge + pixels.width, to + plan.width, to[plan.edge + pixels.width - 1]);
    }
}

void Halve(const std::uint32_t* from, int width, int height, std::uint32_t* to) {
    constexpr std::uint32_t mask = 0x00FF00FF;
    for (int y = 0; y < height / 2; ++y, to += width / 2) {
        const std::uint32_t *a = from + static_cast<std::size_t>(2 * y) * width, *b = a + width;
        std::uint32_t* __restrict half = to;                   // overlaps nothing else, so the loop can be vectorised
        for (int x = 0; x < width / 2; ++x, a += 2, b += 2) {  // two bytes at a time
            const std::uint32_t even =
                ((a[0] & mask) + (a[1] & mask) + (b[0] & mask) + (b[1] & mask) + 0x00020002) >> 2 & mask;
            const std::uint32_t odd =
                ((a[0] >> 8 & mask) + (a[1] >> 8 & mask) + (b[0] >> 8 & mask) + (b[1] >> 8 & mask) + 0x00020002) >> 2 &
                mask;
            half[x] = even | odd << 8;
        }
    }
}

}  // namespace

void Levels::Make(const Pixels& pixels, const LevelPlan& how) {
    plan = how;
    const std::size_t first = static_cast<std::size_t>(plan.width) * plan.height;
    const std::size_t all = plan.levels > 1 ? first * 4 / 3 : first;
    if (texels.size() < all) texels.resize(all);
    std::uint32_t* at = texels.data();
    MakeFirst(pixels, plan, at);
    for (int i = 1, width = plan.width, height = plan.height; i < plan.levels; ++i, width /= 2, height /= 2) {
        std::uint32_t* next = at + static_cast<std::size_t>(width) * height;
        Halve(at, width, height, next);
        at = next;
    }
}

void Levels::Upload(int row, int rows, int x, int y, int skipped) const {
    const Timed timed(Timed::kPainting);
    const std::uint32_t* at = texels.data();
    for (int i = 0, width = plan.width, height = plan.height; i < plan.levels; ++i, width /= 2, height /= 2) {
        if (i >= skipped) {
            glTexSubImage2D(GL_TEXTURE_2D, i - skipped, x >> i, y >> i, width, rows >> i, GL_RGBA, GL_UNSIGNED_BYTE,
                            at + static_cast<std::size_t>(row >> i) * width);
        }
        at += static_cast<std::size_t>(width) * height;
    }
}

}  // namespace engine
