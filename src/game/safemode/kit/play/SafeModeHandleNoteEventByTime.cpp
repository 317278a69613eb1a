#include "game/safemode/kit/play/SafeModeHandleNoteEventByTime.h"

#include "game/safemode/kit/play/SafeModeGameplayCore.h"

namespace game::safemode {

void SafeModeHandleNoteEventByTime::OnCreated() {
    SafeModeEventManager::Subscribe(SafeModeEventID::LoadLevelComplete,
                                    {this, &SafeModeHandleNoteEventByTime::OnLoadLevelComplete});
    CoreInstance = SafeModeGameplayCore::Instance();
}

void SafeModeHandleNoteEventByTime::OnLoadLevelComplete(const EventData& data) {
    if (const auto* chart = Payload<SafeModeMidiData>(data)) _safeModeNoteData = *chart;
}

void SafeModeHandleNoteEventByTime::OnFrame() {
    if (CoreInstance && CoreInstance->IsPlaying) HandleNoteEvent();
}

void SafeModeHandleNoteEventByTime::HandleNoteEvent() {
    if (!_safeModeNoteData) return;
    const std::vector<SafeModeNoteData>& notes = _safeModeNoteData->allNotes;
    const float now = CoreInstance->AudioTime;
    while (_currentNoteIndex < notes.size() && now >= notes[_currentNoteIndex].timeAppear) {
        SafeModeEventManager::RaiseEvent(SafeModeEventID::OnMidiNoteTriggered, {notes[_currentNoteIndex]});
        ++_currentNoteIndex;
        if (_currentNoteIndex < notes.size()) CoreInstance->NextNote = notes[_currentNoteIndex];
        else CoreInstance->NextNote.reset();
    }
}

}  // namespace game::safemode
