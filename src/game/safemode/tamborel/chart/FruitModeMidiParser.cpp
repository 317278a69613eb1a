#include "game/safemode/tamborel/chart/FruitModeMidiParser.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "engine/sound/midi/MidiFile.h"
#include "engine/sound/midi/TempoMap.h"
#include "game/kit/utilities/Contains.h"

namespace game::tamborel {
namespace {

struct Latest {
    float tickPerNote = 0;
    unsigned bpm = 120;
};
engine::PerRun<Latest> latest;

constexpr std::string_view kDrumTracks[] = {"hihat", "kick", "ride", "snare", "crash"};
constexpr int kFirstBurst = 21, kLastBurst = 59, kFirstLoop = 18;

NoteType TypeOf(int note) {
    switch (note) {
        case 60: return NoteType::Drum;
        case 61: return NoteType::Snare;
        case 62: return NoteType::Tambourine;
        case 63: return NoteType::Maracas;
        case 64: return NoteType::Cymbal;
        default: return NoteType::Wait;
    }
}

const char* PositionOf(int note) {
    switch (note) {
        case 70: return "C";
        case 71:
        case 72: return "B";
        case 73: return "A";
        default: return nullptr;
    }
}

struct Closed {
    engine::MidiEvent on, off;
    int Ticks() const { return static_cast<int>(off.tick) - static_cast<int>(on.tick); }
};
// A note-off closes the latest note of its number; one without a note is passed over.
std::vector<Closed> CloseNotes(const engine::MidiTrack& track) {
    std::vector<Closed> notes;
    std::map<int, std::vector<engine::MidiEvent>> pending;
    for (const engine::MidiEvent& event : track.events) {
        std::vector<engine::MidiEvent>& begun = pending[event.number];
        if (event.IsNoteOn()) begun.push_back(event);
        if (event.kind != engine::MidiEventKind::NoteOff || begun.empty()) continue;
        notes.push_back({begun.back(), event});
        begun.pop_back();
    }
    return notes;
}

float DurationOf(int ticks, float seconds) { return latest->tickPerNote < static_cast<float>(ticks) ? seconds : 0; }

// Reads all tempo changes; false when the file has none.
bool ReadTempo(const engine::MidiFile& file, const std::vector<engine::MidiEvent>& metaEvents) {
    bool isKnown = false;
    for (const engine::MidiEvent& event : metaEvents) {
        if (event.kind != engine::MidiEventKind::Tempo) continue;
        const std::uint32_t microseconds = event.MicrosecondsPerQuarterNote();
        latest->bpm = engine::GetBeatsPerMinute(file, microseconds);
        isKnown = latest->bpm > 0;
        const float seconds = static_cast<float>(microseconds) / FruitModeMidiParser::MicrosecondsPerSecond;
        engine::Log(fmt::format("[FruitModeMidiParser] MIDI file loaded, BPM: {0}, Seconds/Beat: {1}, ", latest->bpm,
                                seconds / static_cast<float>(file.division)) +
                    fmt::format("MPQN: {0} deltaTicksPerQuarterNote: {1}", microseconds, file.division));
    }
    return isKnown;
}

}  // namespace

float& FruitModeMidiParser::TickPerNote() { return latest->tickPerNote; }
unsigned& FruitModeMidiParser::BPM() { return latest->bpm; }

void FruitModeMidiParser::GenerateNotes(std::span<const std::uint8_t> source, const Progress&,
                                        const Complete& onComplete, const Failed& onError) {
    if (source.empty()) return onError("BeginParse: MIDI file is empty");
    std::optional<engine::MidiFile> file;
    try {
        file.emplace(source);
    } catch (const std::exception& error) {
        engine::LogError(std::string("Midi Failed to Load!: ") + error.what());
        return onError("Midi Failed to Load!");
    }

    LevelMidiParseResult result;
    try {
        std::vector<engine::MidiEvent> metaEvents = file->MetaEvents();
        result.HasTempo = ReadTempo(*file, metaEvents);
        if (!result.HasTempo) {
            latest->bpm = 120;
            metaEvents.push_back({.kind = engine::MidiEventKind::Tempo, .data = {"\x07\xA1\x20", 3}});
        }
        const engine::TempoMap tempos(metaEvents, file->division);
        tempos_ = &tempos;
        const auto position = std::ranges::find_if(
            file->tracks, [](const engine::MidiTrack& track) { return engine::ToLower(track.name) == "position"; });
        if (position == file->tracks.end()) throw std::runtime_error("the chart has no track \"position\"");
        _notePositionMapping = ParsePositionTrack(*position);
        result.VFXNoteFrames = ParseVFXNote(*position);

        std::vector<const engine::MidiTrack*> drums;
        for (const engine::MidiTrack& track : file->tracks) {
            if (Contains(kDrumTracks, track.name)) drums.push_back(&track);
        }
        const engine::MidiTrack mainTrack = engine::CombineTracks(drums);
        // Without a tempo in force at its start, no note of a chart keeps a duration.
        const bool isTimed = tempos.At(metaEvents.front().tick).secondsPerTick > 0;
        latest->tickPerNote = isTimed ? 0 : std::numeric_limits<float>::quiet_NaN();
        result.NoteData = ParseDataME(mainTrack);
    } catch (const std::exception& error) { return onError(std::string("ParseME: exception: ") + error.what()); }
    onComplete(result, {});
}

FruitModeMidiParser::Positions FruitModeMidiParser::ParsePositionTrack(const engine::MidiTrack& positionTrack) {
    Positions positions;
    for (const engine::MidiEvent& event : positionTrack.events) {
        const char* position = event.IsNoteOn() ? PositionOf(event.number) : nullptr;
        if (position) positions[event.tick].insert(position);
    }
    return positions;
}

// Drums that sound together take different places while there are some.
std::string FruitModeMidiParser::GetNoteSpawnPosition(std::uint32_t midiTimeOn) {
    const auto marked = _notePositionMapping.find(midiTimeOn);
    if (marked == _notePositionMapping.end() || marked->second.empty()) {
        constexpr const char* kAll[] = {"A", "B", "C"};
        return kAll[engine::TheRandom().Index(std::size(kAll))];
    }
    std::set<std::string>& places = marked->second;
    if (places.size() == 1) return *places.begin();
    return places.extract(std::next(places.begin(), engine::TheRandom().Int(0, static_cast<int>(places.size()))))
        .value();
}

std::vector<VFXNoteFrame> FruitModeMidiParser::ParseVFXNote(const engine::MidiTrack& midiTrack) const {
    std::map<float, VFXNoteFrame> frames;  // by their exact time
    const auto add = [&](float time, const VFXNoteData& cue) {
        frames[time].TimeAppear = time;
        frames[time].VFXNotes.push_back(cue);
    };
    for (const Closed& note : CloseNotes(midiTrack)) {
        const int number = note.on.number;
        if (number < kFirstLoop || number > kLastBurst) continue;
        const engine::TempoMap::Moment moment = tempos_->At(note.on.tick);
        const float length = moment.secondsPerTick * static_cast<float>(note.Ticks());
        VFXNoteData cue{.MidiTimeOn = static_cast<int>(note.on.tick),
                        .TimeAppear = moment.time,
                        .Duration = DurationOf(note.Ticks(), length),
                        .Key = {},
                        .VFXIndex = kLastBurst - number};
        if (number < kFirstBurst) cue.TimeEnd = moment.time + length;
        add(cue.TimeAppear, cue);
        if (cue.TimeEnd == 0) continue;
        cue.IsOffEvent = true;
        add(cue.TimeEnd, cue);
    }
    std::vector<VFXNoteFrame> sorted;
    for (const auto& [time, frame] : frames) sorted.push_back(frame);
    return sorted;
}

std::vector<NoteDataRef> FruitModeMidiParser::ParseDataME(const engine::MidiTrack& mainTrack) {
    std::vector<NoteDataRef> notes;
    for (const Closed& closed : CloseNotes(mainTrack)) {
        const engine::TempoMap::Moment moment = tempos_->At(closed.on.tick);
        const float seconds = moment.secondsPerTick * static_cast<float>(closed.Ticks());
        const NoteData note{.NodeID = closed.on.number,
                            .NoteOrder = static_cast<int>(notes.size()),
                            .NoteType = TypeOf(closed.on.number),
                            .SpawnPositionID = GetNoteSpawnPosition(closed.on.tick),
                            .MidiTimeOn = static_cast<int>(closed.on.tick),
                            .MidiDuration = closed.Ticks(),
                            .Velocity = closed.on.velocity,
                            .TimeAppear = moment.time,
                            .RealDuration = seconds,
                            .Duration = DurationOf(closed.Ticks(), seconds)};
        engine::Log(fmt::format("--Added note {0} at {1}, duration {2}, order: {3}, type: {4}, spawn position ID: {5}",
                                note.NodeID, note.TimeAppear, note.Duration, note.NoteOrder,
                                engine::KeyToText(note.NoteType), note.SpawnPositionID));
        notes.push_back(std::make_shared<const NoteData>(note));
    }
    return notes;
}

}  // namespace game::tamborel
