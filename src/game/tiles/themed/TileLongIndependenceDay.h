#pragma once
#include "game/tiles/themed/TileLongCustom.h"

namespace game {

// A themed long tile with a single light under the finger; its filling follows the finger both ways.
class TileLongIndependenceDay : public TileLongCustom {
public:
    engine::Ref<engine::Entity> effectTouch1;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileLongIndependenceDay, effectTouch1)

protected:
    void DoUpdateHitEffect(Vec3 filledTo) override;
    void ResetContent(bool isShow) override;
    void EndHitEffect() override;
};

}  // namespace game
