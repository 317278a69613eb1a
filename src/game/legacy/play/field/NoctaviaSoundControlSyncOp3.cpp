#include "game/legacy/play/field/NoctaviaSoundControlSyncOp3.h"

#include <fmt/format.h>

#include "engine/motion/TweenValue.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/charts/NoteData.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/kit/logging/LogV2.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

NoctaviaNativeAudio& Player() { return NoctaviaNativeAudio::Instance(); }
const GameConfigModel& Config() { return ConfigManager::Instance().GameConfigs(); }

}  // namespace

void NoctaviaSoundControlSyncOp3::Setup() {
    ResetOnStart();
    timeClip_ = Player().GetClipLength();
}
void NoctaviaSoundControlSyncOp3::ResetOnStart() {
    isPlay_ = false;
    engine::TheTweens().Kill(*this);
    Player().PlayMuteAtStart();
}
void NoctaviaSoundControlSyncOp3::PauseForTutorial() {
    ResetOnStart();
    Owner().GetAbove<OlderTileField>()->cacheForContinue = true;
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

bool NoctaviaSoundControlSyncOp3::GoesOnAt(float time) const {
    const float smooth = Config().TIME_SMOOTH_BEGIN;
    return isPlay_ && std::abs(GetTimeInPlayNow() - time) <= Config().TIME_DELAY_INTERRUPT &&
           std::abs(timeEnd_ - timePass_) < std::max(smooth, smooth / noteSpeed_);
}

void NoctaviaSoundControlSyncOp3::PlaySound(const NoteData& note, float fromTime, float timeKeepSong, float speed,
                                            float volume) {
    constexpr float kFastest = 3;
    const float heard = std::min(speed, kFastest), now = note.speedBegin * heard, from = GetFormTime(fromTime);
    bool& isTakenUp = Owner().GetAbove<OlderTileField>()->cacheForContinue;
    const bool mustSeek =
        std::exchange(isTakenUp, false) || !Player().IsPlay() || (note.noteOrder == 0 && !GoesOnAt(from));
    engine::TheTweens().Kill(*this);
    if (mustSeek) {
        timeEnd_ = timeKeepSong / now;
        noteSpeed_ = now;
        LogV2::Log(fmt::format("PlayAtPostion: time: {}\t_speed: {}", from, heard));
        Player().PlayAtPostion(from, volume, heard);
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
    const float smooth = Config().TIME_SMOOTH_END;
    timePass_ += deltaTime;
    if (timePass_ >= timeEnd_ + (isLastNote_ ? 0 : std::max(smooth, smooth / noteSpeed_))) isPlay_ = false;
}

void NoctaviaSoundControlSyncOp3::ForceStopSound() {
    isPlay_ = false;
    timePass_ = 0;
    engine::TheTweens().Kill(*this);
    Player().SetPlayOrPause(false);
    Player().SetVolume(0);
}

void NoctaviaSoundControlSyncOp3::FadeOutMusic() {
    engine::TheTweens().Kill(*this);
    engine::TweenOf<float>(
        *this, [] { return Player().GetCurrentVolume(); }, [](float volume) { Player().SetVolume(volume); }, 0, 10);
}

}  // namespace game
