#include "game/session/course/PauseHint.h"

#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void PauseHint::OnFrame() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    hint->SetActive(core && core->IsPausedByInterupt() && !core->isEnded);
}

}  // namespace game
