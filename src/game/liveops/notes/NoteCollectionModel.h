#pragma once
#include "game/config/features/EventFeatures.h"

namespace game {

// The saved record.
struct NoteCollectionData {
    int FinalLoopCount = 0;  // how often the last milestone was granted again
    int NoteCount = 0;       // collected ever
    int RewardCount = 0;     // milestones that wait to be paid; written for earlier versions, which go by it
    int SpentCount = -1;     // notes that were paid for, on whatever ladder; -1 in a file of those versions
    DESCRIBED(NoteCollectionData, FinalLoopCount, NoteCount, RewardCount, SpentCount)
};

// One step of the ladder. Each takes as many notes as it says, one after the other.
struct MileStoneData {
    bool IsCompleted = false;  // reached and granted
    NoteCollectionMileStone MileStone;
};

// The jar: how many notes there are, and which step of the ladder they go toward. After the last step that one repeats
// for ever. Another ladder goes on behind the notes that were paid for, and measures only the others.
class NoteCollectionModel {
public:
    static constexpr const char* SERVICE_DATA = "NoteCollectionServiceData";

    NoteCollectionData Data;
    int CachePreviousProgressCount = 0;  // what the jar has shown last

    void Load(const NoteCollectionConfig& config);  // throws for a ladder without steps
    void Save();

    using Rung = std::shared_ptr<MileStoneData>;
    const std::vector<Rung>& MileStoneDataBuffer() const { return _mileStoneData; }  // with the repeats of the last one
    std::span<const Rung> ConfiguredMileStones() const;
    const NoteCollectionMileStone& GetCurrentMileStone() const;
    int GetCurrentProgressCount() const;  // notes toward the current one; exceeds what it takes while a reward waits
    bool IsAllMileStoneCompleted() const;
    int GetTotalMilestoneCompleted() const;
    // Marks what the notes have reached as granted, and answers it: the first one only, or all of it.
    std::vector<Rung> Take(bool onlyOne);

private:
    static constexpr int _lastLoopBuffer = 5;  // repeats that one grant hands out at most
    void Store();
    int CountFilled(int notes) const;  // configured milestones
    int SpentOnThisLadder() const;
    std::vector<Rung> _mileStoneData;
};

}  // namespace game
