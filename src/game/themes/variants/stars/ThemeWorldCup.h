#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "game/themes/variants/stars/StarTheme.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

// A theme in which every star and crown is a goal.
class ThemeWorldCup : public StarTheme {
public:
    engine::Ref<engine::Entity> smoke1, smoke2, cloud1, cloud2;
    engine::Ref<engine::Animator> goal;
    engine::Ref<engine::SpriteRenderer> goalRend;
    DESCRIBED(ThemeWorldCup, smoke1, smoke2, cloud1, cloud2, goal, goalRend)

protected:
    void OnEnabled() override;
    void OnPhase(int phase) override;

private:
    void EndGoal() const;
    engine::Tween cheering_;
};

}  // namespace game
