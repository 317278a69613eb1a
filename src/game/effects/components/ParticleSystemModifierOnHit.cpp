/*
 * Speeds up, multiplies and recolours particles on a press, then eases them back on release or
 * completion. Both paths write through Excite: a press applies the full effect at once, while
 * CalmDown passes it a growing share frame by frame. The handlers end the fade in calming_ first,
 * so an old fade can't overwrite a new press.
 */
#include "game/effects/components/ParticleSystemModifierOnHit.h"

#include "engine/motion/TweenValue.h"
#include "engine/particles/ParticleRenderer.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

// Later rates are scaled from this first reading; scaling the current rate instead would compound
// with each press.
void ParticleSystemModifierOnHit::OnCreated() { originalEmissionRate = particleSystemToModify->rate.Most(); }

void ParticleSystemModifierOnHit::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    const auto release = [this](auto&&...) {
        calming_.End();
        calming_ = Start(CalmDown());
    };
    Listen(core, core.OnTileHit_PointerDown, {*this, [this](TileBase&, engine::Vec3) {
                                                  calming_.End();
                                                  Excite(0, 1);
                                              }});
    Listen(core, core.OnTileHit_PointerUp, {*this, release});
    Listen(core, core.OnTileHit_Completed, {*this, release});
}

void ParticleSystemModifierOnHit::Excite(float calm, float colorAt) const {
    engine::Particles& particles = *particleSystemToModify;
    particles.speed = engine::Mix(hitSimulationSpeed, idleSimulationSpeed, calm);
    particles.rate = originalEmissionRate * engine::Mix(emissionRateMultiplier, 1.0f, calm);
    if (auto* renderer = particles.Owner().Get<engine::ParticleRenderer>())
        renderer->color = HitColorGradient.At(colorAt);
}

engine::Routine ParticleSystemModifierOnHit::CalmDown() {
    for (float t = 0; t < 1;) {
        // The clamp makes the last step exactly 1, which restores the idle speed and original
        // rate. A decayRate of 5 takes about 0.2 seconds.
        t = Clamp01(t + decayRate * engine::TheClock().delta);
        Excite(t, t);
        co_await engine::NextFrame();
    }
}

}  // namespace game
