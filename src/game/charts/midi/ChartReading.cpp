/*
 * Turns the events of a MIDI chart into notes, timed speeds and moods. ReadTickPerTile comes
 * first, as its result decides in PairNotes which notes are held and in ReadSpeeds how fast tiles
 * move. The TempoMap translates ticks into seconds throughout. GenerateNoteEvent works on a
 * finished list, using the clip numbers that MakeNote has set. The functions keep no state between
 * calls, and a chart that breaks their rules ends in a ChartError.
 */
#include "game/charts/midi/ChartReading.h"

#include <fmt/format.h>

#include <ranges>

#include "engine/base/Log.h"
#include "engine/sound/midi/MidiFile.h"
#include "engine/sound/midi/TempoMap.h"
#include "game/charts/ISongData.h"
#include "game/charts/midi/ChartError.h"
#include "game/charts/midi/SongClips.h"

namespace game::midi {

namespace {

constexpr float kTileHeight = 4.8f;
constexpr int kSupportNote = 84;
constexpr int kMainNote = 96;
constexpr int kLastMoodNote = 5;

NotePtr MakeNote(const engine::MidiEvent& on, const engine::MidiEvent& off, const engine::TempoMap& tempo,
                 float tickPerTile, const ISongData& song) {
    auto note = std::make_shared<NoteData>();
    const engine::TempoMap::Moment start = tempo.At(on.tick);
    note->midiTimeOn = static_cast<int>(on.tick);
    note->midiDuration = static_cast<int>(off.tick - on.tick);
    note->timeAppear = start.time;
    note->timeAppearScaleApplied = GetNoteTimeScaled(start.time, song);
    // Uses the tempo at the start for the whole note, even if it changes before the end.
    note->realDuration = start.secondsPerTick * static_cast<float>(note->midiDuration);
    // A note is held only if it is longer than one tile: with 240 ticks per tile, 240 ticks give a
    // Single and 241 a Multi.
    note->duration = static_cast<float>(note->midiDuration) > tickPerTile ? note->realDuration : 0;
    note->type = note->duration > 0 ? NoteDataType::Multi : NoteDataType::Single;
    note->nodeID = on.number;
    note->velocity = on.velocity;
    note->laneIndex = GetNoteLane(on.number);
    note->laneSlider = -1;

    // ClipAt counts from 0, indexTrack from 1. A clip without a speed makes at() throw
    // std::out_of_range.
    const std::size_t clip = ClipAt(song, start.time);
    note->indexTrack = static_cast<int>(clip) + 1;
    note->speedBegin = song.SongTrackSpeed().at(clip);
    note->durationScaleApplied = note->duration / note->speedBegin;
    return note;
}

// Keeps the notes of the part of the song that is played. The first of them move to its very start, so that the music
// begins there.
void KeepWindow(NoteList& notes, SongWindow window) {
    engine::Log(fmt::format("filter notes startTime end Time NEW {} {}", window.startTime, window.endTime));
    // Both ends belong to the window, and an endTime of 0 leaves it open. What counts is where a
    // note starts, not where it ends.
    std::erase_if(notes, [&](const NotePtr& note) {
        return note->timeAppear < window.startTime || (window.endTime != 0 && note->timeAppear > window.endTime);
    });
    if (notes.empty()) throw ChartError("the played part of the song has no notes");
    if (window.startTime == 0) return;
    // The list is in the order in which notes end, so the earliest must be searched for. All notes
    // on that tick move together; midiTimeOn stays, so the order by tick is unaffected.
    const int first = (*std::ranges::min_element(notes, {}, &NoteData::midiTimeOn))->midiTimeOn;
    for (const NotePtr& note : notes) {
        if (note->midiTimeOn == first) note->timeAppear = note->timeAppearScaleApplied = window.startTime;
    }
}

// Takes a copy, since sorting brings equal times side by side and the caller's order must not
// change.
void RequireDistinct(std::vector<float> times) {
    std::ranges::sort(times);
    if (std::ranges::adjacent_find(times) != times.end()) throw ChartError("two changes fall on the same time");
}

int MoodOf(int velocity) {
    constexpr int highest[] = {38, 75, 94, 124};
    // Finds the first limit that is not below the velocity: 38 gives 0, 39 gives 1, 95 gives 3,
    // and anything above 124 gives 4.
    return static_cast<int>(std::ranges::lower_bound(highest, velocity) - highest);
}

}  // namespace

float ReadTickPerTile(std::span<const engine::MidiEvent> metaEvents, const engine::TempoMap& tempo,
                      float noteTimeUnit) {
    if (metaEvents.empty()) throw ChartError("the chart has no tempo");
    const float secondsPerTick = tempo.At(metaEvents.front().tick).secondsPerTick;
    // Without a tempo from the start, every note would fall on time 0.
    if (secondsPerTick <= 0) throw ChartError("the chart has no tempo at its start");
    // The unit is in milliseconds and the result is rounded up to whole ticks: 100 ms at 0.003 s
    // per tick is 33.3, so 34.
    return std::ceil(noteTimeUnit / 1000 / secondsPerTick);
}

// Two ranges of notes share the lanes: 84 and 96 both give lane 0, 86 and 98 lane 2. Numbers below
// 84 come out negative.
int GetNoteLane(int noteNumber) { return noteNumber - (noteNumber < kMainNote ? kSupportNote : kMainNote); }

void SortByTick(NoteList& notes) {
    // Stable, so notes on the same tick keep their order.
    std::ranges::stable_sort(notes, {}, [](const NotePtr& note) { return note->midiTimeOn; });
}

NoteList PairNotes(std::span<const engine::MidiEvent> events, const engine::TempoMap& tempo, float tickPerTile,
                   const ISongData& song) {
    // Notes are added as they end, so the result is not sorted by start; SortByTick does that.
    NoteList notes;
    std::array<std::vector<const engine::MidiEvent*>, 128> open;  // by note number, whatever the channel
    for (const engine::MidiEvent& event : events) {
        if (event.kind == engine::MidiEventKind::NoteOn) {
            open[event.number].push_back(&event);
        } else if (event.kind == engine::MidiEventKind::NoteOff) {
            auto& begun = open[event.number];
            if (begun.empty()) throw ChartError("a note ends that never began");
            // An end closes the note of its number that began last. Starts at 0 and 10 with ends
            // at 20 and 30 give 10 to 20 and 0 to 30. A start without an end yields no note.
            notes.push_back(MakeNote(*begun.back(), event, tempo, tickPerTile, song));
            begun.pop_back();
        }
    }
    if (notes.empty()) throw ChartError("the chart has no notes");
    if (song.Window().IsSet()) KeepWindow(notes, song.Window());
    // Numbered after the window is applied, so the order has no gaps.
    for (std::size_t i = 0; i < notes.size(); ++i) notes[i]->noteOrder = static_cast<int>(i);
    return notes;
}

std::vector<TimedSpeed> ReadSpeeds(std::span<const engine::MidiEvent> metaEvents, const engine::TempoMap& tempo,
                                   float tickPerTile) {
    std::vector<TimedSpeed> speeds;
    for (const engine::MidiEvent& event : metaEvents) {
        const engine::TempoMap::Moment moment = tempo.At(event.tick);
        // Height of a tile over the seconds it lasts: 200 ticks of 0.002 s make 0.4 s, and 4.8 /
        // 0.4 is a speed of 12.
        const float speed = kTileHeight / (tickPerTile * moment.secondsPerTick);
        // Events that leave the tempo as it was add nothing; the tolerance absorbs rounding.
        if (speeds.empty() || std::abs(speeds.back().second - speed) > 0.0001f) speeds.emplace_back(moment.time, speed);
    }
    return speeds;
}

std::vector<TimedMood> ReadMoods(const engine::MidiTrack& relation, const engine::MidiEvent* firstNote,
                                 const engine::TempoMap& tempo, const ISongData& song) {
    std::vector<TimedMood> moods;
    for (const engine::MidiEvent& event : relation.events) {
        if (!event.IsNoteOn() || event.number > kLastMoodNote || event.tick == 0) continue;
        // Moods count only after the first note. Without a first note this limit does not apply.
        if (firstNote && firstNote->tick >= event.tick) continue;
        const int mood = MoodOf(event.velocity);
        if (!moods.empty() && moods.back().second == mood) continue;
        moods.emplace_back(GetNoteTimeScaled(tempo.At(event.tick).time, song), mood);
    }
    return moods;
}

// The pointer leads into the caller's events and lives no longer than they do.
const engine::MidiEvent* FirstNoteOn(std::span<const engine::MidiEvent> events) {
    auto found = std::ranges::find_if(events, &engine::MidiEvent::IsNoteOn);
    return found == events.end() ? nullptr : &*found;
}

void RequireDistinctTimes(std::span<const TimedMood> moods) {
    const auto times = std::views::keys(moods);
    RequireDistinct({times.begin(), times.end()});
}

void RequireDistinctTimes(std::span<const TimedSpeed> speeds) {
    const auto times = std::views::keys(speeds);
    RequireDistinct({times.begin(), times.end()});
}

void GenerateNoteEvent(const NoteList& notes, const ISongData& song) {
    if (notes.empty()) return;
    // Clip n begins with mark 2n - 1 and ends with 2n. Three clips give 1 at the start, 2 and 3
    // around the first change, 4 and 5 around the second, and 6 at the end.
    const int last = 2 * static_cast<int>(song.SongTrackClip().size());
    notes.front()->noteEvent = 1;
    notes.back()->noteEvent = last;
    const bool endsOnPair = notes.back()->IsDual() || notes.back()->type == NoteDataType::Dual_Multi_Sfx;
    // Both notes of a closing pair carry the last mark.
    if (endsOnPair && notes.size() > 1) notes[notes.size() - 2]->noteEvent = last;

    int clip = notes.front()->indexTrack;
    // Written as a sum because size() - 2 would wrap around for a single note. The first and last
    // notes keep their marks.
    for (std::size_t i = 1; i + 2 < notes.size(); i++) {
        NoteData& before = *notes[i];
        NoteData& after = *notes[i + 1];
        // After a dual note clip stays behind, so the change is marked further on.
        if (before.IsDual() || clip >= after.indexTrack) continue;
        before.noteEvent = 2 * clip;
        after.noteEvent = 2 * clip + 1;
        clip = after.indexTrack;
    }
}

void RemoveNotes(NoteList& notes, const NoteSet& removed) {
    // Compares addresses, not contents, so the set must point to the very notes in this list.
    // noteOrder is not renumbered.
    if (!removed.empty()) std::erase_if(notes, [&](const NotePtr& note) { return removed.contains(note.get()); });
}

}  // namespace game::midi
