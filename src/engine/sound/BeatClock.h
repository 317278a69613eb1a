#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace engine {

class AudioSource;

// Counts the beats of the music that a source plays. It goes by the place in the music and not by frames added up, so
// it is never off after a long frame, stands while the music is paused, and runs on through the end of a loop.
class BeatClock final : public Component {
public:
    Ref<AudioSource> source;
    float tempo = 120;    // beats a minute
    float firstBeat = 0;  // seconds into the clip
    Event<int> beat;      // each beat once, also those that a long frame passed over

    double Seconds() const;  // of the music, loops added up; 0 without a source
    double Beat() const;     // counted from 0, with its fraction; below 0 before the first
    double SecondsOfBeat() const { return 60.0 / static_cast<double>(tempo); }
    void Restart();  // for other music, or after a jump in it: beats count from the place reached
    DESCRIBED(BeatClock, source, tempo, firstBeat, beat, Restart)

private:
    void OnEnabled() override { Restart(); }
    void OnFrame() override;
    double last_ = 0;    // place in the clip
    double looped_ = 0;  // seconds of the loops that are over
    int next_ = 0;       // beat to tell
};

}  // namespace engine
