/*
 * Plays music through one source and short sounds through a pool that grows on demand.
 * OnFirstFrame fills in missing sources and ties the music to the game: it stops when a song is
 * loaded and returns after the game ends. Muting stops everything at once and makes later requests
 * to play do nothing.
 */
#include "game/safemode/tamborel/menu/FruitModeAudioManager.h"

#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "game/safemode/tamborel/play/GameplayController.h"

namespace game::tamborel {

void FruitModeAudioManager::OnFirstFrame() {
    constexpr std::size_t kLeast = 5;
    // Has to exist before the handlers are attached below, as they use it directly.
    if (!_backgroundAudioSource) _backgroundAudioSource = Owner().Add<engine::AudioSource>();
    while (_audioSourcesPool.size() < kLeast) AddSource();
    GameplayController* play = GameplayController::Instance();
    if (!play) return;
    play->GameEndEvent += {this, &FruitModeAudioManager::OnGameEnd};
    play->LoadGameplayEvent += {this, &FruitModeAudioManager::StopBackgroundMusic};
}
void FruitModeAudioManager::OnDestroyed() { StopAllAudio(); }

void FruitModeAudioManager::OnGameEnd() {
    constexpr double kPause = 0.5;
    // If muted at this moment, the music isn't started later either, since SetMute(false) plays
    // nothing.
    if (!_isMuted) _backgroundAudioSource->PlayDelayed(kPause);
}

engine::AudioSource& FruitModeAudioManager::AddSource() {
    auto& source = engine::Create("Sound", &Owner()).Add<engine::AudioSource>();
    source.playOnStart = false;
    return *_audioSourcesPool.emplace_back(source);
}
engine::AudioSource& FruitModeAudioManager::FreeSource() {
    for (const engine::Ref<engine::AudioSource>& source : _audioSourcesPool) {
        // A source that is paused or finished counts as free; one that has been destroyed is
        // skipped.
        if (source && !source->Playing()) return *source;
    }
    return AddSource();
}

// Safe to call repeatedly with the same clip: loop and volume are applied anew, but music already
// playing isn't started over.
void FruitModeAudioManager::PlayBackgroundMusic(ClipRef clip) {
    if (_isMuted || !clip || !_backgroundAudioSource) return;
    if (_backgroundAudioSource->GetClip() != clip) _backgroundAudioSource->SetClip(clip);
    _backgroundAudioSource->SetLoop(_loopBackground);
    _backgroundAudioSource->SetVolume(_backgroundVolume);
    if (!_backgroundAudioSource->Playing()) _backgroundAudioSource->Play();
}
void FruitModeAudioManager::StopBackgroundMusic() { _backgroundAudioSource->Stop(); }
void FruitModeAudioManager::SetBackgroundVolume(float volume) {
    // A volume of 1.4 is kept as 1. It is remembered even without a source, and
    // PlayBackgroundMusic applies it later.
    _backgroundVolume = std::clamp(volume, 0.0f, 1.0f);
    if (_backgroundAudioSource) _backgroundAudioSource->SetVolume(_backgroundVolume);
}
bool FruitModeAudioManager::IsBackgroundPlaying() const {
    return _backgroundAudioSource && _backgroundAudioSource->Playing();
}

void FruitModeAudioManager::PlaySound(ClipRef clip, float volume, float pitch) {
    if (!clip || _isMuted) return;
    // The source may have served another sound, so pitch, loop and position are all set again
    // before it plays.
    engine::AudioSource& source = FreeSource();
    source.SetClip(clip);
    source.SetVolume(volume);
    source.SetPitch(pitch);
    source.SetLoop(false);
    source.SetTime(0);
    source.Play();
}
void FruitModeAudioManager::PlaySoundOneShot(ClipRef clip, float volume) {
    if (clip && !_isMuted) FreeSource().PlayOneShot(clip, volume);
}

// Unmuting only allows new playback; what was stopped has to be requested again.
void FruitModeAudioManager::SetMute(bool mute) {
    _isMuted = mute;
    if (mute) StopAllAudio();
}
void FruitModeAudioManager::StopAllAudio() {
    if (_backgroundAudioSource) _backgroundAudioSource->Stop();
    for (const engine::Ref<engine::AudioSource>& source : _audioSourcesPool) {
        if (source && source->Playing()) source->Stop();
    }
}

}  // namespace game::tamborel
