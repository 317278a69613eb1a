#include "GameCharts.h"
#include "game/safemode/kit/midi/SafeModeMidiParser.h"

namespace chart {
namespace {

Lines ReadMerrowin(std::span<const std::uint8_t> bytes, const Settings&) {
    const game::safemode::SafeModeMidiData read = game::safemode::SafeModeMidiParser::ParseMidiData(bytes);
    Lines lines;
    for (const game::safemode::SafeModeNoteData& note : read.allNotes) {
        lines.push_back(JsonLine()
                            .Time("timeAppear", note.timeAppear)
                            .Time("duration", note.duration)
                            .Add("tickAppear", note.tickAppear)
                            .Add("durationInTick", note.durationInTick)
                            .Add("nodeID", note.nodeID)
                            .Add("volume", note.volume)
                            .Add("lane", note.lane)
                            .Text());
    }
    lines.push_back(JsonLine()
                        .Add("beatsPerMinute", read.beatsPerMinute)
                        .Add("deltaTickPerQuarterNote", read.deltaTickPerQuarterNote)
                        .Add("denominator", read.denominator)
                        .Text());
    return lines;
}

const bool added = AddGame("merrowin", &ReadMerrowin);

}  // namespace
}  // namespace chart
