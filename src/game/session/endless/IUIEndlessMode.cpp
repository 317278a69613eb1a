/*
 * Brings the play button to the height of the perfect line. The line's position goes from the
 * world through the screen into the canvas, and only its y is used; the button keeps its own x and
 * z.
 */
#include "game/session/endless/IUIEndlessMode.h"

#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void IUIEndlessMode::PlaceOnPerfectLine() const {
    const GamePlayCore& core = GamePlayCore::Instance();
    const engine::Vec3 line = core.cam->WorldToScreen(core.perfectLine->Position());
    const engine::Vec3 now = syncButtonObject->Position();
    syncButtonObject->SetPosition({now.x, engine::Canvas::Of(Owner())->ToWorld({line.x, line.y}).y, now.z});
}

}  // namespace game
