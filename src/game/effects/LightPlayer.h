#pragma once
#include "engine/base/math/Math.h"
#include "game/effects/EffectPlayer.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// One light of an effect: grows, moves and goes out.
struct LightMove {
    engine::Ref<engine::SpriteRenderer> light;
    engine::Vec2 fromScale{1}, toScale{1};
    engine::Vec2 way{0};  // from where its template has it, in units
    float alpha = 1;      // at its brightest
    float seconds = 0.25f;
    DESCRIBED(LightMove, light, fromScale, toScale, way, alpha, seconds)
};

// An effect made of lights. Played again it begins anew.
class LightPlayer : public EffectPlayer {
public:
    std::vector<LightMove> lights;
    void Play() override { Play(1); }
    void Play(float brightness);
    void Clear() override;
    DESCRIBED(LightPlayer, lights)

private:
    void OnCreated() override;
    void OnFrame() override;
    void Show(double seconds);
    std::vector<engine::Vec3> places_;
    double began_ = -1;  // frame time; below 0: it rests
    float brightness_ = 1;
};

}  // namespace game
