#pragma once
#include "engine/input/Input.h"
#include "game/safemode/vellotap/charts/NoteData.h"

namespace game::vellotap {

class GamePlayController;

// A player with two thumbs for tests and play scripts: touches the screen at each note's time, or so many seconds late.
class TwoThumbs {
public:
    void Down(NoteLane lane);
    void Up(NoteLane lane);
    void Play(const GamePlayController& play, float late = 0);  // call it in each frame
    std::size_t next = 0;                                       // index of the next note

private:
    struct Thumb {
        bool isDown = false;
        float upAt = 0;
    };
    void Hit(const NoteData& note, float late, float now);
    Thumb& Of(NoteLane lane) { return thumbs_[static_cast<std::size_t>(lane)]; }
    std::array<Thumb, 2> thumbs_;
    float hammerUntil_ = 0, nextBlow_ = 0;
    int blows_ = 0;
};

}  // namespace game::vellotap
