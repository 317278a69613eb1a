#pragma once
#include "game/tiles/red/TileRed.h"

namespace game {

// A red tile that is as long as its note, and still done with one tap.
class TileLongRed : public TileRed {
public:
    void Setup(const NotePtr& note, const Place& place) override;
    void SetNewLength(float length) override;
    void SetLengthSpriteLong(float length) override;
    DESCRIBED(TileLongRed)
};

}  // namespace game
