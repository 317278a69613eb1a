/*
 * Reduces a texture to a few representative colours by probing instead of reading every pixel:
 * SampleColor averages probes per cell, then merges the cells into one mean or picks the most
 * frequent.
 */
#include "game/themes/core/SampleColor.h"

#include "engine/draw/Texture.h"

namespace game {
namespace {

constexpr int kProbes = 8;  // along each side of a cell: a backdrop has millions of pixels, and this runs in a frame

glm::ivec4 MeanOfCell(const engine::Pixels& pixels, int size, int column, int row) {
    const int steps = 2 * size * kProbes;
    glm::ivec4 sum(0);
    for (int y = 0; y < kProbes; ++y) {
        for (int x = 0; x < kProbes; ++x) {
            // Doubling and adding one aims at the middle of each probe's share, so the index stays
            // below the width. With size 4 and a width of 64, the first probe reads column 1, the
            // next 3 and the last 63.
            const std::uint8_t* at = pixels.At((2 * (column * kProbes + x) + 1) * pixels.width / steps,
                                               (2 * (row * kProbes + y) + 1) * pixels.height / steps);
            sum += glm::ivec4(at[0], at[1], at[2], at[3]);
        }
    }
    return sum / (kProbes * kProbes);
}

}  // namespace

engine::Color Texture2DExtensions::SampleColor(const engine::Texture& texture, int size, SampleMode mode) {
    const engine::Pixels& pixels = texture.Read();
    if (pixels.rgba.empty() || size < 1) return {};
    std::vector<glm::ivec4> cells;
    for (int cell = 0; cell < size * size; ++cell) cells.push_back(MeanOfCell(pixels, size, cell % size, cell / size));

    engine::Vec4 color(0);
    if (mode == SampleMode::Average) {
        for (const glm::ivec4& cell : cells) color += engine::Vec4(cell) / static_cast<float>(cells.size());
    } else {
        // Cells count as equal only when all four integer channels match. If all differ, each
        // count is 1 and the largest red, green and blue sum wins.
        color = *std::ranges::max_element(cells, {}, [&](const glm::ivec4& cell) {
            return std::pair(std::ranges::count(cells, cell), cell.x + cell.y + cell.z);
        });
    }
    color /= 255.0f;
    return {color.x, color.y, color.z, color.w};
}

engine::Color WithValue(engine::Color color, float value) {
    const float strongest = std::max({color.r, color.g, color.b});
    // Black has no hue to scale and would divide by zero, so it becomes a grey of `value`.
    if (strongest <= 0) return {value, value, value, 1};
    const float gain = value / strongest;
    return {color.r * gain, color.g * gain, color.b * gain, 1};
}

}  // namespace game
