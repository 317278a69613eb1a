#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/core/ThemeNormal.h"

namespace game {

// The base of themes that light up or dance when tiles are hit. It hears of the tiles while it is enabled.
class ReactingTheme : public ThemeNormal {
public:
    DESCRIBED(ReactingTheme)

protected:
    void OnEnabled() override;
    virtual void OnTileHitStart(TileBase&, engine::Vec3) {}
    virtual void OnTileHitComplete(TileBase&) {}
    virtual void OnTileHitEnd(TileBase&, engine::Vec3) {}
    virtual void OnRoundOver() {}  // won or lost
    virtual void OnContinue() {}
    // Shows the one of `sprites` that goes with the mood's background.
    void ShowOfMood(const engine::Ref<engine::SpriteRenderer>& renderer, const Sprites& sprites, int mood) const;

private:
    void OnEndRound(int) { OnRoundOver(); }
};

}  // namespace game
