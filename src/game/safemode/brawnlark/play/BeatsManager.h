#pragma once
#include "game/safemode/brawnlark/Singleton.h"
#include "game/safemode/brawnlark/sound/SongData.h"

namespace game::safemode {
class SafeModeGameplayCore;
}

namespace game::brawnlark {

// The beat clock: converts the audio position into beats and raises an event for each move when its beat comes.
class BeatsManager final : public Singleton<BeatsManager> {
public:
    engine::Ref<SongData> song;
    float songBpm = 120;
    float firstBeatOffset = 0;  // seconds into the recording

    static float SongPositionInBeats() { return Instance() ? Instance()->songPositionInBeats : 0; }
    static float BeatProgress() { return SongPositionInBeats() - std::floor(SongPositionInBeats()); }
    DESCRIBED(BeatsManager, song, songBpm, firstBeatOffset, songPositionInBeats)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void StartPattern();
    void LaunchMove();

    engine::Ref<safemode::SafeModeGameplayCore> gameplayCore;
    float secPerBeat = 0.5f, songPositionInSeconds = 0, songPositionInBeats = 0;
    std::size_t patternIndex = 0;  // patterns that have started
    std::size_t moveIndex = 0;     // next move of the last one
};

}  // namespace game::brawnlark
