#include "game/effects/spectrum/AudioReact.h"

#include "engine/base/math/Numbers.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {
namespace {

constexpr std::size_t kBins = 256, kBand = 128;
constexpr float kGain = 10 * 0.001f;  // powers are scaled for a song heard at a thousandth of its volume

}  // namespace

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
    speedTemp += (SpeedBoost * s - speedTemp) / 5;
    system->speed = cSpeed + speedTemp;
}

void VisualEffectGamePlay::OnEnabled() {
    if (!auReacts.empty()) return;
    for (AudioReact* effect : engine::TheWorld().FindAll<AudioReact>(engine::Inactive::Include))
        auReacts.push_back(effect);
}

float VisualEffectGamePlay::PowerOf(const engine::AudioSource& song, int powerFFT) {
    if (!song.Playing()) return 0;
    std::array<float, kBins> spectrum{};
    song.ReadSpectrum(spectrum, 0, engine::SpectrumWindow::Rectangular);
    return spectrum[kBand] * kGain * static_cast<float>(powerFFT);
}

void VisualEffectGamePlay::OnFrame() {
    if (++currFrame < frame2Visual) return;
    currFrame = 0;
    const auto isSeen = [](const engine::Ref<AudioReact>& effect) { return effect && effect->Active(); };
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core || !core->source || std::ranges::none_of(auReacts, isSeen)) return;
    const float power = PowerOf(*core->source, powerFFT);
    for (const auto& effect : auReacts) {
        if (isSeen(effect)) effect->UpdatePower(power);
    }
}

std::span<const float> SpectrumSource::Spectrum() {
    if (std::exchange(readInFrame_, engine::TheClock().frame) == engine::TheClock().frame) return bins_;
    if (audioSource && audioSource->Playing()) audioSource->ReadSpectrum(bins_);
    else bins_.fill(0);
    return bins_;
}

void SpectrumSourceController::OnFirstFrame() {
    if (auto* source = Owner().Get<SpectrumSource>()) source->audioSource = GamePlayCore::Instance().source;
}

}  // namespace game
