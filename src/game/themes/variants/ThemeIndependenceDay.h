#pragma once
#include "game/themes/variants/stars/StarTheme.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

class FireworkShow;

// A night sky with planes, and later with fireworks.
class ThemeIndependenceDay : public StarTheme {
public:
    std::vector<engine::Ref<FireworkShow>> fireworks;
    engine::Ref<engine::Animator> planes;
    float minRandomFirework = 1, maxRandomFirework = 3;  // seconds
    DESCRIBED(ThemeIndependenceDay, fireworks, planes, minRandomFirework, maxRandomFirework)

protected:
    void OnPhase(int phase) override;
};

}  // namespace game
