#pragma once
#include "game/charts/NoteData.h"

namespace game {

using TimedMood = std::pair<float, int>;     // played time, mood
using TimedSpeed = std::pair<float, float>;  // chart time, scroll speed in world units a second

// A finished chart.
struct MidiNoteParserResult {
    std::string ParserName;
    float TickPerTile = 0;
    NoteList NotesList;
    std::optional<std::vector<TimedMood>> MoodMap;      // no time stands twice
    std::optional<std::vector<TimedSpeed>> SpeedTempo;  // no time stands twice here, either
};

struct MidiNoteParserError {
    std::string ParserName;
    bool CancelProcess = false;  // no chart will come
    std::string Reason;
};

// Whoever wants a chart hears of it through these; any may be left out.
struct ChartCallbacks {
    std::function<void(float progress, const NoteList& notes)> OnProgress = nullptr;
    std::function<void(const MidiNoteParserResult& result)> OnComplete = nullptr;
    std::function<void(const MidiNoteParserError& error)> OnError = nullptr;
};

}  // namespace game
