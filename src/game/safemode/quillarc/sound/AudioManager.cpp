#include "game/safemode/quillarc/sound/AudioManager.h"

#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "game/safemode/quillarc/events/EventManager.h"

namespace game::quillarc {
namespace {

constexpr const char *kMaster = "SafeMode_MasterVolume", *kMusic = "SafeMode_MusicVolume",
                     *kEffects = "SafeMode_SFXVolume", *kVoice = "SafeMode_VoiceVolume";
engine::PerRun<engine::Ref<AudioManager>> instance;
float Volume(float volume) { return std::clamp(volume, 0.0f, 1.0f); }

}  // namespace

AudioManager* AudioManager::Instance() { return instance->Get(); }

// ---------------------------------------------------------------- life
void AudioManager::OnCreated() {
    if (Instance()) return engine::Destroy(Owner());
    *instance = this;
    Owner().SetParent(nullptr);
    GetWorld().MakePersistent(Owner());
    Make(gamePlayMusicSource, "BackgroundMusicSource");
    Make(sfxAudioSource, "SFXAudioSource");
    Make(voiceAudioSource, "VoiceAudioSource");
}
void AudioManager::Make(engine::Ref<engine::AudioSource>& source, const char* name) {
    if (!source) source = &engine::Create(name, &Owner()).Add<engine::AudioSource>();
}
void AudioManager::OnEnabled() {
    Listen(EventManager::Subscribe<SongDataRef>(GameEvent::LoadSongComplete, {this, &AudioManager::OnSetSongData}));
    Listen(EventManager::Subscribe(GameEvent::OnGameStart, {this, &AudioManager::PlayBackgroundMusic}));
}
void AudioManager::OnFirstFrame() {
    LoadAudioSettings();
    ApplyVolumeSettings();
}
void AudioManager::OnDestroyed() {
    if (Instance() == this) SaveAudioSettings();
}

// ---------------------------------------------------------------- the song
void AudioManager::SetBackgroundMusic(ClipRef musicClip) {
    if (!musicClip) return engine::LogWarning("Trying to set null AudioClip as background music");
    currentBackgroundMusic = musicClip;
    gamePlayMusicSource->SetClip(musicClip);
    OnMusicChanged(musicClip);
    engine::Log("Background music set: " + musicClip->name);
}
void AudioManager::PlayBackgroundMusic() {
    if (!currentBackgroundMusic) { return engine::LogWarning("No background music set. Please set AudioClip first."); }
    if (IsMusicPlaying()) return engine::LogWarning("Background music is already playing");
    isMusicPaused = false;
    gamePlayMusicSource->CancelFade();
    gamePlayMusicSource->SetVolume(MusicLoudness());
    gamePlayMusicSource->Play();
    OnMusicStarted();
    engine::Log("Playing background music: " + currentBackgroundMusic->name);
}
void AudioManager::PlayBackgroundMusicFromTime(float startTime, bool /*fadeIn*/) {
    if (!currentBackgroundMusic) return engine::LogWarning("No background music set");
    gamePlayMusicSource->SetTime(std::clamp(startTime, 0.0f, GetMusicLength()));
    PlayBackgroundMusic();
}
void AudioManager::StopBackgroundMusic(bool fadeOut) {
    if (!IsMusicPlaying() && !isMusicPaused) return;
    if (fadeOut) FadeOutMusic();
    else EndMusic();
    isMusicPaused = false;
}
void AudioManager::EndMusic() {
    gamePlayMusicSource->Stop();
    OnMusicStopped();
}
void AudioManager::PauseBackgroundMusic() {
    if (!IsMusicPlaying()) return;
    gamePlayMusicSource->Pause();
    isMusicPaused = true;
    OnMusicPaused();
    engine::Log("Background music paused");
}
void AudioManager::ResumeBackgroundMusic() {
    if (!isMusicPaused) return;
    gamePlayMusicSource->Resume();
    isMusicPaused = false;
    OnMusicResumed();
    engine::Log("Background music resumed");
}
void AudioManager::ToggleBackgroundMusic() {
    if (IsMusicPlaying()) PauseBackgroundMusic();
    else if (isMusicPaused) ResumeBackgroundMusic();
    else if (currentBackgroundMusic) PlayBackgroundMusic();
}

void AudioManager::FadeOutMusic() { gamePlayMusicSource->Fade(0, fadeDuration, {this, &AudioManager::EndMusic}); }
void AudioManager::FadeInMusic() {
    gamePlayMusicSource->SetVolume(0);
    gamePlayMusicSource->Play();
    gamePlayMusicSource->Fade(MusicLoudness(), fadeDuration);
}
void AudioManager::CrossFadeToMusic(ClipRef newMusic, float crossFadeDuration) {
    if (!newMusic) return;
    const float half = crossFadeDuration / 2;
    gamePlayMusicSource->Fade(0, half, {*this, [this, newMusic, half] {
                                            SetBackgroundMusic(newMusic);
                                            gamePlayMusicSource->Play();
                                            gamePlayMusicSource->Fade(MusicLoudness(), half);
                                        }});
}

// ---------------------------------------------------------------- effects and voices
void AudioManager::PlaySFX(const ClipRef& clip, float volumeScale) {
    if (clip) sfxAudioSource->PlayOneShot(clip, masterVolume * sfxVolume * volumeScale);
}
void AudioManager::PlaySFXButton() { PlaySFX(sfxButton, 0.8f); }
void AudioManager::PlayVoice(const ClipRef& clip, float volumeScale) {
    if (!clip) return;
    StopVoice();
    voiceAudioSource->SetClip(clip);
    voiceAudioSource->SetVolume(masterVolume * voiceVolume * volumeScale);
    voiceAudioSource->Play();
}
void AudioManager::StopVoice() {
    if (voiceAudioSource->Playing()) voiceAudioSource->Stop();
}

// ---------------------------------------------------------------- volumes
void AudioManager::SetMasterVolume(float volume) {
    masterVolume = Volume(volume);
    ApplyVolumeSettings();
    SaveAudioSettings();
}
void AudioManager::SetMusicVolume(float volume) {
    musicVolume = Volume(volume);
    ApplyVolumeSettings();
    SaveAudioSettings();
}
void AudioManager::SetSFXVolume(float volume) {
    sfxVolume = Volume(volume);
    SaveAudioSettings();
}
void AudioManager::SetVoiceVolume(float volume) {
    voiceVolume = Volume(volume);
    SaveAudioSettings();
}
void AudioManager::ApplyVolumeSettings() { gamePlayMusicSource->SetVolume(isMusicMuted ? 0 : MusicLoudness()); }
void AudioManager::ToggleMute() {
    isMusicMuted = !isMusicMuted;
    ApplyVolumeSettings();
}
void AudioManager::ToggleMusicMute() { gamePlayMusicSource->SetMuted(!gamePlayMusicSource->Muted()); }

void AudioManager::SaveAudioSettings() const {
    engine::Preferences& preferences = engine::ThePreferences();
    preferences.SetFloat(kMaster, masterVolume);
    preferences.SetFloat(kMusic, musicVolume);
    preferences.SetFloat(kEffects, sfxVolume);
    preferences.SetFloat(kVoice, voiceVolume);
    preferences.Save();
}
void AudioManager::LoadAudioSettings() {
    const engine::Preferences& preferences = engine::ThePreferences();
    masterVolume = preferences.Float(kMaster, 1);
    musicVolume = preferences.Float(kMusic, 0.7f);
    sfxVolume = preferences.Float(kEffects, 1);
    voiceVolume = preferences.Float(kVoice, 1);
}

// ---------------------------------------------------------------- asking
float AudioManager::GetMusicTime() const {
    return gamePlayMusicSource ? static_cast<float>(gamePlayMusicSource->Time()) : 0;
}
float AudioManager::GetMusicLength() const {
    return currentBackgroundMusic ? static_cast<float>(currentBackgroundMusic->Length()) : 0;
}
float AudioManager::GetMusicProgress() const { return GetMusicLength() > 0 ? GetMusicTime() / GetMusicLength() : 0; }
bool AudioManager::IsMusicPlaying() const { return gamePlayMusicSource && gamePlayMusicSource->Playing(); }

}  // namespace game::quillarc
