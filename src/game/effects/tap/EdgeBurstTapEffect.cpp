/*
 * Places two bursts half a tile's height above and below the effect, and plays them if the
 * subclass's IsShown allows it.
 */
#include "game/effects/tap/EdgeBurstTapEffect.h"

#include "game/effects/Showing.h"

namespace game {

void EdgeBurstTapEffect::SetUp(const TapEffectInput& data) {
    const float* height = std::get_if<float>(&data);
    if (!height) return;
    const engine::Vec3 half(0, *height / 2, 0);
    if (_topEffect) _topEffect->SetPosition(Owner().Position() + half);
    if (_bottomEffect) _bottomEffect->SetPosition(Owner().Position() - half);
}

void EdgeBurstTapEffect::PlayEffect(float duration) {
    // A hidden effect still has to complete, so that whoever waits for OnComplete is told.
    if (!IsShown()) return Complete();
    for (const auto& particles : _particleSystems) ShowAndPlay(particles);
    StartStep(CompleteAfter(engine::RealSeconds(duration)));
}

void EdgeBurstTapEffect::ResetState() {
    for (const auto& particles : _particleSystems) Show(particles, false);
    Owner().SetActive(false);
}

}  // namespace game
