#pragma once
#include "engine/scene/Asset.h"

namespace game::vellotap {

// Which tracks of a chart hold notes, and which hold markers: by name, or by a pattern that is found in it.
class MidiParserConfig final : public engine::Asset {
public:
    std::vector<std::string> gameplayTrackNames, gameplayTrackNamePatterns;
    std::vector<std::string> markerTrackNames, markerTrackNamePatterns;
    bool fallbackAllToGameplay = false;  // all tracks hold notes when none is named
    DESCRIBED(MidiParserConfig, gameplayTrackNames, gameplayTrackNamePatterns, markerTrackNames,
              markerTrackNamePatterns, fallbackAllToGameplay)
};

}  // namespace game::vellotap
