/*
 * This theme keeps its scenery as lists of colours and references to sprites, and overrides the
 * hooks for a change of background, the first frame and three stages of a tile hit. The hooks
 * receive the tile itself, and DecorOf takes one to find the figure that belongs to it.
 */
#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/variants/ReactingTheme.h"

namespace game {

// Declaring the name is enough here, since the class holds only references and pointers to it.
class ThemeCapybaraAnimDecor;

// A figure under each lane, and lights in the mood's colours.
class ThemeCapybara : public ReactingTheme {
public:
    std::vector<engine::Color> _perfectLinePhaseColor, _bottomBlurColors, _capyAnimHilightColors;  // four each
    engine::Ref<engine::SpriteRenderer> _bottomBlur;
    std::vector<engine::Ref<ThemeCapybaraAnimDecor>> _animDecors;  // by lane
    std::vector<engine::Ref<engine::SpriteRenderer>> _perfectLineSprites;

    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeCapybara, _perfectLinePhaseColor, _bottomBlurColors, _capyAnimHilightColors, _bottomBlur,
              _animDecors, _perfectLineSprites)

protected:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnTileHitStart(TileBase& tile, engine::Vec3 position) override;
    void OnTileHitComplete(TileBase& tile) override;
    void OnTileHitEnd(TileBase& tile, engine::Vec3 position) override;

private:
    ThemeCapybaraAnimDecor* DecorOf(const TileBase& tile) const;
};

}  // namespace game
