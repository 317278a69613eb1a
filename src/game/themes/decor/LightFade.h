#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// A light that breathes.
class LightFade : public engine::Component {
public:
    float speedFade = 0.5f;  // seconds from bright to dim
    float delayFade = 3;
    float fadeEndValue = 0.2f;
    engine::Ref<engine::SpriteRenderer> rend;  // none: the one beside it

    void PlayEffect();
    DESCRIBED(LightFade, speedFade, delayFade, fadeEndValue, rend, PlayEffect)

private:
    void OnEnabled() override { PlayEffect(); }
    void OnDisabled() override;
    engine::Tween fade_;
};

}  // namespace game
