#pragma once
#include "game/themes/variants/stars/StarTheme.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

class CloudsMove;

// Stars bring birds and a ball, and colour the clouds.
class ThemeSummer : public StarTheme {
public:
    engine::Ref<engine::Entity> birds;
    std::vector<engine::Ref<CloudsMove>> clouds;
    engine::Ref<engine::Animator> ballAnm;
    float speed_1_star_clouds = 15;
    engine::Color colorClouds;
    DESCRIBED(ThemeSummer, birds, clouds, ballAnm, speed_1_star_clouds, colorClouds)

protected:
    void OnPhase(int phase) override;
};

}  // namespace game
