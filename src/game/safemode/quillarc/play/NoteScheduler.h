#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace game::quillarc {

// Announces each note of the chart two seconds ahead, already before the music, and tells when it is due.
class NoteScheduler final : public Listener {
public:
    DESCRIBED(NoteScheduler)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void Init(const SongDataRef& songData);
    void OnStart() { _isStart = true; }
    float PrepareClock();

    MidiDataRef _safeModeMidiData;
    std::size_t _nextPreNoteIndex = 0, _nextTriggerIndex = 0;
    float _currentTime = 0;  // place in the music
    float _localTime = 0;    // frame time, which counts until the music has come to the lead time
    bool _isReady = false, _isStart = false;
    float _preNoteLeadTime = 0;
};

}  // namespace game::quillarc
