// The music of the menus, and songs that are tried out.
#include "engine/base/Random.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/motion/TweenValue.h"
#include "engine/sound/AudioSource.h"
#include "game/app/SceneManager.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Async.h"
#include "game/player/GlobalService.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/session/audio/PlaySongPreviewManager.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

constexpr const char* PLAY_BG_SOUND_ID = "Async_Play_BG_Sound";
constexpr const char* ABTEST_DATA_PREVIEW = "preview";

bool UsesPreviews(const ConfigSongDataItem& song) {
    return !song.urlPreview.empty() &&
           AbtestController::Instance().GetDataOptionAb("AB_REPLACE_BG_MUSIC") == ABTEST_DATA_PREVIEW;
}

// Null when it cannot be had. What came from afar is kept.
engine::Task<engine::Ref<engine::Clip>> FetchSong(SongPtr song, float timeout, int retries) {
    const std::string file = song->GetAudioFileName();
    std::string url = song->urlAudioFile;
    const bool isLocal = GlobalService::CheckCachedData(file, static_cast<int>(song->versionAudioFile), url);
    const auto request = co_await DownloadFileUtil::OnDownloadFile2(
        {.url = std::move(url), .secondTimeout = timeout, .maxRetry = retries});
    if (!request) {
        LogV2::Log("Fail To downloaded from server");
        co_return nullptr;
    }
    engine::Clip* clip = request->AsClip();
    if (!clip) LogV2::LogError("cannot load clip: " + song->songName);
    else if (!isLocal) FileUtilities::SaveFile(request->Text(), file);
    co_return clip;
}

}  // namespace

void AudioEffectManager::OnFirstFrame() {
    const std::string party = engine::ThePreferences().Text("Party_LoadingBGMUrl");
    if (party.empty()) {
        bgEffect_ = Singleton::GameInfo().IdleBGM();
        return PlayBGWithSong(bgEffect_);
    }
    const auto request = engine::WebRequest::Get(party);
    request->Send({*this, [this](engine::WebRequest& answer) {
                       if (!answer.Succeeded()) return;
                       bgEffect_ = answer.AsClip();
                       PlayBGWithSong(bgEffect_);
                   }});
}

void AudioEffectManager::OnForcePlayBG(const Message&) {
    Async::Call([this] { PlayDelayBG(nullptr); }, 1, PLAY_BG_SOUND_ID);
}

// --- which music

void AudioEffectManager::PlayBG(const SongPtr& song, float delay) {
    if (InIntro || SceneManager::IsPlayScene()) return;
    Async::Call([this, song] { PlayDelayBG(song); }, delay, PLAY_BG_SOUND_ID);
}

void AudioEffectManager::PlayBGwithCache(const SongPtr& song, float delay) {
    if (InIntro) return;
    mute = !engine::ThePreferences().Bool("soundbackground", true);
    if (!mute) PlayBG(song, delay);
}

void AudioEffectManager::PlayDelayBG(const SongPtr& asked) {
    if (previewAu->Playing()) return;
    const SongPtr song = asked ? asked : GlobalService::Instance().CurrentSongPlay();
    if (!song) return PlayBGWithSong(introSong);
    abtestSongClipBg = song;
    if (abtestClip && abtestClip->name == song->songName) {
        PlayBGWithSong(abtestClip);
        return TellPlaying(*song);
    }
    abtestWantLoading = song;
    if (!UsesPreviews(*song)) PlayWithFullSong(song);
    else if (!PlaySongPreviewManager::IsInstanceValid()) return PlayWithFullSong(song);
    else {
        PlaySongPreviewManager::Instance().PlayPreview(song, {this, &AudioEffectManager::PreviewCame},
                                                       {this, &AudioEffectManager::PreviewFailed});
    }
    TellPlaying(*song);
}

// Its card shows that it is heard.
void AudioEffectManager::TellPlaying(const ConfigSongDataItem& song) const {
    PlaySongPreviewManager::Instance().SetID(song.id, song.zrmID);
    MessageBus::Announce({MessageBusType::OnPlayPreview, {}});
}

void AudioEffectManager::PreviewCame(const SongPtr& song, ClipRef clip) {
    if (clip) return TakeSongClip(song, clip);
    abtestSongClipBg = song;
    PlayWithFullSong(song);
}

void AudioEffectManager::PreviewFailed(const SongPtr& song) {
    if (song) {
        abtestSongClipBg = song;
        return PlayWithFullSong(song);
    }
    abtestClip = nullptr;
    abtestWantLoading = nullptr;
}

void AudioEffectManager::PlayWithFullSong(const SongPtr& song) { FetchFullSong(song); }

engine::Task<> AudioEffectManager::FetchFullSong(SongPtr song) {
    const ClipRef clip = co_await FetchSong(song, 5, 2);
    if (clip) TakeSongClip(song, clip);
}

void AudioEffectManager::TakeSongClip(const SongPtr& song, ClipRef clip) {
    if (song != abtestWantLoading) {
        LogV2::LogError("trying to load complete another song: " + song->songName);
        return clip->Destroy();
    }
    clip->name = song->songName;
    if (abtestClip && abtestClip != clip && abtestClip != introSong) abtestClip->Destroy();
    abtestClip = clip;
    PlayBGWithSong(clip);
}

// --- its source

bool AudioEffectManager::MusicMayPlay() const {
    return !stopping && !isSafeMode_ && !mute && !SceneManager::IsPlayScene() && !previewAu->Playing();
}

void AudioEffectManager::PlayBGWithSong(ClipRef clip) {
    if (!clip || !MusicMayPlay()) return;
    bgAu->SetVolume(MusicVolume());
    bgAu->SetClip(clip);
    bgAu->SetLoop(true);
    if (!bgAu->Playing()) bgAu->Play();
}

void AudioEffectManager::StopBG(bool fade) {
    KillDelayBG();
    previewAu->Stop();
    engine::TheTweens().Kill(*bgAu);
    stopping = true;
    VolumeTo(bgAu, 0, 1)
        .OnComplete({*this, [this] { bgAu->Stop(); }})
        .OnKill({*this, [this] { stopping = false; }});  // also when another fade takes its place
    if (!fade) engine::TheTweens().Complete(*bgAu);
}

void AudioEffectManager::KillDelayBG() { Async::Kill(PLAY_BG_SOUND_ID); }

void AudioEffectManager::MuteBGSound(bool onMute) {
    if (mute == onMute) return;
    mute = onMute;
    engine::TheTweens().Complete(*bgAu);
    if (mute) StopBG(true);
    else PlayBG(nullptr, 0);
}

void AudioEffectManager::ResetBGMusic() {
    if (!bgAu->GetClip()) return;
    if (!abtestWantLoading || abtestWantLoading != GlobalService::Instance().CurrentSongPlay()) {
        return PlayDelayBG(nullptr);
    }
    bgAu->Stop();
    bgAu->Play();
}

void AudioEffectManager::WaitForPlayBGSong() {
    if (mute || previewAu->Playing() || SceneManager::IsPlayScene()) return;
    bgAu->SetVolume(MusicVolume());
    if (!bgAu->Playing()) PlayBGwithCache(nullptr, 0.75f);
}

void AudioEffectManager::SetVolumBGmusic(float volume, bool forceMute) {
    const float heard = mute || SceneManager::CurrentScene() == Scenes::GamePlay ? 0 : volume;
    engine::TheTweens().Kill(*bgAu);
    bgAu->SetVolume(heard);
    previewAu->SetVolume(heard);
    volumForceMute = forceMute;
}

void AudioEffectManager::FadeVolumeBGMusic(float volume, float duration, bool forceMute, float newForceVolume) {
    if (mute || SceneManager::CurrentScene() == Scenes::GamePlay) return;
    FadeVolumeBGMusicOnly(volume, duration);
    for (const Source& source : Sounding()) source->SetVolume(volume);
    previewAu->SetVolume(volume);
    volumForceMute = forceMute;
    forceVolume = newForceVolume;
}

void AudioEffectManager::FadeVolumeBGMusicOnly(float volume, float duration) {
    engine::TheTweens().Kill(*bgAu);
    VolumeTo(bgAu, volume, duration);
}

// --- the intro

void AudioEffectManager::PreloadIntroSong() {
    InIntro = true;
    const std::vector<std::string>& offered = ConfigManager::Instance().GameConfigsFrb().introSongIds;
    const std::string usual = engine::TheSettings().Text("sound.intro_song");
    FetchIntroSong(offered.empty() ? usual : engine::TheRandom().Pick(offered));
}

engine::Task<> AudioEffectManager::FetchIntroSong(std::string id) {
    const auto songs = ConfigManager::Instance().configSongData();
    const std::string usual = engine::TheSettings().Text("sound.intro_song");
    ClipRef clip;
    for (const std::string& wanted : {id, usual}) {
        const SongPtr song = songs && !clip ? songs->GetSongDataItemById(std::string_view(wanted)) : nullptr;
        if (song) clip = co_await FetchSong(song, 10, 3);
    }
    introSong = clip ? clip : bgEffect_;
}

void AudioEffectManager::PlaySoundIntro() {
    InIntro = true;
    KillDelayBG();
    StartStep(PlayIntroWhenReady());
}

engine::Routine AudioEffectManager::PlayIntroWhenReady() {
    co_await engine::RealSeconds(0.5);
    co_await engine::Until([this] { return static_cast<bool>(introSong); });
    InIntro = false;
    PlayBGWithSong(introSong);
}

void AudioEffectManager::ResetIntro() {
    InIntro = false;
    StopBG(true);
}

// --- a song that is tried out

void AudioEffectManager::PlayPreviewSong(ClipRef clip, float volume) {
    engine::TheTweens().Kill(*previewAu);
    engine::TheTweens().Kill(*bgAu);
    previewAu->Stop();
    bgAu->SetVolume(0);
    previewAu->SetClip(clip);
    previewAu->SetVolume(volume);
    previewAu->SetLoop(true);
    previewAu->Play();
}

void AudioEffectManager::StopPreviewSong() {
    if (!previewAu->Playing()) return;
    ForceStopPreviewSong();
    Async::Call([this] { WaitForPlayBGSong(); }, 2, "WaitForPlayBGSong");
}

void AudioEffectManager::ForceStopPreviewSong() {
    engine::TheTweens().Kill(*previewAu);
    previewAu->Stop();
}

void AudioEffectManager::SetPreviewSongVolume(float volume) { previewAu->SetVolume(volume); }
void AudioEffectManager::FadePreviewSongVolume(float volume, float duration) {
    engine::TheTweens().Kill(*previewAu);
    VolumeTo(previewAu, volume, duration);
}
void AudioEffectManager::FadeVolumePreviewSongOrBGMusic(float volume, float duration) {
    if (previewAu->Playing()) FadePreviewSongVolume(volume, duration);
    else FadeVolumeBGMusicOnly(volume, duration);
}

}  // namespace game
