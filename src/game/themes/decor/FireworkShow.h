#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

// Bursts at random places, once it was started.
class FireworkShow : public engine::Component {
public:
    engine::Ref<engine::Entity> topRight, bottomLeft, tfMain;
    engine::Ref<engine::Animator> pars;
    float minScale = 50, maxScale = 130;

    void ActiveEffect(float min, float max);  // seconds between two bursts
    void RandomShowEffect() const;
    DESCRIBED(FireworkShow, topRight, bottomLeft, tfMain, pars, minScale, maxScale, ActiveEffect)

private:
    engine::Routine Burst(float min, float max);
    engine::Started chain_;
};

}  // namespace game
