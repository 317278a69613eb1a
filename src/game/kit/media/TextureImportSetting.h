#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Asset.h"

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

namespace game {

// The engine keeps every texture as RGBA32; the others are blocks that it cannot make.
enum class TextureFormat : int { RGBA32, DXT1, DXT5, BC7, ETC2_RGB, ETC2_RGBA8, ASTC_4x4, ASTC_6x6, ASTC_8x8 };
DESCRIBED_ENUM(TextureFormat, RGBA32, DXT1, DXT5, BC7, ETC2_RGB, ETC2_RGBA8, ASTC_4x4, ASTC_6x6, ASTC_8x8)
enum class TextureWrapMode : int { Repeat, Clamp };
DESCRIBED_ENUM(TextureWrapMode, Repeat, Clamp)
enum class FilterMode : int { Point, Bilinear, Trilinear };
DESCRIBED_ENUM(FilterMode, Point, Bilinear, Trilinear)

class ITextureImportSetting {
public:
    virtual ~ITextureImportSetting() = default;
    virtual void ApplyToTexture(engine::Texture* texture) const = 0;
};

// Prepares a picture that arrives at run time: its sampling, its size and its format.
class TextureImportSetting : public engine::Asset, public ITextureImportSetting {
public:
    int MaxSize = 512;
    game::TextureFormat TextureFormat = game::TextureFormat::RGBA32;
    bool UseCompression = true;  // a block format also wants sides that are powers of two
    TextureWrapMode WrapMode = TextureWrapMode::Clamp;
    game::FilterMode FilterMode = game::FilterMode::Bilinear;

    void ApplyToTexture(engine::Texture* texture) const override;
    glm::ivec2 SizeFor(glm::ivec2 size) const;
    DESCRIBED(TextureImportSetting, MaxSize, TextureFormat, UseCompression, WrapMode, FilterMode)

private:
    bool WantsBlocks() const { return UseCompression && TextureFormat != game::TextureFormat::RGBA32; }
};

// Makes sprites of whole textures, named like them, at 100 pixels a unit. Unused in the game.
struct SpriteFactory {
    // The border is left, bottom, right, top.
    static engine::Sprite& CreateSprite(engine::Texture& texture, engine::Vec2 pivot = engine::Vec2(0.5f),
                                        engine::Vec4 border = engine::Vec4(0));
};

}  // namespace game
