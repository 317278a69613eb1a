#include "GameCharts.h"
#include "engine/scene/Assets.h"
#include "game/safemode/vellotap/charts/MidiParser.h"
#include "game/safemode/vellotap/charts/MidiParserConfig.h"

namespace chart {
namespace {

using namespace game::vellotap;

std::string LineOf(const NoteData& note) {
    return JsonLine()
        .Add("id", note.id)
        .Add("lane", engine::KeyToText(note.lane))
        .Add("type", engine::KeyToText(note.type))
        .Time("time", note.time)
        .Time("duration", note.duration)
        .Add("velocity", note.velocity)
        .Add("isAuto", note.isAuto)
        .Add("bezierType", engine::KeyToText(note.bezierType))
        .Text();
}

// With --set IsDoneTutorial=false as for a player in the lesson: no note comes on a winding way.
Lines ReadVellotap(std::span<const std::uint8_t> bytes, const Settings& settings) {
    const auto done = settings.find("IsDoneTutorial");
    const engine::Ref<MidiParserConfig> config = engine::TheAssets().Load<MidiParserConfig>("config/vellotap/Charts");
    const MidiParseResult read = MidiRuntimeLoader::ParseFromBytes(bytes, config.Get());
    Lines lines, names, tempos, signals;
    for (const NoteRef& note : MidiParser::ParseNotes(read.GameplayNotes, read.RelationMarkers,
                                                      done == settings.end() || done->second != "false"))
        lines.push_back(LineOf(*note));
    for (const std::string& name : read.TrackNames) names.push_back(JsonLine::Quoted(name));
    for (const TempoEvent& tempo : read.TempoChanges)
        tempos.push_back(JsonLine().Add("Bpm", tempo.Bpm).Time("TimeSec", tempo.TimeSec).Text());
    for (const NoteEntry& signal : MidiParser::noteSignal())
        signals.push_back(JsonLine().Time("StartTime", signal.StartTime).Add("NoteNumber", signal.NoteNumber).Text());
    lines.push_back(JsonLine()
                        .Add("TicksPerQuarterNote", read.TicksPerQuarterNote)
                        .Add("TrackNames", names)
                        .Add("TempoChanges", tempos)
                        .Add("noteSignal", signals)
                        .Text());
    return lines;
}

const bool added = AddGame("vellotap", &ReadVellotap);

}  // namespace
}  // namespace chart
