/*
 * Reads a whole MIDI file into notes for one difficulty and hands them to the callbacks. ReadChart
 * merges all tracks, pairs note-ons with note-offs and passes the pairs of the wanted difficulty
 * to Chart, which drops those that come too close, draws lanes and finally numbers the clip
 * borders. Failures inside travel as exceptions, and GenerateNotes turns them into OnError, so a
 * caller gets either a finished list or an error and no partial chart.
 */
#include "game/charts/older/MidiNoteGeneratorLegacy.h"

#include <fmt/format.h>

#include "engine/sound/midi/MidiFile.h"
#include "engine/sound/midi/TempoMap.h"
#include "game/charts/ISongData.h"
#include "game/charts/midi/ChartError.h"
#include "game/charts/midi/LaneDraw.h"
#include "game/charts/midi/SongClips.h"
#include "game/charts/older/SingleFormat.h"

namespace game {

using namespace midi;

namespace {

// The longest note that still counts as a tap: 86 ticks give duration 0 and type Single, 87 give a
// Multi with its real length.
constexpr int kLongestTap = 86;  // ticks

// One tempo times the whole file.
float ReadSecondsPerTick(const engine::MidiFile& file) {
    // Used when the file has no tempo event: half a second per quarter note, or 120 beats per
    // minute, the MIDI default.
    std::uint32_t quarter = 500'000;
    for (const engine::MidiEvent& event : file.MetaEvents()) {
        if (event.kind != engine::MidiEventKind::Tempo) continue;
        quarter = event.MicrosecondsPerQuarterNote();
        break;
    }
    const float secondsPerTick = engine::GetSecondsPerPulse(quarter, file.division);
    engine::Log(fmt::format("MIDI file loaded, BPM: {}, Seconds/Beat: {}, MPQN: {} deltaTicksPerQuarterNote: {}",
                            engine::GetBeatsPerMinute(file, quarter), secondsPerTick, quarter, file.division));
    return secondsPerTick;
}

// Only the time since the clip's start is scaled; the start itself stays in chart time. With a
// start at 10 and speed 2, time 14 becomes 12. A song without clips throws here.
float PlayedTime(float time, const ISongData& song) {
    const auto& starts = song.SongTrackClip();
    std::size_t clip = 0;
    for (std::size_t i = 1; i < starts.size(); i++)
        if (time > starts[i]) clip = i;
    return starts.at(clip) + (time - starts[clip]) / song.SongTrackSpeed().at(clip);
}

class Chart {
public:
    explicit Chart(const ISongData& song) : song_(song) {}

    void Add(int number, float time, float duration) {
        if (IsTaken(time)) return;
        auto note = std::make_shared<NoteData>();
        note->nodeID = number;
        note->type = duration > 0 ? NoteDataType::Multi : NoteDataType::Single;
        note->duration = duration;
        note->timeAppear = time;
        note->timeAppearScaleApplied = PlayedTime(time, song_);
        const std::size_t clip = ClipAt(song_, time);
        note->indexTrack = static_cast<int>(clip) + 1;
        note->speedBegin = song_.SongTrackSpeed().at(clip);
        // Avoids both the previous note's lane and the one coupled with it; the first note may get
        // any lane.
        note->laneIndex =
            previous_ ? DrawLane({previous_->laneIndex, GetIndexOfCouple(previous_->laneIndex)}) : DrawLane({});
        note->noteOrder = static_cast<int>(notes_.size());
        previous_ = note.get();
        notes_.push_back(std::move(note));
    }

    // Call once, after the last Add, because the list is moved out.
    NoteList Finish() {
        if (notes_.empty()) throw ChartError("the chart has no notes of this difficulty");
        notes_.front()->noteEvent = 1;
        notes_.back()->isLastNote = true;
        notes_.back()->noteEvent = 2 * static_cast<int>(song_.SongTrackClip().size());
        // The bounds keep the numbers set above for the first and last note from being
        // overwritten. Where clip 2 passes into clip 3, the two notes get 4 and 5.
        for (std::size_t i = 1; i + 2 < notes_.size(); i++) {
            const int clip = notes_[i]->indexTrack;
            if (clip == notes_[i + 1]->indexTrack) continue;
            notes_[i]->noteEvent = 2 * clip;
            notes_[i + 1]->noteEvent = 2 * clip + 1;
        }
        return std::move(notes_);
    }

private:
    // Whether one of the last two notes leaves no room for another at this time.
    bool IsTaken(float time) {
        // Notes arrive in the order in which they end, so a long one may start before a note
        // already stored. Such a note is refused too, which keeps the list in ascending time
        // without overlaps.
        const std::size_t first = notes_.size() < 2 ? 0 : notes_.size() - 2;
        for (std::size_t i = notes_.size(); i-- > first;) {
            const NoteData& note = *notes_[i];
            const float distance = std::abs(note.timeAppear - time);
            // A note dropped as simultaneous still matters: the next lane is drawn against the
            // stored note it coincided with.
            if (distance < 0.005f) previous_ = &note;
            if (distance < 0.01f) return true;
            // A tap blocks a tenth of a second: after one at 2.0, nothing is accepted before 2.1.
            if (time < note.timeAppear + (note.duration == 0 ? 0.1f : note.duration)) return true;
        }
        return false;
    }

    const ISongData& song_;
    NoteList notes_;
    const NoteData* previous_ = nullptr;  // whose lanes the next note avoids
};

NoteList ReadChart(std::span<const std::uint8_t> source, const ISongData& song, Difficulty difficulty) {
    const engine::MidiFile file(source);
    const float secondsPerTick = ReadSecondsPerTick(file);
    std::vector<const engine::MidiTrack*> tracks;
    for (const engine::MidiTrack& track : file.tracks) tracks.push_back(&track);

    const std::vector<engine::MidiEvent> events = engine::CombineTracks(tracks).events;
    engine::Log(fmt::format("Count midi event: {}\t secondsPerPulse: {}", events.size(), secondsPerTick));
    Chart chart(song);
    // Starts still waiting for their end, by note number and regardless of track. When a number is
    // begun twice, the later start is paired first.
    std::array<std::vector<std::uint32_t>, 128> open;
    for (const engine::MidiEvent& event : events) {
        auto& begun = open[event.number];
        if (event.kind == engine::MidiEventKind::NoteOn) begun.push_back(event.tick);
        if (event.kind != engine::MidiEventKind::NoteOff) continue;
        // This precedes the difficulty test, so a stray end in another part also rejects the
        // chart.
        if (begun.empty()) throw ChartError("a note ends that never began");
        const std::uint32_t on = begun.back(), ticks = event.tick - on;
        begun.pop_back();
        if (MidiNoteGeneratorLegacy::GetSuitableDifficulty(event.number) != difficulty) continue;
        const float duration = ticks > kLongestTap ? secondsPerTick * static_cast<float>(ticks) : 0;
        chart.Add(event.number, secondsPerTick * static_cast<float>(on), duration);
    }
    return chart.Finish();
}

}  // namespace

Difficulty MidiNoteGeneratorLegacy::GetSuitableDifficulty(int noteNumber) {
    struct Part {
        int lowest, highest;
    };
    // The position in this table is cast to Difficulty, so the order must match the enum's values:
    // 74 lies in the second part and gives value 1.
    constexpr Part parts[] = {{60, 64}, {72, 76}, {84, 88}, {96, 102}, {120, 124}};
    for (int i = 0; i < 5; i++)
        if (noteNumber >= parts[i].lowest && noteNumber <= parts[i].highest) return static_cast<Difficulty>(i);
    return Difficulty::Easy;
}

void MidiNoteGeneratorLegacy::GenerateNotes(std::span<const std::uint8_t> source, const ISongData& songItem,
                                            Difficulty difficulty, const Callbacks& callbacks) const {
    if (source.empty()) {
        engine::LogWarning("Trying to parse note data from empty MIDI content, stopping progress...");
        if (callbacks.OnError) callbacks.OnError("MIDI file is empty");
        return;
    }
    NoteList notes;
    // Covers only the reading; an exception thrown by OnProgress or OnComplete reaches the caller.
    try {
        notes = ReadChart(source, songItem, difficulty);
    } catch (const std::exception& failure) {
        if (callbacks.OnError) callbacks.OnError(failure.what());
        return;
    }
    if (callbacks.OnProgress) callbacks.OnProgress(1, notes);
    if (callbacks.OnComplete) callbacks.OnComplete(notes);
}

}  // namespace game
