#pragma once
#include "engine/base/math/Math.h"

namespace engine {

class Material;
class ShaderValues;
class Texture;

// A colour in four bytes, straight alpha.
struct Tint {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;
    Tint() = default;
    Tint(Color c) : r(Byte(c.r)), g(Byte(c.g)), b(Byte(c.b)), a(Byte(c.a)) {}
    static std::uint8_t Byte(float v) { return static_cast<std::uint8_t>(std::clamp(v, 0.0f, 1.0f) * 255.0f + 0.5f); }
    friend bool operator==(const Tint&, const Tint&) = default;
};

struct Vertex {
    Vec3 at{0};
    Vec2 uv{0};  // on the texture, (0, 0) at its lower left
    Tint color;
};

enum class Blend : std::uint8_t { Normal, Add, Multiply };
DESCRIBED_ENUM(Blend, Normal, Add, Multiply)

// Masks use the stencil buffer: a number for each pixel, 0 at first. `Raise` draws no colour but adds one wherever the
// shape is not clear and the number equals `level`; `Lower` takes it away again, with the same shape. `Inside` draws
// only where the number is at least `level`, `Outside` only where it is less.
//
//     list.Quads({.texture = t, .masking = Masking::Raise, .level = 0}, frame);
//     list.Quads({.texture = t, .masking = Masking::Inside, .level = 1}, content);
//     list.Quads({.texture = t, .masking = Masking::Lower, .level = 1}, frame);
enum class Masking : std::uint8_t { None, Inside, Outside, Raise, Lower };

// What a shape is painted with. Consecutive shapes with equal paint share a draw call, also Blend::Normal with
// Blend::Add. What it points to must not change until the list is drawn, later in the same frame.
struct Paint {
    const Texture* texture = nullptr;      // none: plain colour
    const Material* material = nullptr;    // none: the texture times the colour
    const ShaderValues* values = nullptr;  // go before the material's
    const Mat4* object = nullptr;          // its place in the world, for materials that ask for it
    Blend blend = Blend::Normal;           // without a material, which has its own
    const Rect* clip = nullptr;            // in the list's coordinates; what lies outside is not drawn
    Masking masking = Masking::None;
    std::uint8_t level = 1;
};

// Shapes in the order they are seen, later ones above. Renderers fill one for each camera, canvases one for the screen.
//
//     list.Quads({.texture = sprite->texture.Get()}, corners);   // four for each quad, counter-clockwise
class DrawList {
public:
    void Quads(const Paint& paint, std::span<const Vertex> corners);
    void Triangles(const Paint& paint, std::span<const Vertex> vertices, std::span<const std::uint32_t> indices);
    // Masks belong to whoever raised them. True when they were another's: they are gone, and must be drawn anew.
    bool TakeMasks(const void* owner);
    void Clear();

    // --- what the GPU is told
    struct Call {
        Paint paint{};
        unsigned picture = 0;
        std::optional<Rect> clip{};
        std::uint32_t firstIndex = 0, indices = 0;
        bool clearsMasks = false;
    };
    struct Point {  // a vertex with its place on the page and its colour multiplied by alpha
        Vec3 at;
        Vec2 uv;
        std::uint32_t color;
    };
    const std::vector<Call>& Calls() const { return calls_; }
    const std::vector<Point>& Points() const { return points_; }
    const std::vector<std::uint32_t>& Indices() const { return indices_; }

private:
    std::uint32_t Begin(const Paint& paint, std::span<const Vertex> vertices, std::size_t indices);
    std::vector<Call> calls_;
    std::vector<Point> points_;
    std::vector<std::uint32_t> indices_;
    const void* maskOwner_ = nullptr;
};

}  // namespace engine
