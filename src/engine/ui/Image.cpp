#include "engine/ui/Image.h"

#include "engine/draw/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

Vec2 Image::NativeSize() const {
    const Sprite* shown = Shown();
    if (!shown) return Vec2(0);
    return Vec2(shown->PixelRect().width, shown->PixelRect().height) / shown->Facts().scale;
}
void Image::TakeNativeSize() {
    if (sprite) Box().SetSize(NativeSize());
}
Sprite* Image::Shown() const {
    const Control* control = Box().parts.control;
    Sprite* other = control ? control->Shown() : nullptr;
    return other ? other : sprite.Get();
}
Rect Image::ShownArea() const {
    const Rect box = Box().Area();
    const Vec2 size = NativeSize();
    if (!keepsAspect || size.x <= 0 || size.y <= 0) return box;
    const float scale = std::min(box.width / size.x, box.height / size.y);
    const Vec2 taken = size * scale, pivot = Box().Pivot();
    return {box.x + (box.width - taken.x) * pivot.x, box.y + (box.height - taken.y) * pivot.y, taken.x, taken.y};
}

const Texture* Image::Picture() const {
    const Sprite* shown = Shown();
    return shown ? shown->GetTexture() : nullptr;
}

// What of the sprite shows when it covers an area of another shape.
Vec2 Image::PartThatCovers(const Rect& area) const {
    const Vec2 size = NativeSize();
    if (area.width <= 0 || area.height <= 0 || size.x <= 0 || size.y <= 0) return Vec2(1);
    const float wide = area.width / area.height * size.y / size.x;
    return wide > 1 ? Vec2(1, 1 / wide) : Vec2(wide, 1);
}

// A fan around the middle, and a ring one pixel wide that fades out.
void Image::FillRounded(std::vector<Vertex>& corners, const Rect& area, const Rect& uv, Tint tint) const {
    constexpr int kSteps = 8;  // for each corner; even
    constexpr float kSoft = 1;
    constexpr std::size_t kPoints = 4 * (kSteps + 1);
    static const std::array<Vec2, kPoints> ways = [] {
        std::array<Vec2, kPoints> all;
        for (std::size_t i = 0; i < kPoints; ++i) {
            const float corner = static_cast<float>(i / (kSteps + 1)), step = static_cast<float>(i % (kSteps + 1));
            const float angle = (corner + step / kSteps) * glm::half_pi<float>();
            all[i] = {std::cos(angle), std::sin(angle)};
        }
        return all;
    }();
    const float radius = std::min({rounds, area.width / 2, area.height / 2});
    Tint clear = tint;
    clear.a = 0;
    const auto vertex = [&](Vec2 at, Tint color) -> Vertex {
        const Vec2 part((at.x - area.x) / area.width, (at.y - area.y) / area.height);
        return {Vec3(at, 0), {uv.x + part.x * uv.width, uv.y + part.y * uv.height}, color};
    };
    const auto point = [&](std::size_t i, float beyond) {
        const std::size_t corner = i % kPoints / (kSteps + 1);
        const Vec2 center(corner == 0 || corner == 3 ? area.Right() - radius : area.x + radius,
                          corner < 2 ? area.Top() - radius : area.y + radius);
        return center + ways[i % kPoints] * (radius + beyond);
    };
    const Vertex middle = vertex(area.Center(), tint);
    corners.reserve(corners.size() + kPoints * 6);
    for (std::size_t i = 0; i < kPoints; i += 2) {
        for (const Vertex& v : {middle, vertex(point(i, -kSoft / 2), tint), vertex(point(i + 1, -kSoft / 2), tint),
                                vertex(point(i + 2, -kSoft / 2), tint)}) {
            corners.push_back(v);
        }
    }
    for (std::size_t i = 0; i < kPoints; ++i) {
        for (const Vertex& v : {vertex(point(i, -kSoft / 2), tint), vertex(point(i, kSoft / 2), clear),
                                vertex(point(i + 1, kSoft / 2), clear), vertex(point(i + 1, -kSoft / 2), tint)}) {
            corners.push_back(v);
        }
    }
}

// In a small window a fine line would fall between two rows of pixels, and come and go as its list is scrolled.
static void KeepLineSeen(Rect& r, const Entity& owner) {
    constexpr float kFine = 4;
    if (std::min(r.width, r.height) >= kFine || r.width <= 0 || r.height <= 0) return;
    const float pixels = Canvas::PixelsOf(owner);
    if (pixels <= 0) return;
    const Vec2 more = glm::max(Vec2(1 / pixels) - Vec2(r.width, r.height), Vec2(0));
    r = {r.x - more.x / 2, r.y - more.y / 2, r.width + more.x, r.height + more.y};
}

// The length of a pixel of its texture. Borders that are only on the left and right grow with the height, so that a
// pill is round at any size; a scale of its own is kept.
static float UnitOf(const Image& image, const Sprite& shown, const Rect& area) {
    const auto [left, top, right, bottom] = shown.Facts().border;
    const bool isPill = image.mode == SpriteMode::Sliced && top + bottom == 0 && left + right > 0;
    const float grown = isPill && image.pixelScale == 1 ? area.height / image.NativeSize().y : 0;
    return (grown > 0 ? grown : image.pixelScale) / shown.Facts().scale;
}

void Image::Fill(std::vector<Vertex>& corners) const {
    const Rect area = ShownArea();
    const Tint tint(color);
    const Sprite* shown = Shown();
    if (rounds > 0) {
        Rect uv = shown ? shown->Uv() : Rect{0, 0, 1, 1};
        const Vec2 middle = uv.Center(), seen = shown && covers ? PartThatCovers(area) : Vec2(1);
        uv.width *= seen.x, uv.height *= seen.y;
        uv.x = middle.x - uv.width / 2, uv.y = middle.y - uv.height / 2;
        return FillRounded(corners, area, uv, tint);
    }
    if (!shown) {
        const bool filled = mode == SpriteMode::Filled;
        const float part = filled ? std::clamp(fillAmount, 0.0f, 1.0f) : 1;
        const bool across = fillMethod == FillMethod::Horizontal;
        Rect r = area;
        if (across) r.width *= part;
        else r.height *= part;
        if (across && fillFrom == FillFrom::Right) r.x = area.Right() - r.width;
        if (!across && fillFrom == FillFrom::Top) r.y = area.Top() - r.height;
        if (!filled) KeepLineSeen(r, Owner());
        corners.push_back({{r.x, r.y, 0}, {0, 0}, tint});
        corners.push_back({{r.Right(), r.y, 0}, {1, 0}, tint});
        corners.push_back({{r.Right(), r.Top(), 0}, {1, 1}, tint});
        corners.push_back({{r.x, r.Top(), 0}, {0, 1}, tint});
        return;
    }
    thread_local std::vector<Corner> shape;
    shape.clear();
    Cover(shape, *shown, {mode, tileMode, 0.5f, fillsCenter, fillMethod, fillFrom, clockwise, fillAmount}, area,
          UnitOf(*this, *shown, area));
    const Vec2 twice = area.Center() * 2.0f;
    const Rect uv = shown->Uv();
    const Vec2 seen = covers ? PartThatCovers(area) : Vec2(1);
    const Vec2 middle = uv.Center();
    for (const Corner& c : shape) {
        const Vec2 at(flipX ? twice.x - c.at.x : c.at.x, flipY ? twice.y - c.at.y : c.at.y);
        corners.push_back({Vec3(at, 0), middle + (c.uv - middle) * seen, tint});
    }
}

bool Image::Touches(Vec2 local) const {
    if (!Graphic::Touches(local)) return false;
    if (leastAlpha <= 0 || !Picture()) return true;
    const Rect area = ShownArea();
    Vec2 part((local.x - area.x) / area.width, (local.y - area.y) / area.height);
    if (flipX) part.x = 1 - part.x;
    if (flipY) part.y = 1 - part.y;
    if (!(part.x >= 0 && part.x < 1 && part.y >= 0 && part.y < 1)) return false;
    const Sprite& shown = *Shown();
    const Rect pixels = shown.PixelRect();
    if (mode == SpriteMode::Sliced) {  // borders keep their size
        const float unit = UnitOf(*this, shown, area);
        const auto& border = shown.Facts().border;
        const auto place = [unit](float share, float length, float size, float low, float high) {
            const float at = share * length / unit, whole = length / unit;
            if (at < low || whole <= low + high) return at < low ? at / size : share;
            if (at > whole - high) return 1 - (whole - at) / size;
            return (low + (at - low) / (whole - low - high) * (size - low - high)) / size;
        };
        const float scale = shown.Facts().scale;
        part.x = place(part.x, area.width, pixels.width, border[0] * scale, border[2] * scale);
        part.y = place(part.y, area.height, pixels.height, border[3] * scale, border[1] * scale);
    }
    const Pixels& all = Picture()->Read();
    const int x = std::clamp(static_cast<int>(pixels.x + part.x * pixels.width), 0, all.width - 1);
    const int y = std::clamp(static_cast<int>(pixels.y + part.y * pixels.height), 0, all.height - 1);
    return static_cast<float>(all.At(x, all.height - 1 - y)[3]) / 255 >= leastAlpha;
}

}  // namespace engine
