/*
 * Fits a tap sound to a wanted loudness: Measure finds the clip's average level, and PlayAt
 * derives the volume from it, so Measure has to come first.
 */
#include "game/tiles/MoodChangeTapAudioData.h"

#include "engine/sound/Clip.h"
#include "game/kit/utilities/DSPHelper.h"
#include "game/session/audio/AudioEffectManager.h"

namespace game {

void MoodChangeTapAudioData::Measure() {
    constexpr float kMeasured = 0.8f;  // seconds from its start
    // An average of 0 stands for not measured, so a level that was given beforehand is kept.
    if (Clip && Average_dBs == 0) Average_dBs = DSPHelper::CalculateAverageDB(*Clip, 0, kMeasured);
}

void MoodChangeTapAudioData::PlayAt(float decibels) const {
    if (!Clip) return;
    const float volume = DSPHelper::CalculateVolumeAdjustment(Average_dBs, decibels);
    AudioEffectManager::Instance().PlaySoundOneShot(Clip, volume, 1, FadeAudioData{.FadeStartTime = 0.5f});
}

}  // namespace game
