#include "game/charts/older/SingleFormat.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/sound/midi/MidiFile.h"
#include "engine/sound/midi/TempoMap.h"
#include "game/charts/ChartSession.h"
#include "game/charts/Elapsed.h"
#include "game/charts/ISongData.h"
#include "game/charts/midi/ChartError.h"
#include "game/charts/midi/ChartReading.h"
#include "game/charts/midi/LaneDraw.h"
#include "game/charts/midi/SongClips.h"

namespace game::midi {

namespace {

// Note numbers from here on have a meaning of their own.
constexpr int kFirstNote = 12;  // below: moods
constexpr int kSfxNote = 99;
constexpr int kControlNote = 108;
constexpr int kSliderNote = 113;
constexpr int kCompanionNote = 120;

struct Speed {
    float tickPerTile = 86;
    std::optional<float> beatsPerMinute;  // what the song scrolls by, where its distance says so
};

Speed ReadSpeed(float distance, unsigned beatsPerMinute) {
    if (distance > 900 || distance <= 0) return {};
    const float factor = distance < 48 ? std::ceil(48 / distance) : 1;
    return {std::ceil(distance * 1.125f), factor * static_cast<float>(beatsPerMinute)};
}

bool IsControl(int number) { return number >= kControlNote && number < kCompanionNote && number != kSliderNote; }
bool IsSfx(int number) { return number >= kSfxNote && number < kControlNote; }

NoteDataType KindOf(int number, bool isLong) {
    if (!isLong || (number >= kControlNote && number < kCompanionNote)) return NoteDataType::Single;
    if (number >= kCompanionNote) return NoteDataType::Companion_Tile;
    return number >= kSfxNote ? NoteDataType::Multi_Sfx : NoteDataType::Multi;
}

int ChooseLane(const NoteData* previous) {
    constexpr NoteDataType withCouple[] = {NoteDataType::Single,      NoteDataType::Multi,
                                           NoteDataType::Dual_Single, NoteDataType::Dual_Multi,
                                           NoteDataType::Multi_Sfx,   NoteDataType::Dual_Multi_Sfx};
    if (!previous || std::ranges::find(withCouple, previous->type) == std::end(withCouple)) return DrawLane({});
    return DrawLane({previous->laneIndex, GetIndexOfCouple(previous->laneIndex)});
}

// The length of a note counts at the slowest of two tempos: the one it begins in and the song's last.
float SecondsPerTick(const engine::TempoMap& tempo, std::uint32_t tick) {
    const float last = tempo.At(0x7fffffff).secondsPerTick;
    return tick == 0 ? last : std::max(last, tempo.At(tick - 1).secondsPerTick);
}

void Shape(NoteData& note, const engine::TempoMap& tempo, float tickPerTile, const NoteData* previous) {
    note.realDuration =
        SecondsPerTick(tempo, static_cast<std::uint32_t>(note.midiTimeOn)) * static_cast<float>(note.midiDuration);
    note.duration = static_cast<float>(note.midiDuration) > tickPerTile ? note.realDuration : 0;
    note.durationScaleApplied = note.duration / note.speedBegin;
    note.type = KindOf(note.nodeID, note.duration > 0);
    note.excludeFromRendering = IsControl(note.nodeID);
    note.laneIndex = ChooseLane(previous);
    note.laneSlider = 0;
    note.velocity = 0;
}

NoteList ReadNotes(std::span<const engine::MidiEvent> events, const engine::TempoMap& tempo, float tickPerTile,
                   const ISongData& song) {
    NoteList notes;
    std::unordered_set<int> moodTicks;
    for (const NotePtr& note : PairNotes(events, tempo, tickPerTile, song)) {
        if (note->nodeID < kFirstNote) {
            if (!moodTicks.insert(note->MidiTimeOff()).second) engine::LogError("duplicate signal moodchange");
            continue;
        }
        Shape(*note, tempo, tickPerTile, notes.empty() ? nullptr : notes.back().get());
        note->noteOrder = static_cast<int>(notes.size());
        notes.push_back(note);
    }
    if (notes.empty()) throw ChartError("the chart has no notes");
    notes.front()->tutorial2_firstNote = true;
    notes.back()->isLastNote = true;
    return notes;
}

void PairUp(NoteData& first, NoteData& second) {
    const auto bothBecome = [&](NoteDataType type) { first.type = second.type = type; };
    const bool hasTap = first.type == NoteDataType::Single || second.type == NoteDataType::Single;
    if (std::abs(first.timeAppear - second.timeAppear) <= 0.005f) {
        if ((first.nodeID < kSfxNote) != (second.nodeID < kSfxNote)) return;
        if (hasTap) bothBecome(NoteDataType::Dual_Single);
        else bothBecome(first.nodeID < kSfxNote ? NoteDataType::Dual_Multi : NoteDataType::Dual_Multi_Sfx);
    } else if (IsSfx(first.nodeID) && IsSfx(second.nodeID) && first.type == NoteDataType::Single) {
        bothBecome(NoteDataType::Dual_Single);
    }
}

void PairUpAndClean(NoteList& notes) {
    NoteData* previous = nullptr;
    for (const NotePtr& note : notes) {
        if (note->nodeID >= kControlNote && note->nodeID < kSliderNote) continue;
        if (previous) PairUp(*previous, *note);
        previous = note.get();
    }
    std::erase_if(notes, [](const NotePtr& note) { return note->excludeFromRendering; });
    if (notes.empty()) throw ChartError("the chart has no notes to play");
    notes.front()->noteOrder = 0;
    const bool startsOnPair = notes.front()->IsDual() || notes.front()->type == NoteDataType::Dual_Multi_Sfx;
    if (startsOnPair && notes.size() > 1) notes[1]->noteOrder = 0;
}

}  // namespace

int GetIndexOfCouple(int lane) {
    constexpr int couples[] = {2, 3, 0, 1};
    return lane >= 0 && lane < 4 ? couples[lane] : 1;
}

void ParseDataOld(const ISongData& song, engine::MidiFile& file, unsigned beatsPerMinute,
                  const ChartCallbacks& callbacks) {
    engine::Log(fmt::format("ParseDataOld started - BPM: {}, Tracks: {}", beatsPerMinute, file.tracks.size()));
    const Elapsed all;
    if (file.tracks.empty()) {
        if (callbacks.OnError) callbacks.OnError({"ParseOld", false, "ParseOld: midiEvents null"});
        return;
    }
    std::vector<const engine::MidiTrack*> tracks;
    for (const engine::MidiTrack& track : file.tracks) tracks.push_back(&track);
    const engine::MidiTrack& combined = file.combinedTrack.emplace(engine::CombineTracks(tracks));
    engine::Log(fmt::format("CombineTracks completed in {:.0f}ms", all.Milliseconds()));
    const std::vector<engine::MidiEvent>& events =
        combined.events.size() >= 11 ? combined.events : file.tracks.front().events;

    const Speed speed = ReadSpeed(song.BeginDistanceBySecond(), beatsPerMinute);
    ChartFacts::Latest().TickPerTile = speed.tickPerTile;
    const engine::TempoMap tempo(file.MetaEvents(), file.division);
    if (tempo.At(0).secondsPerTick <= 0) throw ChartError("the chart has no tempo at its start");
    engine::Log(fmt::format("Processing {} MIDI events", events.size()));
    const Elapsed processing;
    NoteList notes = ReadNotes(events, tempo, speed.tickPerTile, song);
    engine::Log(fmt::format("MIDI events processing completed in {:.0f}ms - Generated {} notes",
                            processing.Milliseconds(), notes.size()));
    if (callbacks.OnProgress) callbacks.OnProgress(1, notes);

    std::ranges::stable_sort(notes, {}, [](const NotePtr& note) { return note->timeAppear; });
    PairUpAndClean(notes);
    GenerateNoteEvent(notes, song);
    engine::Log(
        fmt::format("ParseDataOld completed in {:.0f}ms - Generated {} notes", all.Milliseconds(), notes.size()));

    MidiNoteParserResult result;
    result.NotesList = std::move(notes);
    if (speed.beatsPerMinute) result.SpeedTempo = {{-1, *speed.beatsPerMinute}};
    if (callbacks.OnComplete) callbacks.OnComplete(result);
}

}  // namespace game::midi
