#pragma once
// The pieces of a template that take a template theme's sprites.
#include "engine/scene/Asset.h"
#include "game/themes/core/ThemeNormal.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/tiles/themed/TileShortCustom.h"

namespace game {

// The sprites of one template theme. Of a tile's list only the first counts.
class OtaThemeAssetContainer : public engine::Asset {
public:
    using Sprites = std::vector<engine::Ref<engine::Sprite>>;
    Sprites TileShortSprites, TileShortTappedSprites, TileShortDecorSprites, TileShortTappedDecorSprites;
    Sprites TileLongSprites, TileLongHoldSprites;
    Sprites ThemeBackgroundSprites;  // by mood
    engine::Ref<engine::Sprite> TileStartSprite;
    DESCRIBED(OtaThemeAssetContainer, TileShortSprites, TileShortTappedSprites, TileShortDecorSprites,
              TileShortTappedDecorSprites, TileLongSprites, TileLongHoldSprites, ThemeBackgroundSprites,
              TileStartSprite)
};

class TemplateTileShort : public TileShortCustom {
public:
    engine::Ref<engine::SpriteRenderer> touchSprite, _decor, _tappedDecor;
    void ApplyAssets(const OtaThemeAssetContainer& container);
    DESCRIBED(TemplateTileShort, touchSprite, _decor, _tappedDecor)
};

class TemplateTileLong : public TileLongDefault {
public:
    void ApplyAssets(const OtaThemeAssetContainer& container);
    DESCRIBED(TemplateTileLong)
};

class TemplateThemeController : public ThemeNormal {
public:
    void ApplyAssets(const OtaThemeAssetContainer& container);
    DESCRIBED(TemplateThemeController)
};

// Writes the sprites into a theme's tree, whose tiles must be a part of it.
void FillTemplateTheme(engine::Entity& theme, const OtaThemeAssetContainer& container);

}  // namespace game
