#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace game {

class CosmeticController;

// Moves the score out of the way of a theme's scenery.
class ScoreIngameOffset : public engine::Component, public Injected<ScoreIngameOffset> {
public:
    void Construct(CosmeticController* cosmeticController);
    DESCRIBED(ScoreIngameOffset)

private:
    void OnCreated() override;
    void OnThemeApplied() const;

    engine::Ref<CosmeticController> _cosmeticController;
    engine::Vec2 _originalPosition{0};
};

}  // namespace game
