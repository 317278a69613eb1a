// The music of the menus, and songs that are tried out.
#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/motion/TweenValue.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Samples.h"
#include "engine/time/Clock.h"
#include "game/app/SceneManager.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/files/Encryption.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/MusicSetting.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Async.h"
#include "game/player/GlobalService.h"
#include "game/session/loading/SongFile.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {
namespace {

constexpr const char *PLAY_BG_SOUND_ID = "Async_Play_BG_Sound", *kComingBack = "WaitForPlayBGSong";
constexpr const char* ABTEST_DATA_PREVIEW = "preview";

bool UsesPreviews(const ConfigSongDataItem& song) {
    return !song.urlPreview.empty() &&
           AbtestController::Instance().GetDataOptionAb("AB_REPLACE_BG_MUSIC") == ABTEST_DATA_PREVIEW;
}

bool IsOffline() { return engine::TheDevice().network == engine::Network::None; }
std::string DefaultIntroSongId() { return engine::TheSettings().Text("sound.intro_song"); }

// Null when the song cannot be had.
engine::Task<engine::Ref<engine::Clip>> FetchClip(SongFile file, std::string songName, float timeout, int retries) {
    const auto answer =
        co_await DownloadFileUtil::OnDownloadFile2({.url = file.url, .secondTimeout = timeout, .maxRetry = retries});
    if (!answer) {
        LogV2::Log("Fail To downloaded from server");
        co_return nullptr;
    }
    co_await answer->OpenClip();
    engine::Clip* clip = file.TakeClip(*answer);
    if (!clip) LogV2::LogError("cannot load clip: " + songName);
    co_return clip;
}

}  // namespace

void AudioEffectManager::OnFirstFrame() { PlayDefaultMusic(); }

// During a party its own track takes the place of the idle one, if it can be had.
engine::Task<> AudioEffectManager::PlayDefaultMusic() {
    if (const std::string party = engine::ThePreferences().Text("Party_LoadingBGMUrl"); !party.empty()) {
        const SongFile file = SongFile::Find("WebCache/" + Encryption::GetMD5Hash(party), 0, party);
        if (const ClipRef track = co_await FetchClip(file, party, 10, 0)) bgEffect_ = track;
    }
    PlayBGWithSong(bgEffect_);
}

void AudioEffectManager::OnForcePlayBG(const Message&) {
    Async::Call([this] { PlayDelayBG(nullptr); }, 1, PLAY_BG_SOUND_ID);
}

void AudioEffectManager::NeedActivate(std::string_view message) {
    if (message == "began" || message == "ended") needActivateAudioSession = true;
}
void AudioEffectManager::CheckAudioSession() {
    if (IsOffline()) PlayDelayBG(nullptr);
}

// --- which music

bool AudioEffectManager::IsMusicOn() { return WantsMusic(); }
bool AudioEffectManager::IsSafeMode() { return Singleton::FeatureConfig().SafeModeConfig.IsEnabled(); }

// A safe mode that is served for the first time finds the idle track playing.
void AudioEffectManager::OnRemoteConfig(const Message&) {
    if (IsSafeMode()) StopBG(true);
}

void AudioEffectManager::PlayBG(const SongPtr& song, float delay) {
    if (InIntro) return;
    Async::Call([this, song] { PlayDelayBG(song); }, delay, PLAY_BG_SOUND_ID);
}

void AudioEffectManager::PlayBGwithCache(const SongPtr& song, float delay) {
    if (InIntro) return;
    mute = !IsMusicOn();
    if (!mute) PlayBG(song, delay);
    else if (bgAu->Playing()) StopBG(true);  // a song that was tapped belongs to the screen before
}

void AudioEffectManager::PlayTapped(const SongPtr& song) {
    mute = false;
    PlayBG(song, 0);
}

// Who leaves a play asks for music while the play is still the current scene; what counts is where the player is now.
void AudioEffectManager::PlayDelayBG(const SongPtr& asked) {
    if (mute || SceneManager::IsPlayScene() || IsTryingOut()) return;
    const SongPtr song = asked ? asked : GlobalService::Instance().CurrentSongPlay();
    if (!song) return PlayBGWithSong(introSong);
    abtestSongClipBg = abtestWantLoading = song;
    if (abtestClip && abtestClip->name == song->songName) {
        PlayBGWithSong(abtestClip);
        return TellPlaying(*song);
    }
    const bool usesPreviews = UsesPreviews(*song);
    if (usesPreviews && PlaySongPreviewManager::IsInstanceValid()) {
        PlaySongPreviewManager::Instance().PlayPreview(song, {this, &AudioEffectManager::PreviewCame},
                                                       {this, &AudioEffectManager::PreviewFailed});
    } else {
        PlayWithFullSong(song);
        if (usesPreviews) return;  // and there are no cards to tell yet
    }
    TellPlaying(*song);
}

// The song's card then shows that it is heard.
void AudioEffectManager::TellPlaying(const ConfigSongDataItem& song) const {
    PlaySongPreviewManager::Instance().SetID(song.id, song.zrmID);
    MessageBus::Announce({MessageBusType::OnPlayPreview, {}});
}

void AudioEffectManager::PreviewCame(const SongPtr& song, ClipRef clip) {
    if (!clip) PreviewFailed(song);
    else if (TakeSongClip(song, clip)) PlayBGWithSong(clip);
}

// Previews also fail when another song has taken their place; the music does not return to those.
void AudioEffectManager::PreviewFailed(const SongPtr& song) {
    if (!song) abtestWantLoading = nullptr;
    else if (song == abtestWantLoading) PlayWithFullSong(song);
}

engine::Task<> AudioEffectManager::PlayWithFullSong(SongPtr song) {
    const ClipRef clip = co_await FetchClip(SongFile::AudioOf(*song), song->songName, 5, 2);
    if (clip && TakeSongClip(song, clip)) PlayBGWithSong(clip);
}

bool AudioEffectManager::TakeSongClip(const SongPtr& song, ClipRef clip) {
    const std::string name = song ? song->songName : clip->name;
    if (song != abtestWantLoading) {
        if (abtestWantLoading) LogV2::LogError("trying to load complete another song: " + name);
        clip->Destroy();
        return false;
    }
    clip->name = name;
    clip->Data()->Stream();  // nobody reads a menu's music, it only sounds
    if (abtestClip) abtestClip->Destroy();
    abtestClip = clip;
    return true;
}

// --- its source

bool AudioEffectManager::IsTryingOut() const {
    const auto* previews = PlaySongPreviewManager::GetInstance(false);
    return previewAu->Playing() || (previews && previews->IsTryingOut());
}

bool AudioEffectManager::MusicMayPlay() const {
    return !stopping && !IsSafeMode() && !mute && !SceneManager::IsPlayScene() && !previewAu->Playing();
}

void AudioEffectManager::PlayBGWithSong(ClipRef clip) {
    if (!clip || !MusicMayPlay()) return;
    bgAu.SetVolume(MusicVolume());
    bgAu->SetClip(clip);
    bgAu->SetLoop(true);
    if (!bgAu->Playing()) bgAu->Play();
}

void AudioEffectManager::StopBG(bool fade) {
    Withdraw();
    if (auto* previews = PlaySongPreviewManager::GetInstance(false)) previews->Forget();
    previewAu->Stop();
    engine::TheTweens().Kill(*bgAu);
    stopping = true;
    bgAu.FadeTo(0, 1)
        .OnComplete({*this, [this] { bgAu->Stop(); }})
        .OnKill({*this, [this] { stopping = false; }});  // also when another fade takes its place
    if (!fade) engine::TheTweens().Complete(*bgAu);
}

void AudioEffectManager::DropSongClip() {
    if (!abtestClip) return;
    abtestClip->Destroy();
    abtestClip = nullptr;
}

void AudioEffectManager::SilenceBG() {
    Withdraw();
    engine::TheTweens().Kill(*bgAu);
    bgAu.SetVolume(0);
}

void AudioEffectManager::KillDelayBG() {
    Async::Kill(PLAY_BG_SOUND_ID);
    Async::Kill(kComingBack);
}

void AudioEffectManager::Withdraw() {
    KillDelayBG();
    abtestWantLoading = nullptr;
}

void AudioEffectManager::HoldMusic(engine::Component& owner) {
    ReleaseMusic(owner);
    otherMusic_.emplace_back(owner);
}

void AudioEffectManager::ReleaseMusic(const engine::Component& owner) {
    std::erase_if(otherMusic_, [&](const auto& other) { return other.Get() == &owner; });
}

void AudioEffectManager::OnFrame() {
    MakeRoom();
    // Another song was tried out, or asked for, and now the menus' own is heard again.
    const auto* previews = PlaySongPreviewManager::GetInstance(false);
    const bool isHeard = !stopping && bgAu->Playing() && bgAu.Volume() > 0;
    if (isHeard && previews && !previews->HasSong() && abtestSongClipBg &&
        bgAu->GetClip()->name == abtestSongClipBg->songName)
        TellPlaying(*abtestSongClipBg);
}

void AudioEffectManager::MakeRoom() {
    constexpr float kFade = 1;  // seconds
    std::erase_if(otherMusic_, [](const auto& other) { return !other || !other->Active(); });
    const float step = engine::TheClock().unscaledDelta / kFade;
    const float part = std::clamp(partLeft_ + (otherMusic_.empty() ? step : -step), 0.0f, 1.0f);
    if (std::exchange(partLeft_, part) == part) return;
    bgAu.SetPart(part);
    previewAu.SetPart(part);
}

// Who held the music back gives it back only to a player who wants some.
void AudioEffectManager::MuteBGSound(bool onMute) {
    const bool isSilent = onMute || !IsMusicOn();
    if (std::exchange(mute, isSilent) == isSilent) return;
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
    if (mute || IsTryingOut() || SceneManager::IsPlayScene()) return;
    bgAu.SetVolume(MusicVolume());
    if (!bgAu->Playing()) PlayBGwithCache(nullptr, 0.75f);
}

void AudioEffectManager::SetVolumBGmusic(float volume, bool forceMute) {
    const float heard = mute || SceneManager::CurrentScene() == Scenes::GamePlay ? 0 : volume;
    engine::TheTweens().Kill(*bgAu);
    bgAu.SetVolume(heard);
    previewAu.SetVolume(heard);
    volumForceMute = forceMute;
}

void AudioEffectManager::FadeVolumeBGMusic(float volume, float duration, bool forceMute, float newForceVolume) {
    if (mute || SceneManager::CurrentScene() == Scenes::GamePlay) return;
    FadeVolumeBGMusicOnly(volume, duration);
    for (const Source& source : Sounding()) source->SetVolume(volume);
    previewAu.SetVolume(volume);
    volumForceMute = forceMute;
    forceVolume = newForceVolume;
}

void AudioEffectManager::FadeVolumeBGMusicOnly(float volume, float duration) {
    engine::TheTweens().Kill(*bgAu);
    bgAu.FadeTo(volume, duration);
}

// --- the intro

void AudioEffectManager::PreloadIntroSong() {
    InIntro = true;
    const std::vector<std::string>& offered = ConfigManager::Instance().GameConfigsFrb().introSongIds;
    introComes_ = FetchIntroSong(offered.empty() ? DefaultIntroSongId() : engine::TheRandom().Pick(offered));
}

engine::Task<> AudioEffectManager::FetchIntroSong(std::string id) {
    if (IsOffline()) co_await FindIntroSong(id);
    else co_await DownloadIntroSong(id);
    if (!introSong) introSong = bgEffect_;
}

engine::Task<> AudioEffectManager::DownloadIntroSong(std::string id) {
    const ZrmHelper::Downloaded file = co_await ZrmHelper::DownloadMp3(id);
    if (file.error.empty()) {
        PrepareZrmAudio(file.localPath);
    } else {
        LogV2::LogError("xxx preview intro mp3 fail: " + file.error);
        InIntro = false;
    }
}

// The file of that song, or else of the usual one, if the device has either.
engine::Task<> AudioEffectManager::FindIntroSong(std::string id) {
    const auto songs = ConfigManager::Instance().configSongData();
    for (const std::string& wanted : {id, DefaultIntroSongId()}) {
        const SongPtr song = songs ? songs->GetSongDataItemById(std::string_view(wanted)) : nullptr;
        const SongFile file = song ? SongFile::AudioOf(*song) : SongFile();
        if (!file.isLocal) continue;
        introSong = co_await FetchClip(file, song->songName, 10, 3);
        break;
    }
}

void AudioEffectManager::PrepareZrmAudio(const std::string& localPath) {
    const ClipRef clip = ZrmHelper::GetAudioData(localPath);
    if (!clip) return;
    clip->Data()->Stream();
    introSong = clip;
}

void AudioEffectManager::PlaySoundIntro() {
    if (!introComes_) PreloadIntroSong();
    InIntro = true;
    KillDelayBG();
    introPlays_.End();
    introPlays_ = StartStep(PlayIntroWhenReady());
}

// All other music waits for it, so it has little time to come.
engine::Routine AudioEffectManager::PlayIntroWhenReady() {
    constexpr double kPatience = 5;  // seconds
    co_await engine::RealSeconds(0.5);
    const double end = engine::TheClock().Real() + kPatience;
    co_await engine::Until([this, end] { return introSong || engine::TheClock().Real() >= end; });
    InIntro = false;
    PlayBGWithSong(introSong ? introSong : bgEffect_);
}

void AudioEffectManager::ResetIntro() {
    InIntro = false;
    introPlays_.End();
    StopBG(true);
}

// --- a song that is tried out

void AudioEffectManager::PlayPreviewSong(ClipRef clip, float volume) {
    engine::TheTweens().Kill(*previewAu);
    engine::TheTweens().Complete(*bgAu);  // music that is fading out ends
    previewAu->Stop();
    bgAu.SetVolume(0);
    previewAu->SetClip(clip);
    previewAu.SetVolume(volume);
    previewAu->SetLoop(true);
    previewAu->Play();
}

void AudioEffectManager::StopPreviewSong() {
    if (!previewAu->Playing()) return;
    ForceStopPreviewSong();
    Async::Call([this] { WaitForPlayBGSong(); }, 2, kComingBack);
}

void AudioEffectManager::ForceStopPreviewSong() {
    engine::TheTweens().Kill(*previewAu);
    previewAu->Stop();
}

void AudioEffectManager::SetPreviewSongVolume(float volume) { previewAu.SetVolume(volume); }
void AudioEffectManager::FadePreviewSongVolume(float volume, float duration) {
    engine::TheTweens().Kill(*previewAu);
    previewAu.FadeTo(volume, duration);
}
void AudioEffectManager::FadeVolumePreviewSongOrBGMusic(float volume, float duration) {
    if (previewAu->Playing()) FadePreviewSongVolume(volume, duration);
    else FadeVolumeBGMusicOnly(volume, duration);
}

}  // namespace game
