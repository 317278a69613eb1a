#include "game/themes/backgrounds/HorizonOnLine.h"

#include "game/gameplay/engine/GamePlayCore.h"
#include "game/themes/backgrounds/ScaleToFill.h"
#include "game/ui/TovHelpers.h"

namespace game {

void HorizonOnLine::OnLateFrame() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core || !core->perfectLine) return;
    float y = core->perfectLine->Position().y;
    if (const auto* background = Owner().Get<ScaleToFill>()) {
        const float spare = std::max(0.0f, (background->bounds.y - (background->maxCam.y - background->minCam.y)) / 2);
        const float middle = core->Rig().Position().y;
        y = std::clamp(y + (0.5f - horizon) * background->bounds.y, middle - spare, middle + spare);
    }
    if (y != Owner().Position().y) TovHelpers::SetY(Owner(), y);
}

}  // namespace game
