#pragma once
#include "engine/scene/Component.h"

namespace game {

struct NoteData;

// Plays the song in stretches, one for each tile that is tapped. After the first one it simply goes on, until a play is
// taken up again or the sound was stopped.
class NoctaviaSoundControlSyncOp3 : public engine::Component {
public:
    void Setup();
    void ResetOnStart();
    // Both times in those of the chart; `speed` is that of the play.
    void PlaySound(const NoteData& note, float fromTime, float timeKeepSong, float speed, float volume);
    void ProcessUpdate(float deltaTime);
    void ForceStopSound();
    void FadeOutMusic();      // within ten seconds, unless a tile is tapped meanwhile
    void PauseForTutorial();  // the next tile begins the song

    bool IsInStretch() const { return isPlay_; }
    float GetCurrentClipTime() const { return timeClip_; }
    static float GetTimeInPlayNow();
    static float GetFormTime(float chartTime);  // in the recording

    DESCRIBED(NoctaviaSoundControlSyncOp3)

private:
    bool GoesOnAt(float time) const;  // the recording is so near to this time that it need not be set anew
    bool isPlay_ = false, isLastNote_ = false;
    float timePass_ = 0, timeEnd_ = 0;  // how much of the stretch was heard, and its length
    float noteSpeed_ = 1;               // of the stretch that the recording was last set to
    float timeClip_ = 0;
};

}  // namespace game
