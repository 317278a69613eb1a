/*
 * Drives live particles from a power value and reads the spectrum of an audio source. AudioReact
 * remembers the particle system's starting alpha and speed and adds the boosts to these, so
 * repeated calls do not pile up. SpectrumSource gets its audio source from
 * SpectrumSourceController on the first frame and shares one set of bins among its callers.
 */
#include "game/effects/spectrum/AudioReact.h"

#include "engine/base/math/Numbers.h"
#include "engine/motion/TweenValue.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void AudioReact::OnFirstFrame() {
    system = Owner().Get<engine::Particles>();
    if (!system) return;
    cAlpha = static_cast<float>(system->start.color.At(0).a) / 255;
    cSpeed = system->speed;
}

void AudioReact::UpdatePower(float s) {
    if (!system) return;
    for (engine::Particle& particle : system->Live()) {
        if (AlphaReact)
            particle.color.a = static_cast<std::uint8_t>(engine::RoundToInt(Clamp01(cAlpha + AlphaBoost * s) * 255));
        if (ScaleReact) particle.size = ScaleBoost * s + engine::Mix(pMinScale, pMaxScale, particle.chance);
    }
    if (!SpeedReact) return;
    // Covers a fifth of the remaining distance per call: with SpeedBoost 100 and s = 0.5 the boost
    // goes 10, 18, 24.4 towards 50.
    speedTemp += (SpeedBoost * s - speedTemp) / 5;
    system->speed = cSpeed + speedTemp;
}

std::span<const float> SpectrumSource::Spectrum() {
    // The frame number is stored and compared in one step, so the first caller in a frame reads
    // and later ones get the same bins.
    if (std::exchange(readInFrame_, engine::TheClock().frame) == engine::TheClock().frame) return bins_;
    if (audioSource && audioSource->Playing()) audioSource->ReadSpectrum(bins_);
    else bins_.fill(0);
    return bins_;
}

void SpectrumSourceController::OnFirstFrame() {
    if (auto* source = Owner().Get<SpectrumSource>()) source->audioSource = GamePlayCore::Instance().source;
}

}  // namespace game
