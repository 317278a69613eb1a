#pragma once
#include <queue>

#include "game/charts/MidiNoteParserResult.h"

namespace game {

// What building a chart leaves behind for the play session, beside the chart itself.
struct ChartSession {
    std::vector<TimedMood> moodMapListNew;
    bool checkOverlappedNotes = false;
    int music_tut = 0;               // the tutorial to show
    std::queue<int> music_tut_list;  // tutorials to show after it
};

// What the play engine and the tiles ask about the chart built last.
struct ChartFacts {
    float TickPerTile = 0;
    bool CanMovePerfectLine = true;
    static ChartFacts& Latest();
};

}  // namespace game
