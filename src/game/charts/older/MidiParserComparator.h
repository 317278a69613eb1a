#pragma once
#include <string>

namespace engine {
class MidiFile;
}  // namespace engine

namespace game {
class ISongData;
struct MidiNoteParserResult;
}  // namespace game

namespace game::midi {

class IMidiNoteParser;
struct ChartTracks;

// Writes to the log how two parsers differ on one chart. For whoever works on the parsers; the game goes on as before.
void CompareParsers(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks, IMidiNoteParser& a,
                    IMidiNoteParser& b);

// Long texts go to the log in parts, cut between lines.
void LogChunked(const std::string& text);

}  // namespace game::midi
