#include "game/legacy/play/field/NoctaviaSoundControlSyncOp3.h"

#include "game/charts/NoteData.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/player/GlobalService.h"
#include "game/session/audio/NoctaviaNativeAudio.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

NoctaviaNativeAudio& Player() { return NoctaviaNativeAudio::Instance(); }

}  // namespace

void NoctaviaSoundControlSyncOp3::Setup() {
    ResetOnStart();
    timeClip_ = Player().GetClipLength();
}
void NoctaviaSoundControlSyncOp3::ResetOnStart() {
    isPlay_ = false;
    Player().PlayMuteAtStart();
}
float NoctaviaSoundControlSyncOp3::GetTimeInPlayNow() { return Player().GetCurrentTimeInClip(); }

float NoctaviaSoundControlSyncOp3::GetFormTime(float chartTime) {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    const auto &starts = song->SongTrackClip(), &speeds = song->SongTrackSpeed();
    float time = 0;
    std::size_t part = 0;
    for (std::size_t i = 1; i < std::min(starts.size(), speeds.size()) && starts[i] <= chartTime; ++i) {
        time += (starts[i] - starts[i - 1]) / speeds[i - 1];
        part = i;
    }
    return starts.empty() || speeds.empty() ? chartTime : time + (chartTime - starts[part]) / speeds[part];
}

void NoctaviaSoundControlSyncOp3::PlaySound(const NoteData& note, float fromTime, float timeKeepSong, float speed,
                                            float volume) {
    constexpr float kFastest = 3;
    const float heard = std::min(speed, kFastest), now = note.speedBegin * heard;
    bool& isTakenUp = Owner().GetAbove<OlderTileField>()->cacheForContinue;
    const bool mustSeek = std::exchange(isTakenUp, false) || note.noteOrder == 0 || !Player().IsPlay();
    if (mustSeek) {
        timeEnd_ = timeKeepSong / now;
        noteSpeed_ = now;
        Player().PlayAtPostion(GetFormTime(fromTime), volume, heard);
    } else {
        timeEnd_ = timeKeepSong / now + (timeEnd_ - timePass_) * noteSpeed_ / now;
        Player().PlayChangeSpeedAndVolume(volume, heard);
    }
    timePass_ = 0;
    isPlay_ = true;
    isLastNote_ = note.isLastNote;
}

void NoctaviaSoundControlSyncOp3::ProcessUpdate(float deltaTime) {
    if (!isPlay_) return;
    const float smooth = ConfigManager::Instance().GameConfigs().TIME_SMOOTH_END;
    timePass_ += deltaTime;
    if (timePass_ >= timeEnd_ + (isLastNote_ ? 0 : std::max(smooth, smooth / noteSpeed_))) isPlay_ = false;
}

void NoctaviaSoundControlSyncOp3::ForceStopSound() {
    isPlay_ = false;
    timePass_ = 0;
    Player().SetPlayOrPause(false);
    Player().SetVolume(0);
}

}  // namespace game
