#pragma once
#include "engine/sound/Clip.h"
#include "game/kit/signals/Listener.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace engine {
class AudioSource;
}

namespace game::quillarc {

// The game's sound: a source each for the song, effects and voices, with volumes that are kept. Each scene brings one;
// the first of them stays for the whole run.
class AudioManager final : public Listener {
public:
    using ClipRef = engine::Ref<engine::Clip>;
    static constexpr int kCreationOrder = -5000;
    static AudioManager* Instance();

    engine::Ref<engine::AudioSource> gamePlayMusicSource, sfxAudioSource, voiceAudioSource;  // made when missing
    float fadeDuration = 1;
    ClipRef sfxButton;

    engine::Event<const ClipRef&> OnMusicChanged;
    engine::Event<> OnMusicStarted, OnMusicStopped, OnMusicPaused, OnMusicResumed;

    // --- the song
    void SetBackgroundMusic(ClipRef musicClip);
    void PlayBackgroundMusic();
    void PlayBackgroundMusicFromTime(float startTime, bool fadeIn);
    void StopBackgroundMusic(bool fadeOut);
    void PauseBackgroundMusic();
    void ResumeBackgroundMusic();
    void ToggleBackgroundMusic();
    void FadeInMusic();
    void FadeOutMusic();
    void CrossFadeToMusic(ClipRef newMusic, float crossFadeDuration);

    // --- effects and voices
    void PlaySFX(const ClipRef& clip, float volumeScale = 1);
    void PlaySFXButton();
    void PlayVoice(const ClipRef& clip, float volumeScale = 1);
    void StopVoice();

    // --- volumes, 0 to 1
    void SetMasterVolume(float volume);
    void SetMusicVolume(float volume);
    void SetSFXVolume(float volume);
    void SetVoiceVolume(float volume);
    float MasterVolume() const { return masterVolume; }
    float MusicVolume() const { return musicVolume; }
    float SFXVolume() const { return sfxVolume; }
    float VoiceVolume() const { return voiceVolume; }
    void SaveAudioSettings() const;
    void LoadAudioSettings();
    void ApplyVolumeSettings();
    void ToggleMute();
    void ToggleMusicMute();
    bool IsMuted() const { return isMusicMuted; }

    float GetMusicTime() const;
    float GetMusicLength() const;
    float GetMusicProgress() const;
    bool IsMusicPlaying() const;
    bool IsMusicPaused() const { return isMusicPaused; }
    ClipRef GetCurrentMusic() const { return currentBackgroundMusic; }
    engine::Ref<engine::AudioSource> GetBackgroundMusicSource() const { return gamePlayMusicSource; }
    DESCRIBED(AudioManager, gamePlayMusicSource, sfxAudioSource, voiceAudioSource, fadeDuration, sfxButton,
              PlayBackgroundMusic, PauseBackgroundMusic, ResumeBackgroundMusic, ToggleBackgroundMusic, PlaySFXButton)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnSetSongData(const SongDataRef& songData) { SetBackgroundMusic(songData->audioClip); }
    void Make(engine::Ref<engine::AudioSource>& source, const char* name);
    void EndMusic();
    float MusicLoudness() const { return masterVolume * musicVolume; }

    float masterVolume = 1, musicVolume = 0.7f, sfxVolume = 1, voiceVolume = 1;
    ClipRef currentBackgroundMusic;
    bool isMusicPaused = false, isMusicMuted = false;
};

}  // namespace game::quillarc
