#include "game/gameplay/engine/SongSound.h"

#include "engine/files/Preferences.h"
#include "engine/sound/Clip.h"
#include "engine/sound/SongPlayer.h"
#include "engine/time/Clock.h"
#include "game/audio/AudioDeviceDetector.h"
#include "game/config/app/GameConst.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

void SongSound::UpdateDelaySync() {
    const engine::Preferences& chosen = engine::ThePreferences();
    const float lead = AudioDeviceDetector::IsHeadsetConnected()
                           ? chosen.Float(GameConst::HEADSET_SYNC, AudioDeviceDetector::UsualHeadsetSync())
                           : chosen.Float(GameConst::NORMAL_SYNC, GameConst::NORMAL_SYNC_VAL);
    DelaySync = core_.Song().IsHaveStartEndTime() ? 0 : lead;
}

bool SongSound::HasSound() const { return core_.source && core_.source->GetClip(); }
double SongSound::Length() const { return HasSound() ? core_.source->Length() : 0; }

void SongSound::BeginAnew() {
    needSyncAudio = false;
    stoppedAt_ = core_.Song().startTime;
}

// Where only a part of the clip is played, the notes count from its start.
double SongSound::FirstNote() const {
    return core_.Song().startTime + core_.noteDatas().front()->timeAppearScaleApplied;
}
double SongSound::PositionNow() const {
    return core_.Song().startTime + (core_.elapsedTime + DelaySync) * core_.CurrentScale();
}

void SongSound::Prepare() {
    engine::AudioSource& source = *core_.source;
    source.Stop();
    BeginAnew();
    source.SetPitch(core_.CurrentScale());
    source.SetKeepPitch(!core_.Song().isChangePitch);
    SetAudioVolume(1);
    source.SetTime(FirstNote());
}

void SongSound::SetStartPoint() {
    PlayAudioPoint = PlayAudioPointCache = static_cast<float>(core_.elapsedTime) + GamePlayCore::kLeadIn - DelaySync;
}

// Frames rarely fall on the very moment: it is set in the last one before, so that the first note is heard whole. That
// may be a short one for a press, which does not tell how long the next will be.
void SongSound::StartWhenDue() {
    constexpr float kLeast = 1 / 60.0f;
    const double wait = PlayAudioPoint - core_.elapsedTime;
    if (wait > std::max(engine::TheClock().smoothDelta, kLeast)) return;
    PlayAudioPoint = kNever;
    if (wait < 0) core_.source->SetTime(PositionNow());
    core_.source->PlayDelayed(std::max(0.0, wait));
    engine::TheClock().ResetSmoothing();
    core_.OnAudioStart(static_cast<float>(FirstNote()));
}

void SongSound::Pause() {
    if (core_.source) core_.source->Pause();
    needSyncAudio = true;
}

void SongSound::Stop() {
    stoppedAt_ = LastPosition();
    if (core_.source) core_.source->Stop();
}

void SongSound::Resume() {
    SyncAudioTime();
    if (PlayAudioPoint != kNever) return;  // it has not begun, and will at its point
    engine::TheClock().ResetSmoothing();
    core_.source->Play();
}

void SongSound::SyncAudioTime(const TileBase* tile) {
    if (!std::exchange(needSyncAudio, false)) return;
    if (tile) {
        core_.elapsedTime = tile->noteData->timeAppearScaleApplied / tile->currentScale;
        core_.accumulatedDeltaTimeCurrentLoop = static_cast<float>(core_.elapsedTime);
        core_.Speed().GoTo(core_.elapsedTime);
    }
    if (PlayAudioPoint != kNever) return;
    const double position = PositionNow();
    if (position > 0 || !tile) return SetAudioTime(position);
    // The sound should run ahead of the notes, but would have to begin before its start: the tiles come later instead.
    for (const auto& other : core_.activeTiles) {
        if (other == tile) continue;
        other->Owner().SetPosition(other->Position() + engine::Vec3(0, DelaySync * other->cameraSpeed, 0));
    }
}

void SongSound::SetAudioTime(double time) {
    core_.source->SetTime(time);
    core_.OnAudioSeek(static_cast<float>(time));
}

double SongSound::GetAudioTime() const { return core_.source ? core_.source->Time() / core_.CurrentScale() : 0; }

double SongSound::LastPosition() const {
    const double now = core_.source ? core_.source->Time() : 0;
    return now > 0 ? now : stoppedAt_;
}

void SongSound::BackupClip(const engine::Clip& clip) {
    backup_ = {clip.name, clip.ReadSamples(), clip.Channels(), clip.Rate()};
}

void SongSound::ReloadAudioClip() {
    if (!backup_) return;
    engine::AudioSource& source = *core_.source;
    source.SetClip(engine::Clip::Make(backup_->samples, backup_->channels, backup_->rate, backup_->name));
    source.SetTime(std::max(0.0, PositionNow()));
    source.Play();
    source.Pause();
}

void SongSound::SetAudioVolume(float volume) {
    if (core_.source) core_.source->SetVolume(volume);
}

}  // namespace game
