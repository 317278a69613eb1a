#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class TileBase;

// A long tile that was held to its end is worth a point for each short tile it is long. They are written above it.
class BonusScoreInLongTile : public engine::Component {
public:
    std::vector<engine::Ref<engine::Sprite>> spritesScore;  // digits
    engine::Ref<engine::SpriteRenderer> rer1, rer2;         // tens and units, or the only digit and none
    engine::Ref<engine::SpriteRenderer> rerAdd;             // what stands before them
    float distantWithTop = 0.26f;

    int AddAndShowScore(const TileBase& tile);
    void ResetMe(bool isHide);
    void SetDistantWithTop(float value) { distantWithTop = value; }

    DESCRIBED(BonusScoreInLongTile, spritesScore, rer1, rer2, rerAdd, distantWithTop)
};

}  // namespace game
