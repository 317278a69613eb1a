#include "game/themes/loading/TemplateThemeParts.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Assets.h"
#include "game/effects/moods/DynamicBackgroundGroup.h"
#include "game/themes/core/ThemeSkin.h"
#include "game/tiles/start/TileStart.h"

namespace game {
namespace {

engine::Ref<engine::Sprite> FirstOf(const OtaThemeAssetContainer::Sprites& sprites) {
    return sprites.empty() ? nullptr : sprites.front();
}

// The first tile of a kind takes the sprites, if it is made for that.
template <class Kind, class Taker>
void FillFirst(const ThemeController& theme, const OtaThemeAssetContainer& container) {
    const auto first =
        std::ranges::find_if(theme.tiles, [](const auto& tile) { return dynamic_cast<Kind*>(tile.Get()); });
    if (first == theme.tiles.end()) return;
    if (auto* taker = dynamic_cast<Taker*>(first->Get())) taker->ApplyAssets(container);
}

void FillTiles(const ThemeController& theme, const OtaThemeAssetContainer& container) {
    FillFirst<TileShort, TemplateTileShort>(theme, container);
    FillFirst<TileLong, TemplateTileLong>(theme, container);
    if (theme.tileStart && theme.tileStart->sprite) theme.tileStart->sprite->sprite = container.TileStartSprite;
}

// The further kinds of tiles are cut from the same glass.
void FillSkin(ThemeSkin& skin, const OtaThemeAssetContainer& container) {
    skin.pictures["tiles/short"] = FirstOf(container.TileShortSprites);
    skin.pictures["tiles/long"] = FirstOf(container.TileLongSprites);
    skin.pictures["tiles/long-fill"] = FirstOf(container.TileLongHoldSprites);
}

}  // namespace

void TemplateTileShort::ApplyAssets(const OtaThemeAssetContainer& container) {
    if (sprite) sprite->sprite = FirstOf(container.TileShortSprites);
    if (touchSprite) touchSprite->sprite = FirstOf(container.TileShortTappedSprites);
}

void TemplateTileLong::ApplyAssets(const OtaThemeAssetContainer& container) {
    s1 = s2 = s3 = FirstOf(container.TileLongHoldSprites);
    if (spriteLong) spriteLong->sprite = FirstOf(container.TileLongSprites);
    if (holdLayer) holdLayer->sprite = s1;
}

void TemplateThemeController::ApplyAssets(const OtaThemeAssetContainer& container) {
    FillTiles(*this, container);
    moodChangeBgs = container.ThemeBackgroundSprites;
    if (bgSprite) bgSprite->sprite = FirstOf(moodChangeBgs);
}

void FillTemplateTheme(engine::Entity& theme, const OtaThemeAssetContainer& container) {
    // What is worn outlives its loader while the next theme is on its way.
    theme.KeepAlive(engine::TheAssets().Keep(engine::NameOf<engine::Asset>(), container.Path()));
    if (auto* made = theme.Get<TemplateThemeController>()) {
        made->ApplyAssets(container);
    } else if (auto* plain = theme.Get<ThemeController>()) {
        FillTiles(*plain, container);
        if (!container.ThemeBackgroundSprites.empty()) plain->moodChangeBgs = container.ThemeBackgroundSprites;
    }
    if (auto* skin = theme.Get<ThemeSkin>()) FillSkin(*skin, container);
    if (auto* group = theme.GetBelow<DynamicBackgroundGroup>(engine::Inactive::Include)) {
        group->ApplyAssets(container.ThemeBackgroundSprites);
    }
}

}  // namespace game
