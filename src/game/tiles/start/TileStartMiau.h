#pragma once
#include "game/tiles/start/TileStart.h"

namespace game {

// A start tile whose texts stand lower than usual.
class TileStartMiau : public TileStart {
public:
    void SetLane(int newLane) override;
    void SetUIVerticalOffset(float offset);
    void ResetUIPosition();
    DESCRIBED(TileStartMiau, (_uiVerticalOffset, "uiVerticalOffset"))

private:
    void OnEnabled() override;
    void AdjustUIPosition();
    float _uiVerticalOffset = -0.5f;
    std::optional<engine::Vec3> _originalUIPosition;
    bool _hasAdjustedUIPosition = false;
};

}  // namespace game
