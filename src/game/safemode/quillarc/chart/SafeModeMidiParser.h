#pragma once
#include <span>

#include "game/safemode/quillarc/chart/SafeModeNoteData.h"

namespace game::safemode {
struct SafeModeMidiEvent;
struct SafeModeMidiTrack;
class SafeModeMidiFile;
}  // namespace game::safemode

namespace game::quillarc {

// Turns a chart file into notes at least a quarter of a second apart, on lanes that follow from their timing. About
// three in ten are special. Charts of one file differ from load to load, unless chance is seeded.
class SafeModeMidiParser {
public:
    static constexpr int DEFAULT_LANE_COUNT = 4;
    using LaneMapping = std::map<int, int>;  // lane by note number

    // Never throws: a damaged file is an error in the log and a chart without notes. Without `tracksToParse` all tracks
    // are read, without a mapping the default one counts.
    static MidiDataRef ParseMidiData(std::span<const std::uint8_t> midiData,
                                     const std::optional<std::vector<int>>& tracksToParse = {},
                                     const std::optional<LaneMapping>& laneMapping = {});
    static LaneMapping CreateDefaultLaneMapping();
    static LaneMapping CreateCustomLaneMapping(const std::map<int, std::vector<int>>& laneToNotesMapping);
    static int GetNoteLane(int note, const LaneMapping& laneMapping);
    static NoteType DetermineNoteType(float duration);

    static std::vector<NoteRef> GetNotesForLane(const SafeModeMidiData& midiData, int lane);
    static std::vector<NoteRef> GetNotesInTimeRange(const SafeModeMidiData& midiData, float startTime, float endTime);

    // The last steps of reading, each over the whole chart.
    static void FilterCloseNotes(SafeModeMidiData& levelData, float minSeparation);
    static void MergeCloseNotesIntoSameLane(SafeModeMidiData& levelData, float threshold);
    static void AugmentWithRandomNotes(SafeModeMidiData& levelData, int totalSubLanes, float probability);

private:
    using Pending = std::map<int, std::vector<const safemode::SafeModeMidiEvent*>>;  // by note number
    static void SetupTimeSignature(safemode::SafeModeMidiFile& file, SafeModeMidiData& chart);
    static void SetupTempo(safemode::SafeModeMidiFile& file, SafeModeMidiData& chart);
    static void ParseTracks(const safemode::SafeModeMidiFile& file,
                            const std::optional<std::vector<int>>& tracksToParse, const LaneMapping& laneMapping,
                            SafeModeMidiData& chart);
    static std::vector<NoteRef> ProcessTrackEvents(const safemode::SafeModeMidiTrack& track, float secondsPerTick,
                                                   const LaneMapping& laneMapping);
    static void HandleNoteOn(const safemode::SafeModeMidiEvent& event, Pending& pending);
    static NoteRef HandleNoteOff(const safemode::SafeModeMidiEvent& event, Pending& pending, float secondsPerTick,
                                 const LaneMapping& laneMapping);
};

}  // namespace game::quillarc
