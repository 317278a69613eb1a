#include "game/themes/MoodChangeTapAudioData.h"

#include "engine/base/PerRun.h"
#include "engine/sound/Clip.h"
#include "game/audio/AudioEffectManager.h"
#include "game/charts/NoteData.h"
#include "game/kit/media/DSPHelper.h"

namespace game {

// The loudness is measured when the sound is first played: that takes a millisecond or two, and a play has many sounds.
float MoodChangeTapAudioData::Decibels() const {
    constexpr float kMeasured = 0.8f;  // seconds from its start
    if (!Clip || Average_dBs != 0) return Average_dBs;
    static engine::PerRun<std::map<std::pair<std::string, std::int64_t>, float>> known;
    const auto [found, isNew] = known->try_emplace({Clip->name, Clip->Frames()});
    if (isNew) found->second = DSPHelper::CalculateAverageDB(*Clip, 0, kMeasured);
    return found->second;
}

void MoodChangeTapAudioData::PlayAt(float decibels) const {
    if (!Clip) return;
    const float volume = DSPHelper::CalculateVolumeAdjustment(Decibels(), decibels);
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
