#pragma once
#include "game/tiles/short/TileShort.h"

namespace game {

class VisualState;

// A coin or a diamond to tap, without a note.
class BonusTile : public TileShort {
public:
    engine::Ref<engine::SpriteRenderer> iconSprite;
    engine::Ref<VisualState> typeState;  // a coin, then a diamond
    engine::Event<BonusTile&, bool> OnVisibleChanged;
    engine::Event<BonusTile&> OnOutOfScreen, OnReachSyncLine;

    void SetupBonus(float x, float y, int index, std::string_view type);
    void DoHitEffect(Vec3 worldPosition) override;
    void LoseEffect() override;
    DESCRIBED(BonusTile, iconSprite, typeState)

private:
    void OnFrame() override;
    void SetAlpha(float alpha) const;
    bool outScreen = false, isVisible = false;
};

}  // namespace game
