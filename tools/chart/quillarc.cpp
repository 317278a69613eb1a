#include "GameCharts.h"
#include "game/safemode/quillarc/chart/SafeModeMidiParser.h"

namespace chart {
namespace {

using namespace game::quillarc;

Lines ReadQuillarc(std::span<const std::uint8_t> bytes, const Settings&) {
    const MidiDataRef read = SafeModeMidiParser::ParseMidiData(bytes);
    Lines lines;
    for (const NoteRef& note : read->allNotes) {
        lines.push_back(JsonLine()
                            .Time("timeAppear", note->timeAppear)
                            .Time("duration", note->duration)
                            .Add("tickAppear", note->tickAppear)
                            .Add("durationInTick", note->durationInTick)
                            .Add("nodeID", note->nodeID)
                            .Add("volume", note->volume)
                            .Add("lane", note->lane)
                            .Add("noteType", engine::KeyToText(note->noteType))
                            .Add("typeBlock", engine::KeyToText(note->typeBlock))
                            .Add("subLane", note->subLane)
                            .Text());
    }
    lines.push_back(JsonLine()
                        .Add("beatsPerMinute", read->beatsPerMinute)
                        .Add("deltaTickPerQuarterNote", read->deltaTickPerQuarterNote)
                        .Add("denominator", read->denominator)
                        .Text());
    return lines;
}

const bool added = AddGame("quillarc", &ReadQuillarc);

}  // namespace
}  // namespace chart
