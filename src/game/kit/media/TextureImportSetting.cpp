/*
 * Applies wrapping, filtering and a size limit to a texture, and makes sprites from textures.
 * SizeFor works out the target size without touching the texture, and ApplyToTexture rescales when
 * it differs. A block format affects the size alone, since no conversion follows.
 */
#include "game/kit/media/TextureImportSetting.h"

#include <bit>

#include "engine/base/Log.h"
#include "engine/base/math/Numbers.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"

namespace game {
namespace {

int PowerOfTwoBelow(int value) { return static_cast<int>(std::bit_floor(static_cast<unsigned>(std::max(1, value)))); }

// A tie goes to the smaller one.
int NearestPowerOfTwo(int value) {
    const int below = PowerOfTwoBelow(value);
    // For 100 the neighbours are 64 and 128, and 28 is less than 36, so 128 wins; 96 is a tie and
    // gives 64.
    return 2 * below - value < value - below ? 2 * below : below;
}

}  // namespace

glm::ivec2 TextureImportSetting::SizeFor(glm::ivec2 size) const {
    if (const int longer = std::max(size.x, size.y); longer > MaxSize) {
        // With a MaxSize of 2048, 4000 by 1000 becomes 2048 by 512.
        const auto shrunk = [&](int side) { return std::max(1, engine::RoundToInt(1.0 * side * MaxSize / longer)); };
        size = {shrunk(size.x), shrunk(size.y)};
    }
    if (!WantsBlocks()) return size;
    // Rounding can go up past the limit, hence the cap: with a MaxSize of 1000, a side of 900
    // rounds to 1024 and is cut to 512.
    return glm::min(glm::ivec2(NearestPowerOfTwo(size.x), NearestPowerOfTwo(size.y)), PowerOfTwoBelow(MaxSize));
}

void TextureImportSetting::ApplyToTexture(engine::Texture* texture) const {
    if (!texture) return;
    texture->SetRepeats(WrapMode == TextureWrapMode::Repeat);
    texture->SetSmooth(FilterMode != game::FilterMode::Point);
    const glm::ivec2 size(texture->Width(), texture->Height()), wanted = SizeFor(size);
    if (wanted != size) texture->Write(texture->Read().Scaled(wanted.x, wanted.y));
    if (!WantsBlocks()) return;
    const std::string format = engine::TypeOf<game::TextureFormat>().Name(static_cast<int>(TextureFormat));
    engine::LogWarning("Cannot use format " + format + " on this platform. Skipping conversion.");
}

engine::Sprite& SpriteFactory::CreateSprite(engine::Texture& texture, engine::Vec2 pivot, engine::Vec4 border) {
    return engine::Sprite::Make(
        texture, {.border = {border.x, border.w, border.z, border.y}, .pivot = pivot, .pixelsPerUnit = 100},
        texture.name);
}

}  // namespace game
