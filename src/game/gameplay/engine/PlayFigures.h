#pragma once
#include "game/kit/signals/Listener.h"

namespace game {

class GamePlayCore;
class TileBase;

// Measures how exactly a song is played, and writes it into the run's journal after each round:
//
//     152 tiles, 152 perfect; 0.004 units off the line, sound 0.3 ms off the notes
class PlayFigures : public Listener {
public:
    int tiles = 0;
    float farthestOff = 0;  // from the line at its note's time, in units
    double soundOff = 0;    // between the sound and the notes, in seconds: the mean of the last two or so
    DESCRIBED(PlayFigures)

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnGameStart(int loop);
    void OnGameEndRound(int loop);
    void Measure(const TileBase& tile);
    engine::Ref<GamePlayCore> core_;
    double before_ = 0;  // the note clock in the last frame
};

}  // namespace game
