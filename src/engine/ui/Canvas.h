#pragma once
#include "engine/draw/Renderer.h"
#include "engine/input/Pointer.h"
#include "engine/ui/RectBox.h"

namespace engine {

class Camera;
class Graphic;
class Mask;

enum class CanvasMode : std::uint8_t {
    Screen,  // over all that cameras show
    Camera,  // fills what a camera sees, at a distance from it; without a camera it is a Screen one
    World    // stands where its object is
};
enum class CanvasMatch : std::uint8_t {
    Expand,  // never smaller than the reference
    Shrink,  // never larger
    Blend    // between fitting its width and its height, see `blend`
};
DESCRIBED_ENUM(CanvasMode, Screen, Camera, World)
DESCRIBED_ENUM(CanvasMatch, Expand, Shrink, Blend)

// Shows the graphics on its object and below it, later ones above. On the phone's own screen one of its units is one
// pixel; on others it is scaled so that at least 1080 by 1920 of them fit.
//
// A canvas inside another is drawn with that one, unless it sorts by itself.
class Canvas final : public Renderer {
public:
    static constexpr int kCreationOrder = -9000;  // before whoever reads a size
    CanvasMode mode = CanvasMode::Screen;
    Ref<Camera> camera;   // of mode Camera; fingers reach a World one through it, too. None: the main one
    float distance = 10;  // from that camera
    Vec2 reference{1080, 1920};
    CanvasMatch match = CanvasMatch::Expand;
    float blend = 0;     // 0 fits the width, 1 the height
    float scale = 0;     // pixels of the screen for one of its own; 0: whatever fits the reference
    bool sorts = false;  // an inner one: by its own layer and order

    static Canvas* Of(const Entity& object);      // the nearest one above, or on it
    static float PixelsOf(const Entity& object);  // of the screen, for one unit of its canvas
    void Fit();                                   // to the screen or camera; each frame does it, too
    float PixelsPerUnit() const;
    bool IsRoot() const;  // not drawn with another one
    Camera* SeenThrough() const;
    Vec2 ToScreen(Vec3 world) const;
    Vec3 ToWorld(Vec2 screen) const;
    static Vec2 PointOn(const Entity& object, Vec2 screen);  // where a finger is, in the object's own coordinates

    bool OnScreen() const override;
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;
    bool SeenBy(const Camera& camera) const override;
    void Collect(Vec2 screen, int drawnBefore, std::vector<PointerHit>& hits) const;
    int Count() const { return static_cast<int>(pieces_.size()); }  // of what it showed last

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Canvas, mode, camera, distance, reference, match, blend, scale, sorts)

private:
    // What is drawn, in order. A mask comes before and after what it covers.
    struct Piece {
        enum class Is : std::uint8_t { Shape, Mask, MaskEnd, Soft } is = Is::Shape;
        const RectBox* box = nullptr;
        const Graphic* graphic = nullptr;  // of shapes
        float alpha = 1;
        bool touchable = true;
        int mask = -1;           // the piece that begins the innermost mask around it
        int clip = -1;           // the innermost rectangle around it
        int soft = -1;           // the piece of the innermost soft mask around it
        std::uint8_t level = 0;  // of masks around it
    };
    struct Clip {
        Rect area;  // in the world; what all frames around leave over
        Rect frame;
        Vec4 fades{0};
        int outer = -1;
    };
    struct Surroundings;
    void Gather() const;
    void Gather(const Entity& object, Surroundings around) const;
    void Draw(DrawList& list, const Piece& piece) const;
    void DrawMask(DrawList& list, const Piece& piece) const;
    int AddClip(const RectBox& box, const Mask& mask, int outer) const;
    std::vector<Vertex>& Shape(const Graphic& graphic, float alpha) const;
    bool Meets(const Piece& piece, Vec3 world) const;
    bool UsesScreen() const;
    mutable std::vector<Piece> pieces_;
    mutable std::vector<Clip> clips_;
};

}  // namespace engine
