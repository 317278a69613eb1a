#pragma once
#include "engine/time/Task.h"
#include "game/audio/EffectClips.h"
#include "game/audio/MusicSource.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class AudioSource;
class Tween;
}  // namespace engine

namespace game {

struct ConfigSongDataItem;
struct Message;

// Lowers a sound while it is played.
struct FadeAudioData {
    float FadeStartTime = 0;   // seconds after its start
    float FadeFinalValue = 0;  // volume at its end
};

// All that sounds beside the song of a play: the music of the menus, a song that is tried out, and every short sound.
// The music is silent while a song is played or tried out.
class AudioEffectManager : public MonoSingleton<AudioEffectManager> {
public:
    using ClipRef = engine::Ref<engine::Clip>;
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;

    // --- background music: what was chosen last, or else the song of the session
    void PlayBG(const SongPtr& song, float delay);
    void PlayBGwithCache(const SongPtr& song, float delay);  // not when the player has switched music off
    void PlayTapped(const SongPtr& song);                    // also when the player has switched music off
    void PlayDelayBG(const SongPtr& song);                   // at once
    engine::Task<> PlayWithFullSong(SongPtr song);           // rather than with its preview
    void PlayBGWithSong(ClipRef clip);
    void StopBG(bool fade);
    void DropSongClip();  // before a play, which has no use for it; the menus want another one afterwards
    void KillDelayBG();
    void ResetBGMusic();
    void WaitForPlayBGSong();
    void MuteBGSound(bool onMute);
    void SetVolumBGmusic(float volume, bool forceMute);
    void FadeVolumeBGMusic(float volume, float duration, bool forceMute, float forceVolume);
    void FadeVolumeBGMusicOnly(float volume, float duration);
    const SongPtr& BackgroundSong() const { return abtestSongClipBg; }  // the one asked for last
    void SilenceBG();  // the player has stopped its song; it stays silent until other music is asked for

    // --- other music: the jukebox's, a calibration's beat. While its owner is there and has not released them, the
    // menus' music and a song that is tried out go on unheard, also what begins only then. Each comes back as loud as
    // it was.
    void HoldMusic(engine::Component& owner);
    void ReleaseMusic(const engine::Component& owner);

    // --- the song of the first screens; other music waits for it
    void PreloadIntroSong();
    void PlaySoundIntro();  // once it has been loaded
    void SetInIntro(bool value) { InIntro = value; }
    void ResetIntro();
    void PrepareZrmAudio(const std::string& localPath);  // a file of the content service becomes the intro

    // --- when the phone takes the sound away, for a call say, and gives it back
    void NeedActivate(std::string_view message);
    void CheckAudioSession();
    bool needActivateAudioSession = false;

    // --- a song that is tried out: see PlaySongPreviewManager
    void PlayPreviewSong(ClipRef clip, float volume);
    void StopPreviewSong();       // the music comes back
    void ForceStopPreviewSong();  // the music stays silent
    void SetPreviewSongVolume(float volume);
    void FadePreviewSongVolume(float volume, float duration);
    void FadeVolumePreviewSongOrBGMusic(float volume, float duration);

    // --- short sounds
    void PlaySound(ClipRef clip, float volume = 1, bool isLoop = false);
    void PlaySound2(ClipRef clip, float volume);  // SetVolumeEffect does not change it
    void PlaySoundOneShot(ClipRef clip, float volume = 1, float pitch = 1, std::optional<FadeAudioData> fade = {});
    void StopSound(ClipRef clip);
    void StopLoopingSound(const std::string& clipName);
    // Changes the sounds that are heard now; with `force` also all later ones.
    void SetVolumeEffect(float volume, bool force);

    void PlayMissNote() { PlaySound(clips_->missNote, 0.4f); }
    void PlayBreakNote() { PlaySound(clips_->breakNote, 0.4f); }
    void PlayTutorialTile() { PlaySound(clips_->tutorialTile); }
    void PlayNewBestScore() { PlaySound(clips_->newBestScore); }
    void PlayNewRecordSound() { PlaySound(clips_->newRecord); }
    void PlayEndLess() { PlaySound(clips_->effectEndless); }
    void PlayStarCrownShow() { PlaySound(clips_->starCrownShow); }
    void PlayStarAndCrowSound(int index) { PlaySound(clips_->starAndCrowEffect.at(static_cast<std::size_t>(index))); }
    void PlayStartBtnSound(ClipRef clip);
    void PlaySongFinishSound(ClipRef clip, float volume);
    void PlayMoodChangeSound(const Message& message);
    void PlayEndlessCountDownSound();
    void PlayReviveCountDownSound();
    void StopReviveCountDownSound();
    void UpdateReviveCountDownPitch(float pitch);

    void PlayButtonClickSound();
    void PlayGoToGame();
    void PlayTabChange();
    void PlayPageSliding() { PlaySound(clips_->pageSliding, 0.7f); }
    void PlayScrollSound() { PlaySound(clips_->scrollSound); }
    void PlayDemographicClicked() { PlaySound(clips_->demographicClick, 0.35f); }
    void PlayDemographicUnClicked() { PlaySound(clips_->demographicUnClick, 0.25f); }
    engine::Task<> PlayUnlockSongSound();  // rare, so it is loaded only now

    void PlayBadgeSound() { PlaySound(clips_->badge); }
    void PlayRubyEffect() { PlaySound(clips_->rubyEffect); }
    void PlayLevelPopup() { PlaySound(clips_->levelPopUp); }
    void PlayOpenBoxEffect() { PlaySound(clips_->openBox); }
    void PlayOpenChestTap() { PlaySound(clips_->chestTapEffect); }
    void PlayOpenChestEffect() { PlaySound(clips_->onlineWinResult); }
    void PlayOpenChestSongPackReward(int index);  // a number past the last sound plays the last
    void PlayChestSoundEffect(int index) { PlaySound(clips_->chestSoundEffect.at(static_cast<std::size_t>(index))); }
    void PlayFSProgressionSound() { PlaySound(clips_->fsProgressionIncreaseSound, 0.8f); }
    void PlayEffectAddAvatar() { PlaySound(clips_->effectAddFriend, 0.5f); }
    void PlayOnlineWin() { PlaySound(clips_->onlineWin); }
    void PlayOnlineWinResult() { PlaySound2(clips_->onlineWinResult, 0.5f); }
    void PlayOnlineDeath() { PlaySound2(clips_->onlineDeath, 0.65f); }

    void PlayScoreCountSound() { PlaySound(clips_->scoreCount); }
    void PlayActionPhaseBackgroundIdle();
    void FadeActionPhaseBackgroundIdle(float volume);
    void StopActionPhaseBackgroundIdle() { StopSound(clips_->actionPhaseBackgroundIdle); }
    void PlayActionPhaseHandHint() { PlaySound(clips_->actionPhaseHandHint, 0.2f); }
    void PlayActionPhaseScoreCounter() { PlaySound(clips_->actionPhaseScoreCounter); }
    void StopActionPhaseScoreCounter() { StopSound(clips_->actionPhaseScoreCounter); }
    void PlayActionPhaseSongDiscReveal() { PlaySound(clips_->actionPhaseSongDiscReveal, 0.88f); }
    void PlayActionPhaseExplosionBuildup() { PlaySound(clips_->actionPhaseExplosionBuildup); }
    void PlayActionPhaseExplosionExplode() { PlaySound(clips_->actionPhaseExplosionExplode); }
    void PlayActionPhaseStarsCrowns(int index) { PlaySound(StarCrownClip(index)); }
    void StopActionPhaseStarsCrowns(int index) { StopSound(StarCrownClip(index)); }

    DESCRIBED(AudioEffectManager)

private:
    using Source = engine::Ref<engine::AudioSource>;
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void MakeRoom();  // silences the menus' music while other music plays
    void OnForcePlayBG(const Message& message);

    // --- music
    static bool IsMusicOn();   // whether the player has music switched on
    static bool IsSafeMode();  // the menus have no music; not kept, as the first music comes before the configuration
    void OnRemoteConfig(const Message& message);
    bool MusicMayPlay() const;
    float MusicVolume() const { return volumForceMute ? 0 : forceVolume; }
    void TellPlaying(const ConfigSongDataItem& song) const;
    void Withdraw();                                       // forgets music that was asked for and has not begun
    bool IsTryingOut() const;                              // a song that plays or loads in place of the music
    bool TakeSongClip(const SongPtr& song, ClipRef clip);  // false, and it is destroyed, when it comes too late
    void PreviewCame(const SongPtr& song, ClipRef clip);
    void PreviewFailed(const SongPtr& song);
    engine::Task<> PlayDefaultMusic();
    engine::Task<> FetchIntroSong(std::string id);
    engine::Task<> DownloadIntroSong(std::string id);
    engine::Task<> FindIntroSong(std::string id);
    engine::Routine PlayIntroWhenReady();
    static engine::Tween VolumeTo(const Source& source, float volume, double duration);

    // --- short sounds
    engine::AudioSource& FreeSource();
    // The sources that play this clip; without one, all that play.
    std::vector<Source> Sounding(ClipRef clip = nullptr) const;
    ClipRef StarCrownClip(int index) const {
        return clips_->actionPhaseStarsCrowns.at(static_cast<std::size_t>(index));
    }

    engine::Ref<EffectClips> clips_;
    std::vector<Source> sources_;
    std::map<std::string, ClipRef> looping_;
    float forceEffectVolume_ = 1;
    bool forceEffect_ = false;

    MusicSource bgAu, previewAu;
    std::vector<engine::Ref<engine::Component>> otherMusic_;
    float partLeft_ = 1;            // the share of their volume that other music leaves the menus
    ClipRef bgEffect_;              // what the menus sound like without a song
    ClipRef introSong, abtestClip;  // abtestClip belongs to the song that is wanted
    engine::Task<> introComes_;     // asked for once in a run
    engine::Started introPlays_;    // or waits for it
    SongPtr abtestWantLoading;      // being fetched: what comes late for another one is dropped
    SongPtr abtestSongClipBg;
    float forceVolume = 0.5f;
    bool volumForceMute = false;
    bool mute = false;  // the player wants no music
    bool stopping = false;
    bool InIntro = false;
};

}  // namespace game
