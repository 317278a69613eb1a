/*
 * Covers an area with textured quads of four corners each. Simple and filled sprites are one
 * rectangle, whole or cut; the others are divided by their borders into three stretches per axis,
 * whose middle may be repeated as tiles. Position and texture coordinates are cut by the same
 * share, so a cut shows less of the picture instead of squeezing it.
 */
#include "engine/draw/SpriteShape.h"

#include "engine/draw/Sprite.h"

namespace engine {
namespace {

constexpr std::size_t kMostTiles = 16384;  // a tiny tile in a large area would fill the memory

// A stretch along one axis: from where to where, in the area and on the texture.
struct Stretch {
    float at, to, uv, uvTo;
};

// Adds one quad, counter-clockwise from the lower left. An empty stretch adds nothing, so callers
// need not check for borders of 0.
void Piece(std::vector<Corner>& corners, const Stretch& x, const Stretch& y) {
    if (x.to <= x.at || y.to <= y.at) return;
    corners.push_back({{x.at, y.at}, {x.uv, y.uv}});
    corners.push_back({{x.to, y.at}, {x.uvTo, y.uv}});
    corners.push_back({{x.to, y.to}, {x.uvTo, y.uvTo}});
    corners.push_back({{x.at, y.to}, {x.uv, y.uvTo}});
}

// One axis of a bordered sprite: lower border, middle, upper border.
struct Axis {
    Stretch low, middle, high;
    float tile;  // the middle's length when it is not stretched
};
// `low` and `high` are in pixels of the texture, `unit` is the length of one. With 100 pixels,
// borders 20 and 30, unit 0.01 and length 2 from 0, the middle runs from 0.2 to 1.7, its tile is
// 0.5, and the texture is cut at 0.2 and 0.7.
Axis Divide(float at, float length, float uv, float uvLength, float pixels, float low, float high, float unit) {
    const float borders = (low + high) * unit;
    // In a length of 0.25 those borders of 0.5 shrink by half, to 0.1 and 0.15, and the middle is
    // empty.
    const float squeeze = borders > length && borders > 0 ? length / borders : 1;  // too small: only borders are left
    const float uvLow = pixels > 0 ? uv + uvLength * low / pixels : uv;
    const float uvHigh = pixels > 0 ? uv + uvLength * (1 - high / pixels) : uv;
    const float from = at + low * unit * squeeze, to = at + length - high * unit * squeeze;
    return {{at, from, uv, uvLow},
            {from, to, uvLow, uvHigh},
            {to, at + length, uvHigh, uv + uvLength},
            (pixels - low - high) * unit};
}

std::vector<Stretch> Tiles(const Axis& axis, const SpriteShape& shape) {
    const float length = axis.middle.to - axis.middle.at;
    // With nothing to repeat, the middle stays one piece; Piece drops it if it is empty.
    if (length <= 0 || axis.tile <= 0) return {axis.middle};
    // Length 1.8 with tiles of 0.5 gives 3.6: three whole tiles and one cut to 0.6 of the picture.
    // Adaptive with threshold 0.5 makes it 4 whole tiles of 0.45 each.
    float count = length / axis.tile;
    if (shape.tileMode == TileMode::Adaptive) {
        const float whole = std::floor(count);
        // At least 1, since a count of 0 would divide by zero in `step`.
        count = std::max(1.0f, count - whole >= shape.adaptiveThreshold ? whole + 1 : whole);
    }
    if (count > static_cast<float>(kMostTiles)) return {axis.middle};
    std::vector<Stretch> tiles;
    const float step = length / count, uvLength = axis.middle.uvTo - axis.middle.uv;
    // The small slack keeps a rounding error from adding a sliver of a tile.
    for (float i = 0; i < count - 1e-4f; ++i) {
        const float part = std::min(1.0f, count - i), at = axis.middle.at + i * step;
        tiles.push_back({at, at + part * step, axis.middle.uv, axis.middle.uv + part * uvLength});
    }
    return tiles;
}

// The rectangle is walked around its edge from one ray to another, as if it were a square.
void Wedge(std::vector<Corner>& corners, const Stretch& x, const Stretch& y, Vec2 center, float from, float sweep) {
    // Takes a point of the unit square to its place in the area and on the texture.
    const auto corner = [&](Vec2 p) -> Corner {
        return {{x.at + (x.to - x.at) * p.x, y.at + (y.to - y.at) * p.y},
                {x.uv + (x.uvTo - x.uv) * p.x, y.uv + (y.uvTo - y.uv) * p.y}};
    };
    // Where the ray from the centre leaves the unit square. From (0.5, 0.5), turn 0 reaches 0.5 to
    // (1, 0.5). The starting reach of 4 exceeds any distance within the square, and an axis the
    // ray hardly moves along is skipped, as it would divide by almost zero.
    const auto edge = [center](float turn) {
        const float angle = turn * 2 * glm::pi<float>();
        const Vec2 way(std::cos(angle), std::sin(angle));
        float reach = 4;
        for (int i = 0; i < 2; ++i) {
            if (way[i] > 1e-6f) reach = std::min(reach, (1 - center[i]) / way[i]);
            if (way[i] < -1e-6f) reach = std::min(reach, -center[i] / way[i]);
        }
        return center + way * reach;
    };
    // turns at which a corner lies on the way, seen from the centre
    std::vector<float> turns{from, from + sweep};
    // Without a stop at each corner passed, a straight line between two rays would cut it off.
    for (const Vec2 p : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
        if (p == center) continue;
        const float turn = std::atan2(p.y - center.y, p.x - center.x) / (2 * glm::pi<float>());
        // The angle is known only up to whole turns, so each is tried. For a sweep from 0.75 to
        // 1.25 the corner (1, 1), at 0.125 from the middle, counts as 1.125. Those on the very
        // ends are left out, as the ends are in the list already.
        for (float t = turn - 1; t < from + sweep - 1e-5f; ++t) {
            if (t > from + 1e-5f) turns.push_back(t);
        }
    }
    std::sort(turns.begin(), turns.end());
    // One quad spans two steps of the fan. With four turns the first takes 0, 1, 2 and the second
    // 2, 3, 3: an odd step at the end repeats its last point and is a triangle.
    for (std::size_t i = 0; i + 1 < turns.size(); i += 2) {
        const Vec2 last = edge(turns[std::min(i + 2, turns.size() - 1)]);
        for (const Vec2 p : {center, edge(turns[i]), edge(turns[i + 1]), last}) corners.push_back(corner(p));
    }
}

void Fill(std::vector<Corner>& corners, const SpriteShape& shape, Stretch x, Stretch y) {
    const float amount = std::clamp(shape.fillAmount, 0.0f, 1.0f);
    if (amount <= 0) return;
    const bool along = shape.fillMethod == FillMethod::Horizontal;
    if (along || shape.fillMethod == FillMethod::Vertical) {
        Stretch& s = along ? x : y;
        const bool fromEnd = shape.fillFrom == (along ? FillFrom::Right : FillFrom::Top);
        // From the right with amount 0.25 the cut is at 0.75, and the start moves there; from the
        // left the end moves to 0.25.
        const float cut = fromEnd ? 1 - amount : amount;
        const float at = s.at + (s.to - s.at) * cut, uv = s.uv + (s.uvTo - s.uv) * cut;
        (fromEnd ? s.at : s.to) = at;
        (fromEnd ? s.uv : s.uvTo) = uv;
        return Piece(corners, x, y);
    }
    if (amount >= 1) return Piece(corners, x, y);
    // Centre and first ray (in turns) of each origin, counter-clockwise.
    struct Start {
        Vec2 center;
        float turn;
    };
    // The share of a turn that a full amount sweeps. The index needs the radial methods to follow
    // one another in the enum, from Radial90 on, in this order.
    static constexpr float kFull[] = {0.25f, 0.5f, 1};
    const float full = kFull[static_cast<int>(shape.fillMethod) - static_cast<int>(FillMethod::Radial90)];
    // The same four numbers mean corners for Radial90, and sides for the other radial methods.
    const int side = static_cast<int>(shape.fillFrom) % 4;
    Start start;
    if (shape.fillMethod == FillMethod::Radial90) {
        static const Start corner[] = {{{0, 0}, 0}, {{1, 0}, 0.25f}, {{1, 1}, 0.5f}, {{0, 1}, 0.75f}};
        start = corner[side];
    } else if (shape.fillMethod == FillMethod::Radial180) {
        static const Start middle[] = {{{0, 0.5f}, -0.25f}, {{0.5f, 0}, 0}, {{1, 0.5f}, 0.25f}, {{0.5f, 1}, 0.5f}};
        start = middle[side];
    } else {
        start = {{0.5f, 0.5f}, std::array{0.5f, 0.75f, 0.0f, 0.25f}[static_cast<std::size_t>(side)]};
    }
    const float sweep = full * amount;
    // Wedge goes counter-clockwise only, so a clockwise fill keeps its far end and moves its
    // start. Radial90 from the lower left at half sweeps 0.125: from 0.125 to 0.25 clockwise, from
    // 0 to 0.125 otherwise.
    Wedge(corners, x, y, start.center, shape.clockwise ? start.turn + full - sweep : start.turn, sweep);
}

}  // namespace

// Adds to `corners` without clearing them. `unit` is the length of one texture pixel in the
// measure of `area`.
void Cover(std::vector<Corner>& corners, const Sprite& sprite, const SpriteShape& shape, const Rect& area, float unit) {
    const Rect uv = sprite.Uv(), pixels = sprite.PixelRect();
    const Stretch wide{area.x, area.Right(), uv.x, uv.Right()}, high{area.y, area.Top(), uv.y, uv.Top()};
    if (shape.mode == SpriteMode::Simple) return Piece(corners, wide, high);
    if (shape.mode == SpriteMode::Filled) return Fill(corners, shape, wide, high);

    const SpriteFacts& facts = sprite.Facts();
    const auto [left, top, right, bottom] = facts.border;
    const float s = facts.scale;
    // Borders are given in pixels of the drawing: 10 at scale 2 are 20 of the texture. The
    // vertical axis counts upwards, so the bottom border is its low one.
    const Axis x = Divide(area.x, area.width, uv.x, uv.width, pixels.width, left * s, right * s, unit);
    const Axis y = Divide(area.y, area.height, uv.y, uv.height, pixels.height, bottom * s, top * s, unit);
    std::vector<Stretch> across{x.middle}, up{y.middle};
    if (shape.mode == SpriteMode::Tiled) {
        across = Tiles(x, shape);
        up = Tiles(y, shape);
        // Each axis can pass its own limit and the product still be too much: 200 by 100 tiles are
        // 20000, so both middles are stretched instead.
        if (across.size() * up.size() > kMostTiles) across = {x.middle}, up = {y.middle};
    }
    // Row by row from below. The four outer corners stay single, while the borders between them
    // repeat along with the tiles.
    Piece(corners, x.low, y.low);
    for (const Stretch& a : across) Piece(corners, a, y.low);
    Piece(corners, x.high, y.low);
    for (const Stretch& b : up) {
        Piece(corners, x.low, b);
        if (shape.fillsCenter) {
            for (const Stretch& a : across) Piece(corners, a, b);
        }
        Piece(corners, x.high, b);
    }
    Piece(corners, x.low, y.high);
    for (const Stretch& a : across) Piece(corners, a, y.high);
    Piece(corners, x.high, y.high);
}

}  // namespace engine
