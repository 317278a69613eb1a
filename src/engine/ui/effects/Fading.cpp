#include "engine/ui/effects/Fading.h"

namespace engine {
namespace {

Vertex Between(const Vertex& a, const Vertex& b, float t) {
    const auto part = [t](std::uint8_t x, std::uint8_t y) {
        return static_cast<std::uint8_t>(glm::mix(static_cast<float>(x), static_cast<float>(y), t) + 0.5f);
    };
    Vertex v{glm::mix(a.at, b.at, t), glm::mix(a.uv, b.uv, t), {}};
    v.color.r = part(a.color.r, b.color.r), v.color.g = part(a.color.g, b.color.g);
    v.color.b = part(a.color.b, b.color.b), v.color.a = part(a.color.a, b.color.a);
    return v;
}

// One side of a piece that was cut: three to five corners.
struct Side {
    std::array<Vertex, 6> at;
    std::size_t count = 0;
    void Add(const Vertex& v) {
        if (count < at.size()) at[count++] = v;
    }
    void WriteTo(std::vector<Vertex>& corners) const {
        if (count < 3) return;
        const auto piece = [&](std::size_t a, std::size_t b, std::size_t c, std::size_t d) {
            for (const std::size_t i : {a, b, c, d}) corners.push_back(at[i]);
        };
        piece(0, 1, 2, std::min<std::size_t>(3, count - 1));
        if (count > 4) piece(0, 3, 4, count - 1);
    }
};

// Cuts all pieces that cross a line.
void Cut(std::vector<Vertex>& corners, int axis, float line) {
    for (std::size_t i = 0, count = corners.size(); i + 3 < count; i += 4) {
        float low = corners[i].at[axis], high = low;
        for (std::size_t k = 1; k < 4; ++k) {
            low = std::min(low, corners[i + k].at[axis]);
            high = std::max(high, corners[i + k].at[axis]);
        }
        if (low > line - 0.01f || high < line + 0.01f) continue;
        Side before, after;
        for (std::size_t k = 0; k < 4; ++k) {
            const Vertex &a = corners[i + k], &b = corners[i + (k + 1) % 4];
            const float from = a.at[axis] - line, to = b.at[axis] - line;
            if (from <= 0) before.Add(a);
            if (from >= 0) after.Add(a);
            if (from * to < 0) {
                const Vertex cut = Between(a, b, from / (from - to));
                before.Add(cut);
                after.Add(cut);
            }
        }
        const std::size_t end = corners.size();
        before.WriteTo(corners);
        after.WriteTo(corners);
        if (corners.size() == end) continue;
        std::copy(corners.end() - 4, corners.end(), corners.begin() + static_cast<std::ptrdiff_t>(i));
        corners.resize(corners.size() - 4);
    }
}

}  // namespace

void FadeAtEdges(std::vector<Vertex>& corners, const Rect& frame, Vec4 fades) {
    const float low[] = {frame.x, frame.y}, high[] = {frame.Right(), frame.Top()};
    const float lowFade[] = {fades.x, fades.w}, highFade[] = {fades.z, fades.y};
    // Where both directions fade, more cuts keep the corners round.
    const int cuts = (fades.x > 0 || fades.z > 0) && (fades.y > 0 || fades.w > 0) ? 4 : 1;
    for (int axis = 0; axis < 2; ++axis) {
        for (int cut = 0; cut <= cuts; ++cut) {
            const float part = static_cast<float>(cut) / static_cast<float>(cuts);
            if (lowFade[axis] > 0) Cut(corners, axis, low[axis] + lowFade[axis] * part);
            if (highFade[axis] > 0) Cut(corners, axis, high[axis] - highFade[axis] * part);
        }
    }
    for (Vertex& v : corners) {
        float seen = 1;
        for (int axis = 0; axis < 2; ++axis) {
            if (lowFade[axis] > 0) seen *= std::clamp((v.at[axis] - low[axis]) / lowFade[axis], 0.0f, 1.0f);
            if (highFade[axis] > 0) seen *= std::clamp((high[axis] - v.at[axis]) / highFade[axis], 0.0f, 1.0f);
        }
        if (seen < 1) v.color.a = static_cast<std::uint8_t>(static_cast<float>(v.color.a) * seen + 0.5f);
    }
}

}  // namespace engine
