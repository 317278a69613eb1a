#include "game/themes/backgrounds/HorizonOnLine.h"

#include "engine/draw/Camera.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/themes/backgrounds/ScaleToFill.h"
#include "game/ui/TovHelpers.h"

namespace game {

void HorizonOnLine::OnLateFrame() {
    const auto* background = Owner().Get<ScaleToFill>();
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    const bool isOlder = line && background && background->mainCam && !line->IsBelow(Owner());
    if (line ? !isOlder : !core || !core->perfectLine) return;
    float y = (isOlder ? *line : *core->perfectLine).Position().y;
    if (background) {
        const float spare = std::max(0.0f, (background->bounds.y - (background->maxCam.y - background->minCam.y)) / 2);
        const float middle = (isOlder ? background->mainCam->Owner() : core->Rig()).Position().y;
        y = std::clamp(y + (0.5f - horizon) * background->bounds.y, middle - spare, middle + spare);
    }
    if (y != Owner().Position().y) TovHelpers::SetY(Owner(), y);
}

}  // namespace game
