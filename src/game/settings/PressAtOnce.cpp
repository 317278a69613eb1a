#include "engine/input/Pointer.h"

namespace game {

// A button that acts when a finger comes down, not when it lifts.
class PressAtOnce : public engine::Component, public engine::IPointerDown, public engine::IPointerUp {
public:
    static constexpr double HOLD_TIME = 0.5;
    engine::Event<> pressed;
    bool repeats = false;  // while the finger stays, the button acts again and again
    DESCRIBED(PressAtOnce, pressed, repeats)

private:
    void OnPointerDown(const engine::PointerEvent&) override {
        EndRoutines();
        Start(Repeat());
    }
    void OnPointerUp(const engine::PointerEvent&) override { EndRoutines(); }
    engine::Routine Repeat() {
        pressed();
        co_await engine::UnscaledSeconds(HOLD_TIME);
        while (repeats) {
            pressed();
            co_await engine::NextStep();
        }
    }
};

}  // namespace game
