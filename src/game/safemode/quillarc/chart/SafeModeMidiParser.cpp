/*
 * Turns MIDI bytes into a chart of timed notes. Note events are paired per track, gathered into
 * one list, thinned, given lanes by the gaps between them, and partly made special. The steps
 * change one chart in turn and their order matters: times need the tempo, lanes need the thinned
 * list, and a sub-lane is compared with the lane a note ends up on. The notes are shared pointers,
 * so a change made through one list shows in the others.
 */
#include "game/safemode/quillarc/chart/SafeModeMidiParser.h"

#include "engine/base/Log.h"
#include "engine/base/math/Random.h"
#include "game/kit/utilities/Contains.h"
#include "game/safemode/kit/midi/SafeModeMidiFile.h"
#include "game/safemode/kit/midi/SafeModeMidiParser.h"

namespace game::quillarc {
namespace {

using safemode::MidiChannelEvent;
using safemode::MidiMetaEvent;
using safemode::SafeModeMidiEvent;

constexpr int kLanes = SafeModeMidiParser::DEFAULT_LANE_COUNT;
// Once notes closer than 0.25 are gone, a gap below 0.5 keeps the lane, one from 0.5 to 0.7 moves
// to the next lane, and a longer one picks any other lane.
constexpr float kMinSeparation = 0.25f, kSameLane = 0.5f, kNextLane = 0.7f;  // seconds
constexpr int kLongestRun = 5;                                               // notes in a row on one lane
constexpr float kSpecialNotes = 0.3f;                                        // part of all

// Picks among the other lanes in a single draw by stepping over the given one: for lane 1, the
// draws 0, 1 and 2 become 0, 2 and 3.
int AnotherLane(int lane) {
    const int drawn = engine::TheRandom().Int(0, kLanes - 1);
    return drawn < lane ? drawn : drawn + 1;
}
float TimeOf(const NoteRef& note) { return note->timeAppear; }

}  // namespace

MidiDataRef SafeModeMidiParser::ParseMidiData(std::span<const std::uint8_t> midiData,
                                              const std::optional<std::vector<int>>& tracksToParse,
                                              const std::optional<LaneMapping>& laneMapping) {
    // Made before anything can fail, so that callers get a chart even for empty or damaged data,
    // not a null pointer.
    auto chart = std::make_shared<SafeModeMidiData>();
    if (midiData.empty()) {
        engine::LogError("SafeModeMidiParser: MIDI data is null or empty");
        return chart;
    }
    try {
        safemode::SafeModeMidiFile file(midiData);
        SetupTimeSignature(file, *chart);
        SetupTempo(file, *chart);
        ParseTracks(file, tracksToParse, laneMapping ? *laneMapping : CreateDefaultLaneMapping(), *chart);
        FilterCloseNotes(*chart, kMinSeparation);
        MergeCloseNotesIntoSameLane(*chart, kSameLane);
        AugmentWithRandomNotes(*chart, kLanes, kSpecialNotes);
        engine::Log("SafeModeMidiParser: Successfully parsed " + std::to_string(chart->allNotes.size()) +
                    " notes from MIDI file");
    } catch (const std::exception& error) {
        engine::LogError(std::string("SafeModeMidiParser: Error parsing MIDI data: ") + error.what());
    }
    return chart;
}

void SafeModeMidiParser::SetupTimeSignature(safemode::SafeModeMidiFile& file, SafeModeMidiData& chart) {
    const auto signatures = file.getAllMidiEventsofType(MidiChannelEvent::None, MidiMetaEvent::Time_Signature);
    // The value is a power of two, so the fallback 2 means quarter notes: 1/2^2 = 1/4.
    chart.denominator = signatures.empty() ? 2 : signatures.front()->Parameters[1].Or<std::uint8_t>(2);
    file.denominator = static_cast<std::uint32_t>(chart.denominator);
}

// Only the first tempo counts, for the whole chart.
void SafeModeMidiParser::SetupTempo(safemode::SafeModeMidiFile& file, SafeModeMidiData& chart) {
    const auto tempos = file.getAllMidiEventsofType(MidiChannelEvent::None, MidiMetaEvent::Tempo);
    // The fallback of 500000 microseconds per quarter note is 120 beats per minute.
    if (!tempos.empty()) file.SetMicroSecondsPerQuarterNote(tempos.front()->Parameters[0].Or<std::uint32_t>(500000));
    chart.beatsPerMinute = static_cast<float>(file.BeatsPerMinute());
    chart.deltaTickPerQuarterNote = static_cast<float>(file.mheader.deltaTicksPerQuarterNote);
    if (file.MicroSecondsPerQuarterNote() == 0 || file.mheader.deltaTicksPerQuarterNote == 0) {
        throw std::runtime_error("the file has no tempo");  // no note would have a time
    }
}

void SafeModeMidiParser::ParseTracks(const safemode::SafeModeMidiFile& file,
                                     const std::optional<std::vector<int>>& tracksToParse,
                                     const LaneMapping& laneMapping, SafeModeMidiData& chart) {
    // At 500000 microseconds and 480 ticks per quarter note, a tick lasts 0.5 / 480, about 0.00104
    // seconds, so tick 960 falls at one second. SetupTempo must have run: it refuses a zero
    // divisor.
    const float secondsPerTick =
        static_cast<float>(file.MicroSecondsPerQuarterNote()) / 1000000.0f / chart.deltaTickPerQuarterNote;
    for (int index = 0; index < static_cast<int>(file.tracks.size()); ++index) {
        if (tracksToParse && !Contains(*tracksToParse, index)) continue;
        auto notes = ProcessTrackEvents(file.tracks[static_cast<std::size_t>(index)], secondsPerTick, laneMapping);
        std::ranges::copy(notes, std::back_inserter(chart.allNotes));
        // The key is the track index at this stage; FilterCloseNotes later replaces these groups
        // with groups by lane. The notes were copied to the common list first, since the move
        // empties the local one.
        chart.notesData[index] = std::move(notes);
    }
    // Tracks were appended one after another, so their times are interleaved only here. Notes at
    // the same time keep the order of their tracks.
    std::ranges::stable_sort(chart.allNotes, {}, &TimeOf);
}

// Pairs the begin and end events of one track. Pending notes belong to this call, so an end in one
// track can't close a note of another. The result is ordered by when notes end, not by when they
// begin, and a note that is never ended is left out.
std::vector<NoteRef> SafeModeMidiParser::ProcessTrackEvents(const safemode::SafeModeMidiTrack& track,
                                                            float secondsPerTick, const LaneMapping& laneMapping) {
    std::vector<NoteRef> notes;
    Pending pending;
    for (const safemode::SafeModeMidiEventRef& event : track.midiEvents) {
        if (event->midiChannelEvent == MidiChannelEvent::Note_On) HandleNoteOn(*event, pending);
        if (event->midiChannelEvent != MidiChannelEvent::Note_Off) continue;
        if (NoteRef note = HandleNoteOff(*event, pending, secondsPerTick, laneMapping))
            notes.push_back(std::move(note));
    }
    return notes;
}

void SafeModeMidiParser::HandleNoteOn(const SafeModeMidiEvent& event, Pending& pending) {
    // Keeps a pointer into the track's events, which must outlive the pairing. Several notes of
    // one number may be open at once.
    pending[event.parameter1].push_back(&event);
}

// Ends the latest note of its number; null when there is none.
NoteRef SafeModeMidiParser::HandleNoteOff(const SafeModeMidiEvent& event, Pending& pending, float secondsPerTick,
                                          const LaneMapping& laneMapping) {
    auto& begun = pending[event.parameter1];
    if (begun.empty()) return nullptr;
    // Begins at ticks 0 and 100 with ends at 150 and 200 give the second note 50 ticks and the
    // first one 200.
    const SafeModeMidiEvent& on = *begun.back();
    begun.pop_back();
    auto note = std::make_shared<SafeModeNoteData>();
    note->nodeID = on.parameter1;
    note->tickAppear = static_cast<int>(on.deltaTimeFromStart);
    note->timeAppear = static_cast<float>(note->tickAppear) * secondsPerTick;
    note->durationInTick = static_cast<int>(event.deltaTimeFromStart - on.deltaTimeFromStart);
    note->duration = static_cast<float>(note->durationInTick) * secondsPerTick;
    // Velocity runs from 0 to 127, so 64 becomes about 0.5.
    note->volume = static_cast<float>(on.parameter2) / 127.0f;
    note->lane = GetNoteLane(note->nodeID, laneMapping);
    note->noteType = DetermineNoteType(note->duration);
    return note;
}

NoteType SafeModeMidiParser::DetermineNoteType(float duration) {
    constexpr float kNormal = 0.1f, kLong = 0.5f;
    return duration < kNormal ? NoteType::Normal : duration > kLong ? NoteType::Long : NoteType::Slide;
}

// ---------------------------------------------------------------- lanes
int SafeModeMidiParser::GetNoteLane(int note, const LaneMapping& laneMapping) {
    const auto lane = laneMapping.find(note);
    // The two lowest bits give a lane from 0 to 3 for an unmapped number: 62 goes to lane 2. This
    // fits only as long as there are four lanes.
    return lane == laneMapping.end() ? note & 3 : lane->second;
}
SafeModeMidiParser::LaneMapping SafeModeMidiParser::CreateDefaultLaneMapping() {
    return safemode::SafeModeMidiParser::CreateDefaultLaneMapping();
}
SafeModeMidiParser::LaneMapping SafeModeMidiParser::CreateCustomLaneMapping(
    const std::map<int, std::vector<int>>& laneToNotesMapping) {
    return safemode::SafeModeMidiParser::CreateCustomLaneMapping(laneToNotesMapping);
}

// Thins the list so that each note is at least minSeparation after the one kept before it. Sorting
// comes first because only neighbours are compared.
void SafeModeMidiParser::FilterCloseNotes(SafeModeMidiData& levelData, float minSeparation) {
    std::ranges::stable_sort(levelData.allNotes, {}, &TimeOf);
    std::vector<NoteRef> kept;
    for (const NoteRef& note : levelData.allNotes) {
        if (!kept.empty()) {
            const SafeModeNoteData& last = *kept.back();
            // The distance counts from the last kept note, not the last one seen: of notes at 0,
            // 0.2 and 0.3 with a limit of 0.25, those at 0 and 0.3 remain.
            if (note->timeAppear - last.timeAppear < minSeparation) continue;
            if (note->lane == last.lane) note->lane = AnotherLane(last.lane);
        }
        kept.push_back(note);
    }
    levelData.notesData.clear();
    // Groups are rebuilt from the kept notes, so that dropped ones don't live on in the map.
    for (const NoteRef& note : kept) levelData.notesData[note->lane].push_back(note);
    levelData.allNotes = std::move(kept);
    engine::Log("SafeModeMidiParser: Filtered notes, remaining " + std::to_string(levelData.allNotes.size()));
}

// Quick notes stay on a lane, five at most; after a short pause comes the next lane, after a longer one any other.
void SafeModeMidiParser::MergeCloseNotesIntoSameLane(SafeModeMidiData& levelData, float threshold) {
    // Counts the notes in a row that stayed on the lane, the current one included. Six notes 0.3
    // seconds apart, beginning on lane 2, get lanes 2, 2, 2, 2, 2 and 3.
    int run = 1;
    // The first note keeps the lane it came with; each later one is placed from its predecessor's
    // new lane, so the list must be walked forwards and be sorted by time.
    for (std::size_t i = 1; i < levelData.allNotes.size(); ++i) {
        const SafeModeNoteData& previous = *levelData.allNotes[i - 1];
        SafeModeNoteData& note = *levelData.allNotes[i];
        const float gap = note.timeAppear - previous.timeAppear;
        const bool stays = gap < threshold && run < kLongestRun;
        // A change of lane starts a new run with this note as its first, which is why it becomes 1
        // and not 0.
        run = stays ? run + 1 : 1;
        if (stays) note.lane = previous.lane;
        else if (gap <= kNextLane) note.lane = (previous.lane + 1) % kLanes;
        else note.lane = AnotherLane(previous.lane);
    }
}

// Makes a random share of the notes special, Diamond or X2 with even odds, and looks for a
// sub-lane that differs from the lane.
void SafeModeMidiParser::AugmentWithRandomNotes(SafeModeMidiData& levelData, int totalSubLanes, float probability) {
    constexpr int kMostDraws = 10;
    engine::Random& random = engine::TheRandom();
    for (const NoteRef& note : levelData.allNotes) {
        if (!random.Chance(probability)) continue;
        note->typeBlock = random.Chance(0.5f) ? TypeBlock::Diamond : TypeBlock::X2;
        // The limit ends the search even if no draw ever differs, as when there is just one
        // sub-lane; the last draw then stands.
        for (int draw = 0; draw < kMostDraws; ++draw) {
            note->subLane = random.Int(0, totalSubLanes);
            if (note->subLane != note->lane) break;
        }
    }
}

// ---------------------------------------------------------------- choosing notes
std::vector<NoteRef> SafeModeMidiParser::GetNotesForLane(const SafeModeMidiData& midiData, int lane) {
    std::vector<NoteRef> notes;
    // The result shares its notes with the chart and keeps their order in time.
    std::ranges::copy_if(midiData.allNotes, std::back_inserter(notes),
                         [&](const NoteRef& note) { return note->lane == lane; });
    return notes;
}
std::vector<NoteRef> SafeModeMidiParser::GetNotesInTimeRange(const SafeModeMidiData& midiData, float startTime,
                                                             float endTime) {
    std::vector<NoteRef> notes;
    std::ranges::copy_if(midiData.allNotes, std::back_inserter(notes), [&](const NoteRef& note) {
        // Both ends count, so a note at exactly 2 seconds is in the range 1 to 2 and also in 2 to
        // 3.
        return note->timeAppear >= startTime && note->timeAppear <= endTime;
    });
    return notes;
}

}  // namespace game::quillarc
