#pragma once
#include <set>

#include "engine/base/math/Math.h"
#include "engine/input/Touch.h"
#include "engine/scene/Component.h"

namespace game {

class GamePlayCore;
class TileBase;

// Plays the field as a person does, with touches or keys that take the way of real ones. It tells the journal how far
// it has come with each tile: "TileWavy waiting", "touched", "half held", "done" and "missed".
class ScriptedPlayer : public engine::Component {
public:
    bool usesKeys = false;
    bool inOneFrame = false;          // a whole tap or flick falls into one, as on a slow machine
    float early = 0;                  // units above the line at which it taps a tile's middle
    float holds = 1;                  // the part of a long tile after which it lets go
    float changes = 1;                // the part of a long tile after which the other thumb takes it over
    std::vector<std::string> misses;  // classes of tiles: it lets the next one of each go by
    int lostTaps = 0;                 // how often it had to press a tile again

    DESCRIBED(ScriptedPlayer, usesKeys, inOneFrame, early, holds, changes, misses)

private:
    struct Finger {
        engine::Ref<TileBase> tile;
        int lane = 0;
        engine::Vec2 pressed{0};
        float foot = 0;     // how high the field's rig was when the tile's foot lay under it
        float seconds = 0;  // since it came down
        bool isHalfWay = false;
        bool isOtherThumb = false;
    };
    void OnCreated() override;
    void OnLateFrame() override;
    void Watch(TileBase& tile);
    void Press(TileBase& tile);
    void Follow(const Finger& finger) const;
    bool GoOn(Finger& finger) const;
    float PartHeld(const Finger& finger) const;
    void ChangeThumbs();
    void Touch(const Finger& finger, bool down) const;
    static engine::FingerSource SourceOf(const Finger& finger);
    void OnTileSetUp(TileBase& tile);
    void OnCompleted(TileBase& tile);
    void OnLost(TileBase& tile);

    engine::Ref<GamePlayCore> core_;
    std::vector<Finger> fingers_;
    std::set<engine::Ref<TileBase>> seen_, pressed_, leftAlone_;
};

}  // namespace game
