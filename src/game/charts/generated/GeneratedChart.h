#pragma once
#include <span>

#include "game/charts/MidiNoteParserResult.h"

namespace game {

struct ChartSession;

struct GeneratedChartCallbacks {
    std::function<void(float progress, const NoteList& notes)> OnProgress = nullptr;
    std::function<void(const NoteList& notes, float speed)> OnComplete = nullptr;
    std::function<void(const std::string& message)> OnError = nullptr;
};

// Makes the notes of a song from what an analysis of its sound has found. The file is opened with the key of the
// setting "charts.analysis_key".
void GenerateChartwright(std::span<const std::uint8_t> source, ChartSession& session,
                         const GeneratedChartCallbacks& callbacks);

}  // namespace game
