#include "GameCharts.h"
#include "game/safemode/tamborel/chart/FruitModeMidiParser.h"

namespace chart {
namespace {

using namespace game::tamborel;

std::string LineOf(const NoteData& note) {
    return JsonLine()
        .Add("NodeID", note.NodeID)
        .Add("NoteOrder", note.NoteOrder)
        .Add("NoteType", engine::KeyToText(note.NoteType))
        .Add("SpawnPositionID", note.SpawnPositionID)
        .Add("MidiTimeOn", note.MidiTimeOn)
        .Add("MidiDuration", note.MidiDuration)
        .Add("Velocity", note.Velocity)
        .Time("TimeAppear", note.TimeAppear)
        .Time("RealDuration", note.RealDuration)
        .Time("Duration", note.Duration)
        .Text();
}

std::string LineOf(const VFXNoteFrame& frame) {
    Lines cues;
    for (const VFXNoteData& cue : frame.VFXNotes) {
        cues.push_back(JsonLine()
                           .Add("MidiTimeOn", cue.MidiTimeOn)
                           .Time("TimeAppear", cue.TimeAppear)
                           .Time("Duration", cue.Duration)
                           .Time("TimeEnd", cue.TimeEnd)
                           .Add("VFXIndex", cue.VFXIndex)
                           .Add("IsOffEvent", cue.IsOffEvent)
                           .Text());
    }
    return JsonLine().Time("TimeAppear", frame.TimeAppear).Add("VFXNotes", cues).Text();
}

Lines ReadTamborel(std::span<const std::uint8_t> bytes, const Settings&) {
    Lines lines;
    const auto onComplete = [&](const LevelMidiParseResult& result, const auto&) {
        for (const NoteDataRef& note : result.NoteData) lines.push_back(LineOf(*note));
        Lines frames;
        for (const VFXNoteFrame& frame : result.VFXNoteFrames) frames.push_back(LineOf(frame));
        lines.push_back(JsonLine().Add("BPM", FruitModeMidiParser::BPM()).Add("VFXNoteFrames", frames).Text());
    };
    FruitModeMidiParser().GenerateNotes(bytes, {}, onComplete,
                                        [](const std::string& error) { throw std::runtime_error(error); });
    return lines;
}

const bool added = AddGame("tamborel", &ReadTamborel);

}  // namespace
}  // namespace chart
