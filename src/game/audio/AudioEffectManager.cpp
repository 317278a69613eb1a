/*
 * Plays the game's short sounds on a pool of audio sources that grows whenever all of them are
 * busy. The named sounds pick a clip from the config or the loaded effect clips and go through
 * `PlaySound`, which also applies a forced volume and remembers loops by clip name. Running sounds
 * are not tracked by handle: stopping, fading and changing pitch search the pool for sources that
 * are playing the clip.
 */
#include "game/audio/AudioEffectManager.h"

#include "engine/base/math/Random.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/Assets.h"
#include "engine/sound/AudioSource.h"
#include "game/assets/smart/AssetReferenceExtensions.h"
#include "game/config/app/ActionPhraseSoundSO.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"

namespace game {
namespace {

const SFXSoundClass& GreatMoments() { return Singleton::GameConfigManager().ActionPhraseSoundSO().SFXSound; }

}  // namespace

void AudioEffectManager::OnCreated() {
    clips_ = engine::TheAssets().Load<EffectClips>("config/EffectClips");
    // These two sources stay outside the pool, so the effect methods that search it do not touch
    // them.
    bgAu.Use(Owner().Add<engine::AudioSource>());
    previewAu.Use(Owner().Add<engine::AudioSource>());
    MessageBus::Instance().Subscribe(MessageBusType::ForceBGFromTut, {this, &AudioEffectManager::OnForcePlayBG});
    MessageBus::Instance().Subscribe(MessageBusType::MoodChange, {this, &AudioEffectManager::PlayMoodChangeSound});
    MessageBus::Instance().Subscribe(MessageBusType::RemoteConfigFetched, {this, &AudioEffectManager::OnRemoteConfig});
    bgEffect_ = Singleton::GameInfo().IdleBGM();
    mute = !IsMusicOn();
}

// --- sources

engine::Tween AudioEffectManager::VolumeTo(const Source& source, float volume, double duration) {
    // The source is the tween's target, which lets `Kill` find the fade when the source is used
    // again.
    return engine::TweenOf<float>(
        *source, [source] { return source->Volume(); }, [source](const float& v) { source->SetVolume(v); }, volume,
        duration);
}

// Does not reserve what it returns: a caller must start its sound before asking again, or it may
// get the same source.
engine::AudioSource& AudioEffectManager::FreeSource() {
    for (const Source& source : sources_) {
        if (!source->Playing()) return *source;
    }
    return *sources_.emplace_back(Owner().Add<engine::AudioSource>());
}

// A null clip stands for all sounds that are playing. Callers that mean one clip must rule out
// null first, or they would reach the whole pool.
std::vector<AudioEffectManager::Source> AudioEffectManager::Sounding(ClipRef clip) const {
    std::vector<Source> found;
    for (const Source& source : sources_) {
        if (source->Playing() && (!clip || source->GetClip() == clip)) found.push_back(source);
    }
    return found;
}

void AudioEffectManager::PlaySound(ClipRef clip, float volume, bool isLoop) {
    if (!clip) return;
    engine::AudioSource& source = FreeSource();
    // A fade left from the source's last sound would go on changing the volume of this one.
    engine::TheTweens().Kill(source);
    source.Stop();
    source.SetClip(clip);
    source.SetVolume(forceEffect_ ? forceEffectVolume_ : volume);
    source.SetPitch(1);
    source.SetLoop(isLoop);
    source.Play();
    // Kept for `StopLoopingSound`, which knows the name alone.
    if (isLoop) looping_[clip->name] = clip;
}

// Lifts the forced volume for this one sound: with 0.2 forced, a call with 0.8 plays at 0.8, and
// the next `PlaySound` is back at 0.2.
void AudioEffectManager::PlaySound2(ClipRef clip, float volume) {
    const bool forced = std::exchange(forceEffect_, false);
    PlaySound(clip, volume);
    forceEffect_ = forced;
}

void AudioEffectManager::PlaySoundOneShot(ClipRef clip, float volume, float pitch, std::optional<FadeAudioData> fade) {
    if (!clip) return;
    engine::AudioSource& source = FreeSource();
    engine::TheTweens().Kill(source);
    // With no clip set, `StopSound` does not find a one-shot; `SetVolumeEffect` asks for any
    // playing source instead. The forced volume is not applied here.
    source.SetClip(nullptr);
    source.SetVolume(1);  // an earlier sound may have left it lower
    source.SetPitch(pitch);
    source.SetLoop(false);
    source.PlayOneShot(clip, volume);
    if (!fade) return;
    // The fade fills what remains: a clip of 5 seconds with a start at 3 waits 3 and fades for 2.
    // A start beyond the end would give a negative time, hence the 0.
    const float left = static_cast<float>(clip->Length()) - fade->FadeStartTime;
    VolumeTo(source, fade->FadeFinalValue, std::max(0.0f, left)).SetDelay(fade->FadeStartTime);
}

void AudioEffectManager::StopSound(ClipRef clip) {
    if (!clip) return;
    for (const Source& source : Sounding(clip)) {
        source->SetLoop(false);
        source->Stop();
    }
}

void AudioEffectManager::StopLoopingSound(const std::string& clipName) {
    const auto found = looping_.find(clipName);
    if (found == looping_.end()) return;
    StopSound(found->second);
    looping_.erase(found);
}

// Changes what is sounding now in either case; later sounds follow only with `force`, until a call
// without it.
void AudioEffectManager::SetVolumeEffect(float volume, bool force) {
    for (const Source& source : Sounding()) source->SetVolume(volume);
    forceEffectVolume_ = volume;
    forceEffect_ = force;
}

// --- great moments

void AudioEffectManager::PlayStartBtnSound(ClipRef clip) {
    PlaySound(clip ? clip : GreatMoments().StartBtnSound, 0.3f);
}
void AudioEffectManager::PlaySongFinishSound(ClipRef clip, float volume) {
    // The volume goes with the caller's own clip; the configured one plays at the default.
    if (clip) PlaySound(clip, volume);
    else PlaySound(GreatMoments().SongFinishSound);
}
void AudioEffectManager::PlayMoodChangeSound(const Message& message) {
    // A mood of 0, or a message without a number, stays silent.
    if (message.data.Or(0) != 0) PlaySound(GreatMoments().MoodChangeOccurSound);
}
void AudioEffectManager::PlayEndlessCountDownSound() { PlaySound(GreatMoments().EndlessCountDownSound); }
void AudioEffectManager::PlayReviveCountDownSound() { PlaySound(GreatMoments().ReviveCountDownSound); }
void AudioEffectManager::StopReviveCountDownSound() { StopSound(GreatMoments().ReviveCountDownSound); }
void AudioEffectManager::UpdateReviveCountDownPitch(float pitch) {
    const ClipRef countdown = GreatMoments().ReviveCountDownSound;
    if (!countdown) return;
    for (const Source& source : Sounding(countdown)) source->SetPitch(pitch);
}

// --- menus, rewards, the result's stage

void AudioEffectManager::PlayButtonClickSound() { PlaySound(GreatMoments().ScreenTapSound); }
void AudioEffectManager::PlayGoToGame() {
    if (!clips_->playGameSFX.empty()) PlaySound(engine::TheRandom().Pick(clips_->playGameSFX));
}
void AudioEffectManager::PlayTabChange() {
    const ClipRef tap = GreatMoments().BottomTapSound;
    // Without a configured tap sound the older clip plays alone, with no page sliding after it.
    if (!tap) return PlaySound(clips_->changeTab);
    PlaySound(tap);
    PlayPageSliding();
}
engine::Task<> AudioEffectManager::PlayUnlockSongSound() {
    // Nothing sounds until the clip has been loaded, and `PlaySound` passes over a null one.
    PlaySound(co_await AssetReferenceExtensions::SmartLoad<engine::Clip>(clips_->unlockSongSoundRef));
}
void AudioEffectManager::PlayOpenChestSongPackReward(int index) {
    const EffectClips::Clips& clips = clips_->listChestOpenSongPackReward;
    // Later chests repeat the last clip: with 3 clips, index 5 plays number 2. A negative index
    // turns into a huge unsigned one and ends there too.
    if (!clips.empty()) PlaySound(clips[std::min(static_cast<std::size_t>(index), clips.size() - 1)]);
}
void AudioEffectManager::PlayActionPhaseBackgroundIdle() {
    if (!IsSafeMode()) PlaySound(clips_->actionPhaseBackgroundIdle, 0.7f, true);
}
// Fading to 0 does not stop the loop, which runs on unheard and keeps its source busy.
void AudioEffectManager::FadeActionPhaseBackgroundIdle(float volume) {
    if (!clips_->actionPhaseBackgroundIdle) return;
    for (const Source& source : Sounding(clips_->actionPhaseBackgroundIdle)) VolumeTo(source, volume, 0.2);
}

}  // namespace game
