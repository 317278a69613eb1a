#pragma once
#include "engine/input/Pointer.h"
#include "game/legacy/play/tiles/NoteBase.h"

namespace game {

// The tile of the older play's lesson: it comes again and again, and can be tapped once each time.
class NoteTutorialJun2 : public NoteBase, public engine::IPointerDown {
public:
    engine::Event<engine::Vec2> onClickNote;  // where on the screen
    void ResetnoteTutorial();
    void Press(const TouchCover&, int, engine::Camera&) override {}  // it belongs to no song
    void OnPointerDown(const engine::PointerEvent& event) override;
    DESCRIBED(NoteTutorialJun2)
};

}  // namespace game
