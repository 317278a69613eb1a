/*
 * Swaps a cursor picture on press and release, with a sound on the press, and moves its object to
 * the mouse late in each frame.
 */
#include "game/safemode/tabbyfray/input/CursorController.h"

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

void CursorController::OnCreated() {
    PlacedSingleton::OnCreated();
    // An object that is not the singleton's instance stops here, so it never reacts to clicks.
    if (!IsInstance()) return;
    Show(normalCursor);
    _input.Click.Enable();
    _input.Click.started += {this, &CursorController::OnClickStarted};
    _input.Click.canceled += {this, &CursorController::OnClickCanceled};
}
void CursorController::OnClickStarted(const RhythmAction&) {
    Show(clickCursor);
    MusicMgr::Instance().PlaySound("popo");
}
void CursorController::OnClickCanceled(const RhythmAction&) { Show(normalCursor); }

void CursorController::Show(const engine::Ref<engine::Sprite>& cursor) {
    if (auto* image = Owner().Get<engine::Image>()) image->sprite = cursor;
}
void CursorController::OnLateFrame() {
    if (const engine::Canvas* canvas = engine::Canvas::Of(Owner())) {
        // Subtracting hotSpot puts that spot of the picture under the mouse: mouse (100, 50) with
        // hotSpot (10, 5) places it at (90, 45) before conversion to world space.
        Owner().SetPosition(canvas->ToWorld(engine::TheInput().MousePosition() - hotSpot));
    }
}

}  // namespace game::tabbyfray
