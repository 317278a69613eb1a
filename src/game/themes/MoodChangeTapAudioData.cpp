#include "game/themes/MoodChangeTapAudioData.h"

#include "engine/base/PerRun.h"
#include "engine/sound/Clip.h"
#include "game/charts/NoteData.h"
#include "game/kit/media/DSPHelper.h"
#include "game/session/audio/AudioEffectManager.h"

namespace game {

void MoodChangeTapAudioData::Measure() {
    constexpr float kMeasured = 0.8f;  // seconds from its start
    static engine::PerRun<std::map<engine::Ref<engine::Clip>, float>> known;
    if (!Clip || Average_dBs != 0) return;
    const auto [found, isNew] = known->try_emplace(Clip);
    if (isNew) found->second = DSPHelper::CalculateAverageDB(*Clip, 0, kMeasured);
    Average_dBs = found->second;
}

void MoodChangeTapAudioData::PlayAt(float decibels) const {
    if (!Clip) return;
    const float volume = DSPHelper::CalculateVolumeAdjustment(Average_dBs, decibels);
    AudioEffectManager::Instance().PlaySoundOneShot(Clip, volume, 1, FadeAudioData{.FadeStartTime = 0.5f});
}

const MoodChangeTapAudioData* SoundOfMood(const MoodSounds& sounds, int mood) {
    if (sounds.empty()) return nullptr;
    const auto found = sounds.find(mood);
    return &(found == sounds.end() ? sounds.begin() : found)->second;
}

std::optional<int> MoodCodeOf(const NoteData& note) {
    const auto code = note.dataDic.find("moodChangeCode");
    if (code == note.dataDic.end()) return std::nullopt;
    return code->second.Or(0);
}

}  // namespace game
