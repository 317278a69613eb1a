/*
 * Turns the bytes of a chart file into notes by reading the file, noting its tempo, sorting its
 * tracks by name and handing them to a parser. A chart with a main track and a usable tile time
 * goes to a parser chosen by track name and rules, with an older one as fallback; the rest go to
 * ParseDataOld. Besides the callbacks, results reach the session and the shared ChartFacts, which
 * later code reads.
 */
#include "game/charts/MidiNoteGenerator.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/sound/midi/MidiFile.h"
#include "engine/sound/midi/TempoMap.h"
#include "game/charts/Elapsed.h"
#include "game/charts/ISongData.h"
#include "game/charts/older/MidiParserComparator.h"
#include "game/charts/older/MidiParserDefault.h"
#include "game/charts/older/MidiParserMainTrack2.h"
#include "game/charts/older/SingleFormat.h"
#include "game/charts/pipeline/MidiNoteParser.h"

namespace game {

using namespace midi;

namespace {

// Calling an empty std::function throws, and callbacks may be left out, hence the test.
void Report(const ChartCallbacks& callbacks, MidiNoteParserError error) {
    if (callbacks.OnError) callbacks.OnError(error);
}

// A later track of the same name replaces the earlier one.
ChartTracks FindTracks(const engine::MidiFile& file) {
    // The result holds pointers into file.tracks, so the file must outlive it and its track list
    // must not change meanwhile. Tracks with other names are ignored.
    ChartTracks tracks;
    for (const engine::MidiTrack& track : file.tracks) {
        if (track.name == "main" || track.name == "main2") tracks.main = &track;
        else if (track.name == "support") tracks.support = &track;
        else if (track.name == "motif_main") tracks.motif = &track;
        else if (track.name == "relation") tracks.relation = &track;
    }
    return tracks;
}

}  // namespace

// Reading rules.kinds before moving rules works because members are initialised in the order of
// their declaration, and config_ is declared before rules_. Swapping the two in the header would
// read from a moved-from object.
MidiNoteGenerator::MidiNoteGenerator(ChartRules rules, ChartSession& session)
    : config_(MakeMidiParserConfig(rules.kinds)), rules_(std::move(rules)), session_(session) {}

void MidiNoteGenerator::GenerateNotes(std::span<const std::uint8_t> source, const ISongData* songItem,
                                      const ChartCallbacks& callbacks) {
    engine::Log("=== Starting GenerateNotes ===");
    // A missing song is only logged; no callback hears of it, unlike an empty or unreadable file.
    if (!songItem) return engine::LogError("GenerateNotes => songItem is NULL.");
    if (source.empty()) return Report(callbacks, {"N/A", false, "BeginParse: MIDI file is empty"});
    std::optional<engine::MidiFile> file;
    try {
        file.emplace(source);
    } catch (const std::exception& failure) {
        engine::LogError(std::string("Midi Failed to Load!: ") + failure.what());
        return Report(callbacks, {"N/A", false, "Midi Failed to Load!"});
    }
    ReadTempo(*file);

    const ChartTracks tracks = FindTracks(*file);
    // Only the name "main" allows the move; "main2" forbids it. Without either track the value of
    // the previous chart stays.
    if (tracks.main) ChartFacts::Latest().CanMovePerfectLine = tracks.main->name == "main";
    if (rules_.EnableParseComparision && tracks.main) {
        MidiNoteParser current(config_);
        // The trial run writes into a session of its own, so it can't leave moods or tutorials in
        // the real one.
        ChartSession unused;
        MidiParserMainTrack2 older(rules_, unused);
        CompareParsers(*songItem, *file, tracks, current, older);
    }
    // A tile time of 0.1 milliseconds or less counts as not set, and sends even a chart with a
    // main track to the old parsing.
    if (tracks.main && songItem->NoteTimeUnit() > 0.1f) return Parse(*file, tracks, *songItem, callbacks);

    engine::Log("Starting ParseDataOld (legacy parsing)");
    const Elapsed elapsed;
    session_.moodMapListNew.clear();  // such charts have no moods, and must not keep another song's
    try {
        ParseDataOld(*songItem, *file, BPM, callbacks);
        engine::Log(fmt::format("ParseDataOld completed in {:.0f}ms", elapsed.Milliseconds()));
    } catch (const std::exception& failure) {
        Report(callbacks, {"ParseOld", false, std::string("ParseOld: exception: ") + failure.what()});
    }
}

void MidiNoteGenerator::ReadTempo(const engine::MidiFile& file) {
    for (const engine::MidiEvent& event : file.MetaEvents()) {
        if (event.kind != engine::MidiEventKind::Tempo) continue;
        const std::uint32_t quarter = event.MicrosecondsPerQuarterNote();
        // Each tempo event overwrites the one before, so the last one remains. A file without any
        // leaves BPM as it was.
        BPM = engine::GetBeatsPerMinute(file, quarter);
        engine::Log(fmt::format("MIDI file loaded, BPM: {}, Seconds/Beat: {}, MPQN: {} deltaTicksPerQuarterNote: {}",
                                BPM, engine::GetSecondsPerPulse(quarter, file.division), quarter, file.division));
    }
}

std::unique_ptr<IMidiNoteParser> MidiNoteGenerator::MakeParser(const ChartTracks& tracks) const {
    // Needs a main track, which GenerateNotes has checked. The name "main" is decided first, so
    // UseLegacyParser matters only for "main2".
    if (tracks.main->name == "main") return std::make_unique<MidiParserDefault>(session_);
    if (rules_.UseLegacyParser) return std::make_unique<MidiParserMainTrack2>(rules_, session_);
    return std::make_unique<MidiNoteParser>(config_);
}

void MidiNoteGenerator::Parse(engine::MidiFile& file, const ChartTracks& tracks, const ISongData& song,
                              const ChartCallbacks& callbacks) {
    const std::unique_ptr<IMidiNoteParser> parser = MakeParser(tracks);
    ChartCallbacks publishing = callbacks;
    // Capturing by reference is fine because parsing ends within this call. The caller's
    // OnComplete runs first, so it still sees the session's earlier moods.
    publishing.OnComplete = [&](const MidiNoteParserResult& result) {
        if (callbacks.OnComplete) callbacks.OnComplete(result);
        if (!dynamic_cast<MidiNoteParser*>(parser.get())) return;  // the older parsers have told everyone themselves
        // A chart without moods stores an empty list, which clears those of the chart before.
        session_.moodMapListNew = result.MoodMap.value_or(std::vector<TimedMood>());
        ChartFacts::Latest().TickPerTile = result.TickPerTile;
    };
    try {
        return parser->ParseDataME(song, file, tracks, publishing);
    } catch (const std::exception& failure) {
        const std::string name(parser->Name());
        // CancelProcess is false here because the fallback may still deliver a chart; when that
        // fails too, the error below carries true.
        Report(callbacks, {name, false, std::string("ParseME exception: ") + failure.what()});
        engine::LogError("ParseME " + name + ": exception: " + failure.what());
    }

    MidiParserMainTrack2 fallback(rules_, session_);
    try {
        // Gets the plain callbacks, not the wrapped ones. The wrapper looks at the parser that
        // failed, and if that was a MidiNoteParser it would overwrite what the fallback stored in
        // the session.
        fallback.ParseDataME(song, file, tracks, callbacks);
    } catch (const std::exception& failure) {
        const std::string reason = std::string("ParserME Legacy Fallback: exception: ") + failure.what();
        Report(callbacks, {std::string(fallback.Name()), true, reason});
    }
}

}  // namespace game
