#pragma once
#include "game/safemode/kit/play/SafeModeEffect.h"

namespace engine {
class SpriteRenderer;
}

namespace game::merrowin {

// A verdict in a bubble, which swells and pales.
class MerrowinHitResultEffect final : public safemode::SafeModeEffect {
public:
    engine::Ref<engine::Entity> bubble;
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    float startScale = 0.5f, endScale = 1.3f;
    void PlayEffect() override;
    DESCRIBED(MerrowinHitResultEffect, bubble, spriteRenderer, startScale, endScale)
};

}  // namespace game::merrowin
