#pragma once
#include <functional>

#include "game/charts/MidiParserConfig.h"

namespace game::midi {

// What the game's settings say about charts, as it stands when a chart is built.
struct ChartRules {
    static ChartRules Current();

    ChartNoteKinds kinds = {};

    bool UseLegacyParser = false;         // read current charts with the older parser
    bool EnableParseComparision = false;  // log how the two parsers differ, before the real work

    // Criteria of the older parser.
    bool MoodChange = false;
    bool TempoFollow = false;
    bool BigTile = false;
    bool LongDotTile = false;
    bool Intensity = false;  // pairs of notes
    bool CompanionTile = false;
    bool SliderTile = false;

    std::function<bool(int tutorial)> IsTutorialSeen = nullptr;
};

}  // namespace game::midi
