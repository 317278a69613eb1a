#include "game/tiles/start/TileStartMiau.h"

#include "engine/ui/Canvas.h"

namespace game {

void TileStartMiau::OnEnabled() {
    TileStart::OnEnabled();
    AdjustUIPosition();
}

void TileStartMiau::SetLane(int newLane) {
    TileStart::SetLane(newLane);
    _hasAdjustedUIPosition = false;
    AdjustUIPosition();
}

void TileStartMiau::SetUIVerticalOffset(float offset) {
    _uiVerticalOffset = offset;
    _hasAdjustedUIPosition = false;
    AdjustUIPosition();
}

void TileStartMiau::AdjustUIPosition() {
    if (!UI || std::exchange(_hasAdjustedUIPosition, true)) return;
    if (!_originalUIPosition) _originalUIPosition = UI->Owner().LocalPosition();
    UI->Owner().SetLocalPosition(*_originalUIPosition + engine::Vec3(0, _uiVerticalOffset, 0));
}

void TileStartMiau::ResetUIPosition() {
    if (!UI || !_originalUIPosition) return;
    UI->Owner().SetLocalPosition(*_originalUIPosition);
    _hasAdjustedUIPosition = false;
}

}  // namespace game
