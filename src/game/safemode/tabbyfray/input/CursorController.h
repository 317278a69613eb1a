#pragma once
#include "engine/draw/Sprite.h"
#include "game/safemode/tabbyfray/core/Managers.h"
#include "game/safemode/tabbyfray/input/RhythmInput.h"

namespace game::tabbyfray {

// The picture on its object follows the mouse, and is another one while its button is held. Unused in the game.
class CursorController final : public PlacedSingleton<CursorController> {
public:
    engine::Ref<engine::Sprite> normalCursor, clickCursor;
    engine::Vec2 hotSpot{0};
    DESCRIBED(CursorController, normalCursor, clickCursor, hotSpot)

private:
    void OnCreated() override;
    void OnDestroyed() override { _input.Click.Disable(); }
    void OnLateFrame() override;
    void OnClickStarted(const RhythmAction&);
    void OnClickCanceled(const RhythmAction&);
    void Show(const engine::Ref<engine::Sprite>& cursor);
    RhythmInput _input;
};

}  // namespace game::tabbyfray
