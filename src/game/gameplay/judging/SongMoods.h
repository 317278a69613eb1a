#pragma once
#include "engine/time/Routine.h"
#include "game/kit/signals/Listening.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

class GamePlayCore;

// Announces the moods of the song that is played as they come, and knows how loud the song is around them: sounds of
// tiles are fitted to that.
class SongMoods : public SingletonMono<SongMoods>, protected Listening {
public:
    using Range = std::pair<float, float>;
    struct AudioAverageDecibelData {
        float TimeFrame = 0;  // the note's
        float AverageDecibel = 0;
        Range TimeSampleRange;
    };

    int GetNextMoodValue() const;                      // after the last one it is the first again
    std::vector<Range> FindMoodRange(int mood) const;  // on the song's own time line
    float CurrengSongAVGdB() const;                    // at the first change, or of the whole song
    float GetBGMCurrentAvgdB() const;                  // near the present moment

    // Marks notes that can be collected, drawn from the plain taps.
    void SetUpCollectNotes(int maximumNotes) const;

    DESCRIBED(SongMoods)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override { CheckPlayMoodChangeAutomatically(); }
    void OnGameSetUp();
    void OnGameStart(int) { moodCounter_ = 0; }
    void CheckPlayMoodChangeAutomatically();
    void SetupMoodChangeNotes();
    engine::Routine Measure(std::vector<float> times);

    engine::Ref<GamePlayCore> core_;
    std::size_t moodCounter_ = 0;
    std::map<float, AudioAverageDecibelData> measured_;  // by the note's time
    float first_ = 0;                                    // the song's decibels at its first change of mood
};

}  // namespace game
