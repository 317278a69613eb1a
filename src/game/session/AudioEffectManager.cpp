#include "game/session/AudioEffectManager.h"

#include "engine/motion/Sequence.h"
#include "engine/scene/Assets.h"
#include "engine/sound/AudioSource.h"
#include "game/config/app/ActionPhraseSoundSO.h"

namespace game {

void AudioEffectManager::PlaySoundOneShot(engine::Ref<engine::Clip> clip, float volume, float pitch,
                                          std::optional<FadeAudioData> fade) {
    if (!clip) return;
    engine::AudioSource& source = FreeSource();
    source.Stop();
    source.CancelFade();
    source.SetClip(clip);
    source.SetVolume(volume);
    source.SetPitch(pitch);
    source.Play();
    if (!fade) return;
    const float left = static_cast<float>(clip->Length()) / pitch - fade->FadeStartTime;
    const engine::Ref<engine::AudioSource> fading = source;
    engine::After(fade->FadeStartTime, {source, [=] { fading->Fade(fade->FadeFinalValue, std::max(0.0f, left)); }});
}

engine::AudioSource& AudioEffectManager::FreeSource() {
    for (const auto& source : sources_) {
        if (source && !source->Playing()) return *source;
    }
    auto& added = Owner().Add<engine::AudioSource>();
    sources_.push_back(added);
    return added;
}

void AudioEffectManager::PlayStartBtnSound(engine::Ref<engine::Clip> clip) {
    const auto usual = engine::TheAssets().Load<ActionPhraseSoundSO>("config/ActionPhraseSoundSO");
    PlaySoundOneShot(clip || !usual ? clip : usual->SFXSound.StartBtnSound, 0.3f);
}

void AudioEffectManager::PlayBreakNote() {
    PlaySoundOneShot(engine::TheAssets().Load<engine::Clip>("sounds/play/break"), 0.4f);
}

}  // namespace game
