/*
 * Reduces a picture to one colour. Grab shrinks it to a grid of averaged cells, and GrabRegion
 * chooses the grid and the cells for a region. The samplers then take a mean, the most frequent
 * exact colour or a cluster of similar ones. For clusters, BinsOf sorts cells into coarse HSV
 * bins, ClustersOf merges these, and brightness picks the winner. Cells hold bytes until RgbOf
 * turns them into fractions.
 */
#include "game/kit/media/Texture2DExtensions.h"

#include "engine/base/Log.h"
#include "engine/base/math/Numbers.h"
#include "engine/draw/Sketch.h"
#include "engine/draw/Texture.h"

namespace game {
namespace {

using engine::Color;
using engine::Vec3;
using Cell = glm::ivec4;  // a pixel of the shrunk copy, in bytes

constexpr Color kNothing{0, 0, 0, 0};
constexpr int kProbesAcross = 32;  // the least that are taken along a side of the picture

Color Opaque(Vec3 rgb) { return {rgb.x, rgb.y, rgb.z, 1}; }
Vec3 RgbOf(const Cell& cell) { return Vec3(cell) / 255.0f; }

Vec3 ToHsv(Vec3 c) {
    const float value = std::max({c.x, c.y, c.z}), chroma = value - std::min({c.x, c.y, c.z});
    // Grey has no hue, and returning here avoids dividing by a chroma of 0. Otherwise the hue is a
    // fraction of a full turn: (1, 0, 0.5) gives -0.5 sixths, which wraps to 5.5 and becomes about
    // 0.917.
    if (chroma <= 0) return {0, 0, value};
    const float sixths = value == c.x   ? (c.y - c.z) / chroma
                         : value == c.y ? 2 + (c.z - c.x) / chroma
                                        : 4 + (c.x - c.y) / chroma;
    return {(sixths < 0 ? sixths + 6 : sixths) / 6, chroma / value, value};
}

// The cells from `from` up to `to` of the picture shrunk to `grid`, the bottom row first.
std::vector<Cell> Grab(const engine::Texture& source, glm::ivec2 grid, glm::ivec2 from, glm::ivec2 to) {
    std::vector<Cell> cells;
    if (grid.x < 1 || grid.y < 1) return cells;
    // Each cell averages probes × probes pixels. A grid of 8 by 4 takes 4 each way, 16 a cell;
    // from 16 cells a side upwards it is 2 each way.
    const int probes = std::max(2, kProbesAcross / std::max(grid.x, grid.y));
    // The sketch stands in for the full pixels when the probes match its side exactly or the
    // picture is large enough. Probe positions are computed from the chosen image's own size, so
    // both cover the same parts.
    const bool isSketched =
        grid * probes == glm::ivec2(engine::kSketchSide) || source.Width() * source.Height() >= engine::kWorthSketching;
    const engine::Pixels sketch = isSketched ? engine::SketchOf(source) : engine::Pixels();
    const engine::Pixels& pixels = isSketched ? sketch : source.Read();
    if (pixels.rgba.empty()) return cells;
    const auto pixelOf = [probes](int probe, int cells, int size) {
        // Takes the middle of the probe's share of the side: with 4 cells of 8 probes over 100
        // pixels, probe 0 reads pixel 1 and probe 31 reads pixel 98. The product is formed in 64
        // bits so that it cannot overflow on a large side.
        return static_cast<int>(std::int64_t{2 * probe + 1} * size / (2 * cells * probes));
    };
    for (int row = from.y; row < to.y; ++row) {
        for (int column = from.x; column < to.x; ++column) {
            int sum[4] = {};
            for (int i = 0; i < probes * probes; ++i) {
                const std::uint8_t* at =
                    pixels.At(pixelOf(column * probes + i % probes, grid.x, pixels.width),
                              pixels.height - 1 - pixelOf(row * probes + i / probes, grid.y, pixels.height));
                for (int channel = 0; channel < 4; ++channel) sum[channel] += at[channel];
            }
            // Channels are averaged separately and rounded down, so alpha does not weight the
            // colour. A cell of four probes with alphas 3, 0, 0 and 0 ends up with alpha 0.
            cells.push_back(Cell(sum[0], sum[1], sum[2], sum[3]) / (probes * probes));
        }
    }
    return cells;
}

// The grid has the region's shape, and the whole picture is shrunk into it.
std::vector<Cell> GrabRegion(const engine::Texture& source, glm::ivec2 sampleSize, const engine::Rect& region) {
    const engine::Vec2 size = source.Size(), most = sampleSize;
    // The region is clipped to the picture first. If nothing is left, no cells come back, and the
    // samplers answer with clear black.
    const engine::Vec2 low = glm::max(engine::Vec2(region.x, region.y), 0.0f);
    const engine::Vec2 extent = glm::min(engine::Vec2(region.Right(), region.Top()), size) - low;
    if (extent.x <= 0 || extent.y <= 0 || most.x <= 0 || most.y <= 0) return {};
    const auto cells = [](float count) { return std::max(1, engine::RoundToInt(count)); };
    glm::ivec2 grid(cells(std::min(extent.x, most.x)), cells(std::min(extent.y, most.y)));
    // The grid fits inside the sample size but keeps the region's shape: a region of 200 by 100
    // with samples of 64 by 64 starts as 64 by 64 and becomes 64 by 32.
    const float aspect = extent.x / extent.y, wider = aspect - most.x / most.y;
    if (wider > 0.001f) grid.y = cells(static_cast<float>(grid.x) / aspect);
    else if (wider < -0.001f) grid.x = cells(static_cast<float>(grid.y) * aspect);
    const engine::Vec2 across = grid;
    // Rounding outwards keeps cells that the region covers in part. In a picture 400 wide, a
    // region from 100 to 300 on a grid 64 wide takes columns 16 to 47.
    return Grab(source, grid, glm::floor(low / size * across),
                glm::min(glm::ceil((low + extent) / size * across), across));
}

// A bin of colours, or a cluster of bins.
struct ColorSumAndCount {
    Vec3 SummedColor{0};
    int Count = 0;

    void Add(Vec3 sum, int count) {
        SummedColor += sum;
        Count += count;
    }
    Vec3 Average() const { return SummedColor / static_cast<float>(Count); }
};

// Equally full ones keep their order.
void SortFullestFirst(std::vector<ColorSumAndCount>& groups) {
    std::ranges::stable_sort(groups, std::greater(), &ColorSumAndCount::Count);
}

std::vector<ColorSumAndCount> BinsOf(const std::vector<Cell>& cells, const DominantColorRules& rules) {
    const int hues = std::max(1, rules.binCountPerHue), steps = std::max(1, rules.binCountPerSatVal);
    const auto step = [](float part, int count) {
        // A part of exactly 1 would land one past the end, so it is clamped into the last step:
        // with 8 steps, 8 becomes 7.
        return std::clamp(static_cast<int>(part * static_cast<float>(count)), 0, count - 1);
    };
    std::vector<ColorSumAndCount> bins;
    std::unordered_map<int, std::size_t> places;
    for (const Cell& cell : cells) {
        if (cell.w == 0) continue;
        const Vec3 rgb = RgbOf(cell), hsv = ToHsv(rgb);
        // The three steps act as digits of one number, so different bins get different keys. With
        // 16 hues and 8 steps, pure red has steps 0, 7 and 7 and the key 63.
        const int key = (step(hsv.x, hues) * steps + step(hsv.y, steps)) * steps + step(hsv.z, steps);
        // The map holds positions in `bins`, which stay valid as the vector grows. Bins lie in the
        // order they were first seen, so ties do not depend on the hash order.
        const auto [place, isNew] = places.try_emplace(key, bins.size());
        if (isNew) bins.emplace_back();
        bins[place->second].Add(rgb, 1);
    }
    SortFullestFirst(bins);
    return bins;
}

// A bin joins the first cluster that is near enough, and moves it.
std::vector<ColorSumAndCount> ClustersOf(const std::vector<ColorSumAndCount>& bins, float threshold) {
    std::vector<ColorSumAndCount> clusters;
    std::vector<Vec3> centres;
    // Bins arrive fullest first, so the most common colours found the clusters and rarer ones join
    // them. Another order could give other clusters, as each join moves the centre.
    for (const ColorSumAndCount& bin : bins) {
        const Vec3 hsv = ToHsv(bin.Average());
        const auto near = std::ranges::find_if(centres, [&](Vec3 centre) {
            Vec3 apart = glm::abs(hsv - centre);
            // Hues 0.98 and 0.02 differ by 0.96 directly but by 0.04 the short way.
            apart.x = std::min(apart.x, 1 - apart.x);  // hues go round
            return glm::length(apart) < threshold;
        });
        const auto place = static_cast<std::size_t>(near - centres.begin());
        // No centre was near enough. Both vectors grow together, because a cluster and its centre
        // share one index.
        if (place == clusters.size()) {
            clusters.emplace_back();
            centres.emplace_back();
        }
        clusters[place].Add(bin.SummedColor, bin.Count);
        centres[place] = ToHsv(clusters[place].Average());
    }
    SortFullestFirst(clusters);
    return clusters;
}

Color NothingSampled(const std::string& kind) {
    engine::LogWarning("No non-transparent pixels sampled for " + kind +
                       " color. Returning transparent black (0,0,0,0).");
    return kNothing;
}

Color GetAverageColor(const std::vector<Cell>& cells) {
    Vec3 sum(0);
    // Alpha plays no part here: clear cells count with whatever colour they hold, unless the
    // caller removed them.
    for (const Cell& cell : cells) sum += RgbOf(cell);
    return cells.empty() ? kNothing : Opaque(sum / static_cast<float>(cells.size()));
}

// Of equally frequent ones, the first to be seen that often.
Color GetDominantColor(const std::vector<Cell>& cells) {
    std::unordered_map<int, int> counts;
    Cell dominant(0);
    int best = 0;
    for (const Cell& cell : cells) {
        // The key packs three bytes and leaves alpha out, so cells that differ just in alpha count
        // as one colour.
        if (const int count = ++counts[cell.x << 16 | cell.y << 8 | cell.z]; count > best) {
            best = count;
            dominant = cell;
        }
    }
    return Opaque(RgbOf(dominant));
}

}  // namespace

Color Texture2DExtensions::SampleAverageColor(const engine::Texture& source, glm::ivec2 sampleSize,
                                              engine::Rect sampleRegion, bool ignoreFullyTransparent) {
    std::vector<Cell> cells = GrabRegion(source, sampleSize, sampleRegion);
    if (ignoreFullyTransparent) std::erase_if(cells, [](const Cell& cell) { return cell.w == 0; });
    return cells.empty() ? NothingSampled("average") : GetAverageColor(cells);
}

Color Texture2DExtensions::SampleDominantColor(const engine::Texture& source, glm::ivec2 sampleSize,
                                               engine::Rect sampleRegion, const DominantColorRules& rules) {
    const std::vector<ColorSumAndCount> clusters =
        ClustersOf(BinsOf(GrabRegion(source, sampleSize, sampleRegion), rules), rules.hsvSimilarityThreshold);
    if (clusters.empty()) return NothingSampled("dominant");
    const auto brightness = [](const ColorSumAndCount& cluster) { return ToHsv(cluster.Average()).z; };
    // Clusters are sorted fullest first, so the first fit is the largest. With 40 cells at
    // brightness 0.3 and 10 at 0.8, a minimum of 0.5 picks the second; a minimum of 0.9 fits
    // neither, and the brightest, again the second, is taken.
    const auto fitting = std::ranges::find_if(
        clusters, [&](float v) { return v >= rules.minBrightnessThreshold && v <= rules.maxBrightnessThreshold; },
        brightness);
    return Opaque(
        (fitting != clusters.end() ? fitting : std::ranges::max_element(clusters, {}, brightness))->Average());
}

Color Texture2DExtensions::SampleColor(const engine::Texture& source, glm::ivec2 sampleSize,
                                       ColorSampleType sampleType) {
    // Here the sample size is the grid itself, without adjustment to the picture's shape.
    const std::vector<Cell> cells = Grab(source, sampleSize, {0, 0}, sampleSize);
    return sampleType == ColorSampleType::Dominant ? GetDominantColor(cells) : GetAverageColor(cells);
}

Color WithValue(Color color, float value) {
    const float strongest = std::max({color.r, color.g, color.b});
    // Scaling the channels alike keeps hue and saturation: (0.5, 0.25, 0) with value 1 becomes (1,
    // 0.5, 0). Black has no proportions to keep and turns into a grey of that value.
    return Opaque(strongest <= 0 ? Vec3(value) : Vec3(color.r, color.g, color.b) * (value / strongest));
}

Color ColorUtilities::HexToColor(const std::string& hex) {
    try {
        return Color::FromHex(hex);
    } catch (const std::exception&) {
        engine::LogError("Invalid hex color: " + hex);
        return {1, 0, 1, 1};
    }
}

}  // namespace game
