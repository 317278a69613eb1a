/*
 * Swaps the menus' music for the jukebox's own and back, and plays its short sounds.
 * PlayEventBgMusic takes a hold on the menu music, which lasts until BringBackMenuMusic releases
 * it. Both fades go through FadeBgMusic and share one tween.
 */
#include "game/liveops/spin/screen/SongSpinMusicManager.h"

#include "engine/motion/TweenValue.h"
#include "engine/sound/AudioSource.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/MusicSetting.h"
#include "game/audio/PlaySongPreviewManager.h"

namespace game {

void SongSpinMusicManager::OnCreated() {
    _bgAudioSource->SetLoop(true);
    // Silent at first, so that the first fade in runs its full length.
    _bgAudioSource->SetVolume(0);
    _bgAudioSource->SetClip(_bgMusicClip);
}

void SongSpinMusicManager::PlayEventBgMusic() {
    // Comes before the check: the menu music is held even when the jukebox's own is not wanted.
    AudioEffectManager::Instance().HoldMusic(*this);
    if (!WantsMusic()) return;
    _bgAudioSource->Play();
    FadeBgMusic(0, 1, _bgMusicFadeDuration, engine::Ease::Linear);
}

void SongSpinMusicManager::StopEventBgMusic() {
    // The source stops only when the fade is complete, or the music would break off.
    FadeBgMusic(1, 0, _bgMusicFadeDuration, engine::Ease::Linear).OnComplete({*this, [this] {
                                                                                  _bgAudioSource->Stop();
                                                                              }});
}

void SongSpinMusicManager::BringBackMenuMusic() const { AudioEffectManager::Instance().ReleaseMusic(*this); }

engine::Tween SongSpinMusicManager::FadeBgMusic(float startVolume, float targetVolume, float duration,
                                                engine::Ease ease) {
    _bgMusicFadeTween.Kill();
    const float now = _bgAudioSource->Volume();
    // The part of the way still to go. At volume 0.4, a fade from 1 to 0 takes 0.4 of the
    // duration, and one from 0 to 1 takes 0.6. Equal ends would divide by zero, so they count as
    // no way at all.
    const float share =
        startVolume == targetVolume ? 0 : std::clamp((now - targetVolume) / (startVolume - targetVolume), 0.0f, 1.0f);
    _bgMusicFadeTween =
        engine::TweenOf<float>(
            *_bgAudioSource, [this] { return _bgAudioSource->Volume(); },
            [this](const float& volume) { _bgAudioSource->SetVolume(volume); }, targetVolume, share * duration)
            .SetEase(ease);
    return _bgMusicFadeTween;
}

void SongSpinMusicManager::PlaySongPreview(const SongPtr& songData) const {
    PlaySongPreviewManager::Instance().PlayUnasked(songData, PlaySongPreviewManager::WhileActive(*this));
    // The preview is requested before the hold on the menu music is given up.
    BringBackMenuMusic();
}

void SongSpinMusicManager::PlaySFX(SongSpinSFX sfx) const {
    const engine::Ref<engine::Clip> clip = sfx == SongSpinSFX::SpinTick ? _spinTickSFX
                                           : sfx == SongSpinSFX::Stop   ? _stopSFX
                                                                        : _rewardedSFX;
    if (clip) AudioEffectManager::Instance().PlaySoundOneShot(clip);
}

}  // namespace game
