/*
 * Plays music through a single source and swaps its clip, either for one of the set clips or for
 * one loaded by address. Load only puts the clip in place; sound starts with PlayMusic. loads_
 * numbers the requests, and PauseMusic raises it too, so a load that comes in late finds a
 * different number and discards its clip. downloaded_ marks the clip this class must destroy
 * itself, unlike the set ones. OnFrame restarts background music shortly before its end.
 */
#include "game/safemode/vellotap/audio/MusicPlayer.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "engine/sound/SongPlayer.h"
#include "engine/web/Web.h"
#include "engine/web/WebRequest.h"

namespace game::vellotap {

// A source set beforehand is kept; otherwise one is found or added here, since the other methods
// use _musicSource without a check.
void MusicPlayer::OnCreated() {
    if (!_musicSource) _musicSource = Owner().GetOrAdd<engine::SongPlayer>();
}

void MusicPlayer::OnDestroyed() {
    if (downloaded_) downloaded_->Destroy();
}

void MusicPlayer::SetClip(engine::Clip* clip) {
    // The source gets the new clip first, so that it is not left with one already destroyed.
    _musicSource->SetClip(clip);
    if (downloaded_ && downloaded_ != clip) downloaded_->Destroy();
}

// ---------------------------------------------------------------- playing
void MusicPlayer::PlayMusic(bool isPlayingBG, bool loop, float fadeInDuration, float volume) {
    _isPlayingBG = isPlayingBG;
    // A fade still running could overwrite the volume of 0 set next.
    _musicSource->CancelFade();
    _musicSource->SetVolume(0);
    _musicSource->SetLoop(loop);
    _musicSource->Play();
    _musicSource->Fade(volume, fadeInDuration);
}
void MusicPlayer::StopMusic(float fadeOutDuration) {
    // Stop is passed as the end of the fade, so the sound is not cut off while audible.
    _musicSource->Fade(0, fadeOutDuration, {&*_musicSource, &engine::AudioSource::Stop});
}
void MusicPlayer::PauseMusic(float fadeOutDuration) {
    ++loads_;  // makes a load under way void
    _isPlayingBG = false;
    _musicSource->Pause();
    _musicSource->Fade(0, fadeOutDuration);
}
void MusicPlayer::ResumeMusic(float fadeInDuration) {
    _musicSource->Resume();
    _musicSource->Fade(1, fadeInDuration);
}

void MusicPlayer::PlayBehindScreen(engine::Clip* clip, bool isBackground) {
    // Pausing first makes a load under way void, so a late song cannot replace this clip.
    PauseMusic(1);
    SetClip(clip);
    ResetMusic();
    // Background music does not loop, since OnFrame restarts it with a fade; win and lose music
    // loops.
    PlayMusic(isBackground, !isBackground, 1, 0.5f);
}

void MusicPlayer::OnFrame() {
    if (!_isPlayingBG || !_musicSource->GetClip() || _musicSource->Loop() || !_musicSource->Playing()) return;
    // With a clip of 60 seconds, a position of 59.4 still returns here, and 59.6 starts it over.
    if (_musicSource->Length() - _musicSource->Time() >= 0.5) return;
    ResetMusic();  // not PlayBackgroundMusic, which would make a preview's load void
    PlayMusic(true, false, 1, 0.5f);
}

// ---------------------------------------------------------------- loading
engine::Task<bool> MusicPlayer::Load(std::string url, std::string failure) {
    const int load = ++loads_;
    const auto request = engine::WebRequest::Get(url);
    co_await request->Send();
    if (!request->Succeeded()) {
        engine::LogError(failure + request->Error());
        co_return false;
    }
    co_await request->OpenClip();
    engine::Clip* clip = request->AsClip();
    if (!clip) {
        engine::LogError("AudioClip is null.");
        co_return false;
    }
    // Checked after both waits. If load 1 finishes after load 2 was started, it finds 2 here and
    // destroys its clip, which it has handed to no one.
    if (load != loads_) {  // another song was asked for since
        clip->Destroy();
        co_return false;
    }
    clip->name = std::filesystem::path(url).filename();
    // downloaded_ must change after SetClip, which destroys the old download through it.
    SetClip(clip);
    downloaded_ = clip;
    co_return true;
}

engine::Task<bool> MusicPlayer::LoadMp3FromUrlAsync(std::string url) {
    return Load(std::move(url), "Failed to load music: ");
}

engine::Task<bool> MusicPlayer::LoadAndPlayMp3Async(std::string fileName) {
    const std::filesystem::path name(fileName);
    const auto file =
        engine::TheResources().Find("StreamingAssets/Music/" + name.stem().string(), name.extension().string());
    if (file) engine::TheWeb().hosts.AllowFile(*file);  // a file of the game's own resources
    return Load("file://" + file.value_or(fileName), "Failed to load mp3: ");
}

MusicPlayer::AudioType MusicPlayer::GetAudioTypeFromExtension(std::string_view fileName) {
    static constexpr std::pair<std::string_view, AudioType> kTypes[] = {{".mp3", AudioType::Mpeg},
                                                                        {".wav", AudioType::Wav},
                                                                        {".ogg", AudioType::OggVorbis},
                                                                        {".aiff", AudioType::Aiff},
                                                                        {".aac", AudioType::Aac}};
    // Lower case lets "Song.MP3" match ".mp3"; a name without an extension gives Unknown.
    const std::string extension = engine::ToLower(std::filesystem::path(fileName).extension().string());
    const auto found = std::ranges::find(kTypes, extension, &std::pair<std::string_view, AudioType>::first);
    return found == std::end(kTypes) ? AudioType::Unknown : found->second;
}

}  // namespace game::vellotap
