/*
 * Converts a song's chart into merrowin notes and spawns them ahead of the audio. Init fetches the
 * systems and must run before the first frame of play. SpawnLevel then converts and sorts the
 * chart and starts play, after which OnFrame walks the sorted list with an index that only moves
 * forward. A note's place along its parent depends on its time alone, so moving the parent brings
 * the notes in together.
 */
#include "game/safemode/merrowin/menu/MerrowinSpawnLevel.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"
#include "game/safemode/kit/play/SafeModePoolSystem.h"
#include "game/safemode/merrowin/MerrowinGameManager.h"
#include "game/safemode/merrowin/notes/MerrowinNote.h"

namespace game::merrowin {

using safemode::MerrowinLane;
using safemode::MerrowinNoteData;
using safemode::MerrowinNoteType;
using safemode::SafeModeNoteType;

void MerrowinSpawnLevel::Init() {
    CoreInstance = safemode::SafeModeGameplayCore::Instance();
    PoolSystem = safemode::SafeModePoolSystem::Instance();
    GameManager = MerrowinGameManager::Instance();
}

// ---------------------------------------------------------------- the chart
MerrowinLane MerrowinSpawnLevel::ConvertToMerrowinLane(int lane) {
    // Lanes 0 and 1 become Up, 2 and above Down.
    return lane > 1 ? MerrowinLane::Down : MerrowinLane::Up;
}

MerrowinNoteType MerrowinSpawnLevel::ConvertToMerrowinNoteType(const safemode::SafeModeNoteData& note) {
    const bool isUp = ConvertToMerrowinLane(note.lane) == MerrowinLane::Up;
    switch (note.noteType) {
        case SafeModeNoteType::Normal: return isUp ? MerrowinNoteType::SingleUp : MerrowinNoteType::SingleDown;
        case SafeModeNoteType::Long: return isUp ? MerrowinNoteType::HoldUp : MerrowinNoteType::HoldDown;
        // The type of a dual note ignores the lane, which is still converted and kept in its data.
        case SafeModeNoteType::Dual: return MerrowinNoteType::Dual;
        default:
            // An unknown type is logged and played as SingleUp, so the chart keeps its number of
            // notes.
            engine::LogWarning("[MerrowinSpawnLevel] Unknown note type: " + engine::KeyToText(note.noteType));
            return MerrowinNoteType::SingleUp;
    }
}

MerrowinSpawnLevel::Notes MerrowinSpawnLevel::ConvertToMerrowinNoteData(
    const std::vector<safemode::SafeModeNoteData>& notes) {
    Notes converted;
    for (const safemode::SafeModeNoteData& note : notes) {
        converted.push_back(
            {ConvertToMerrowinNoteType(note), note.timeAppear, ConvertToMerrowinLane(note.lane), note.duration});
    }
    return converted;
}

void MerrowinSpawnLevel::SetNoteData(Notes notes) {
    _allNoteData = std::move(notes);
    _spawnedNotes.clear();
    _lastSpawnIndex = 0;
    _currentTime = 0;
    // OnFrame stops at the first note that is too far ahead, so an unsorted one behind it would
    // come late. Notes due at the same time keep their order in the chart.
    std::ranges::stable_sort(_allNoteData, {}, &MerrowinNoteData::appearTime);
}

void MerrowinSpawnLevel::SpawnLevel() {
    SetNoteData(ConvertToMerrowinNoteData(safeModeNoteData->allNotes));
    if (_allNoteData.empty()) engine::LogWarning("[MerrowinSpawnLevel] No note data loaded!");
    else engine::Log("[MerrowinSpawnLevel] Loaded " + std::to_string(_allNoteData.size()) + " notes");
    IsPlaying = true;
}

// ---------------------------------------------------------------- while it plays
void MerrowinSpawnLevel::OnFrame() {
    if (!IsPlaying) return;
    _currentTime = CoreInstance->AudioTime;
    if (_currentTime < _nextCheckTime) return;
    // At 3 s with a window of 10, all notes due up to 13 s are spawned. As the check runs only
    // every half second, a note may come that much later than the window allows, so checkInterval
    // must stay well below spawnWindow.
    while (_lastSpawnIndex < _allNoteData.size() &&
           _allNoteData[_lastSpawnIndex].appearTime <= _currentTime + spawnWindow) {
        Spawn(_allNoteData[_lastSpawnIndex]);
        _spawnedNotes.push_back(_allNoteData[_lastSpawnIndex]);
        ++_lastSpawnIndex;
    }
    _nextCheckTime = _currentTime + checkInterval;
}

void MerrowinSpawnLevel::Spawn(const MerrowinNoteData& note) {
    const auto original = NotePrefabs.find(note.type);
    // A note without a prefab is logged and passed over; the index in OnFrame still moves on, so
    // it is not tried again.
    if (original == NotePrefabs.end() || !original->second) {
        return engine::LogError("[MerrowinSpawnLevel] Note prefab for type " + engine::KeyToText(note.type) +
                                " is not assigned!");
    }
    const float y =
        note.lane == MerrowinLane::Up ? GameManager->PerfectUpPosition().y : GameManager->PerfectDownPosition().y;
    // A note due at 2.5 s at a speed of 4 gets x = 10, the distance MerrowinNoteParent scrolls in
    // that time.
    const engine::Vec3 place(note.appearTime * GameManager->SpeedGameplay, y, 0);
    // A note from the pool may still carry the state of its last use, which Initialize clears.
    PoolSystem->SpawnInParent(*original->second, *spawnParent, place).Initialize(note);
}

// Goes back to the first note but keeps the chart and IsPlaying, so a running level goes through
// its notes again.
void MerrowinSpawnLevel::Reset() {
    _currentTime = _nextCheckTime = 0;
    _lastSpawnIndex = 0;
    _spawnedNotes.clear();
    for (engine::Entity* note : spawnParent->Children()) engine::Destroy(*note);
    engine::Log("[MerrowinSpawnLevel] Reset level");
}

}  // namespace game::merrowin
