#pragma once
#include "engine/base/types/Ref.h"
#include "engine/draw/Texture.h"

namespace engine {

// What a drawing cannot say of itself; sprites.json beside it does.
struct SpriteFacts {
    std::array<float, 4> border{};  // what does not stretch: left, top, right, bottom, in pixels of the drawing
    Vec2 pivot{0.5f, 0.5f};
    float pixelsPerUnit = 109.76f;
    float scale = 1;  // pixels of the texture for one of the drawing
    DESCRIBED(SpriteFacts, border, pivot, pixelsPerUnit, scale)
};

// A part of a texture and how it lies in the world. TheAssets().Load<Sprite>("pictures/icons/play") is a whole one;
// those made by hand live, like textures, until they are destroyed by hand.
class Sprite final : public Object {
public:
    static Sprite& Make(Texture& texture, const SpriteFacts& facts = {}, std::string name = "");
    // `rect` in pixels of the texture, from its lower left corner.
    static Sprite& Make(Texture& texture, Rect rect, const SpriteFacts& facts = {}, std::string name = "");
    void Destroy();  // its texture stays

    std::string name;
    Texture* GetTexture() const { return texture_.Get(); }
    const Rect& PixelRect() const { return rect_; }
    const SpriteFacts& Facts() const { return facts_; }
    float PixelsPerUnit() const { return facts_.pixelsPerUnit * facts_.scale; }
    Vec2 Size() const { return Vec2(rect_.width, rect_.height) / PixelsPerUnit(); }  // in units
    Rect Uv() const { return uv_; }  // the part of the texture, from 0 to 1

private:
    Sprite() = default;
    static Sprite* Load(const std::string& path);
    static void Drop(Sprite& sprite) { sprite.Destroy(); }
    static const bool isAsset;
    Ref<Texture> texture_;
    std::shared_ptr<Object> kept_;  // the texture, when it came with the sprite
    Rect rect_, uv_;
    SpriteFacts facts_;
};

}  // namespace engine
