#pragma once
#include "engine/sound/AudioSource.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game::vellotap {

// The one source of music: songs, previews, and what sounds behind the screens. Every fade ends the one before.
class MusicPlayer final : public MonoSingleton<MusicPlayer> {
public:
    engine::Ref<engine::AudioSource> _musicSource;
    engine::Ref<engine::Clip> _defaultClip, _winClip, _loseClip;

    void PlayMusic(bool isPlayingBG, bool loop, float fadeInDuration, float volume);  // plays the current clip
    void StopMusic(float fadeOutDuration);
    // Pauses at once, and ResumeMusic fades in from silence. A song that is still loading will not be played.
    void PauseMusic(float fadeOutDuration);
    void ResumeMusic(float fadeInDuration);
    void ResetMusic() { _musicSource->SetTime(0); }
    float GetMusicLength() const { return static_cast<float>(_musicSource->Length()); }

    // Makes the song there the clip, silent yet. False when it cannot be had, or another one has been asked for since:
    // then the clip stays as it is.
    engine::Task<bool> LoadMp3FromUrlAsync(std::string url);
    engine::Task<bool> LoadAndPlayMp3Async(std::string fileName);  // from the game's own folder "Music"
    void PlayMusicFromURL(const std::string& url) { LoadMp3FromUrlAsync(url); }
    enum class AudioType : std::uint8_t { Unknown, Mpeg, Wav, OggVorbis, Aiff, Aac };
    static AudioType GetAudioTypeFromExtension(std::string_view fileName);

    void PlayTutorialMusic() { SetClip(_defaultClip.Get()); }
    void PlayBackgroundMusic() { PlayBehindScreen(_defaultClip.Get(), true); }  // it fades in again near its end
    void PlayMusicWin() { PlayBehindScreen(_winClip.Get(), false); }
    void PlayMusicLose() { PlayBehindScreen(_loseClip.Get(), false); }
    DESCRIBED(MusicPlayer, _musicSource, _defaultClip, _winClip, _loseClip)

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;
    void SetClip(engine::Clip* clip);
    void PlayBehindScreen(engine::Clip* clip, bool isBackground);
    engine::Task<bool> Load(std::string url, std::string failure);

    bool _isPlayingBG = false;
    engine::Ref<engine::Clip> downloaded_;  // goes when another one takes its place
    int loads_ = 0;
};

}  // namespace game::vellotap
