/*
 * Holds the chart, the position in it and the prefabs for a spawner that follows the audio time.
 * The static converters need no level and can be used alone; SetNoteData takes notes that are
 * already converted.
 */
#pragma once
#include "game/safemode/kit/play/SafeModeHitData.h"
#include "game/safemode/kit/play/SafeModeSpawnLevel.h"

namespace game::safemode {
class SafeModeGameplayCore;
class SafeModePoolSystem;
}  // namespace game::safemode

namespace game::merrowin {

class MerrowinGameManager;
class MerrowinNote;

// Puts the notes on their parent, some seconds before they are due.
class MerrowinSpawnLevel final : public safemode::SafeModeSpawnLevel {
public:
    using Notes = std::vector<safemode::MerrowinNoteData>;
    // One prefab for each type; notes of a type that is absent here are not shown.
    std::map<safemode::MerrowinNoteType, engine::Ref<MerrowinNote>> NotePrefabs;
    engine::Ref<engine::Entity> spawnParent;
    float spawnWindow = 10;  // seconds ahead
    float checkInterval = 0.5f;

    void Init() override;
    void SpawnLevel() override;
    void Reset();
    std::size_t GetSpawnedNotesCount() const { return _spawnedNotes.size(); }
    float GetCurrentTime() const { return _currentTime; }
    const Notes& AllNotes() const { return _allNoteData; }
    // Takes the notes in any order, replaces the chart and goes back to its start. It does not
    // start play; SpawnLevel does.
    void SetNoteData(Notes notes);

    static safemode::MerrowinLane ConvertToMerrowinLane(int lane);
    static safemode::MerrowinNoteType ConvertToMerrowinNoteType(const safemode::SafeModeNoteData& note);
    static Notes ConvertToMerrowinNoteData(const std::vector<safemode::SafeModeNoteData>& notes);
    DESCRIBED(MerrowinSpawnLevel, NotePrefabs, spawnParent, spawnWindow, checkInterval)

private:
    void OnFrame() override;
    void Spawn(const safemode::MerrowinNoteData& note);

    engine::Ref<safemode::SafeModeGameplayCore> CoreInstance;
    engine::Ref<MerrowinGameManager> GameManager;
    engine::Ref<safemode::SafeModePoolSystem> PoolSystem;
    Notes _allNoteData, _spawnedNotes;
    // Index of the next note to spawn, which equals the size of the chart when all are done.
    std::size_t _lastSpawnIndex = 0;
    // Both are in seconds of the song's audio.
    float _currentTime = 0, _nextCheckTime = 0;
    bool IsPlaying = false;
};

}  // namespace game::merrowin
