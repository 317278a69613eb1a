#include "game/tiles/guideline/GhostNoteOverlay.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/ui/TovHelpers.h"

namespace game {

void GhostNoteOverlay::Setup(const GamePlayCore& core) const {
    TovHelpers::SetX(Owner(), core.GetXByLane(static_cast<int>(Owner().SiblingIndex())));
    TovHelpers::SetSize(*_ghostNoteRenderer, core.tileSizeX * _widthScale, core.tileSizeY);
}

}  // namespace game
