#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Gives the sprite on its object the same size in the world, whatever its picture's. Unused in the game.
class NoteScaler final : public engine::Component {
public:
    float targetSize = 1.1f;  // length of the longer side
    int _dicScaleX = 1;       // -1 mirrors it
    void ScaleToTargetSize();
    void UpdateScale(float newSize) {
        targetSize = newSize;
        ScaleToTargetSize();
    }
    DESCRIBED(NoteScaler, targetSize, _dicScaleX, ScaleToTargetSize, UpdateScale)

private:
    void OnCreated() override { ScaleToTargetSize(); }
};

}  // namespace game::vellotap
