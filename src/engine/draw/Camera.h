#pragma once
#include "engine/draw/Texture.h"
#include "engine/scene/Component.h"

namespace engine {

enum class CameraClear : std::uint8_t { Color, Nothing };
DESCRIBED_ENUM(CameraClear, Color, Nothing)

// Shows a part of the world on the screen or in a texture. Where its object stands is the middle of the picture.
// Pixels are those of the phone's screen (or of the texture), from the lower left; viewport places go from 0 to 1.
class Camera final : public Component {
public:
    float orthographicSize = 5;  // half the height of what it sees, in units
    float depth = 0;             // cameras draw in this order
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 1};
    std::uint32_t cullingMask = ~0u;  // a bit for each layer of objects
    Rect viewport{0, 0, 1, 1};        // its part of the screen
    Ref<Texture> target;              // none: the screen
    bool overlay = false;             // draws only in the stack of others, over what they have drawn
    std::vector<Ref<Camera>> stack;   // overlays that follow this one; the absent and the inactive are passed over

    static Camera* Main();  // the first active one whose object is tagged "MainCamera"

    Rect PixelRect() const;
    float Aspect() const;  // width by height
    // The third number is the distance in front of the camera.
    Vec3 ScreenToWorld(Vec3 pixels) const { return ViewportToWorld(ScreenToViewport(pixels)); }
    Vec3 WorldToScreen(Vec3 world) const { return ViewportToScreen(WorldToViewport(world)); }
    Vec3 ScreenToViewport(Vec3 pixels) const;
    Vec3 ViewportToScreen(Vec3 place) const;
    Vec3 ViewportToWorld(Vec3 place) const;
    Vec3 WorldToViewport(Vec3 world) const;
    Mat4 ToClip() const;       // from the world
    Rect VisibleArea() const;  // what it sees, in the world; for a turned one what lies around that

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Camera, orthographicSize, depth, clear, background, cullingMask, viewport, target, overlay, stack)
};

}  // namespace engine
