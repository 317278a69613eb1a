/*
 * Publishes two events for each note of the chart, one ahead of time and one when it is due. Each
 * kind has its own index, which moves forward until the next song is loaded, so allNotes must be
 * ordered by timeAppear. Announcements follow PrepareClock and can begin before the music, whereas
 * triggers follow the music time and wait for OnGameStart.
 */
#include "game/safemode/quillarc/play/NoteScheduler.h"

#include "engine/time/Clock.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/play/GameController.h"

namespace game::quillarc {

void NoteScheduler::OnEnabled() {
    Listen(EventManager::Subscribe<SongDataRef>(GameEvent::LoadSongComplete, {this, &NoteScheduler::Init}));
    Listen(EventManager::Subscribe(GameEvent::OnGameStart, {this, &NoteScheduler::OnStart}));
}

void NoteScheduler::Init(const SongDataRef& songData) {
    _safeModeMidiData = songData->safeModeMidiData;
    _localTime = -GameController::INTRO_TIME;
    _preNoteLeadTime = GameController::PRE_NOTE_LEAD_TIME;
    _nextPreNoteIndex = _nextTriggerIndex = 0;
    for (const NoteRef& note : _safeModeMidiData->allNotes) {
        note->triggerTime = note->timeAppear;
        // A note at 1.5 gets -0.5, which _localTime, starting from -3, reaches after 2.5 seconds.
        note->prepareTime = note->timeAppear - _preNoteLeadTime;
    }
    _isReady = true;
}

// Both clocks agree when the music reaches the lead time.
float NoteScheduler::PrepareClock() {
    if (_currentTime >= _preNoteLeadTime) return _currentTime;
    _localTime += engine::TheClock().delta;
    return _localTime;
}

void NoteScheduler::OnFrame() {
    if (!_isReady) return;
    _currentTime = GameController::CurrentMusicTime();
    const float prepareTime = PrepareClock();
    const std::vector<NoteRef>& notes = _safeModeMidiData->allNotes;
    // A loop, as several notes may come up within one frame.
    while (_nextPreNoteIndex < notes.size() && prepareTime >= notes[_nextPreNoteIndex]->prepareTime) {
        EventManager::PublishNotePrepare(*notes[_nextPreNoteIndex++]);
    }
    while (_isStart && _nextTriggerIndex < notes.size() && _currentTime >= notes[_nextTriggerIndex]->triggerTime) {
        EventManager::PublishNoteTrigger(*notes[_nextTriggerIndex++]);
    }
}

}  // namespace game::quillarc
