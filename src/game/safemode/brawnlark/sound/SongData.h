#pragma once
#include "game/safemode/brawnlark/play/MoveData.h"
#include "game/safemode/kit/songs/SafeModeSongData.h"

namespace game::brawnlark {

struct PatternElement {
    float Beat = 0;  // from the start of its pattern
    engine::Ref<MoveData> Move;
    int PathIndex = 0;  // the row of the staff where its note stands
    DESCRIBED(PatternElement, Beat, Move, PathIndex)
};

struct PatternData {
    std::vector<PatternElement> Moves;  // in the order of their beats
    DESCRIBED(PatternData, Moves)
};

// A song with its moves.
class SongData final : public engine::Asset {
public:
    engine::Ref<safemode::SafeModeSongData> SafeModeSongData;
    std::vector<float> Beats;           // where each pattern starts
    std::vector<PatternData> Patterns;  // one for each entry of Beats
    DESCRIBED(SongData, SafeModeSongData, Beats, Patterns)
};

}  // namespace game::brawnlark
