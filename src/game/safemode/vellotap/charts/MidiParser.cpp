/*
 * Turns a MIDI file into the notes of the game in two stages. ParseSeparated pairs on and off
 * events, converts ticks to seconds and splits the tracks into gameplay notes and markers;
 * ParseNotes then applies the game's rules to these entries. LoadNotes runs both on a fetched
 * chart, and the loads counter lets a newer request void an older one. ParseNotes also refills the
 * shared signals list, which noteSignal exposes until the next chart. ParseMidi goes straight from
 * the file to notes, with random lanes and partly random kinds.
 */
#include "game/safemode/vellotap/charts/MidiParser.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Pattern.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "engine/sound/midi/MidiFile.h"
#include "engine/web/Web.h"
#include "engine/web/WebRequest.h"
#include "game/safemode/vellotap/charts/MidiParserConfig.h"
#include "game/safemode/vellotap/data/CoreData.h"

namespace game::vellotap {
namespace {

using engine::MidiEvent;
using engine::MidiEventKind;

// Cleared and refilled by ParseNotes, so a reference from noteSignal shows the latest chart, not
// the one it was taken for.
engine::PerRun<std::vector<NoteEntry>> signals;

// ---------------------------------------------------------------- time
// Turns ticks into whole microseconds. Times are compared exactly later, so each must come out the same everywhere.
class MetricTime {
public:
    struct Change {
        std::uint32_t tick;
        std::uint32_t microsecondsPerQuarterNote;
    };
    // A division of 0 would make At divide by zero, so it counts as 1 at least.
    explicit MetricTime(const engine::MidiFile& file) : division_(std::max(file.division, 1)) {
        for (const MidiEvent& event : file.MetaEvents()) {
            if (event.kind == MidiEventKind::Tempo)
                changes_.push_back({event.tick, event.MicrosecondsPerQuarterNote()});
        }
        // A stable sort keeps changes on the same tick in file order; the last of them then wins,
        // since the others cover 0 ticks.
        std::ranges::stable_sort(changes_, {}, &Change::tick);
    }
    const std::vector<Change>& Changes() const { return changes_; }

    // Adds up the stretches between tempo changes and divides once at the end. With a division of
    // 480 and a change to 250000 at tick 480, tick 960 gives (480 * 500000 + 480 * 250000) / 480 =
    // 750000.
    std::int64_t At(std::uint32_t tick) const {
        constexpr std::uint32_t kUsual = 500000;  // 120 beats a minute, until the file says otherwise
        std::int64_t sum = 0;                     // microseconds times the ticks of a beat, which keeps it whole
        std::uint32_t from = 0, tempo = kUsual;
        for (const Change& change : changes_) {
            // Stopping here also keeps from at or below tick, so the unsigned subtraction after
            // the loop cannot wrap.
            if (change.tick >= tick) break;
            sum += std::int64_t{change.tick - from} * tempo;
            from = change.tick;
            tempo = change.microsecondsPerQuarterNote;
        }
        sum += std::int64_t{tick - from} * tempo;
        return (sum + division_ / 2) / division_;
    }

private:
    int division_;
    std::vector<Change> changes_;
};

float ToSeconds(std::int64_t microseconds) { return static_cast<float>(static_cast<double>(microseconds) / 1e6); }

// ---------------------------------------------------------------- notes
struct Struck {
    std::uint32_t on, off;
    // Points into the track's events, so the file must outlive it.
    const MidiEvent* event;
};

// Pairs notes first in, first out within a channel and number. On at 0 and 100, then off at 200
// and 300, gives 0 to 200 and 100 to 300. A note without an off event keeps off equal to on, so
// its length is 0.
std::vector<Struck> NotesOf(const engine::MidiTrack& track) {
    std::vector<Struck> notes;
    // Holds indices, since the elements of notes may move as it grows.
    std::map<std::pair<int, int>, std::vector<std::size_t>> down;  // by channel and number
    for (const MidiEvent& event : track.events) {
        auto& same = down[{event.channel, event.number}];
        if (event.IsNoteOn()) {
            same.push_back(notes.size());
            notes.push_back({event.tick, event.tick, &event});
        } else if (event.kind == MidiEventKind::NoteOff && !same.empty()) {
            notes[same.front()].off = event.tick;
            same.erase(same.begin());
        }
    }
    return notes;
}

bool IsNamed(const std::string& track, const std::vector<std::string>& names,
             const std::vector<std::string>& patterns) {
    return std::ranges::find(names, track) != names.end() ||
           std::ranges::any_of(patterns, [&](const std::string& one) { return engine::Pattern(one).IsIn(track); });
}

// Velocity 100 is Rapid at any length. Velocity 1 is Long above 0.5 seconds; at exactly 0.5 it
// falls through to Single.
NoteType TypeOf(const NoteEntry& note) {
    constexpr int kRapidVelocity = 100, kDoubleVelocity = 10, kPlainVelocity = 1;
    if (note.Velocity == kRapidVelocity) return NoteType::Rapid;
    if (note.Velocity == kPlainVelocity && note.Duration > 0.5f) return NoteType::Long;
    return note.Velocity == kDoubleVelocity ? NoteType::Double : NoteType::Single;
}

// These are the note numbers 24 to 27; other markers set no way.
std::optional<BezierType> WayOf(const NoteMarker& marker) {
    if (marker.Pitch == "C1") return BezierType::Straight;
    if (marker.Pitch == "C#1") return BezierType::Curve1;
    if (marker.Pitch == "D1") return BezierType::Curve2;
    if (marker.Pitch == "D#1") return BezierType::Curve4;
    return {};
}

// A way holds from its marker up to, but not including, the next. With C1 at 4 and D1 at 8
// seconds, a Single note at 8 gets Curve2. Markers must come in time order, and notes before the
// first keep the way they have.
void ApplyWays(const MidiParser::Notes& notes, std::span<const NoteMarker> markers) {
    std::vector<std::pair<float, BezierType>> ways;
    for (const NoteMarker& marker : markers) {
        if (const auto way = WayOf(marker)) ways.emplace_back(marker.StartTime, *way);
    }
    for (std::size_t i = 0; i < ways.size(); ++i) {
        const float from = ways[i].first, to = i + 1 < ways.size() ? ways[i + 1].first : INFINITY;
        for (const NoteRef& note : notes) {
            if (note->type == NoteType::Single && note->time >= from && note->time < to)
                note->bezierType = ways[i].second;
        }
    }
}

}  // namespace

// 61 gives index 1 and octave 61 / 12 - 1 = 4, so "C#4"; 0 gives "C-1". The number must not be
// negative, since it indexes the table.
std::string MidiParser::NoteNumberToPitch(int noteNumber) {
    static constexpr const char* kNames[] = {"C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"};
    return kNames[noteNumber % 12] + std::to_string(noteNumber / 12 - 1);
}

MidiParseResult MidiParser::ParseSeparated(const engine::MidiFile& file, const MidiParserConfig* config) {
    MidiParseResult result;
    result.TicksPerQuarterNote = file.division;
    const MetricTime time(file);
    for (const auto& [tick, tempo] : time.Changes())
        result.TempoChanges.push_back({60e6f / static_cast<float>(tempo), ToSeconds(time.At(tick))});

    // The fallback applies when the config has neither names nor patterns for gameplay; without a
    // config no notes are read.
    const bool takesAll = config && config->fallbackAllToGameplay && config->gameplayTrackNames.empty() &&
                          config->gameplayTrackNamePatterns.empty();
    for (std::size_t i = 0; i < file.tracks.size(); ++i) {
        std::string name(file.tracks[i].name);
        // A blank name is replaced by one with the track's index, such as "Track_2", which the
        // config can match too.
        if (engine::Trim(name).empty()) name = "Track_" + std::to_string(i);
        result.TrackNames.push_back(name);
        const bool isGameplay =
            takesAll || (config && IsNamed(name, config->gameplayTrackNames, config->gameplayTrackNamePatterns));
        const bool isMarkers = config && IsNamed(name, config->markerTrackNames, config->markerTrackNamePatterns);
        if (!isGameplay && !isMarkers) continue;
        for (const auto& [on, off, event] : NotesOf(file.tracks[i])) {
            const std::int64_t start = time.At(on), length = time.At(off) - start;
            const float startTime = ToSeconds(start), duration = ToSeconds(length);
            const std::string pitch = NoteNumberToPitch(event->number);
            // A track that matches both lists counts as gameplay.
            if (!isGameplay) result.RelationMarkers.push_back({startTime, event->number, name, pitch});
            else
                result.GameplayNotes.push_back({startTime, startTime + duration, startTime, duration, event->velocity,
                                                event->number, pitch, std::to_string(event->channel), name});
        }
    }
    return result;
}

const std::vector<NoteEntry>& MidiParser::noteSignal() { return *signals; }

MidiParser::Notes MidiParser::ParseNotes(std::span<const NoteEntry> notes, std::span<const NoteMarker> markers,
                                         bool isDoneTutorial) {
    constexpr int kSignalVelocity = 5, kLeft = 96, kLeftAuto = 95, kRightAuto = 98;
    constexpr float kEarliest = 2;  // before that, no note could arrive in time
    signals->clear();
    Notes result;
    std::set<std::pair<float, int>> seen;
    for (const NoteEntry& entry : notes) {
        // Signals skip the checks below, so early and repeated ones stay.
        if (entry.Velocity == kSignalVelocity) {
            signals->push_back(entry);
            continue;
        }
        // Notes at 2 seconds or earlier are dropped. Of those with the same start and velocity the
        // first stays, whatever their numbers.
        if (entry.StartTime <= kEarliest || !seen.emplace(entry.StartTime, entry.Velocity).second) continue;
        // 95 and 96 are left, other numbers right; 95 and 98 are auto.
        const bool isLeft = entry.NoteNumber == kLeft || entry.NoteNumber == kLeftAuto;
        // The id counts the notes kept so far, so it equals the index in result.
        result.push_back(std::make_shared<NoteData>(
            NoteData{.id = static_cast<int>(result.size()),
                     .lane = isLeft ? NoteLane::Left : NoteLane::Right,
                     .type = TypeOf(entry),
                     .duration = entry.Duration,
                     .time = entry.StartTime,
                     .velocity = entry.Velocity,
                     .isAuto = entry.NoteNumber == kLeftAuto || entry.NoteNumber == kRightAuto}));
    }
    if (isDoneTutorial) ApplyWays(result, markers);
    return result;
}

// ---------------------------------------------------------------- from elsewhere
MidiParseResult MidiRuntimeLoader::ParseFromBytes(std::span<const std::uint8_t> bytes, const MidiParserConfig* config) {
    return MidiParser::ParseSeparated(engine::MidiFile(bytes), config);
}

namespace {

// Shared by charts from the web and from files, so a load of either kind makes earlier ones void.
engine::PerRun<int> loads;

engine::Task<std::optional<MidiParser::Notes>> LoadNotes(std::string url, std::string failure,
                                                         engine::Ref<const MidiParserConfig> config) {
    const int load = ++*loads;
    const auto request = engine::WebRequest::Get(std::move(url));
    co_await request->Send();
    if (load != *loads) co_return std::nullopt;  // the player has chosen another song since
    if (!request->Succeeded()) {
        engine::LogError(failure + request->Error());
        co_return std::nullopt;
    }
    const MidiParseResult file = MidiRuntimeLoader::ParseFromBytes(request->Bytes(), config.Get());
    // IsDoneTutorial is read when the chart has arrived, not when it was asked for.
    co_return MidiParser::ParseNotes(file.GameplayNotes, file.RelationMarkers, ThePlayer().IsDoneTutorial);
}

}  // namespace

engine::Task<std::optional<MidiParser::Notes>> MidiParser::LoadNotesFromMidiUrlAsync(
    std::string url, engine::Ref<const MidiParserConfig> config) {
    return LoadNotes(std::move(url), "❌ Download failed: ", config);
}

engine::Task<std::optional<MidiParser::Notes>> MidiParser::LoadFromStreamingAssetsAsync(
    std::string fileName, engine::Ref<const MidiParserConfig> config) {
    // Without a dot rfind gives npos and the whole name is kept, so "ode" and "ode.mid" lead to
    // the same path.
    const std::string path = "StreamingAssets/Midi/" + fileName.substr(0, fileName.rfind('.'));
    const std::optional<std::string> file = engine::TheResources().Find(path, ".mid");
    if (file) engine::TheWeb().hosts.AllowFile(*file);  // a file of the game's own resources
    return LoadNotes("file://" + file.value_or(fileName), "Failed to load MIDI file: ", config);
}

MidiParser::Notes MidiParser::ParseMidi(const engine::MidiFile& file) {
    const MetricTime time(file);
    engine::Random& chance = engine::TheRandom();
    std::vector<Struck> struck;
    for (const engine::MidiTrack& track : file.tracks) {
        for (const Struck& one : NotesOf(track)) struck.push_back(one);
    }
    std::ranges::stable_sort(struck, {}, &Struck::on);
    Notes notes;
    float last = 0;
    for (std::size_t i = 0; i < struck.size(); ++i) {
        const std::int64_t start = time.At(struck[i].on);
        NoteData note{.duration = i == 0 ? 0 : ToSeconds(time.At(struck[i].off) - start), .time = ToSeconds(start)};
        // Lane and kind are drawn before the check below, so dropped notes use up random numbers
        // too.
        note.lane = chance.Chance(0.5f) ? NoteLane::Left : NoteLane::Right;
        note.type = note.duration > 0.6f   ? NoteType::Long
                    : note.duration > 0.4f ? NoteType::Rapid
                    : chance.Chance(0.5f)  ? NoteType::Double
                                           : NoteType::Single;
        note.velocity = 1;
        // The gap is measured from the last note kept: after one at 3 seconds, 3.5 is dropped and
        // 3.9 stays.
        if (note.time <= 2 || note.time - last <= 0.8f) continue;
        last = note.time;
        note.id = static_cast<int>(notes.size());
        notes.push_back(std::make_shared<NoteData>(note));
    }
    for (std::size_t i = 0; i + 1 < notes.size(); ++i) {
        const float gap = notes[i + 1]->time - notes[i]->time;
        if (gap <= 1 || chance.Int(0, 3) != 0) continue;
        notes[i]->type = NoteType::Long;
        // Notes at 5 and 7 seconds give a Long of 1.8, which ends 0.2 before the next.
        notes[i]->duration = gap - 0.2f;
    }
    return notes;
}

}  // namespace game::vellotap
