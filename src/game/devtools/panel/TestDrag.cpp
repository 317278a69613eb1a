#include "engine/input/Pointer.h"
#include "engine/scene/Entity.h"
#include "game/kit/logging/LogV2.h"

namespace game {

// Logs which pointer events reach its object.
class TestDrag : public engine::Component,
                 public engine::IBeginDrag,
                 public engine::IDrag,
                 public engine::IPointerDown,
                 public engine::IPointerUp,
                 public engine::IPointerEnter,
                 public engine::IPointerExit {
public:
    void OnBeginDrag(const engine::PointerEvent&) override { Say("IBeginDragHandler: "); }
    void OnDrag(const engine::PointerEvent&) override { Say("idrag: "); }
    void OnPointerDown(const engine::PointerEvent&) override { Say("itouch: "); }
    void OnPointerUp(const engine::PointerEvent&) override { Say("OnPointerUp: "); }
    void OnPointerEnter(const engine::PointerEvent&) override { Say("ipointterEnter: "); }
    void OnPointerExit(const engine::PointerEvent&) override { Say("OnPointerExit: "); }
    DESCRIBED(TestDrag)

private:
    void OnFirstFrame() override { Say("start: "); }
    void Say(const char* what) const { LogV2::Log(what + Owner().name); }
};

}  // namespace game
