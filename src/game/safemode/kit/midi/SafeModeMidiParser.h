#pragma once
#include <span>

#include "game/safemode/kit/midi/SafeModeNoteData.h"

namespace game::safemode {

class SafeModeMidiFile;
struct SafeModeMidiTrack;

// Turns a chart file into notes on four lanes, a quarter of a second apart or more, never two in a row on one lane.
class SafeModeMidiParser {
public:
    static constexpr int DEFAULT_LANE_COUNT = 4;
    using LaneMapping = std::map<int, int>;  // lane by note number

    // Never throws: what is wrong is in the log, and the chart holds what was read by then. Without `tracksToParse` all
    // are read, without a mapping the default one counts.
    static SafeModeMidiData ParseMidiData(std::span<const std::uint8_t> midiBytes,
                                          const std::optional<std::vector<int>>& tracksToParse = {},
                                          const std::optional<LaneMapping>& laneMapping = {});
    static LaneMapping CreateDefaultLaneMapping();
    static LaneMapping CreateCustomLaneMapping(const std::map<int, std::vector<int>>& notesOfLanes);

    static std::vector<SafeModeNoteData> GetNotesForLane(const SafeModeMidiData& chart, int lane);
    static std::vector<SafeModeNoteData> GetNotesInTimeRange(const SafeModeMidiData& chart, float start, float end);
    static SafeModeNoteType DetermineNoteType(float /*duration*/) { return SafeModeNoteType::Normal; }

private:
    static void SetupTimeSignature(SafeModeMidiFile& file, SafeModeMidiData& chart);
    static void SetupTempo(SafeModeMidiFile& file, SafeModeMidiData& chart);
    static void ParseTracks(const SafeModeMidiFile& file, const std::optional<std::vector<int>>& tracksToParse,
                            const LaneMapping& laneMapping, SafeModeMidiData& chart);
    static std::vector<SafeModeNoteData> ProcessTrackEvents(const SafeModeMidiTrack& track, float secondsPerTick,
                                                            const LaneMapping& laneMapping);
    static int GetNoteLane(int noteNumber, const LaneMapping& laneMapping);
    static void FilterCloseNotes(SafeModeMidiData& chart, float minSeparation);
};

}  // namespace game::safemode
