/*
 * Turns the bytes of a MIDI file into a chart that a game can play. Time signature and tempo are
 * read first, because the tempo gives the length of a tick, by which each track's events become
 * notes in seconds. The notes of all wanted tracks are then merged and sorted by time, and a last
 * pass thins them out and groups them by lane. The chart is handed from step to step and filled on
 * the way, so the order of the steps matters.
 */
#include "game/safemode/kit/midi/SafeModeMidiParser.h"

#include "engine/base/Log.h"
#include "engine/base/math/Random.h"
#include "game/kit/utilities/Contains.h"
#include "game/safemode/kit/midi/SafeModeMidiFile.h"

namespace game::safemode {
namespace {
// The smallest gap between two kept notes, whatever their lanes, so chords shrink to a single
// note.
constexpr float kMinSeparation = 0.25f;  // seconds
using Notes = std::vector<SafeModeNoteData>;

// Picks at random among the lanes other than the given one. For lane 1 the choice is 0, 2 or 3; a
// lane outside the default four leaves all four to choose from.
int AnotherLane(int lane) {
    std::vector<int> others;
    for (int other = 0; other < SafeModeMidiParser::DEFAULT_LANE_COUNT; ++other) {
        if (other != lane) others.push_back(other);
    }
    return engine::TheRandom().Pick(others);
}
}  // namespace

SafeModeMidiData SafeModeMidiParser::ParseMidiData(std::span<const std::uint8_t> midiBytes,
                                                   const std::optional<std::vector<int>>& tracksToParse,
                                                   const std::optional<LaneMapping>& laneMapping) {
    SafeModeMidiData chart;
    if (midiBytes.empty()) {
        engine::LogError("SafeModeMidiParser: MIDI data is null or empty");
        return chart;
    }
    try {
        // No error handler is passed, so a damaged file throws here and the chart goes back with
        // its default values.
        SafeModeMidiFile file(midiBytes);
        SetupTimeSignature(file, chart);
        // Has to come before ParseTracks, which takes the microseconds per quarter note from the
        // file and the ticks per quarter note from the chart.
        SetupTempo(file, chart);
        ParseTracks(file, tracksToParse, laneMapping ? *laneMapping : CreateDefaultLaneMapping(), chart);
        // Runs last since it needs the notes sorted by time. It is also the step that fills
        // notesData; until then only allNotes has content.
        FilterCloseNotes(chart, kMinSeparation);
        engine::Log("SafeModeMidiParser: Successfully parsed " + std::to_string(chart.allNotes.size()) +
                    " notes from MIDI file");
    } catch (const std::exception& error) {
        engine::LogError(std::string("SafeModeMidiParser: Error parsing MIDI data: ") + error.what());
    }
    return chart;
}

void SafeModeMidiParser::SetupTimeSignature(SafeModeMidiFile& file, SafeModeMidiData& chart) {
    const auto signatures = file.getAllMidiEventsofType(MidiChannelEvent::None, MidiMetaEvent::Time_Signature);
    // The value is an exponent: 2 stands for 1/2^2, a quarter note. It also serves when the file
    // has no time signature or the parameter holds no such number. Only the first signature
    // counts.
    const std::uint8_t denominator = signatures.empty() ? 2 : signatures.front()->Parameters[1].Or<std::uint8_t>(2);
    file.denominator = denominator;
    chart.denominator = denominator;
}

// Only the first tempo counts, for the whole chart.
void SafeModeMidiParser::SetupTempo(SafeModeMidiFile& file, SafeModeMidiData& chart) {
    const auto tempos = file.getAllMidiEventsofType(MidiChannelEvent::None, MidiMetaEvent::Tempo);
    // Without a tempo event the file keeps its preset of 500000 microseconds, which is 120 beats
    // per minute.
    if (!tempos.empty()) file.SetMicroSecondsPerQuarterNote(tempos.front()->Parameters[0].Or<std::uint32_t>(500000));
    chart.beatsPerMinute = static_cast<float>(file.BeatsPerMinute());
    chart.deltaTickPerQuarterNote = static_cast<float>(file.mheader.deltaTicksPerQuarterNote);
}

void SafeModeMidiParser::ParseTracks(const SafeModeMidiFile& file, const std::optional<std::vector<int>>& tracksToParse,
                                     const LaneMapping& laneMapping, SafeModeMidiData& chart) {
    // With 500000 microseconds and 480 ticks per quarter note a tick lasts 0.5 / 480, about
    // 0.00104 seconds, so tick 960 falls at 1 second.
    const float secondsPerTick =
        static_cast<float>(file.MicroSecondsPerQuarterNote()) / 1000000.0f / chart.deltaTickPerQuarterNote;
    for (int index = 0; index < static_cast<int>(file.tracks.size()); ++index) {
        // Indices count the file's tracks from 0. A given but empty list selects none, unlike an
        // absent one, which selects all.
        if (tracksToParse && !Contains(*tracksToParse, index)) continue;
        const Notes notes =
            ProcessTrackEvents(file.tracks[static_cast<std::size_t>(index)], secondsPerTick, laneMapping);
        chart.allNotes.insert(chart.allNotes.end(), notes.begin(), notes.end());
    }
    // Each track's notes come in the order in which they end, and the tracks one after another, so
    // sorting is needed before the filter. Being stable, it keeps notes of equal time in track
    // order, and the filter then keeps the first of them.
    std::ranges::stable_sort(chart.allNotes, {}, &SafeModeNoteData::timeAppear);
}

// A note-off ends the latest note of its number.
Notes SafeModeMidiParser::ProcessTrackEvents(const SafeModeMidiTrack& track, float secondsPerTick,
                                             const LaneMapping& laneMapping) {
    Notes notes;
    // Open note-ons by note number, used as a stack. The channel plays no part, so equal numbers
    // on two channels of one track share a stack.
    std::map<int, std::vector<SafeModeMidiEventRef>> pending;
    for (const SafeModeMidiEventRef& event : track.midiEvents) {
        auto& begun = pending[event->parameter1];
        if (event->midiChannelEvent == MidiChannelEvent::Note_On) begun.push_back(event);
        // A note-off with nothing open is skipped. A note-on that is never ended yields no note,
        // as notes are made only here.
        if (event->midiChannelEvent != MidiChannelEvent::Note_Off || begun.empty()) continue;
        const SafeModeMidiEvent& on = *begun.back();
        SafeModeNoteData note;
        note.nodeID = on.parameter1;
        note.tickAppear = static_cast<int>(on.deltaTimeFromStart);
        // Start and length both use the one tick length, so a tempo change within the song does
        // not shift them.
        note.timeAppear = static_cast<float>(note.tickAppear) * secondsPerTick;
        note.durationInTick = static_cast<int>(event->deltaTimeFromStart - on.deltaTimeFromStart);
        note.duration = static_cast<float>(note.durationInTick) * secondsPerTick;
        // Velocity runs from 0 to 127 and is scaled to 0 to 1; 64 gives about 0.5.
        note.volume = static_cast<float>(on.parameter2) / 127.0f;
        note.lane = GetNoteLane(note.nodeID, laneMapping);
        note.noteType = DetermineNoteType(note.duration);
        notes.push_back(note);
        // Only now may the note-on leave the stack, since the reference above was taken through
        // its last entry.
        begun.pop_back();
    }
    return notes;
}

int SafeModeMidiParser::GetNoteLane(int noteNumber, const LaneMapping& laneMapping) {
    const auto lane = laneMapping.find(noteNumber);
    // Numbers missing from the mapping are spread by remainder: note 90 goes to lane 2, as 90 % 4
    // = 2.
    return lane == laneMapping.end() ? noteNumber % DEFAULT_LANE_COUNT : lane->second;
}

SafeModeMidiParser::LaneMapping SafeModeMidiParser::CreateDefaultLaneMapping() {
    LaneMapping lanes;
    for (int note = 60; note <= 71; ++note) lanes[note] = (note - 60) % DEFAULT_LANE_COUNT;
    // Adds the octaves on either side; try_emplace leaves the entries for 60 to 71 as they are.
    // Both formulas agree there, because 60 - 48 = 12 is a multiple of 4: note 62 gets lane 2
    // either way.
    for (int note = 48; note <= 83; ++note) lanes.try_emplace(note, (note - 48) % DEFAULT_LANE_COUNT);
    return lanes;
}

SafeModeMidiParser::LaneMapping SafeModeMidiParser::CreateCustomLaneMapping(
    const std::map<int, std::vector<int>>& notesOfLanes) {
    LaneMapping lanes;
    for (const auto& [lane, notes] : notesOfLanes) {
        for (const int note : notes) {
            // Numbers outside the MIDI range are dropped. A note listed under several lanes ends
            // on the highest of them, as the map is walked in ascending order and later entries
            // overwrite.
            if (note >= 0 && note <= 127) lanes[note] = lane;
        }
    }
    return lanes;
}

// A note too close to the last one goes; one on the same lane moves to another.
void SafeModeMidiParser::FilterCloseNotes(SafeModeMidiData& chart, float minSeparation) {
    Notes kept;
    // Works on a copy, so that a changed lane goes into the kept list and not into the one being
    // read.
    for (SafeModeNoteData note : chart.allNotes) {
        if (!kept.empty()) {
            const SafeModeNoteData& last = kept.back();
            // Measured from the last kept note, not from the last one seen. Of notes at 0, 0.2 and
            // 0.3 seconds the second goes and the third stays, being 0.3 after the first.
            if (note.timeAppear - last.timeAppear < minSeparation) continue;
            // Compares with the lane the last note finally got, which may itself have been moved,
            // so two neighbours never share one.
            if (note.lane == last.lane) { note.lane = AnotherLane(last.lane); }
        }
        kept.push_back(note);
    }
    chart.notesData.clear();
    // Grouped only after the filter, because lanes may have changed; each lane's list stays sorted
    // by time.
    for (const SafeModeNoteData& note : kept) chart.notesData[note.lane].push_back(note);
    chart.allNotes = std::move(kept);
    engine::Log("SafeModeMidiParser: Filtered notes, remaining " + std::to_string(chart.allNotes.size()));
}

std::vector<SafeModeNoteData> SafeModeMidiParser::GetNotesForLane(const SafeModeMidiData& chart, int lane) {
    Notes notes;
    std::ranges::copy_if(chart.allNotes, std::back_inserter(notes),
                         [&](const SafeModeNoteData& note) { return note.lane == lane; });
    return notes;
}
std::vector<SafeModeNoteData> SafeModeMidiParser::GetNotesInTimeRange(const SafeModeMidiData& chart, float start,
                                                                      float end) {
    Notes notes;
    std::ranges::copy_if(chart.allNotes, std::back_inserter(notes), [&](const SafeModeNoteData& note) {
        // Both ends belong to the range, so a note exactly on the border of two adjoining ranges
        // is found in both.
        return note.timeAppear >= start && note.timeAppear <= end;
    });
    return notes;
}

}  // namespace game::safemode
