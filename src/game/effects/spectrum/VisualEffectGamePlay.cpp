/*
 * Every frame2Visual frames one spectrum bin is read and passed as a power to the active
 * AudioReact effects. The list is filled on enabling if it is empty, inactive effects included, so
 * one that is switched on later is served without another search.
 */
#include "game/effects/spectrum/VisualEffectGamePlay.h"

#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "game/effects/spectrum/AudioReact.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {
namespace {

constexpr std::size_t kBins = 256, kBand = 128;

constexpr float kGain = 10 * 0.001f;  // powers are scaled for a song heard at a thousandth of its volume

}  // namespace

void VisualEffectGamePlay::OnEnabled() {
    if (!auReacts.empty()) return;
    for (AudioReact* effect : engine::TheWorld().FindAll<AudioReact>(engine::Inactive::Include))
        auReacts.push_back(effect);
}

float VisualEffectGamePlay::PowerOf(const engine::AudioSource& song, int powerFFT) {
    if (!song.Playing()) return 0;
    std::array<float, kBins> spectrum{};
    song.ReadSpectrum(spectrum, 0, engine::SpectrumWindow::Rectangular);
    // With powerFFT at 700 the factor is 7, so a bin of 0.1 gives 0.7.
    return spectrum[kBand] * kGain * static_cast<float>(powerFFT);
}

void VisualEffectGamePlay::OnFrame() {
    // With 5, four frames return here and the fifth does the work.
    if (++currFrame < frame2Visual) return;
    currFrame = 0;
    const auto isSeen = [](const engine::Ref<AudioReact>& effect) { return effect && effect->Active(); };
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    // The spectrum is not read when no effect would receive it.
    if (!core || !core->source || std::ranges::none_of(auReacts, isSeen)) return;
    // A song that is not playing yields 0, which is still sent, so effects do not keep their last
    // power.
    const float power = PowerOf(*core->source, powerFFT);
    for (const auto& effect : auReacts) {
        if (isSeen(effect)) effect->UpdatePower(power);
    }
}

}  // namespace game
