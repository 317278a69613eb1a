#pragma once
// Scenery of themes that moves by itself. Every loop ends with its component, and none runs twice.
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

void StopClip(const engine::Ref<engine::Animator>& clip);

bool IsClipPlaying(const engine::Ref<engine::Animator>& clip);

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

// Drifts upwards between two random points and shrinks on its way.
class RandomPosMove : public engine::Component {
public:
    engine::Ref<engine::Entity> bottomLeft, topRight;
    engine::Vec2 limmitTimeWait{1, 10};  // seconds before a drift
    engine::Vec2 normalSpeed{10, 40};
    static engine::Vec3 RandomPos(engine::Vec2 min, engine::Vec2 max);
    DESCRIBED(RandomPosMove, bottomLeft, topRight, limmitTimeWait, normalSpeed)

private:
    void OnEnabled() override { Start(RandomMove()); }
    void OnDisabled() override;
    engine::Routine RandomMove();
};

// Turns a little and plays its clip, now and then.
class RandomRotateObj : public engine::Component {
public:
    engine::Vec2 limmitRotate{-10, 10}, limmitTimeWait{0, 7};
    engine::Ref<engine::Animator> anm;
    DESCRIBED(RandomRotateObj, limmitRotate, limmitTimeWait, anm)

private:
    void OnEnabled() override { Start(IERandomRotate()); }
    engine::Routine IERandomRotate();
};

}  // namespace game
