#pragma once
#include "game/effects/moods/FeverEffectComponentBase.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// A burning perfect line in place of the usual one.
class PerfectLineFeverEffectComponent : public FeverEffectComponentBase {
public:
    engine::Ref<engine::SpriteRenderer> _perfectLine;

    void Setup() override;
    void Prepare() override;
    void Display() override;
    void Hidden() override;
    DESCRIBED(PerfectLineFeverEffectComponent, _perfectLine)

private:
    void OnEnabled() override;
    void FitToLanes() const;
};

}  // namespace game
