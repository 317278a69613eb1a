#pragma once
#include "game/tiles/themed/TileLongCustom.h"
#include "game/ui/TovHelpers.h"

namespace game {

// A long tile with a picture that rides on its filling.
class TileLongCapybara : public TileLongCustom {
public:
    engine::Ref<engine::Entity> _spriteTouchEffect;
    void SetActiveTouchEffect(bool active) const;
    void SetSize(float sizeX, float sizeY) override;
    void SetLengthSpriteLong(float length) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileLongCapybara, _spriteTouchEffect)

protected:
    void DoUpdateHitEffect(Vec3 filledTo) override;
    void EndHitEffect() override;
};

}  // namespace game
