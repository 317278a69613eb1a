#pragma once
#include "engine/motion/Curve.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Particles;
}

namespace game {

// Celebrates a star or crown with one that turns, grows, bursts and jumps to its place. For players of a test.
class StarCrown3DController : public Listener {
public:
    static constexpr float TIME_ANIM = 1, TIME_DELAY_JUMP1 = 1;
    static bool IsAnimStarCrown3D();
    static engine::Event<>& OnRunEffectComplete();  // or cut off

    engine::Ref<engine::Entity> star, crown;
    std::vector<engine::Ref<engine::Entity>> listTargetSprite;  // six places
    engine::Ref<engine::Particles> effect;                      // plays when it is shown
    engine::Vec3 vecStart{0.3f}, vecPosStart{0}, vecRotateStart{0, 180, 0};
    float power = 1;  // height of the jump
    int num = 1;
    engine::Curve rotate = engine::Curve::EaseInOut(0, 1), jump = engine::Curve::EaseInOut(0, 1);

    DESCRIBED(StarCrown3DController, star, crown, listTargetSprite, effect, vecStart, vecPosStart, vecRotateStart,
              power, num, rotate, jump)

private:
    void OnEnabled() override;
    void onStarChange(int newStar, bool manual);
    void OnGameStart(int loop);
    void OnLoseGame();
    engine::Routine Run();
    void Turn(const engine::Curve& ease) const;

    engine::Ref<engine::Entity> target_, targetJump_;
    engine::Started running_;
    int currentStar_ = 0;
};

}  // namespace game
